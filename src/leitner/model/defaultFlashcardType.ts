import type { SubtitleEntity } from '@/subtitles/model/subtitleEntity';
import type { FlashcardType } from './leitnerWord';

/** The kinds that subtitles give to phrases. A phrasal verb is filed under grammar everywhere. */
const OF_PHRASES: Record<string, FlashcardType> = {
  TARGET_VOCAB: 'word',
  PHRASAL_VERB: 'grammar',
  IDIOM: 'idiom',
  COLLOCATION: 'collocation',
};

/** The kind of card to propose for a word or phrase. */
export function getSmartDefaultType(entity: SubtitleEntity | null): FlashcardType {
  const ofPhrase = OF_PHRASES[entity?.phraseType ?? ''];
  if (ofPhrase) return ofPhrase;
  if (entity?.type && entity.type !== 'word') return entity.type;
  return isPhrase(entity) ? 'collocation' : 'word';
}

/** A single word is a word; of a phrase the learner may think otherwise. */
export const isTypeSelectable = (entity: SubtitleEntity | null) =>
  isPhrase(entity) || entity?.type === 'idiom' || entity?.type === 'collocation';

const isPhrase = (entity: SubtitleEntity | null) => entity?.mode === 'phrase' || /\s/.test(entity?.originalText ?? '');
