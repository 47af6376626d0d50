/** What a recogniser understood, written as people write: some give capitals only. */
export function tidyTranscript(text: string): string {
  const tidy = text.replace(/\s+/g, ' ').trim();
  if (/[a-z]/.test(tidy) || !/[A-Z]/.test(tidy)) return tidy;
  const lower = tidy.toLowerCase().replace(/\bi\b/g, 'I');
  return lower.charAt(0).toUpperCase() + lower.slice(1);
}

const transcriptWords = (text: string): string[] => text.match(/\S+/g) ?? [];

const bareWord = (word: string) => word.toLowerCase().replace(/^[^a-z0-9']+|[^a-z0-9']+$/g, '');

/** Which words of the new text, by their place in it, are not part of what both texts have in common. */
export function changedWordIndexes(oldText: string, newText: string): number[] {
  const before = transcriptWords(oldText).map(bareWord);
  const after = transcriptWords(newText).map(bareWord);
  // How many words the ends of both texts have in common, from each pair of places on.
  const common = before.map(() => after.map(() => 0));
  const commonFrom = (i: number, j: number) => common[i]?.[j] ?? 0;
  for (let i = before.length - 1; i >= 0; i -= 1) {
    for (let j = after.length - 1; j >= 0; j -= 1) {
      const row = common[i] ?? [];
      row[j] =
        before[i] === after[j] ? commonFrom(i + 1, j + 1) + 1 : Math.max(commonFrom(i + 1, j), commonFrom(i, j + 1));
    }
  }
  const kept = new Set<number>();
  for (let i = 0, j = 0; i < before.length && j < after.length; ) {
    if (before[i] === after[j]) {
      kept.add(j);
      i += 1;
      j += 1;
    } else if (commonFrom(i + 1, j) >= commonFrom(i, j + 1)) i += 1;
    else j += 1;
  }
  return after.flatMap((word, index) => (word === '' || kept.has(index) ? [] : [index]));
}
