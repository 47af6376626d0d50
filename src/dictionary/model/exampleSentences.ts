export const MAX_EXAMPLE_LENGTH = 140;

const ARCHAIC = /ſ|\bvv|\b(?:vpp?on|thee|thou|thy|hath|doth|unto|wherein|whereof)\b/i;

/** Short enough for a phone, and modern English. */
export function isReadableExample(sentence: string): boolean {
  const { length } = sentence.trim();
  return length > 0 && length <= MAX_EXAMPLE_LENGTH && !ARCHAIC.test(sentence);
}

export const sortExamplesByLength = (sentences: string[]): string[] =>
  [...sentences].sort((a, b) => a.length - b.length);

/** The sentences of a dictionary entry, which stand on a line each. */
export const splitExampleField = (field: string): string[] =>
  field
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

/** Whether the word stands in the text as a whole word, in any letter case. */
export function exampleContainsWord(text: string, word: string): boolean {
  if (!word) return false;
  const searched = text.toLowerCase();
  const wanted = word.toLowerCase();
  for (let at = searched.indexOf(wanted); at >= 0; at = searched.indexOf(wanted, at + 1))
    if (isWordBoundary(searched, at) && isWordBoundary(searched, at + wanted.length)) return true;
  return false;
}

const isWordBoundary = (text: string, at: number) => isWordCharacter(text[at - 1]) !== isWordCharacter(text[at]);

const isWordCharacter = (character = '') => /\w/.test(character);
