import type { FlashcardType } from '@/api/shapes/flashcards';
import type { SubtitleCue, SubtitlePhraseKind } from './cue';
import { computeAddedTokenMatches, type AddedWordKeys } from './savedWordMarks';
import { getTokenGroupKey, getTokenVisuals, hasNonTargetEnrichedPhrases } from './selectWords';

/** Not the order in which phrases win over each other. */
const KIND_CODES: Record<SubtitlePhraseKind, number> = {
  default: 0,
  collocation: 1,
  targetVocab: 2,
  idiom: 3,
  phrasalVerb: 4,
};

const SAVED_TYPE_CODES: Record<FlashcardType, number> = { word: 0, idiom: 1, grammar: 2, collocation: 3 };

/** The lines as the native list takes them: for each its times, text, flags and words, without names to save room. */
export const buildCuesJson = (cues: readonly SubtitleCue[]): string =>
  JSON.stringify(
    cues.map((cue) => [
      cue.startMs,
      cue.endMs,
      cue.text,
      cue.textFa?.trim() ? 1 : 0,
      hasNonTargetEnrichedPhrases(cue) ? 1 : 0,
      getTokenVisuals(cue).map((token) =>
        token.kind === 'default' && !token.phraseRange
          ? [token.text]
          : [
              token.text,
              KIND_CODES[token.kind],
              token.phraseRange?.start ?? -1,
              token.phraseRange?.end ?? -1,
              getTokenGroupKey(token),
            ],
      ),
    ]),
  );

/** The marks of saved words by the place of their line: [token, flag, type]. Nothing at all where there are none to show. */
export function buildAddedJson(cues: readonly SubtitleCue[], addedWordKeys: AddedWordKeys, areShown: boolean): string {
  if (!areShown || addedWordKeys.size === 0) return '';
  const marks: Record<number, number[][]> = {};
  for (const [row, cue] of cues.entries()) {
    const matches = computeAddedTokenMatches(getTokenVisuals(cue), addedWordKeys);
    if (!matches) continue;
    marks[row] = matches.flatMap((match, index) => (match ? [[index, match.flag, SAVED_TYPE_CODES[match.type]]] : []));
  }
  return JSON.stringify(marks);
}
