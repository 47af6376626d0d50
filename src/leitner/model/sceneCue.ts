/*
 * Finds the subtitle line a word came from and cuts a line around that word. Each cue near the
 * saved second is normalized and scored, and the best score wins, then the smallest distance.
 * Without a second there is no window to narrow the choice, so nothing less than an equal line is
 * accepted. `splitOnWord` works on its own and goes from strict to loose: the whole word, the same
 * letters anywhere, then a stem.
 */
import { escapeForRegExp } from '@/core/text/escapeForRegExp';
import { straightenApostrophes } from '@/core/text/wordKey';
import type { SubtitleCue } from '@/subtitles/model/cue';

/**
 * The window reaches further back than ahead: for second 58 it takes cues that end at 46 or later
 * and start by 61.
 */
const LOOK_BACK_MS = 12_000;
const LOOK_AHEAD_MS = 3_000;
/** Shorter lines stand in too many others. */
const SHORTEST_PART = 6;

/**
 * The subtitle line that a word was saved from. With a second of the film, the best line around it; without one, only
 * the very line.
 */
export function pickSceneCue(
  cues: SubtitleCue[],
  second: number | null,
  line: string | null,
  word: string | null,
): SubtitleCue | null {
  const target = { line: normalizeLine(line), word: normalizeLine(word) };
  const anchor = second !== null && Number.isFinite(second) ? second * 1000 : null;
  let best: { cue: SubtitleCue; score: number; distance: number } | null = null;
  for (const cue of cues) {
    if (anchor !== null && (cue.endMs < anchor - LOOK_BACK_MS || cue.startMs > anchor + LOOK_AHEAD_MS)) continue;
    // Zero while the cue is being shown, otherwise the gap to its nearer edge.
    const distance = anchor === null ? 0 : Math.max(0, cue.startMs - anchor, anchor - cue.endMs);
    const text = normalizeLine(cue.text);
    if (text === '') continue; // music, or a line in Persian only
    // From 4 down: the same line, one line inside the other, the word, and 1 for just being heard
    // at that second.
    const score = likeness(text, target) || (anchor !== null && distance === 0 ? 1 : 0);
    // On equal score and distance the earlier cue stays.
    if (score === 0 || (best && (score < best.score || (score === best.score && distance >= best.distance)))) continue;
    best = { cue, score, distance };
    // With a second the loop must go on, as an equal line further down may be nearer.
    if (anchor === null && score === 4) break;
  }
  return best && (anchor !== null || best.score === 4) ? best.cue : null;
}

function likeness(text: string, { line, word }: { line: string; word: string }): number {
  if (text === line) return 4;
  if (line.length > SHORTEST_PART && (text.includes(line) || line.includes(text))) return 3;
  // Only the front of the word is bounded, so "go" finds "going" but not "ago".
  return word !== '' && ` ${text} `.includes(` ${word}`) ? 2 : 0;
}

/**
 * Order matters: capitals must be lowered and tags removed before the filter, which would blank
 * out the capitals and leave the "i" of a tag as a word.
 */
const normalizeLine = (text: string | null) =>
  straightenApostrophes(text ?? '')
    .toLowerCase()
    .replace(/<[^>]*>/g, ' ')
    .replace(/[^a-z0-9' ]+/g, ' ')
    .replace(/ +/g, ' ')
    .trim();

/** A line in three parts around a word, which may stand there in another form. */
export function splitOnWord(line: string, word: string): [before: string, match: string, after: string] | null {
  const lower = straightenApostrophes(line.toLowerCase());
  const wanted = straightenApostrophes(word.trim().toLowerCase());
  if (wanted === '') return null;
  const split = (start: number, length: number): [string, string, string] => [
    line.slice(0, start),
    line.slice(start, start + length),
    line.slice(start + length),
  ];
  // These lookarounds, unlike `\b`, also work where the word ends in a sign, as in "what?" before
  // a bracket.
  const whole = lower.search(new RegExp(`(?<![\\p{L}\\p{N}])${escapeForRegExp(wanted)}(?![\\p{L}\\p{N}])`, 'u'));
  const exact = whole >= 0 ? whole : lower.indexOf(wanted);
  if (exact >= 0) return split(exact, wanted.length);

  const [first = ''] = wanted.split(/\s+/);
  // Dropping two letters lets other endings match; words of up to four letters stay whole, or too
  // little would remain.
  const stem = first.length > 4 ? first.slice(0, -2) : first;
  const start = lower.search(new RegExp(`\\b${escapeForRegExp(stem)}`));
  if (start < 0) return null;
  const [match = ''] = /^[a-z'-]*/.exec(lower.slice(start)) ?? [];
  // The match is empty when the stem starts with something other than these letters, such as a
  // digit; the stem's own length is used then.
  return split(start, match.length || stem.length);
}
