/*
 * Fits SwipeableClickableSentence to the review cards: it adds the full sentence to each looked-up
 * word or swiped phrase, and colours words with the accent and punctuation with the secondary text
 * colour.
 */
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useColors } from '@/shell/theme/useColors';
import { useAccent } from '../accent';
import { SwipeableClickableSentence } from '../SwipeableClickableSentence';

/**
 * ExampleList and SceneContext extend this and forward it as rest props, so a handler added here
 * reaches SentenceToExplore without a change in them.
 */
export interface ExploreSentence {
  onWordLookup: (word: string, sentence: string) => void;
  onPhraseSwipe: (phrase: string, sentence: string) => void;
}

/** A sentence on a card: its words can be looked up, its phrases explained. */
export function SentenceToExplore({
  sentence,
  onWordLookup,
  onPhraseSwipe,
  disabled,
}: ExploreSentence & { sentence: string; disabled?: boolean }) {
  const { textSecondary } = useColors();
  const accent = useAccent();
  return (
    <SwipeableClickableSentence
      sentence={sentence}
      disabled={disabled}
      onWordPress={(word) => onWordLookup(word, sentence)}
      onPhraseSwipe={(phrase) => onPhraseSwipe(phrase, sentence)}
      wordStyle={{ color: accent, textDecorationColor: nokaPalette.shared.primary }}
      punctuationStyle={{ color: textSecondary }}
    />
  );
}
