/*
 * Gathers what the drawing of a line depends on, the settings, theme, saved words and open phrase,
 * and turns each token into its text and its look. Matches with saved words are worked out once
 * for the whole line, then each token is styled by itself.
 */
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import type { SubtitleTokenVisual } from '../model/cue';
import { computeAddedTokenMatches, type AddedWordKeys } from '../model/savedWordMarks';
import {
  buildSubtitleTokenPresentation,
  getSubtitleBaseTextColor,
  type PhraseHighlightStyle,
  type SubtitleColor,
  type SubtitleTokenPresentation,
} from './tokenPresentation';

/** What decides how words look, whichever way the phone is held. */
export interface CueWordsLook {
  settings: {
    subtitleSize: 'normal' | 'large';
    subtitleColor: SubtitleColor;
    phraseHighlightStyle: PhraseHighlightStyle;
    showTargetVocabHighlights: boolean;
    showLeitnerAddedHighlights: boolean;
  };
  themeColors: PlayerChrome;
  addedWordKeys: AddedWordKeys;
  /** The phrase that the word sheet shows. */
  selectedGroupId: string | null;
}

interface PresentedToken {
  index: number;
  text: string;
  presentation: SubtitleTokenPresentation;
}

/** The words of a line, each with its marks. */
export function presentCueTokens(
  tokens: readonly SubtitleTokenVisual[],
  { settings, themeColors, addedWordKeys, selectedGroupId }: CueWordsLook,
  joinPhraseEdges: boolean,
  groupKeyOf: (token: SubtitleTokenVisual) => string | undefined,
): PresentedToken[] {
  // Needs the whole line, since a saved phrase can span several words. While these highlights are
  // off, the null leaves every `addedMatch` undefined.
  const saved = settings.showLeitnerAddedHighlights ? computeAddedTokenMatches(tokens, addedWordKeys) : null;
  const baseTextColor = getSubtitleBaseTextColor(settings.subtitleColor, themeColors.isDark);
  // `saved` is read by `token.index`, so that index must equal the token's place in `tokens`. A
  // phrase whose key is undefined does not count as open when `selectedGroupId` is null, because
  // the comparison is strict.
  return tokens.map((token) => ({
    index: token.index,
    text: token.text,
    presentation: buildSubtitleTokenPresentation({
      ...settings,
      tokenIndex: token.index,
      kind: token.kind,
      phraseRange: token.phraseRange,
      addedMatch: saved?.[token.index],
      isSelectedGroup: token.kind !== 'default' && groupKeyOf(token) === selectedGroupId,
      baseTextColor,
      themeColors,
      inSelection: false,
      joinPhraseEdges,
    }),
  }));
}
