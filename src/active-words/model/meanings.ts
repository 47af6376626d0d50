// Dictionaries give a word's meanings in lines and parts: more than a card has room for.

const SEPARATORS = /[,،;؛]/;
const PART_JOIN = '، ';

const partsOf = (text: string, separators: RegExp) =>
  text
    .split(separators)
    .map((part) => part.trim())
    .filter(Boolean);

/** The first parts of the first lines, without what stands in parentheses. */
export function shortMeaning(text: string, lineLimit = 2, partLimit = 3): string {
  const lines = text
    .split(/[\r\n]+/)
    .map((line) => partsOf(line.replace(/\([^)]*\)/g, ' ').replace(/\s+/g, ' '), SEPARATORS))
    .filter((parts) => parts.length > 0)
    .map((parts) => parts.slice(0, partLimit).join(PART_JOIN));
  return lines.slice(0, lineLimit).join('\n') || text.trim();
}

/** The meaning that counts most, and the others. */
export function splitMeaning(text: string | null | undefined): { main: string; rest: string } {
  const [main = '', ...rest] = partsOf(text ?? '', /[\r\n,،;؛]/);
  return { main, rest: rest.join(PART_JOIN) };
}
