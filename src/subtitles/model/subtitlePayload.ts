/*
 * Turns an unchecked payload into cues that the rest of the program can rely on. Each line passes
 * through guards for its times and text, then its tokens and phrases go through readers that
 * return null for an entry they cannot use. The small helpers at the end carry the rules: they
 * never throw, and they turn a value of the wrong type into `undefined` or an empty list, which
 * lets the readers chain fallbacks with `??`.
 */
import type { CollocationEntry, CueToken, EnrichedPhraseType, IdiomEntry, SubtitleCue } from './cue';

type Fields = Record<string, unknown>;

/** Reads the backend's own form of a track. What does not fit is left out, line by line and phrase by phrase. */
export function mapSubtitlePayloadToCues(payload: unknown): SubtitleCue[] {
  const cues: SubtitleCue[] = [];
  for (const line of objectsIn(isObject(payload) ? payload.cues : null)) {
    const { startMs, endMs, text } = line;
    // Strings are not converted: a `startMs` of "1200" drops the line, while 0 is a valid time.
    // `Number.isFinite` does not narrow the type, hence the `Number()` calls below.
    if (!Number.isFinite(startMs) || !Number.isFinite(endMs) || typeof text !== 'string') continue;
    const enriched = isObject(line.enrichedData) ? line.enrichedData : {};
    // The index counts the cues kept so far, so it has no gaps: when the second of three lines is
    // dropped, the third gets index 1.
    cues.push({
      index: cues.length,
      cueId: integer(line.id),
      startMs: Number(startMs),
      endMs: Number(endMs),
      text,
      textFa: filledText(line.textFa),
      tokens: Array.isArray(line.tokens) ? readTokens(line.tokens) : undefined,
      vocabTokenIndices: Array.isArray(line.vocabTokenIndices) ? line.vocabTokenIndices.filter(isTokenIndex) : [],
      primaryVocabHighlightIndex: integer(line.primaryVocabHighlightIndex),
      enrichedData: {
        collocations: readEntries(line.collocations, enriched.collocations, readCollocation),
        idioms: readEntries(line.idioms, enriched.idioms, readIdiom),
      },
    });
  }
  return cues;
}

function readTokens(list: unknown[]): CueToken[] {
  const tokens: CueToken[] = [];
  for (const token of objectsIn(list)) {
    const text = filledText(token.text);
    if (text) tokens.push({ text, groupId: filledText(token.groupId) });
  }
  return tokens;
}

/** The line's own list counts before the one in its `enrichedData`, also when it is empty. */
function readEntries<T>(own: unknown, enriched: unknown, read: (entry: Fields) => T | null): T[] {
  return objectsIn(Array.isArray(own) ? own : enriched).flatMap((entry) => read(entry) ?? []);
}

function readCollocation(entry: Fields): CollocationEntry | null {
  const phrase = filledText(entry.phrase);
  const meaning = filledText(entry.meaning) ?? filledText(entry.meaning_en);
  // Persian alone is not enough here, unlike for an idiom.
  if (!phrase || !meaning) return null;
  return {
    phrase,
    meaning,
    meaningFa: filledText(entry.meaningFa) ?? filledText(entry.meaning_fa),
    explanation: filledText(entry.explanation) ?? '',
    level: filledText(entry.level),
    type: readPhraseType(filledText(entry.type)),
  };
}

/** Idioms name their meanings the other way round than collocations when both names are there. */
function readIdiom(entry: Fields): IdiomEntry | null {
  const term = filledText(entry.term);
  const english = filledText(entry.meaning_en) ?? filledText(entry.meaning) ?? filledText(entry.definition);
  const persian = filledText(entry.meaning_fa) ?? filledText(entry.meaningFa) ?? filledText(entry.translation_fa);
  // One language suffices; the other becomes an empty string.
  if (!term || !(english || persian)) return null;
  return {
    term,
    meaning_en: english ?? '',
    meaning_fa: persian ?? '',
    example: filledText(entry.example) ?? '',
    level: filledText(entry.level) ?? '',
  };
}

function readPhraseType(type: string | undefined): EnrichedPhraseType {
  // An unknown or absent type ends up as COLLOCATION, so the entry is kept.
  if (type === 'IDIOM' || type === 'PHRASAL_VERB') return type;
  return type?.toUpperCase() === 'TARGET_VOCAB' ? 'TARGET_VOCAB' : 'COLLOCATION';
}

/**
 * Arrays pass too, but they lack the named fields and fall out at the later checks.
 */
const isObject = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const objectsIn = (list: unknown): Fields[] => (Array.isArray(list) ? list.filter(isObject) : []);
const integer = (value: unknown) => (Number.isInteger(value) ? Number(value) : undefined);
/**
 * There is no upper bound here; `computeTokenVisuals` skips indices beyond the line.
 */
const isTokenIndex = (value: unknown): value is number => Number.isInteger(value) && Number(value) >= 0;
/**
 * Gives the trimmed text. Blank text becomes `undefined` rather than '', otherwise `??` would stop
 * at it.
 */
const filledText = (value: unknown) => (typeof value === 'string' && value.trim()) || undefined;
