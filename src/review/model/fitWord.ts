const SMALLEST = 0.6;
const LINES = 2;
const SPACE = 0.24;

/**
 * The size in which a word or phrase stands in a box: as large as two lines allow, but not below 60 % of the wanted size.
 * What is longer than that gets more lines, and one very long word a smaller size, so that nothing is ever cut.
 */
export function fitWord(text: string, wanted: number, width: number): { fontSize: number; lineHeight: number } {
  const widths = text.trim().split(/\s+/).map(widthOf);
  let fontSize = Math.min(wanted, Math.floor(width / Math.max(...widths)));
  while (fontSize > wanted * SMALLEST && countLines(widths, width / fontSize) > LINES) fontSize -= 1;
  return { fontSize, lineHeight: Math.round(fontSize * 1.2) };
}

/** The size in which a short text stands on one line. */
export const fitLine = (text: string, wanted: number, width: number): number =>
  Math.min(wanted, Math.floor((10 * width) / widthOf(text)) / 10);

function countLines(widths: number[], room: number): number {
  let lines = 1;
  let used = 0;
  for (const width of widths) {
    if (used > 0 && used + SPACE + width > room) {
      lines += 1;
      used = width;
    } else {
      used += (used > 0 ? SPACE : 0) + width;
    }
  }
  return lines;
}

/** In units of the size of a bold font; rather too wide than too narrow. */
function widthOf(word: string): number {
  let width = 0;
  for (const letter of word) width += widthOfLetter(letter);
  return width;
}

function widthOfLetter(letter: string): number {
  if (/[ijlI'’.,]/.test(letter)) return 0.32;
  if (/[frt-]/.test(letter)) return 0.44;
  if (/[mwMW]/.test(letter)) return 0.96;
  if (letter === ' ') return SPACE;
  return /[A-Z]/.test(letter) ? 0.76 : 0.62;
}
