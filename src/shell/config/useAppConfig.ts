import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createAppConfigSource, type AppConfigState } from './createAppConfigSource';

/** The remote configuration, fetched anew for each caller. */
export function useAppConfig(): AppConfigState {
  const [source] = useState(createAppConfigSource);
  useEffect(() => source.start(), [source]);
  return useStore(source.state);
}
