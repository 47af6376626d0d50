/*
 * Draws the flame as three stacked SVG layers, a halo, a body and a core, each moved by its own
 * oscillating shared value. Tone and path theme choose the colours; tone, `paused` and reduced
 * motion decide whether anything moves. The three swings differ in length, so the layers keep
 * drifting against each other instead of pulsing as one. At rest every value is 0, which leaves
 * each layer at the start of its swing.
 */
import { useEffect, useId } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import Svg, { Defs, Ellipse, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';
import { useReducedMotion } from '@/platform/reducedMotion';
import { usePathTheme, type PathTheme } from '../../theme/pathTheme';

export type FlameTone = 'active' | 'atRisk' | 'frozen';

interface FlamePalette {
  tip: string;
  body: string;
  base: string;
  core: string;
  glow: string;
}

interface DrawnFlameProps {
  /** Its height. */
  size?: number;
  /**
   * Only `active` ever moves; `atRisk` and `frozen` are still pictures even when not paused.
   */
  state?: FlameTone;
  paused?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Shared by all layers. Its ratio of 64 to 80 is the 0.8 by which the width follows from `size`: a
 * height of 30 gives a width of 24, and the drawing fills the box.
 */
const VIEW_BOX = '0 0 64 80';
/**
 * The point from which the layers scale. 92% of 80 is 73.6, just under the outline's lowest point
 * at 73, so the foot stays in place while the tip rises.
 */
const FOOT = '50% 92%';
const OUTLINE =
  'M32 5C38 19 54 28 54 48C54 64 45 73 32 73C19 73 10 64 10 48C10 37 19 31 22 19C24 24 26 28 30 29C34 22 34 13 32 5Z';
const DROP = 'M32 33C36 42 42 47 42 56C42 64 38 69 32 69C26 69 22 64 22 56C22 47 28 42 32 33Z';

/** The flame drawn by the app itself, where no animation runtime can play the real one. */
export function DrawnFlame({ size = 30, state = 'active', paused = false, style }: DrawnFlameProps) {
  const palette = paletteFor(usePathTheme(), state);
  // Gradients are found by name across the whole page, so each flame names its own.
  const id = useId().replace(/[^A-Za-z0-9]/g, '');
  // The hook is the condition itself, so it runs on every render; after `&&` it could be skipped.
  const isMoving = useReducedMotion() ? false : state === 'active' && !paused;
  // These are single legs, so a full swing takes 1240 ms for the body, 760 for the core and 2200
  // for the halo. The core also starts 140 ms late.
  const body = useOscillation(isMoving, 620);
  const core = useOscillation(isMoving, 380, 140);
  const halo = useOscillation(isMoving, 1100);

  // Opacity runs from 0.45 to 0.85 and scale from 0.92 to 1.04.
  const haloStyle = useAnimatedStyle(() => ({
    opacity: 0.45 + 0.4 * halo.value,
    transform: [{ scale: 0.92 + 0.12 * halo.value }],
  }));
  // Grows narrower as it grows taller, to 0.96 by 1.07 at full swing, so the flame stretches
  // instead of swelling.
  const bodyStyle = useAnimatedStyle(() => ({
    transform: [{ scaleX: 1 - 0.04 * body.value }, { scaleY: 1 + 0.07 * body.value }],
  }));
  // Runs from 0.72 to full opacity, and from 0.94 to 1.06 in height.
  const coreStyle = useAnimatedStyle(() => ({
    opacity: 0.72 + 0.28 * core.value,
    transform: [{ scaleY: 0.94 + 0.12 * core.value }],
  }));

  return (
    <View
      style={[styles.flame, { width: 0.8 * size, height: size }, style]}
      accessibilityElementsHidden
      aria-hidden
      importantForAccessibility="no-hide-descendants"
    >
      <Animated.View style={[styles.layer, haloStyle]}>
        <Svg width="100%" height="100%" viewBox={VIEW_BOX}>
          <Defs>
            <RadialGradient id={`halo${id}`} cx="50%" cy="68%" r="58%" fx="50%" fy="68%">
              <Stop offset={0} stopColor={palette.glow} stopOpacity={0.9} />
              <Stop offset={1} stopColor={palette.glow} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Ellipse cx={32} cy={52} rx={30} ry={27} fill={`url(#halo${id})`} />
        </Svg>
      </Animated.View>
      <Animated.View style={[styles.layer, bodyStyle]}>
        <Svg width="100%" height="100%" viewBox={VIEW_BOX}>
          <Defs>
            <LinearGradient id={`body${id}`} x1={0} y1={0} x2={0} y2={1}>
              <Stop offset={0} stopColor={palette.tip} />
              <Stop offset={0.55} stopColor={palette.body} />
              <Stop offset={1} stopColor={palette.base} />
            </LinearGradient>
          </Defs>
          <Path d={OUTLINE} fill={`url(#body${id})`} />
        </Svg>
      </Animated.View>
      <Animated.View style={[styles.layer, coreStyle]}>
        <Svg width="100%" height="100%" viewBox={VIEW_BOX}>
          <Path d={DROP} fill={palette.core} />
        </Svg>
      </Animated.View>
    </View>
  );
}

/** From 0 to 1 and back for as long as the flame moves; 0 when it stands still. */
function useOscillation(isMoving: boolean, leg: number, delay = 0): SharedValue<number> {
  const value = useSharedValue(0);
  useEffect(() => {
    if (!isMoving) {
      cancelAnimation(value);
      // Returns to 0 at once, so a stopped flame rests in the same pose wherever the loop was.
      value.set(0);
      return;
    }
    const there = withTiming(1, { duration: leg, easing: Easing.inOut(Easing.sin) });
    // `there` is only the way up; `true` plays it backwards for the way down, and -1 never ends.
    // The delay stands outside the repeat, so it is waited out once and not before each leg.
    value.set(withDelay(delay, withRepeat(there, -1, true)));
    // Also runs when the timing changes, so the old endless loop ends before a new one starts.
    return () => cancelAnimation(value);
  }, [isMoving, leg, delay, value]);
  return value;
}

/**
 * `active` has no case of its own and gets the gold palette by default, as would a tone added
 * later without one. Gold and frozen take colours from the theme, while `atRisk` is fixed in every
 * theme.
 */
function paletteFor(theme: PathTheme, tone: FlameTone): FlamePalette {
  switch (tone) {
    case 'frozen':
      return { tip: '#CDE6FF', body: theme.freeze, base: '#2F6FB0', core: '#EAF5FF', glow: 'rgba(143,184,232,0.45)' };
    case 'atRisk':
      return { tip: '#B9AE93', body: '#8A7A52', base: '#5A4E33', core: '#D9C58C', glow: 'rgba(138,122,82,0.35)' };
    default:
      return { tip: '#FFE3A1', body: theme.gold, base: theme.goldDim, core: '#FFF4D2', glow: theme.goldGlow };
  }
}

/**
 * `inset: 0` lays the layers over the same box, so their order in the JSX is the order of drawing:
 * the core must come last to be seen on the body.
 */
const styles = StyleSheet.create({
  flame: { pointerEvents: 'none' },
  layer: { position: 'absolute', inset: 0, transformOrigin: FOOT },
});
