/*
 * Renders one answer as a radio-like tile: a face above a coloured edge, with a letter badge, the
 * text and a mark. The caller owns the state; the tile only reports presses and shows what it is
 * told. A state change reaches the screen in two ways: the render picks new accent colours, and an
 * effect moves shared values between 0 and 1, from which the animated styles mix those colours,
 * opacities and offsets. Pressing has a shared value of its own, so sinking does not disturb the
 * state's animation.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { usePathTheme, type PathTheme } from '@/shell/theme/pathTheme';

/**
 * All but `idle` fill the tile with its accent and show a mark. `incorrect` alone gets the cross;
 * `missed` looks the same as `correct`.
 */
export type AnswerState = 'idle' | 'selected' | 'correct' | 'incorrect' | 'missed';

interface PathAnswerOptionProps {
  letter: string;
  text: string;
  state: AnswerState;
  onPress?: () => void;
  disabled?: boolean;
  /** Its place in the list; the tiles rise one after the other. */
  index?: number;
  /** A hint has ruled it out. */
  eliminated?: boolean;
  /** Says so to those who cannot see it. */
  eliminatedLabel?: string;
}

/** How far the face stands above its edge, and sinks. */
const EDGE = 4;
/**
 * The delay grows with the index: the first tile starts at once, the fourth (index 3) after 135
 * ms.
 */
const ENTRANCE_STAGGER_MS = 45;
const ENTER = { damping: 16, stiffness: 220, mass: 0.6 };
const POP_BACK = { damping: 12, stiffness: 300, mass: 0.5 };
const SINK = { damping: 20, stiffness: 340, mass: 0.5 };
const RISE = { damping: 15, stiffness: 240, mass: 0.6 };
const EASE_OUT = Easing.out(Easing.quad);

/** The letter of an answer; past the eighth, its number. */
export const answerLetter = (index: number): string => 'ABCDEFGH'[index] ?? String(index + 1);

/** One lettered answer to a question. What is right and wrong, its caller decides. */
export function PathAnswerOption({
  letter,
  text,
  state,
  onPress,
  disabled = false,
  index = 0,
  eliminated = false,
  eliminatedLabel,
}: PathAnswerOptionProps) {
  const theme = usePathTheme();
  const isReduced = useReducedMotion();
  const { fill, badge, mark, enter, nudge } = useStateMotion(state, index, isReduced);
  // 0 is a raised face, 1 a face pushed down by the whole of `EDGE`.
  const sink = useSharedValue(0);

  const isIdle = state === 'idle';
  // A selected tile still takes presses and calls `onPress` again, so the caller decides what a
  // second press means. Judged tiles take none, even when `disabled` is not set.
  const takesPresses = !disabled && !eliminated && (isIdle || state === 'selected');
  // Being ruled out comes first: such a tile is at 0.32 whether or not it is disabled. Disabling
  // pales only an idle tile, to 0.55, so a chosen or judged one stays at full strength once the
  // question is closed.
  const faded = eliminated ? 0.32 : disabled && isIdle ? 0.55 : 1;
  const { accent, accentEdge } = accentOf(theme, state);
  const { answerFace, answerEdge, textSecondary, onNodeCurrent } = theme;

  // This background is the visible edge: the wrap's bottom padding leaves a strip of 4 below the
  // face. The entrance multiplies the fading, so a disabled idle tile halfway in has opacity 0.5 ×
  // 0.55 = 0.275.
  const wrapStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(fill.get(), [0, 1], [answerEdge, accentEdge]),
    opacity: enter.get() * faded,
    transform: [{ translateY: (1 - enter.get()) * 10 }, { translateX: nudge.get() }],
  }));
  // Only the face moves, so it slides down over the edge while the tile keeps its height and its
  // neighbours stay put.
  const faceStyle = useAnimatedStyle(() => ({
    borderColor: interpolateColor(fill.get(), [0, 1], [answerEdge, accentEdge]),
    transform: [{ translateY: sink.get() * EDGE }],
  }));
  // Even at full fill the accent is only a thin wash of 0.16 over the face, so the text stays
  // legible.
  const tintStyle = useAnimatedStyle(() => ({ opacity: fill.get() * 0.16 }));
  const badgeStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(fill.get(), [0, 1], [answerFace, accent]),
    borderColor: interpolateColor(fill.get(), [0, 1], [answerEdge, accent]),
    transform: [{ scale: badge.get() }],
  }));
  const letterStyle = useAnimatedStyle(() => ({
    color: interpolateColor(fill.get(), [0, 1], [textSecondary, onNodeCurrent]),
  }));
  const markStyle = useAnimatedStyle(() => ({
    opacity: mark.get(),
    transform: [{ scale: 0.6 + 0.4 * mark.get() }],
  }));

  const press = () => {
    // `Pressable` is disabled only for disabled or ruled-out tiles. A judged tile still gets here,
    // and this line keeps it from giving haptics or calling the handler.
    if (!takesPresses) return;
    haptics.select();
    onPress?.();
  };
  // Uses the same condition as the press, so a tile that will not answer does not sink either.
  const pressIn = () => {
    if (takesPresses) sink.set(isReduced ? 1 : withSpring(1, SINK));
  };
  // Also for a tile that its own press has just closed.
  const pressOut = () => sink.set(isReduced ? 0 : withSpring(0, RISE));
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={`${letter}. ${text}${eliminated && eliminatedLabel ? `. ${eliminatedLabel}` : ''}`}
      aria-checked={!isIdle}
      disabled={disabled || eliminated}
      onPress={press}
      onPressIn={pressIn}
      onPressOut={pressOut}
    >
      <Animated.View style={[styles.wrap, wrapStyle]}>
        <Animated.View style={[styles.face, { backgroundColor: answerFace }, faceStyle]}>
          <Animated.View style={[styles.tint, { backgroundColor: accent }, tintStyle]} />
          <Animated.View style={[styles.badge, badgeStyle]}>
            <Animated.Text maxFontSizeMultiplier={1.2} style={[styles.letter, letterStyle]}>
              {letter}
            </Animated.Text>
          </Animated.View>
          <View className="flex-1">
            <AppText
              className={isIdle ? 'font-medium' : 'font-bold'}
              style={[styles.text, { color: theme.textPrimary }, eliminated && styles.struck]}
            >
              {text}
            </AppText>
          </View>
          <Animated.View style={[styles.mark, { backgroundColor: accent }, markStyle]}>
            {state === 'incorrect' ? (
              <X size={11} strokeWidth={3.2} color="#FFFFFF" />
            ) : (
              <Check size={11} strokeWidth={3.2} color={onNodeCurrent} />
            )}
          </Animated.View>
        </Animated.View>
      </Animated.View>
    </Pressable>
  );
}

