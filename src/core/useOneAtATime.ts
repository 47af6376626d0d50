import { useRef } from 'react';

/** Runs one task at a time and drops the others: a second tap can come before the button is drawn disabled. */
export function useOneAtATime() {
  const isRunning = useRef(false);
  return async (task: () => Promise<void>): Promise<void> => {
    if (isRunning.current) return;
    isRunning.current = true;
    await task().finally(() => {
      isRunning.current = false;
    });
  };
}
