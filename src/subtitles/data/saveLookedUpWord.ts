import type { FlashcardFormValues } from '@/leitner/model/flashcardForm';
import type { LeitnerAddWordInput } from '@/leitner/model/leitnerWord';
import { entityOfExplanation } from '../model/selectedEntity';
import { partOfSpeechOf, type SubtitleEntity } from '../model/subtitleEntity';
import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { useWordSheetStore } from './wordSheetStore';

/** Where the word was met. */
export type CardPlace = Pick<LeitnerAddWordInput, 'videoId' | 'videoTimestamp'>;

const sheet = useWordSheetStore.getState;
const explanation = useAiScholarSheetStore.getState;

/**
 * Makes a flashcard of what the sheets show. Null when there is none: the dialog stays then, with what the learner wrote
 * in it. With a card, the caller calls `closeCardDialog`.
 */
export const saveLookedUpWord = (
  addWord: (card: LeitnerAddWordInput) => Promise<string | null>,
  entity: SubtitleEntity,
  { meaning, type, isWritten }: FlashcardFormValues,
  place: CardPlace & { word: string },
): Promise<string | null> =>
  addWord({
    translation: meaning,
    isWritten,
    level: 'new',
    nextReviewDate: null,
    type,
    pos: partOfSpeechOf(entity),
    phonetic: entity.phonetic,
    contextSentence: entity.contextSentence,
    aiContextualMeaning: entity.explanation ?? entity.aiExplanation,
    ...place,
  }).catch(() => null);

/**
 * The card is there. Close the sheets and tell of the card without waiting in between: who sees them close without a
 * card takes the learner to have changed their mind. False when they have gone on to something else meanwhile.
 */
export function closeCardDialog({ originalText }: SubtitleEntity): boolean {
  const { addFlashcardModalOpen, selectedSubtitleEntity, setAddFlashcardModalOpen } = sheet();
  if (!addFlashcardModalOpen || selectedSubtitleEntity?.originalText !== originalText) return false;
  setAddFlashcardModalOpen(false);
  explanation().reset();
  return true;
}

/** The card dialog opens above the explanation, which stays. */
export function onAddAiScholarToLeitner(): void {
  const entity = entityOfExplanation(explanation());
  if (!entity) return;
  useWordSheetStore.setState({ selectedGroupId: null, selectedSubtitleEntity: entity, addFlashcardModalOpen: true });
}