/** Everything that moves when a tile appears and when its state changes. */
function useStateMotion(state: AnswerState, index: number, isReduced: boolean) {
  // Serves as target and as condition. From `selected` to `correct` it stays 1, so the fill does
  // not run again and the accent colour simply changes.
  const shown = state === 'idle' ? 0 : 1;
  const fill = useSharedValue(shown);
  const badge = useSharedValue(1);
  const mark = useSharedValue(shown);
  // Starts hidden whatever the state: a tile that mounts already chosen is filled from the first
  // frame, but still rises into place.
  const enter = useSharedValue(isReduced ? 1 : 0);
  const nudge = useSharedValue(0);
  // Starts as the current state, so a tile that mounts already judged neither pops nor shakes.
  const previous = useRef(state);

  useEffect(() => {
    enter.set(isReduced ? 1 : withDelay(index * ENTRANCE_STAGGER_MS, withSpring(1, ENTER)));
  }, [enter, index, isReduced]);

  useEffect(() => {
    const before = previous.current;
    // Updated before the early return below, so that changes made under reduced motion are
    // remembered too. Otherwise, a later animated change would be compared with an outdated state.
    previous.current = state;
    // Fill and mark jump to their ends here; the badge's pop and the sideways shake are left out
    // altogether.
    if (isReduced) {
      fill.set(shown);
      mark.set(shown);
      return;
    }
    fill.set(withTiming(shown, { duration: shown ? 170 : 140, easing: EASE_OUT }));
    // The mark waits 60 ms so that it springs up over a fill already under way; on the way out it
    // fades without delay.
    mark.set(shown ? withDelay(60, withSpring(1, POP_BACK)) : withTiming(0, { duration: 120 }));
    // Pops only on leaving `idle`. A tile that goes from `selected` to `correct` has popped
    // already and does not do so twice.
    if (shown && before === 'idle')
      badge.set(withSequence(withTiming(1.14, { duration: 120, easing: EASE_OUT }), withSpring(1, POP_BACK)));
    // Shakes on entering `incorrect` from any other state, a chosen one included. The swings
    // shrink from 6 to -5 to 3 and must end at 0, or the tile would stay off its place.
    if (state === 'incorrect' && before !== 'incorrect')
      nudge.set(
        withSequence(
          withTiming(6, { duration: 70 }),
          withTiming(-5, { duration: 70 }),
          withTiming(3, { duration: 60 }),
          withTiming(0, { duration: 60 }),
        ),
      );
  }, [state, shown, isReduced, fill, mark, badge, nudge]);

  return { fill, badge, mark, enter, nudge };
}

/**
 * An idle tile gets the same accent as a selected one. It does not show, since fill and mark are
 * 0, but it is ready when the fill begins.
 */
function accentOf(theme: PathTheme, state: AnswerState) {
  if (state === 'incorrect') return { accent: theme.wrong, accentEdge: theme.wrongEdge };
  if (state === 'correct' || state === 'missed') return { accent: theme.nodeDone, accentEdge: theme.nodeDoneEdge };
  return { accent: theme.nodeCurrent, accentEdge: theme.nodeCurrentEdge };
}

const styles = StyleSheet.create({
  wrap: { borderRadius: 16, paddingBottom: EDGE },
  face: {
    direction: 'ltr',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 58,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 2,
    borderRadius: 16,
    overflow: 'hidden',
  },
  tint: { position: 'absolute', inset: 0 },
  badge: { width: 26, height: 26, borderRadius: 13, borderWidth: 1.5, alignItems: 'center', justifyContent: 'center' },
  letter: { fontFamily: 'Inter_700Bold', fontSize: 12 },
  text: { fontSize: 14.5, lineHeight: 20, writingDirection: 'ltr', textAlign: 'left' },
  struck: { textDecorationLine: 'line-through' },
  mark: { width: 20, height: 20, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
