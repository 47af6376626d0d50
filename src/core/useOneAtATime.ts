import { useRef } from 'react';

/** Runs one task at a time and drops the others, which give null: a second tap can come before the button is drawn disabled. */
export function useOneAtATime() {
  const isRunning = useRef(false);
  return async <Result>(task: () => Promise<Result>): Promise<Result | null> => {
    if (isRunning.current) return null;
    isRunning.current = true;
    return task().finally(() => {
      isRunning.current = false;
    });
  };
}
