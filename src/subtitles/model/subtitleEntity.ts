import type { FlashcardType } from '@/api/shapes/flashcards';
import { wordDetailHref } from '@/dictionary/model/wordDetailParams';
import type { EnrichedPhraseType } from './cue';

/** The word or phrase that the word sheet shows and the card dialog saves. */
export interface SubtitleEntity {
  /** As selected. Answers that come late are taken only while this is still the same. */
  originalText: string;
  /** The dictionary's headword once it is known; until then as selected. */
  word?: string;
  mode?: 'word' | 'phrase';
  /** The kind of card to propose; `phraseType` goes before it. */
  type?: FlashcardType;
  phraseType?: EnrichedPhraseType;
  phraseLevel?: string;
  /** All phrases of the line. */
  phraseCards?: PhraseCard[];
  /** Persian, from the line's phrases, a translation or the AI. */
  translationFa?: string;
  /** Persian, of the merged dictionary entry. */
  faTranslation?: string | null;
  enFaTranslation?: string;
  enEnDefinition?: string;
  enEnExample?: string;
  /** English, of the merged dictionary entry. */
  definition?: string | null;
  /** Saved with the card as its meaning in context. */
  explanation?: string;
  aiExplanation?: string;
  /** The line that it was selected in. */
  contextSentence?: string;
  pos?: string | null;
  partOfSpeech?: string;
  phonetic?: string | null;
  example?: string | null;
  dictionaryLookupPending?: boolean;
  translationSource?: 'local' | 'ai';
}

/** One phrase of a line, as the word sheet lists it. */
export interface PhraseCard {
  phrase: string;
  meaning: string;
  meaningFa?: string;
  explanation: string;
  level?: string;
  type: EnrichedPhraseType;
}

/** Several members can hold the same thing: the first that is there counts, even when it is empty. */
export const headwordOf = (entity: SubtitleEntity) => entity.word ?? entity.originalText;
export const englishDefinitionOf = (entity: SubtitleEntity) => entity.definition ?? entity.enEnDefinition;
export const persianTranslationOf = (entity: SubtitleEntity) =>
  entity.faTranslation ?? entity.enFaTranslation ?? entity.translationFa;
export const exampleOf = (entity: SubtitleEntity) => entity.example ?? entity.enEnExample;
export const partOfSpeechOf = (entity: SubtitleEntity) => entity.pos ?? entity.partOfSpeech;

/** The full page of the word, which shows this until its own lookup has ended. */
export const wordPageOf = (entity: SubtitleEntity) =>
  wordDetailHref(entity.originalText, {
    definition: englishDefinitionOf(entity),
    translationFa: persianTranslationOf(entity),
    example: exampleOf(entity),
    pos: partOfSpeechOf(entity),
  });
