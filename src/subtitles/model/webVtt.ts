/*
 * Splits a subtitle file into blocks at blank lines and makes a cue of each block with a usable
 * timing line and some text. Other blocks are skipped without an error, so a damaged file still
 * yields its readable cues.
 */
import type { SubtitleCue } from './cue';

/** Reads a WebVTT file, and an SRT one as well. Markup stays in the text. */
export function parseWebVttToCues(file: string): SubtitleCue[] {
  const cues: SubtitleCue[] = [];
  for (const block of file
    .replaceAll('\r\n', '\n')
    .trim()
    .split(/\n{2,}/)) {
    const cue = readBlock(block.trim());
    if (cue)
      cues.push({ index: cues.length, ...cue, vocabTokenIndices: [], enrichedData: { collocations: [], idioms: [] } });
  }
  return cues;
}

function readBlock(block: string): Pick<SubtitleCue, 'startMs' | 'endMs' | 'text'> | null {
  if (/^WEBVTT/i.test(block)) return null;
  const lines = block.split('\n').map((line) => line.trimEnd());
  // Lines above the timing, such as a cue number, are ignored. Without an arrow both times become
  // empty strings, which `readTime` rejects.
  const timing = lines.findIndex((line) => line.includes('-->'));
  // Settings may stand behind the end time.
  const [start = '', end = ''] = lines[timing]?.split('-->') ?? [];
  const startMs = readTime(start);
  const endMs = readTime(end.trim().split(/\s/, 1)[0] ?? '');
  const text = lines
    .slice(timing + 1)
    .join('\n')
    .trim();
  return startMs !== null && endMs !== null && endMs > startMs && text ? { startMs, endMs, text } : null;
}

/** "1:02:03.250", "02:03,25" and the like in milliseconds. */
function readTime(written: string): number | null {
  const [clock = '', fraction = ''] = written.trim().replace(',', '.').split('.');
  const parts = clock.split(':').map((part) => part.trim());
  if (parts.length < 2 || parts.length > 3 || !parts.every((part) => /^\d*$/.test(part))) return null;
  const seconds = parts.reduce((sum, part) => sum * 60 + Number(part), 0);
  // The fraction is read as a decimal, not as a count of milliseconds: "02:03,25" gives 123
  // seconds plus 0.25, so 123250.
  const time = Math.round(seconds * 1000 + Number(`0.${/^\d*/.exec(fraction)?.[0]}`) * 1000);
  return Number.isFinite(time) ? time : null;
}
