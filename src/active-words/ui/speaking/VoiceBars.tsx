/*
 * Draws a level meter that adapts to its surroundings. Each new level moves a shared floor and
 * peak, and every bar places the level between them, then adds its own sway and a slow breath from
 * a common clock. These values are Reanimated shared values read in worklets, so the bars move
 * without rendering React again.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/** The share of the voice that each bar shows. */
const PROFILE = [0.5, 0.8, 1, 0.8, 0.5];
/** How often each bar sways in a turn of the clock, and from where. */
const SPEED = [2, 3, 1, 3, 2];
/**
 * Offsets as a share of a full turn; they keep the bars from swaying together.
 */
const PHASE = [0, 0.35, 0.7, 0.15, 0.55];
const BAR_WIDTH = 14;
/**
 * The clock runs from 0 to 1 in this time and then jumps back. Whole numbers in `SPEED` let each
 * sine end where it began, so the jump is not seen.
 */
const CYCLE_MS = 1_800;
const FIRST_FLOOR = 0.1;
const FIRST_PEAK = 0.35;
/**
 * The least distance between floor and peak, so that faint noise in a quiet room is not stretched
 * to full height.
 */
const SMALLEST_RANGE = 0.12;

interface VoiceBarsProps {
  level: SharedValue<number>;
  active: boolean;
  /** Of the tallest bar. */
  height?: number;
}

/** Five bars that rise and fall with the voice, however loud the room or the speaker is. */
export function VoiceBars({ level, active, height = 60 }: VoiceBarsProps) {
  const isReduced = useReducedMotion();
  const clock = useSharedValue(0);
  const floor = useSharedValue(FIRST_FLOOR);
  const peak = useSharedValue(FIRST_PEAK);

  useAnimatedReaction(
    () => level.get(),
    (now) => {
      const low = floor.get();
      // The floor drops to a quieter level at once but climbs by only 0.2% of the gap: from 0.1
      // with a level of 0.6 it goes to 0.101. Speech therefore hardly lifts it.
      const nextFloor = now < low ? now : low + (now - low) * 0.002;
      floor.set(nextFloor);
      // The peak works the other way: it jumps up at once and sinks by 0.003 per run, never closer
      // to the floor than the smallest range.
      peak.set(now > peak.get() ? now : Math.max(nextFloor + SMALLEST_RANGE, peak.get() - 0.003));
    },
  );
  useEffect(() => {
    // Each change of `active` measures the room afresh.
    floor.set(FIRST_FLOOR);
    peak.set(FIRST_PEAK);
    cancelAnimation(clock);
    clock.set(0);
    // With reduced motion the clock rests at 0, which stills sway and breath, while the bars still
    // follow the voice.
    if (active && !isReduced) {
      clock.set(withRepeat(withTiming(1, { duration: CYCLE_MS, easing: Easing.linear }), -1));
    }
    return () => cancelAnimation(clock);
  }, [active, isReduced, clock, floor, peak]);

  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      accessibilityElementsHidden
      style={[styles.row, { height }]}
    >
      {PROFILE.map((_, index) => (
        <Bar key={index} {...{ index, level, floor, peak, clock, active, height }} />
      ))}
    </View>
  );
}

interface BarProps extends Required<VoiceBarsProps> {
  index: number;
  floor: SharedValue<number>;
  peak: SharedValue<number>;
  clock: SharedValue<number>;
}

function Bar({ index, level, floor, peak, clock, active, height }: BarProps) {
  const { gold, goldGradient } = useGrammarItemTheme();
  // Takes the first and third gradient colours, with plain gold for a missing one.
  const [start = gold, , end = gold] = goldGradient;
  const profile = PROFILE[index] ?? 1;
  const speed = SPEED[index] ?? 1;
  const phase = PHASE[index] ?? 0;
  const animatedStyle = useAnimatedStyle(() => {
    // Height equals width here, so an idle bar is a faint round dot.
    if (!active) return { height: BAR_WIDTH, opacity: 0.3 };
    const sway = 0.6 + 0.4 * Math.sin(2 * Math.PI * (clock.get() * speed + phase));
    const range = Math.max(SMALLEST_RANGE, peak.get() - floor.get());
    // The 0.02 keeps levels just above the floor at zero. With floor 0.1, peak 0.5 and level 0.32
    // the result is 0.2 / 0.4 = 0.5.
    const voice = Math.max(0, Math.min(1, (level.get() - floor.get() - 0.02) / range));
    const breath = 0.12 * (0.5 + 0.5 * Math.sin(2 * Math.PI * (clock.get() + phase)));
    // For the first bar at clock 0 and voice 0.5: 0.5 * 0.5 * 0.6 + 0.06 = 0.21, so a height of 60
    // gives 14 + 46 * 0.21, about 23.7.
    const amount = Math.min(1, voice * profile * sway + breath);
    return { height: BAR_WIDTH + (height - BAR_WIDTH) * amount, opacity: 1 };
  });
  return (
    <Animated.View style={[styles.bar, animatedStyle]}>
      <LinearGradient colors={['#f3d28a', start, end]} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  bar: { width: BAR_WIDTH, borderRadius: BAR_WIDTH / 2, overflow: 'hidden' },
});
