/*
 * Draws progress as a row of small tracks, one for each step, and tells a screen reader the same
 * in whole steps. The bar works out how full each track is and hands that number down; each
 * segment then moves its own fill there by itself.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { usePathTheme } from '@/shell/theme/pathTheme';

export interface PathSteps {
  total: number;
  /** The step under way, counted from 0. */
  current: number;
  /** How much of it is done, from 0 to 1. */
  fraction?: number;
}

/** Progress in parts of equal width. */
export function PathStepBar({ total, current, fraction = 0 }: PathSteps) {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      aria-valuemin={0}
      aria-valuemax={total}
      aria-valuenow={Math.min(total, Math.max(0, current))}
      style={styles.row}
    >
      {Array.from({ length: Math.max(0, total) }, (_, index) => (
        <Segment key={index} fill={index < current ? 1 : index === current ? fraction : 0} />
      ))}
    </View>
  );
}

function Segment({ fill }: { fill: number }) {
  const { nodeCurrent, trackMuted } = usePathTheme();
  const isReduced = useReducedMotion();
  // Starts at the first fill, so a bar that has just appeared does not grow from empty; later
  // changes take 320 ms, or jump under reduced motion.
  const shown = useSharedValue(fill);
  const fillStyle = useAnimatedStyle(() => ({ width: `${shown.get() * 100}%` }));
  useEffect(() => {
    shown.set(isReduced ? fill : withTiming(fill, { duration: 320, easing: Easing.out(Easing.cubic) }));
  }, [fill, isReduced, shown]);
  return (
    <View style={[styles.track, { backgroundColor: trackMuted }]}>
      <Animated.View style={[styles.fill, { backgroundColor: nodeCurrent }, fillStyle]} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 4, marginTop: 6 },
  track: { flex: 1, height: 4, borderRadius: 2, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 2 },
});
