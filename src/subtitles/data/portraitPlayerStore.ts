import { create } from 'zustand';
import type { SubtitleCue } from '../model/cue';
import { clearPlayerWordCaches } from './wordDefinitions';

interface PortraitPlayerStore {
  /** The lines of the film that the player shows. */
  cues: SubtitleCue[];
  initSession: (cues: SubtitleCue[]) => void;
  /** When the player closes. */
  clearSession: () => void;
}

export const usePortraitPlayerStore = create<PortraitPlayerStore>()((set) => ({
  cues: [],
  initSession: (cues) => set({ cues }),
  clearSession: () => {
    set({ cues: [] });
    clearPlayerWordCaches();
  },
}));
