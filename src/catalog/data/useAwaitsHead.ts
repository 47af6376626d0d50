import { useEffect, useState } from 'react';

/** Coming later than the list, what stands above it pushes all else away under the learner's finger. */
const PATIENCE_MS = 2_000;

interface Answer {
  isLoading: boolean;
  isFetched: boolean;
}

/** Whether a screen whose list is there still waits for the first answers to what stands above it. */
export function useAwaitsHead(hasList: boolean, head: Answer[], patienceMs = PATIENCE_MS): boolean {
  const lacksHead = hasList && head.some(({ isLoading, isFetched }) => isLoading && !isFetched);
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => {
    if (!lacksHead) return;
    const timer = setTimeout(() => setHasWaited(true), patienceMs);
    return () => {
      clearTimeout(timer);
      setHasWaited(false);
    };
  }, [lacksHead, patienceMs]);
  return lacksHead && !hasWaited;
}
