import { useEffect } from 'react';
import { scheduleDictionaryInit } from './dictionaryDatabases';
import { useDictionaryStore } from './dictionaryStore';

/** Whether the English–Persian dictionary answers. A screen that finds it closed, as after sign-out, has it opened. */
export function useDictionaryReady(): boolean {
  const isReady = useDictionaryStore((state) => state.isDbReady);
  useEffect(() => {
    if (!isReady && !useDictionaryStore.getState().isDbCopying) scheduleDictionaryInit();
  }, [isReady]);
  return isReady;
}
