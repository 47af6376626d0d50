/*
 * Opens the flashcard form already filled from a learning item and stores what the learner
 * submits. The item's phrase, meanings and category become the form's starting values; on submit
 * the form's meaning and type are joined with the video and the time of the scene. The dialog asks
 * to be closed only when addWord resolves to an id.
 */
import { useAddLeitnerWord } from '@/leitner/data/addWord';
import { AddFlashcardModal } from '@/leitner/ui/AddFlashcardModal';
import type { EnrichedPhraseType } from '@/subtitles/model/cue';
import { learningCategoryToFlashcardType, type LearningCategory } from '../../model/learningCategories';
import type { VideoLearningItem } from '../../model/learningItems';

/**
 * Partial on purpose: a category that is not listed gives an undefined phraseType.
 */
const PHRASE_TYPES: Partial<Record<LearningCategory, EnrichedPhraseType>> = {
  target_vocab: 'TARGET_VOCAB',
  phrasal_verb: 'PHRASAL_VERB',
  idiom: 'IDIOM',
  collocation: 'COLLOCATION',
};

interface SaveItemDialogProps {
  item: VideoLearningItem;
  videoId: string;
  onClose: () => void;
}

/** Makes a flashcard of a learning item. */
export function SaveItemDialog({ item, videoId, onClose }: SaveItemDialogProps) {
  const { addWord, isPending } = useAddLeitnerWord();
  const { category, meaningFa, meaningEn, contextSentence } = item;
  // Trimmed before the test for inner spaces, or 'cake ' would pass for a phrase. 'give up' is
  // one, 'cake' is a word.
  const phrase = item.phrase.trim();
  // An empty Persian meaning falls through to the English one, and then to null. The timestamp is
  // in whole seconds, rounded down: 12750 ms becomes 12, so it never lies after the start of the
  // line.
  return (
    <AddFlashcardModal
      open
      initialEntity={{
        originalText: phrase,
        word: phrase,
        mode: /\s/.test(phrase) ? 'phrase' : 'word',
        type: learningCategoryToFlashcardType(category),
        phraseType: PHRASE_TYPES[category],
        faTranslation: meaningFa || meaningEn || null,
        translationFa: meaningFa,
        enFaTranslation: meaningFa,
        contextSentence,
      }}
      defaultMeaningMode={meaningFa || meaningEn ? 'custom' : undefined}
      submitting={isPending}
      onClose={onClose}
      onSubmit={({ type, meaning, isWritten }) =>
        void addWord({
          word: item.phrase,
          translation: meaning,
          isWritten,
          level: 'new',
          nextReviewDate: null,
          type,
          videoId,
          videoTimestamp: Math.floor(item.startMs / 1000),
          contextSentence,
        }).then((id) => {
          // Without a card the dialog stays, with what the learner wrote in it.
          if (id) onClose();
        })
      }
    />
  );
}
