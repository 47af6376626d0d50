import { straightenApostrophes } from '@/core/text/wordKey';
import { getCueTokens, type CueToken, type SubtitleCue, type SubtitleTokenVisual } from './cue';
import { computeTokenVisuals } from './tokenVisuals';
import type { WordSelection } from './wordSelection';

/** What selecting the tokens from `a` to `b` hands over; null where no word is left. Groups are always taken whole. */
export function selectWords(
  cue: SubtitleCue,
  a: number,
  b: number,
  selectionSource: 'tap' | 'pan',
): WordSelection | null {
  const tokens = getCueTokens(cue);
  if (tokens.length === 0) return null;
  const [first, last] = expandRangeToGroups(tokens, a, b);
  const selected = tokens.slice(first, last + 1);
  const phrase = cleanPhrase(selected.map(({ text }) => text).join(' '));
  if (!phrase) return null;
  const groupId = selected[0]?.groupId;
  const isOneGroup = Boolean(groupId) && selected.every((token) => token.groupId === groupId);
  return {
    phrase,
    cue,
    tokenIndices: selected.map((_, index) => first + index),
    ...(isOneGroup && { groupId }),
    selectionSource,
  };
}

/** A tap takes the phrase that the token belongs to, where there is one. */
export function selectTappedWord(cue: SubtitleCue, index: number, tokens = getTokenVisuals(cue)): WordSelection | null {
  const range = tokens[index]?.phraseRange;
  return selectWords(cue, range?.start ?? index, range?.end ?? index, 'tap');
}

/** What the "Phrases" chip of a line hands over. */
export const selectAllPhrases = (cue: SubtitleCue): WordSelection => ({
  phrase: cue.enrichedData.collocations[0]?.phrase ?? cue.enrichedData.idioms[0]?.term ?? cue.text,
  cue,
  tokenIndices: [],
  openAllPhrases: true,
  selectionSource: 'tap',
});

/** The first and the last token of the range, widened so that it cuts no group of neighbouring tokens in two. */
function expandRangeToGroups(tokens: readonly CueToken[], a: number, b: number): [number, number] {
  const groupAt = (index: number) => tokens[index]?.groupId;
  let first = Math.min(a, b);
  let last = Math.max(a, b);
  while (groupAt(first) && groupAt(first - 1) === groupAt(first)) first -= 1;
  while (groupAt(last) && groupAt(last + 1) === groupAt(last)) last += 1;
  return [first, last];
}

/** Letters, numbers, spaces and what stands inside words. */
export const cleanPhrase = (text: string) =>
  straightenApostrophes(text)
    .replace(/[^\p{L}\p{N} '-]/gu, '')
    .trim();

/** Whether a line has phrases besides the words to learn. */
export const hasNonTargetEnrichedPhrases = ({ enrichedData }: SubtitleCue): boolean =>
  enrichedData.idioms.length > 0 || enrichedData.collocations.some(({ type }) => type !== 'TARGET_VOCAB');

const computedVisuals = new WeakMap<SubtitleCue, SubtitleTokenVisual[]>();

/** Compares the phrases of a line at most once. */
export function getTokenVisuals(cue: SubtitleCue): SubtitleTokenVisual[] {
  if (cue.tokenVisualsCache?.length) return cue.tokenVisualsCache;
  let visuals = computedVisuals.get(cue);
  if (!visuals) {
    visuals = computeTokenVisuals(cue, getCueTokens(cue));
    computedVisuals.set(cue, visuals);
  }
  return visuals;
}

/** What the word sheet names when it has this token's phrase open. */
export const getTokenGroupKey = ({ groupId, phraseRange, index }: SubtitleTokenVisual): string =>
  groupId ?? `mapped-${phraseRange?.start ?? index}-${phraseRange?.end ?? index}`;
