interface WordFlashcardPanelProps {
  /** Empty when the address names no word. */
  word: string;
  /** A word without a translation cannot become a card. */
  translation: string;
  pos: string;
  phonetic: string;
}

/** On the word screen: the word's flashcard, or the button that makes one. */
export const WordFlashcardPanel = (_props: WordFlashcardPanelProps): null => null;
