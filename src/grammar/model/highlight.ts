// Finds the words of a film line that carry the grammar point.

/** Lower case that keeps every position: a character whose lower case is longer stays as it is. */
const lower = (text: string): string =>
  Array.from({ length: text.length }, (_, index) => {
    const character = text.charAt(index);
    const small = character.toLowerCase();
    return small.length === 1 ? small : character;
  }).join('');

const words = (text: string) => text.split(/\s+/).filter((word) => word !== '');

/** Where a phrase stands in a text for the first time, whatever the case of either. */
export function findPhrase(text: string, phrase: string): { start: number; end: number } | undefined {
  const wanted = phrase.trim();
  const start = wanted === '' ? -1 : lower(text).indexOf(lower(wanted));
  return start < 0 ? undefined : { start, end: start + wanted.length };
}

/** The phrase as the sentence writes it, or nothing. */
export function resolveExampleHighlight(sentence: string, highlight: string | null | undefined): string {
  const found = findPhrase(sentence, highlight ?? '');
  return found ? sentence.slice(found.start, found.end) : '';
}

/** The words of a sentence that fill the gap of a question about it, or nothing. */
export function findHighlightInSentence(sentence: string, prompt: string, answer: string): string {
  const text = sentence.trim();
  const wanted = answer.trim();
  if (text === '' || wanted === '') return '';
  return (
    resolveExampleHighlight(text, wanted) || betweenPromptParts(text, prompt, wanted) || longestAnswerWord(text, wanted)
  );
}

/** The sentence may say it otherwise than the question's answer: then what stands in the gap's place counts. */
function betweenPromptParts(text: string, prompt: string, answer: string): string {
  const gap = prompt.indexOf('___');
  if (gap < 0) return '';
  const small = lower(text);
  const before = lower(prompt.slice(0, gap).trimEnd());
  const after = lower(prompt.slice(gap + 3).trimStart());
  if (before !== '' && small.startsWith(before)) {
    const end = after === '' ? text.length : small.indexOf(after, before.length);
    const between = end < 0 ? '' : text.slice(before.length, end).trim();
    if (between !== '') return between;
  }
  const end = after === '' ? -1 : small.lastIndexOf(after);
  return end > 0 ? words(text.slice(0, end)).slice(-words(answer).length).join(' ') : '';
}

function longestAnswerWord(text: string, answer: string): string {
  const candidates = words(answer)
    .map((word) => word.replace(/^[^A-Za-z0-9']+|[^A-Za-z0-9']+$/g, ''))
    .filter((word) => word.length >= 2)
    .sort((one, other) => other.length - one.length);
  for (const word of candidates) {
    const found = resolveExampleHighlight(text, word);
    if (found) return found;
  }
  return '';
}
