/*
 * Draws the words of a line and the bands that mark a selection among them. A word is a chip,
 * plain or pulsing, which reports its layout under its token index and leaves the text and the
 * saved mark to `Word`. The bands take the rectangles of the words and both ends of the selection
 * from shared values, so a moving finger shifts them without a new drawing in React.
 */
import BookmarkCheck from 'lucide-react-native/icons/bookmark-check';
import { useEffect } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { AppText } from '@/shell/kit/AppText';
import { getSelectionBand, type TokenRects } from '../../model/tokenRects';
import type { SubtitleTokenPresentation } from '../tokenPresentation';
import { WORD_TEXT } from './subtitleRowLook';

interface SubtitleWordChipProps {
  /**
   * Not shown anywhere: it goes back with the layout event, so that the receiver knows whose
   * rectangle has come.
   */
  tokenIndex: number;
  text: string;
  presentation: SubtitleTokenPresentation;
  size: 'normal' | 'large';
  shadowColor: string;
  /** The first lesson points at this word. */
  isHint: boolean;
  onLayout: (tokenIndex: number, event: LayoutChangeEvent) => void;
}

/** One word of the active line, with the marks of its phrase and of what the learner has saved. */
export function SubtitleWordChip({ isHint, ...word }: SubtitleWordChipProps) {
  // Two components and not one with a condition inside, because the hooks of the pulse may not be
  // called conditionally. When `isHint` changes, React replaces one chip by the other, which also
  // ends the pulse through its cleanup.
  return isHint ? <HintedChip {...word} /> : <PlainChip {...word} />;
}

type ChipProps = Omit<SubtitleWordChipProps, 'isHint'>;

function PlainChip({ tokenIndex, onLayout, ...word }: ChipProps) {
  return (
    <View onLayout={(event) => onLayout(tokenIndex, event)} style={[styles.chip, word.presentation.containerStyle]}>
      <Word {...word} showsSaved />
    </View>
  );
}

const HINT_TINT = '201, 169, 98';

function HintedChip({ tokenIndex, onLayout, ...word }: ChipProps) {
  const pulse = useSharedValue(0);
  useEffect(() => {
    // The -1 repeats it without end and the `true` sends every second run backwards, so the glow
    // swells and fades evenly.
    pulse.value = withRepeat(withTiming(1, { duration: 900, easing: Easing.inOut(Easing.quad) }), -1, true);
    return () => cancelAnimation(pulse);
  }, [pulse]);
  // Halfway through a run, at 0.5, the background's alpha is 0.18 + 0.14 = 0.32, the border's
  // 0.775 and the scale 1.03.
  const glow = useAnimatedStyle(() => ({
    backgroundColor: `rgba(${HINT_TINT}, ${0.18 + pulse.value * 0.28})`,
    borderColor: `rgba(${HINT_TINT}, ${0.55 + pulse.value * 0.45})`,
    transform: [{ scale: 1 + pulse.value * 0.06 }],
  }));
  return (
    <Animated.View
      onLayout={(event) => onLayout(tokenIndex, event)}
      style={[styles.chip, word.presentation.containerStyle, styles.hint, glow]}
    >
      <Word {...word} showsSaved={false} />
    </Animated.View>
  );
}

interface WordProps extends Omit<ChipProps, 'tokenIndex' | 'onLayout'> {
  /**
   * False for the hinted word: it keeps its ordinary text colour and has no bookmark, even if it
   * is saved.
   */
  showsSaved: boolean;
}

function Word({ text, presentation, size, shadowColor, showsSaved }: WordProps) {
  // The bookmark needs this and `showAddedIcon` as well, so a saved word can have the colour
  // without the icon.
  const isSaved = showsSaved && presentation.showAddedHighlight;
  const color = isSaved ? presentation.addedHighlightColor : presentation.tokenTextColor;
  return (
    <>
      <AppText className="font-bold" style={[WORD_TEXT[size], styles.shadow, { color, textShadowColor: shadowColor }]}>
        {text}
      </AppText>
      {isSaved && presentation.showAddedIcon && (
        <View style={styles.savedIcon}>
          <BookmarkCheck size={12} color={presentation.addedIconColor} />
        </View>
      )}
    </>
  );
}

interface SelectionBandsProps {
  rects: SharedValue<TokenRects>;
  /**
   * Token indices. `useRowGestures` sets both to -1 while nothing is selected, and a drag towards
   * earlier words leaves the end smaller than the start.
   */
  selectionStartSV: SharedValue<number>;
  selectionEndSV: SharedValue<number>;
  colors: { backgroundColor: string; borderColor: string };
}

/** A line that fills more than four lines of the screen does not fit its row anyway. */
const DRAWN_LINES = [0, 1, 2, 3];

/** Marks the words under a dragging finger, one band for each drawn line, without drawing the words again. */
export const SelectionBands = (props: SelectionBandsProps) =>
  DRAWN_LINES.map((line) => <SelectionBand key={line} line={line} {...props} />);

/**
 * The animated style is a hook, so each drawn line has a component of its own and their number
 * stays fixed.
 */
function SelectionBand({
  line,
  rects,
  selectionStartSV,
  selectionEndSV,
  colors,
}: SelectionBandsProps & { line: number }) {
  // Worked out again whenever the rectangles or either end of the selection change.
  const place = useAnimatedStyle(() => {
    const band = getSelectionBand(rects.value, selectionStartSV.value, selectionEndSV.value, line);
    // A line without selected words keeps its view, invisible and without size. A selection across
    // the first two lines shows bands 0 and 1 and hides 2 and 3.
    return {
      opacity: band ? 1 : 0,
      left: band?.x ?? 0,
      top: band?.y ?? 0,
      width: band?.width ?? 0,
      height: band?.height ?? 0,
    };
  });
  return <Animated.View style={[styles.band, colors, place]} />;
}

/**
 * A band's `left` and `top` count from its parent, so it must share that parent with the chips,
 * whose layouts are measured from there. It takes no touches, as it would otherwise cover the
 * words under the finger.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5.25,
    paddingVertical: 1.75,
    marginBottom: 3.5,
  },
  hint: { borderWidth: 2 },
  shadow: { textShadowOffset: { width: 1, height: 1 }, textShadowRadius: 4 },
  savedIcon: { marginStart: 2 },
  band: { position: 'absolute', borderRadius: 6, borderWidth: 1, pointerEvents: 'none' },
});
