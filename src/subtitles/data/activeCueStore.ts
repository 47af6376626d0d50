import { useSyncExternalStore } from 'react';

/** The line that playback is in, and for a moment the one that the learner picked, which goes before it. */
export interface ActiveCueStore {
  /** -1 for none. */
  getPlayback: () => number;
  getManual: () => number | null;
  getEffective: () => number;
  setPlayback: (index: number) => void;
  setManual: (index: number | null) => void;
  /** Calls the listener after each change; the result ends that. */
  subscribe: (listener: () => void) => () => void;
}

export function createActiveCueStore(): ActiveCueStore {
  let playback = -1;
  let manual: number | null = null;
  const listeners = new Set<() => void>();
  const notify = () => {
    for (const listener of [...listeners]) listener();
  };
  return {
    getPlayback: () => playback,
    getManual: () => manual,
    getEffective: () => manual ?? playback,
    setPlayback: (index) => {
      if (index === playback) return;
      playback = index;
      notify();
    },
    setManual: (index) => {
      if (index === manual) return;
      manual = index;
      notify();
    },
    subscribe: (listener) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

/** Rows further from the active one show nothing but their text. */
export const SUBTITLE_ROW_DISTANCE_FAR = 6;

/** How far a row is from the active one: 0, 1, then 2 for near and 7 for far. */
export function getActiveCueBand(rowIndex: number, effectiveIndex: number): number {
  const distance = Math.abs(rowIndex - effectiveIndex);
  if (distance <= 1) return distance;
  return distance <= SUBTITLE_ROW_DISTANCE_FAR ? 2 : SUBTITLE_ROW_DISTANCE_FAR + 1;
}

/** Only a change of the row's own band draws it again. */
export const useActiveCueBand = (store: ActiveCueStore, rowIndex: number): number =>
  useSyncExternalStore(store.subscribe, () => getActiveCueBand(rowIndex, store.getEffective()));
