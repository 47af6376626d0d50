import { normalizeWordKey } from '@/core/text/wordKey';
import type {
  CueToken,
  EnrichedPhraseType,
  PhraseRange,
  SubtitleCue,
  SubtitlePhraseKind,
  SubtitleTokenVisual,
} from './cue';
import { getCueTokens } from './cue';

const PRIORITY: Record<SubtitlePhraseKind, number> = {
  default: 0,
  collocation: 1,
  targetVocab: 2,
  phrasalVerb: 3,
  idiom: 4,
};

const KIND_OF_TYPE: Record<EnrichedPhraseType, SubtitlePhraseKind> = {
  IDIOM: 'idiom',
  PHRASAL_VERB: 'phrasalVerb',
  TARGET_VOCAB: 'targetVocab',
  COLLOCATION: 'collocation',
};

/** What decides whether the words of a line are those of a phrase. */
interface PhraseMatching {
  token: (text: string) => string;
  phrase: (text: string) => string;
  /** For all that a group of tokens spans. */
  group: (text: string) => string;
}

const BY_WORD_KEY: PhraseMatching = { token: normalizeWordKey, phrase: normalizeWordKey, group: normalizeWordKey };

/** Punctuation is dropped, so that "U.S." is "us" and "don’t" is "dont". */
const normalizeTokenForMatch = (text: string): string => text.replace(/[^\p{L}\p{N}'-]/gu, '').toLowerCase();

/** Punctuation stays. */
const normalizePhraseForMatch = (text: string): string => text.trim().toLowerCase().replace(/\s+/g, ' ');

/** For the line that lies over the film; the list of lines compares by word keys. */
const OVER_THE_FILM: PhraseMatching = {
  token: normalizeTokenForMatch,
  phrase: normalizePhraseForMatch,
  group: (text) => normalizePhraseForMatch(text.replace(/[^\p{L}\p{N} '-]/gu, ' ')),
};

export const computeLandscapeTokenVisuals = (cue: SubtitleCue): SubtitleTokenVisual[] =>
  computeTokenVisuals(cue, getCueTokens(cue), OVER_THE_FILM);

export const enrichCuesWithTokenVisualCache = (cues: readonly SubtitleCue[]): SubtitleCue[] =>
  cues.map((cue) => ({ ...cue, tokenVisualsCache: computeTokenVisuals(cue, getCueTokens(cue)) }));

/**
 * Finds the phrase that covers each token: the backend's groups first, then the words to learn, then every place
 * where the words of a phrase stand. Where two overlap, the stronger kind stays, and of equal kinds the later one.
 */
export function computeTokenVisuals(
  { enrichedData, vocabTokenIndices }: Pick<SubtitleCue, 'enrichedData' | 'vocabTokenIndices'>,
  tokens: readonly CueToken[],
  matching = BY_WORD_KEY,
): SubtitleTokenVisual[] {
  const phrases = [
    ...enrichedData.idioms.map(({ term }) => ({ key: matching.phrase(term), kind: 'idiom' as const })),
    ...enrichedData.collocations.map(({ phrase, type }) => ({
      key: matching.phrase(phrase),
      kind: KIND_OF_TYPE[type],
    })),
  ];
  const ranges: (PhraseRange | undefined)[] = tokens.map(() => undefined);
  const applyPhraseRange = (range: PhraseRange) => {
    for (let index = range.start; index <= range.end; index++) {
      if (PRIORITY[range.kind] >= PRIORITY[ranges[index]?.kind ?? 'default']) ranges[index] = range;
    }
  };

  for (const { start, end } of groupsOf(tokens)) {
    const texts = tokens.slice(start, end + 1).map(({ text }) => text);
    const key = matching.group(texts.join(' '));
    applyPhraseRange({ start, end, kind: phrases.find((phrase) => phrase.key === key)?.kind ?? 'collocation' });
  }
  for (const index of vocabTokenIndices) {
    if (index < tokens.length)
      applyPhraseRange({ start: index, end: index, kind: ranges[index]?.kind ?? 'collocation' });
  }
  if (phrases.length > 0) {
    const keys = tokens.map(({ text }) => matching.token(text));
    for (const { key, kind } of phrases) {
      const words = key.split(' ').map(matching.token).filter(Boolean);
      for (let start = 0; words.length > 0 && start + words.length <= keys.length; start++) {
        const isHere = words.every((word, offset) => word === keys[start + offset]);
        if (isHere) applyPhraseRange({ start, end: start + words.length - 1, kind });
      }
    }
  }

  return tokens.map(({ text, groupId }, index) => {
    const phraseRange = ranges[index] ?? null;
    return { text, index, groupId, kind: phraseRange?.kind ?? 'default', phraseRange };
  });
}

/** From the first token of each group to its last. */
function groupsOf(tokens: readonly CueToken[]): Iterable<{ start: number; end: number }> {
  const groups = new Map<string, { start: number; end: number }>();
  for (const [index, { groupId }] of tokens.entries()) {
    if (!groupId) continue;
    const group = groups.get(groupId);
    if (group) group.end = index;
    else groups.set(groupId, { start: index, end: index });
  }
  return groups.values();
}
