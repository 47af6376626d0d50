import { normalizeWordKey, straightenApostrophes } from '@/core/text/wordKey';
import { lookupWordDetails } from '@/dictionary/data/lookupWord';
import type { WordDetails } from '@/dictionary/model/wordDetails';
import type { SubtitleCue } from '../model/cue';

// Words that the learner may tap next, so that the word sheet opens with their meanings in it.

const MAX_WORDS = 200;

/** In the order in which they were first stored, by word key. */
const definitions = new Map<string, WordDetails>();
const preparedLines = new Set<string>();

export const getCachedWordDefinition = (word: string): WordDetails | null =>
  definitions.get(normalizeWordKey(word)) ?? null;

export function setCachedWordDefinition(word: string, details: WordDetails): void {
  const [oldest] = definitions.keys();
  if (oldest !== undefined && definitions.size >= MAX_WORDS) definitions.delete(oldest);
  definitions.set(normalizeWordKey(word), details);
}

/** Looks up the words of a line, once for each text: also a failed attempt is not repeated. */
export function preHydrateCueWords({ text }: SubtitleCue): void {
  if (!text || preparedLines.has(text)) return;
  preparedLines.add(text);
  for (const piece of text.split(/\s+/)) {
    const key = normalizeWordKey(straightenApostrophes(piece));
    if (!key || definitions.has(key)) continue;
    void lookupWordDetails(key).then((details) => details && setCachedWordDefinition(key, details));
  }
}

export function clearPlayerWordCaches(): void {
  definitions.clear();
  preparedLines.clear();
}
