/*
 * Draws one subtitle line as touchable words on a translucent plate over the film, and turns a
 * tap, a drag or the Phrases button into one selection for onOpenWordDetails. The tokens are
 * worked out from the cue, given their look and laid out in wrapping rows. Tokens that are more
 * than a sign report their rectangles, from which the drag hook finds the words under the finger
 * and moves the selection bands. Both ends of a drag's touch pass through the line's touch object,
 * which tells the caller how long the words must stay.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { AppText } from '@/shell/kit/AppText';
import type { SubtitleCue } from '../../model/cue';
import { cleanPhrase, selectAllPhrases, selectTappedWord, selectWords } from '../../model/selectWords';
import { computeLandscapeTokenVisuals } from '../../model/tokenVisuals';
import type { WordSelection } from '../../model/wordSelection';
import { getSubtitleActiveSizeClass } from '../DualSubtitleBar';
import { presentCueTokens, type CueWordsLook } from '../presentCueTokens';
import { SelectionBands } from '../SelectionBands';
import { SubtitleGestureToken } from '../SubtitleGestureToken';
import { SubtitleWord } from '../SubtitleWord';
import { SUBTITLE_TOKEN_SELECTION_BG, SUBTITLE_TOKEN_SELECTION_BORDER } from '../tokenPresentation';
import { useLineTouch } from '../useLineTouch';
import { useLandscapeDrag } from './useLandscapeDrag';

const SELECTION = { backgroundColor: SUBTITLE_TOKEN_SELECTION_BG, borderColor: SUBTITLE_TOKEN_SELECTION_BORDER };
/** Whatever the picture behind it, the line can be read. */
const PLATE = { dark: 'rgba(10, 22, 40, 0.62)', light: 'rgba(247, 245, 240, 0.82)' };
/**
 * Widens the small Phrases button for the finger. At its end side the 8 equals the button's own
 * marginEnd, so the wider target reaches up to the next word and not into it.
 */
const PHRASES_HIT_SLOP = { top: 8, left: 8, right: 8, bottom: 8 };

interface LandscapeSubtitleLineProps extends CueWordsLook {
  cue: SubtitleCue;
  /** A finger is on the words: they must stay. */
  onTouch: () => void;
  onTouchEnd: () => void;
  onOpenWordDetails: (selection: WordSelection) => void;
}

/** The spoken line over a film that fills the screen. Between its words the film can be touched. Give it a key by line. */
export function LandscapeSubtitleLine({
  cue,
  onTouch,
  onTouchEnd,
  onOpenWordDetails,
  ...look
}: LandscapeSubtitleLineProps) {
  const touch = useLineTouch({ onTouch, onEnd: onTouchEnd });
  // The tap, the drag and the Phrases button all end here, and a null selection opens nothing.
  const select = (selection: WordSelection | null) => {
    if (selection) onOpenWordDetails(selection);
  };
  const { panGesture, hasBands, layoutRectsByIndexSV, selectionStartSV, selectionEndSV, reportTokenLayout } =
    useLandscapeDrag({
      onTouch: touch.begin,
      onTouchEnd: touch.end,
      // The two indices come in the order of the drag, so start is the greater one when the finger
      // moved back towards the first word.
      onDragWords: (start, end) => select(selectWords(cue, start, end, 'pan')),
    });
  // The same tokens are drawn and handed to selectTappedWord, so a tap is resolved against the
  // grouping that the user sees.
  const tokens = computeLandscapeTokenVisuals(cue);
  const { collocations, idioms } = cue.enrichedData;
  // True when the line has phrases but no token shows one: with one idiom and every token of kind
  // 'default' the button is the way to reach it, and as soon as one token has another kind the
  // button goes.
  const hasHiddenPhrases = collocations.length + idioms.length > 0 && tokens.every(({ kind }) => kind === 'default');
  return (
    <GestureDetector gesture={panGesture}>
      <View style={[styles.line, { backgroundColor: look.themeColors.isDark ? PLATE.dark : PLATE.light }]}>
        {hasBands && (
          <SelectionBands
            layoutRectsByIndexSV={layoutRectsByIndexSV}
            selectionStartSV={selectionStartSV}
            selectionEndSV={selectionEndSV}
            colors={SELECTION}
          />
        )}
        {hasHiddenPhrases && (
          <SubtitleGestureToken
            onPress={() => select(selectAllPhrases(cue))}
            hitSlop={PHRASES_HIT_SLOP}
            style={styles.phrases}
          >
            <Sparkles size={12} color="rgba(224, 231, 255, 0.95)" />
            <AppText className="text-xs font-semibold text-indigo-100">Phrases</AppText>
          </SubtitleGestureToken>
        )}
        {presentCueTokens(tokens, look, false, ({ groupId }) => groupId).map(({ index, presentation, text }) => {
          // The margin moves from the word's box to the outer view, because onLayout measures a
          // view without its own margin. Left on the inner box, the gap after a word would count
          // as part of its rectangle.
          const { marginEnd, ...box } = presentation.containerStyle;
          return (
            // A gesture's own view does not know its place in the line on every platform.
            <View
              key={index}
              // A sign alone is no word that the film would wait for.
              onLayout={cleanPhrase(text) ? (event) => reportTokenLayout(index, event) : undefined}
              style={[styles.place, { marginEnd }]}
            >
              <SubtitleGestureToken
                onPress={() => select(selectTappedWord(cue, index, tokens))}
                style={[styles.word, box]}
              >
                <SubtitleWord
                  text={text}
                  presentation={presentation}
                  className={`font-semibold ${getSubtitleActiveSizeClass(look.settings.subtitleSize)}`}
                  shadowColor={look.themeColors.subtitleTokenTextShadow}
                />
              </SubtitleGestureToken>
            </View>
          );
        })}
      </View>
    </GestureDetector>
  );
}

/**
 * 'box-none' lets a touch between the words fall through the plate to the film. The line has
 * paddingTop 4 because its children have marginBottom 4, which leaves equal room above the first
 * row and below the last.
 */
const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    justifyContent: 'center',
    alignSelf: 'center',
    paddingHorizontal: 8,
    paddingTop: 4,
    borderRadius: 14,
    pointerEvents: 'box-none',
  },
  place: { marginBottom: 4 },
  word: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8, paddingVertical: 2 },
  phrases: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    marginEnd: 8,
    marginBottom: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 999,
    borderWidth: 1,
    backgroundColor: 'rgba(99, 102, 241, 0.20)',
    borderColor: 'rgba(129, 140, 248, 0.55)',
  },
});
