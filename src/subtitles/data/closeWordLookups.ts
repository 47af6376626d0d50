import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { usePortraitPlayerStore } from './portraitPlayerStore';
import { useWordSheetStore } from './wordSheetStore';

/** Closes what shows a learner's words right now: the player's lines, the word sheet, the explanation. */
export function closeWordLookups(): void {
  usePortraitPlayerStore.getState().clearSession();
  useWordSheetStore.getState().reset();
  useAiScholarSheetStore.getState().reset();
}
