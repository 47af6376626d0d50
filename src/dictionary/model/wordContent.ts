/*
 * Picks the texts of the word screen from three sources: the merged dictionary answer, the route
 * parameters and the separately read example sentences. Each field has its own order of
 * preference, and one that no source fills ends as an empty string.
 */
import { splitExampleField } from './exampleSentences';
import type { WordDetails } from './wordDetails';
import type { WordDetailRouteParams } from './wordDetailParams';

const MAX_MORE_EXAMPLES = 5;

export interface WordContent {
  translation: string;
  definition: string;
  pos: string;
  phonetic: string;
  examples: string[];
}

/** What the word screen shows: the dictionaries' answer first, then what the opener knew. */
export function pickWordContent(
  known: WordDetailRouteParams,
  details: WordDetails | null | undefined,
  sentences: string[],
): WordContent {
  // Only the first line of the chosen example field is taken; an empty field splits into no lines,
  // hence the default.
  const [example = ''] = splitExampleField(firstText(details?.enEn?.example, details?.example, known.example));
  // The leading example is removed before the cut to five, so at most six sentences are shown.
  const more = sentences.filter((sentence) => sentence.trim() && sentence.trim() !== example);
  return {
    translation: firstText(details?.faTranslation, known.translationFa),
    definition: firstText(details?.enEn?.enDefinition, details?.definition, known.definition),
    pos: firstText(details?.pos, known.pos),
    phonetic: firstText(details?.phonetic, details?.enEn?.phonetic, details?.enFa?.phonetic),
    examples: [...(example ? [example] : []), ...more.slice(0, MAX_MORE_EXAMPLES)],
  };
}

/** As sounds are written; some dictionaries have the slashes already. */
export const betweenSlashes = (phonetic: string) => `/${phonetic.replace(/^\//, '').replace(/\/$/, '')}/`;

/**
 * Blank text counts as missing here. With ?? an empty string would win and hide a later source.
 */
function firstText(...values: (string | null | undefined)[]): string {
  for (const value of values) if (value?.trim()) return value.trim();
  return '';
}
