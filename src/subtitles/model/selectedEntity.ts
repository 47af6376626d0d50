import type { AiExplainResult, ExplainContext, ExplainedKind } from '@/api/shapes/ai';
import type { FlashcardType } from '@/api/shapes/flashcards';
import { normalizeWordKey, straightenApostrophes } from '@/core/text/wordKey';
import type { WordDetails } from '@/dictionary/model/wordDetails';
import type { CollocationEntry, CueEnrichedData, EnrichedPhraseType, IdiomEntry } from './cue';
import type { PhraseCard, SubtitleEntity } from './subtitleEntity';
import type { WordSelection } from './wordSelection';

const TYPE_OF_PHRASE: Partial<Record<EnrichedPhraseType, FlashcardType>> = {
  TARGET_VOCAB: 'word',
  COLLOCATION: 'collocation',
  PHRASAL_VERB: 'grammar',
};

/**
 * What the word sheet shows for a selection the moment it opens: the line's own phrase, else what is already known of
 * the word. `dictionaryLookupPending` tells that it still has to be looked up. Null when there is nothing to show.
 *
 * Where several places may know a value, the first that has one counts, even when its text is empty.
 */
export function entityOfSelection(
  { phrase: selected, cue, tokenIndices, groupId, openAllPhrases = false }: WordSelection,
  definitionOf: (word: string) => WordDetails | null,
): SubtitleEntity | null {
  const phraseCards = buildPhraseCards(cue.enrichedData);
  const [firstCard] = phraseCards;
  const phrase = selected || firstCard?.phrase;
  if (!phrase) return null;

  const { idiom, collocation } = resolveEnrichedPhraseMatches(phrase, cue.enrichedData);
  const isPhrase = openAllPhrases || Boolean(idiom ?? collocation);
  const originalText = (idiom?.term ?? collocation?.phrase)?.trim() ?? phrase;
  const isLong = tokenIndices.length > 1 || /\s/.test(phrase) || Boolean(groupId);

  // A line's phrases say nothing about a single word of it.
  const card = isPhrase ? firstCard : undefined;
  const persian = idiom?.meaning_fa ?? collocation?.meaningFa ?? card?.meaningFa ?? collocation?.meaning;
  const english = idiom?.meaning_en ?? collocation?.meaning ?? card?.meaning;
  const known = definitionOf(originalText);

  return {
    originalText,
    word: originalText,
    mode: isPhrase || isLong ? 'phrase' : 'word',
    type: isPhrase ? cardTypeOf(idiom, collocation, groupId) : 'word',
    phraseType: idiom ? 'IDIOM' : collocation?.type,
    phraseLevel: collocation?.level ?? idiom?.level ?? card?.level,
    phraseCards,
    translationFa: persian,
    faTranslation: persian ?? null,
    enFaTranslation: known?.enFa?.faTranslation ?? persian,
    enEnDefinition: known?.enEn?.enDefinition ?? english,
    definition: known?.definition ?? english,
    explanation: known?.definition ?? collocation?.explanation ?? idiom?.example ?? card?.explanation,
    contextSentence: cue.text,
    pos: known?.pos,
    phonetic: known?.phonetic,
    example: known?.example,
    translationSource: isPhrase || known ? 'local' : undefined,
    dictionaryLookupPending: !isPhrase && selected.trim() !== '' && !known,
  };
}

/** An explained phrase, as it is saved. Null while there is nothing to save. */
export function entityOfExplanation({ selectedPhrase, data, cueText, context }: Explained): SubtitleEntity | null {
  const phrase = selectedPhrase.trim();
  if (!data || !phrase) return null;
  return {
    originalText: phrase,
    word: phrase,
    mode: 'phrase',
    type: TYPE_OF_EXPLANATION[data.type ?? 'vocabulary'] ?? 'word',
    faTranslation: data.translation,
    translationFa: data.translation,
    translationSource: 'ai',
    enEnDefinition: data.explanation_en,
    aiExplanation: data.explanation_en,
    explanation: data.grammar_notes || data.explanation_fa || data.explanation_en,
    example: data.example,
    contextSentence: cueText || context.currentLine,
  };
}

interface Explained {
  selectedPhrase: string;
  data: AiExplainResult | null;
  cueText: string;
  context: ExplainContext;
}

/** A phrasal verb is a collocation here, while one of the line's own phrases is grammar. */
const TYPE_OF_EXPLANATION: Partial<Record<ExplainedKind, FlashcardType>> = {
  idiom: 'idiom',
  phrasal_verb: 'collocation',
  grammar_point: 'grammar',
};

/** All phrases of a line, the idioms first. */
const buildPhraseCards = ({ idioms, collocations }: CueEnrichedData): PhraseCard[] => [
  ...idioms.map(({ term, meaning_en, meaning_fa, example, level }) => ({
    phrase: term,
    meaning: meaning_en,
    meaningFa: meaning_fa,
    explanation: example,
    level,
    type: 'IDIOM' as const,
  })),
  ...collocations,
];

/** The line's entries for exactly this phrase; of two the later one. */
function resolveEnrichedPhraseMatches(phrase: string, { idioms, collocations }: CueEnrichedData) {
  const keyOf = (text: string) => normalizeWordKey(straightenApostrophes(text));
  const key = keyOf(phrase);
  if (!key) return {};
  return {
    idiom: idioms.findLast(({ term }) => keyOf(term) === key),
    collocation: collocations.findLast((entry) => keyOf(entry.phrase) === key),
  };
}

function cardTypeOf(idiom?: IdiomEntry, collocation?: CollocationEntry, groupId?: string): FlashcardType {
  const known = idiom ? 'idiom' : collocation && TYPE_OF_PHRASE[collocation.type];
  return known ?? (groupId ? 'collocation' : 'word');
}
