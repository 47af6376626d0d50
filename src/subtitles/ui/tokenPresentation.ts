/*
 * Works out the box, text colour and saved mark of one subtitle token from plain values, without
 * state or side effects. The claims on a token are ranked: a selection comes before a saved word,
 * that before the open phrase, and that before the phrase's own box. The text colour stays outside
 * this ranking and follows the phrase or the base colour, while the colour for a saved word is
 * returned beside it for the caller to apply.
 */
import type { ViewStyle } from 'react-native';
import type { FlashcardType } from '@/api/shapes/flashcards';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import type { PhraseRange, SubtitlePhraseKind } from '../model/cue';
import type { AddedTokenMatch } from '../model/savedWordMarks';

export const SUBTITLE_TOKEN_SELECTION_BG = 'rgba(99, 102, 241, 0.40)';
export const SUBTITLE_TOKEN_SELECTION_BORDER = 'rgba(129, 140, 248, 0.95)';

interface Accent {
  fill: string;
  border: string;
  textOnDark: string;
  textOnLight: string;
}

/**
 * The `Record` type asks for an entry for each kind but 'default', so a new kind does not compile
 * until it has colours here.
 */
const PHRASE_ACCENTS: Record<Exclude<SubtitlePhraseKind, 'default'>, Accent> = {
  idiom: {
    fill: 'rgba(244, 63, 94, 0.14)',
    border: 'rgba(244, 63, 94, 0.45)',
    textOnDark: '#FECDD3',
    textOnLight: '#BE123C',
  },
  phrasalVerb: {
    fill: 'rgba(20, 184, 166, 0.14)',
    border: 'rgba(20, 184, 166, 0.45)',
    textOnDark: '#99F6E4',
    textOnLight: '#0F766E',
  },
  targetVocab: {
    fill: 'rgba(14, 165, 233, 0.14)',
    border: 'rgba(14, 165, 233, 0.48)',
    textOnDark: '#BAE6FD',
    textOnLight: '#0369A1',
  },
  collocation: {
    fill: 'rgba(245, 158, 11, 0.18)',
    border: 'rgba(245, 158, 11, 0.5)',
    textOnDark: '#FDE68A',
    textOnLight: '#B45309',
  },
};

/**
 * Keyed by the type of the saved card, not by the kind of phrase in the line, so a token can
 * belong to an idiom and still take the 'word' colours.
 */
const SAVED_ACCENTS: Record<FlashcardType, Accent & { icon: string }> = {
  idiom: {
    fill: 'rgba(244, 63, 94, 0.16)',
    border: 'rgba(244, 63, 94, 0.62)',
    textOnDark: '#FECDD3',
    textOnLight: '#BE123C',
    icon: 'rgba(244, 63, 94, 0.95)',
  },
  grammar: {
    fill: 'rgba(20, 184, 166, 0.16)',
    border: 'rgba(20, 184, 166, 0.62)',
    textOnDark: '#99F6E4',
    textOnLight: '#0F766E',
    icon: 'rgba(20, 184, 166, 0.95)',
  },
  collocation: {
    fill: 'rgba(245, 158, 11, 0.18)',
    border: 'rgba(245, 158, 11, 0.62)',
    textOnDark: '#FDE68A',
    textOnLight: '#B45309',
    icon: 'rgba(245, 158, 11, 0.95)',
  },
  word: {
    fill: 'rgba(16, 185, 129, 0.18)',
    border: 'rgba(16, 185, 129, 0.62)',
    textOnDark: '#6EE7B7',
    textOnLight: '#047857',
    icon: 'rgba(16, 185, 129, 0.95)',
  },
};

export type SubtitleColor = 'white' | 'yellow';
export type PhraseHighlightStyle = 'boxed' | 'colorOnly';

/**
 * The names stand for pairs, not for literal colours: 'white' gives '#67E8F9' on dark and
 * '#0369A1' on light.
 */
export function getSubtitleBaseTextColor(color: SubtitleColor, isDark: boolean): string {
  if (color === 'yellow') return isDark ? '#FDE047' : '#EA580C';
  return isDark ? '#67E8F9' : '#0369A1';
}

/** Words to learn look like any other while their highlights are off. */
const getEffectiveSubtitlePhraseKind = (
  kind: SubtitlePhraseKind,
  showTargetVocabHighlights: boolean,
): SubtitlePhraseKind => (kind === 'targetVocab' && !showTargetVocabHighlights ? 'default' : kind);

/**
 * An open phrase does not count here: under 'colorOnly' it gets a border from the group colour,
 * but no box.
 */
const phraseHighlightUsesBoxedChrome = (style: PhraseHighlightStyle, effectiveKind: SubtitlePhraseKind) =>
  style === 'boxed' && effectiveKind !== 'default';

