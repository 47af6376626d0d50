import { useEffect, useState } from 'react';

const PATIENCE_MS = 1500;

/**
 * Whether a screen shall still wait for a part that is missing. What comes later than the rest pushes it down under the
 * learner's finger; but a part that takes too long holds nobody up.
 */
export function useBriefWait(isMissing: boolean): boolean {
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    if (!isMissing) return;
    const timer = setTimeout(() => setIsOver(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isMissing]);
  return isMissing && !isOver;
}
