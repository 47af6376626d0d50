/** One subtitle line. */
export interface SubtitleCue {
  /** The place among the lines of its track: 0, 1, 2 … */
  index: number;
  /** The backend's id of the line. */
  cueId?: number;
  startMs: number;
  endMs: number;
  /** English; a line feed separates what is drawn on two lines. May hold markup. */
  text: string;
  /** Persian, never blank. */
  textFa?: string;
  /** The backend's tokens. Read them with `getCueTokens`, which also answers for lines without any. */
  tokens?: CueToken[];
  /** Indexes into `getCueTokens`, of words worth learning. */
  vocabTokenIndices: number[];
  primaryVocabHighlightIndex?: number;
  enrichedData: CueEnrichedData;
  /** Filled when a track is loaded, so that drawing a line compares no phrases. */
  tokenVisualsCache?: SubtitleTokenVisual[];
}

export interface CueToken {
  text: string;
  /** Tokens of one group form a phrase, also when they are not neighbours. */
  groupId?: string;
}

export interface CueEnrichedData {
  collocations: CollocationEntry[];
  idioms: IdiomEntry[];
}

export type EnrichedPhraseType = 'TARGET_VOCAB' | 'IDIOM' | 'COLLOCATION' | 'PHRASAL_VERB';

export interface CollocationEntry {
  phrase: string;
  meaning: string;
  meaningFa?: string;
  explanation: string;
  level?: string;
  type: EnrichedPhraseType;
}

/** What the backend did not say is "". */
export interface IdiomEntry {
  term: string;
  meaning_en: string;
  meaning_fa: string;
  example: string;
  level: string;
}

export type SubtitlePhraseKind = 'default' | 'collocation' | 'targetVocab' | 'phrasalVerb' | 'idiom';

/** Both ends belong to it. */
export interface PhraseRange {
  start: number;
  end: number;
  kind: SubtitlePhraseKind;
}

/** How a token shows which phrase it belongs to. */
export interface SubtitleTokenVisual {
  text: string;
  index: number;
  groupId?: string;
  kind: SubtitlePhraseKind;
  phraseRange: PhraseRange | null;
}

/** Every token index in the app points into this list. */
export function getCueTokens(cue: SubtitleCue): CueToken[] {
  if (cue.tokens?.length) return cue.tokens;
  const text = cue.text.trim();
  return text ? text.split(/\s+/).map((piece) => ({ text: piece })) : [];
}

const PHRASE_TYPE_LABELS: Record<EnrichedPhraseType, string> = {
  TARGET_VOCAB: 'Target vocab',
  IDIOM: 'Idiom',
  COLLOCATION: 'Collocation',
  PHRASAL_VERB: 'Phrasal verb',
};

export const formatEnrichedPhraseTypeLabel = (type: EnrichedPhraseType | undefined): string =>
  type ? PHRASE_TYPE_LABELS[type] : '';
