import type { FlashcardFormValues } from '@/leitner/model/flashcardForm';
import type { LeitnerAddWordInput } from '@/leitner/model/leitnerWord';
import { entityOfExplanation } from '../model/selectedEntity';
import { partOfSpeechOf } from '../model/subtitleEntity';
import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { useWordSheetStore } from './wordSheetStore';

/** Where the word was met. */
export type CardPlace = Pick<LeitnerAddWordInput, 'videoId' | 'videoTimestamp'>;

const sheet = useWordSheetStore.getState;
const explanation = useAiScholarSheetStore.getState;

/**
 * Makes a flashcard of the word in the sheets, as it was selected unless `place` has another form. Null when there is
 * none: the dialog stays then, with what the learner wrote in it. With a card, the caller calls `closeCardDialog`.
 */
export async function saveLookedUpWord(
  addWord: (card: LeitnerAddWordInput) => Promise<string | null>,
  { meaning, type }: FlashcardFormValues,
  place: CardPlace & { word?: string },
): Promise<string | null> {
  const entity = sheet().selectedSubtitleEntity;
  const word = entity?.originalText.trim();
  if (!entity || !word) return null;
  return addWord({
    word,
    translation: meaning,
    level: 'new',
    nextReviewDate: null,
    type,
    pos: partOfSpeechOf(entity),
    phonetic: entity.phonetic,
    contextSentence: entity.contextSentence,
    aiContextualMeaning: entity.explanation ?? entity.aiExplanation,
    ...place,
  }).catch(() => null);
}

/**
 * The card is there. Close the sheets and tell of the card without waiting in between: who sees them close without a
 * card takes the learner to have changed their mind.
 */
export function closeCardDialog(): void {
  sheet().setAddFlashcardModalOpen(false);
  explanation().reset();
}

/** The card dialog opens above the explanation, which stays. */
export function onAddAiScholarToLeitner(): void {
  const entity = entityOfExplanation(explanation());
  if (!entity) return;
  useWordSheetStore.setState({ selectedGroupId: null, selectedSubtitleEntity: entity, addFlashcardModalOpen: true });
}
