import { create } from 'zustand';
import type { SubtitleEntity } from '../model/subtitleEntity';

interface WordSheetState {
  open: boolean;
  /** The token group that the line outlines. */
  selectedGroupId: string | null;
  /** Stays when the sheet closes: the sheet comes back with it after the full word screen. */
  selectedSubtitleEntity: SubtitleEntity | null;
  addFlashcardModalOpen: boolean;
}

interface WordSheetStore extends WordSheetState {
  setOpen: (open: boolean) => void;
  setSelectedGroupId: (selectedGroupId: string | null) => void;
  setSelectedSubtitleEntity: (selectedSubtitleEntity: SubtitleEntity | null) => void;
  /** Does nothing while no word is selected. A function that returns what it was given changes nothing. */
  patchSelectedSubtitleEntity: (patch: Partial<SubtitleEntity> | ((current: SubtitleEntity) => SubtitleEntity)) => void;
  setAddFlashcardModalOpen: (addFlashcardModalOpen: boolean) => void;
  reset: () => void;
}

const CLOSED: WordSheetState = {
  open: false,
  selectedGroupId: null,
  selectedSubtitleEntity: null,
  addFlashcardModalOpen: false,
};

/** The word sheet and the card dialog, which every screen shares: one word is looked up at a time. */
export const useWordSheetStore = create<WordSheetStore>()((set) => ({
  ...CLOSED,
  setOpen: (open) => set({ open }),
  setSelectedGroupId: (selectedGroupId) => set({ selectedGroupId }),
  setSelectedSubtitleEntity: (selectedSubtitleEntity) => set({ selectedSubtitleEntity }),
  patchSelectedSubtitleEntity: (patch) =>
    set((state) => {
      const current = state.selectedSubtitleEntity;
      if (!current) return state;
      const next = typeof patch === 'function' ? patch(current) : { ...current, ...patch };
      return next === current ? state : { selectedSubtitleEntity: next };
    }),
  setAddFlashcardModalOpen: (addFlashcardModalOpen) => set({ addFlashcardModalOpen }),
  reset: () => set(CLOSED),
}));

export const useWordSheetOpen = () => useWordSheetStore((state) => state.open);
export const useSelectedGroupId = () => useWordSheetStore((state) => state.selectedGroupId);
export const useSelectedSubtitleEntity = () => useWordSheetStore((state) => state.selectedSubtitleEntity);
export const useAddFlashcardModalOpen = () => useWordSheetStore((state) => state.addFlashcardModalOpen);