interface TokenInput {
  /**
   * Compared with `phraseRange.start` and `phraseRange.end`, so all three must count from the same
   * first token; `end` is the last token itself, not the one after it.
   */
  tokenIndex: number;
  kind: SubtitlePhraseKind;
  phraseRange: PhraseRange | null;
  phraseHighlightStyle: PhraseHighlightStyle;
  showTargetVocabHighlights: boolean;
  showLeitnerAddedHighlights: boolean;
  addedMatch: AddedTokenMatch | null | undefined;
  /** The word sheet has this token's phrase open. */
  isSelectedGroup: boolean;
  baseTextColor: string;
  themeColors: Pick<PlayerChrome, 'isDark' | 'tokenGroupedBorderSelected'>;
  inSelection: boolean;
  /** Leaves out the borders between the tokens of a phrase. */
  joinPhraseEdges?: boolean;
  /**
   * Applies to the outer corners; corners inside a boxed phrase are always 0.
   */
  borderRadiusPx?: number;
}

/** How one token of a line is drawn. */
export interface SubtitleTokenPresentation {
  containerStyle: ViewStyle;
  tokenTextColor: string;
  /** The text then takes `addedHighlightColor`. */
  showAddedHighlight: boolean;
  showAddedIcon: boolean;
  addedHighlightColor: string;
  addedIconColor: string;
}

export function buildSubtitleTokenPresentation({
  tokenIndex,
  phraseRange,
  addedMatch,
  isSelectedGroup,
  baseTextColor,
  themeColors: { isDark, tokenGroupedBorderSelected },
  inSelection,
  joinPhraseEdges = false,
  borderRadiusPx = 6,
  ...settings
}: TokenInput): SubtitleTokenPresentation {
  // The steps below must use this kind and not `settings.kind`. With its highlights off, a
  // 'targetVocab' token becomes 'default' and so loses the accent, the box and the closed gap
  // together.
  const kind = getEffectiveSubtitlePhraseKind(settings.kind, settings.showTargetVocabHighlights);
  const phrase = kind === 'default' ? null : PHRASE_ACCENTS[kind];
  // Under 'colorOnly' `box` is null while `phrase` stays, which keeps the text colour and the
  // closed gap.
  const box = phraseHighlightUsesBoxedChrome(settings.phraseHighlightStyle, kind) ? phrase : null;
  // A token without a range is both start and end, so it has four round corners and a gap of 4
  // after it.
  const isStart = !phraseRange || tokenIndex === phraseRange.start;
  const isEnd = !phraseRange || tokenIndex === phraseRange.end;

  // Chosen even without a match or with the highlights off, with 'word' as the fallback, so the
  // two returned colours are always defined. `showAddedHighlight` and `showAddedIcon` say whether
  // they apply.
  const savedColors = SAVED_ACCENTS[addedMatch?.type ?? 'word'];
  const match = settings.showLeitnerAddedHighlights ? addedMatch : null;
  const saved = match ? savedColors : null;

  const selection = inSelection ? { fill: SUBTITLE_TOKEN_SELECTION_BG, border: SUBTITLE_TOKEN_SELECTION_BORDER } : null;
  const groupBorder = isSelectedGroup ? tokenGroupedBorderSelected : undefined;
  // In a boxed phrase from 0 to 2, token 0 has radii 6 and 0, token 1 has 0 and 0, and token 2 has
  // 0 and 6, which makes the three read as one shape.
  const leftRadius = box && !isStart ? 0 : borderRadiusPx;
  const rightRadius = box && !isEnd ? 0 : borderRadiusPx;
  // Selection and saved word bring a border and a fill as a pair. The open phrase brings a border
  // alone, so its fill below still comes from `box`.
  const border = (selection ?? saved)?.border ?? groupBorder ?? box?.border;

  // Spreading `false` adds no key, so the side widths appear just on inner edges and override
  // `borderWidth` there. The middle token of a joined phrase thus has width 1 above and below and
  // 0 at both sides.
  return {
    containerStyle: {
      marginEnd: phrase && !isEnd ? 0 : 4,
      borderTopLeftRadius: leftRadius,
      borderBottomLeftRadius: leftRadius,
      borderTopRightRadius: rightRadius,
      borderBottomRightRadius: rightRadius,
      backgroundColor: (selection ?? saved ?? box)?.fill ?? 'transparent',
      borderWidth: border ? 1 : 0,
      borderColor: border ?? 'transparent',
      ...(joinPhraseEdges && box && !isStart && { borderLeftWidth: 0 }),
      ...(joinPhraseEdges && box && !isEnd && { borderRightWidth: 0 }),
    },
    tokenTextColor: phrase ? textOf(phrase, isDark) : baseTextColor,
    showAddedHighlight: match != null,
    showAddedIcon: match?.flag === 1,
    addedHighlightColor: textOf(savedColors, isDark),
    addedIconColor: savedColors.icon,
  };
}

/**
 * A `const` below its user works because the function runs after the module has loaded; a call
 * while it loads, from above this line, would throw.
 */
const textOf = ({ textOnDark, textOnLight }: Accent, isDark: boolean) => (isDark ? textOnDark : textOnLight);
