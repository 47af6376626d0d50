import type { AiExplainRefusal, AiExplainResult, ExplainedKind } from '@/api/shapes/ai';

/** What has arrived of an explanation that is still being written. */
export type AiExplainPartial = Partial<AiExplainResult>;

/** How many explanations the learner has had today, and how many there are. */
export type AiExplainQuotaMeta = AiExplainRefusal;

const TYPES: readonly ExplainedKind[] = ['idiom', 'phrasal_verb', 'grammar_point', 'vocabulary'];
const TEXTS = ['translation', 'explanation_fa', 'explanation_en', 'grammar_notes', 'example'] as const;

/** The inside of a JSON string, up to its closing quote or to where the text ends, without half an escape. */
const CHARACTERS = String.raw`(?:[^"\\]|\\u[^]{4}|\\[^u])*`;
/** A member with its name, and either a string (with its closing quote, if that is there) or something to pass over. */
const MEMBER = new RegExp(String.raw`[\s,]*"(${CHARACTERS})"\s*:\s*(?:"(${CHARACTERS})("?)|[^,}]*)`, 'gy');

/** Reads the beginning of a JSON object. Its texts may end anywhere; its type counts only once it is whole. */
export function parsePartialExplain(text: string): AiExplainPartial {
  const partial: AiExplainPartial = {};
  const start = text.indexOf('{');
  if (start < 0) return partial;
  for (const [, rawName = '', rawValue, closingQuote] of text.slice(start + 1).matchAll(MEMBER)) {
    const name = decode(rawName);
    const value = decode(rawValue);
    const type = TYPES.find((known) => known === value);
    const textName = TEXTS.find((known) => known === name);
    if (name === 'type' && closingQuote && type) partial.type = type;
    else if (textName && value) partial[textName] = value;
  }
  return partial;
}

/** Null for what is no string or a broken one. */
function decode(characters: string | undefined): string | null {
  if (characters === undefined) return null;
  try {
    return JSON.parse(`"${characters}"`);
  } catch {
    return null;
  }
}
