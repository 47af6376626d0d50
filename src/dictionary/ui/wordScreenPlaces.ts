import type { ComponentType } from 'react';

export interface FlashcardPanelProps {
  /** Empty when the address names no word. */
  word: string;
  /** A word without a translation cannot become a card. */
  translation: string;
  pos: string;
  phonetic: string;
}

/** The places that other features fill on the word screen; an empty one is not shown. */
export const wordScreenPlaces: { FlashcardPanel: ComponentType<FlashcardPanelProps> | null } = {
  FlashcardPanel: null,
};
