import { normalizeWordKey } from '@/core/text/wordKey';
import { type EnrichedPhraseType, getCueTokens, type SubtitleCue } from '@/subtitles/model/cue';
import { ALL_LEARNING_CATEGORIES, type ExtractedLearningCategory, type LearningCategory } from './learningCategories';
import { groupVocabSpans, isPartOfKnownPhrase } from './vocabSpans';

/** A word, phrase or grammar point that a video teaches, with the line it stands in. */
export interface VideoLearningItem {
  /** One for a phrase of a category however often it is said; for grammar the backend's id of the point. */
  id: string;
  phrase: string;
  meaningFa?: string;
  meaningEn?: string;
  category: LearningCategory;
  startMs: number;
  endMs: number;
  contextSentence: string;
  /** Of a grammar point: the concept it belongs to. */
  conceptKey?: string;
}

type Meaning = Pick<VideoLearningItem, 'phrase' | 'meaningFa' | 'meaningEn'>;

export const extractAllVideoLearningItems = (cues: SubtitleCue[]) =>
  Object.fromEntries(
    ALL_LEARNING_CATEGORIES.map((category) => [category, extractVideoLearningItems(cues, category)]),
  ) as Record<ExtractedLearningCategory, VideoLearningItem[]>;

/** Each phrase of a category once, as it is first said, in the order of the video. */
export function extractVideoLearningItems(
  cues: SubtitleCue[],
  category: ExtractedLearningCategory,
): VideoLearningItem[] {
  const items = new Map<string, VideoLearningItem>();
  for (const cue of cues) {
    for (const meaning of PHRASES_OF_CUE[category](cue)) {
      const id = `${category}:${normalizeWordKey(meaning.phrase)}`;
      const earliest = items.get(id);
      if (earliest && earliest.startMs <= cue.startMs) continue;
      items.set(id, {
        id,
        ...meaning,
        category,
        startMs: cue.startMs,
        endMs: cue.endMs,
        contextSentence: cue.text,
      });
    }
  }
  return [...items.values()].sort((a, b) => a.startMs - b.startMs);
}

const PHRASES_OF_CUE: Record<ExtractedLearningCategory, (cue: SubtitleCue) => Meaning[]> = {
  target_vocab: (cue) => [...extractCollocationsFromCue(cue, 'TARGET_VOCAB'), ...markedWords(cue)],
  phrasal_verb: (cue) => extractCollocationsFromCue(cue, 'PHRASAL_VERB'),
  collocation: (cue) => extractCollocationsFromCue(cue, 'COLLOCATION'),
  idiom: extractIdiomsFromCue,
};

const extractCollocationsFromCue = ({ enrichedData }: SubtitleCue, type: EnrichedPhraseType): Meaning[] =>
  enrichedData.collocations
    .filter((entry) => entry.type === type)
    .map(({ phrase, meaning, meaningFa }) => ({ phrase, meaningEn: meaning, ...(meaningFa && { meaningFa }) }));

/** The words that the backend marked without explaining them, alone or as parts of phrases. */
function markedWords(cue: SubtitleCue): Meaning[] {
  const { collocations, idioms } = cue.enrichedData;
  const explained = [...collocations.map(({ phrase }) => phrase), ...idioms.map(({ term }) => term)];
  const words = getCueTokens(cue).map(({ text }) => text);
  return groupVocabSpans(words, cue.vocabTokenIndices)
    .filter(({ phrase }) => !isPartOfKnownPhrase(phrase, explained))
    .map(({ phrase }) => ({ phrase }));
}

/** An idiom nobody has explained teaches nothing. */
function extractIdiomsFromCue(cue: SubtitleCue): Meaning[] {
  const listed = cue.enrichedData.idioms.map(({ term, meaning_fa, meaning_en }) => ({
    phrase: term.trim(),
    meaningFa: meaning_fa.trim(),
    meaningEn: meaning_en.trim(),
  }));
  return [...listed, ...extractCollocationsFromCue(cue, 'IDIOM')].filter(
    ({ phrase, meaningFa, meaningEn }) => phrase && (meaningFa || meaningEn),
  );
}

/** Whole seconds around an item's line, three at least. */
export function resolveSceneClipBounds({ startMs, endMs }: Pick<VideoLearningItem, 'startMs' | 'endMs'>) {
  const clipStartSec = Math.max(0, Math.floor(startMs / 1000));
  return { clipStartSec, clipEndSec: Math.max(clipStartSec + 3, Math.ceil(endMs / 1000)) };
}
