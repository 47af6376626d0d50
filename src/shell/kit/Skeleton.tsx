/*
 * Draws a translucent block whose opacity swings between two levels while it is mounted. An effect
 * starts the loop on a shared value, so the pulse needs no re-render.
 */
import { useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

const FAINT = 0.35;
const STRONG = 0.65;
const PULSE = { duration: 800, easing: Easing.inOut(Easing.ease) };

/**
 * Class names are written out whole because Tailwind collects them by scanning the source, and
 * would miss one put together from `rounded-` and a key.
 */
const RADIUS = {
  none: 'rounded-none',
  sm: 'rounded-sm',
  md: 'rounded-md',
  lg: 'rounded-lg',
  xl: 'rounded-xl',
  '2xl': 'rounded-2xl',
  '3xl': 'rounded-3xl',
  full: 'rounded-full',
} as const;

interface SkeletonProps {
  isDark: boolean;
  /** Size and place come from the caller. */
  className?: string;
  style?: StyleProp<ViewStyle>;
  rounded?: keyof typeof RADIUS;
}

/** A pulsing block in the place of content that is still loading. */
export function Skeleton({ isDark, className = '', style, rounded = 'lg' }: SkeletonProps) {
  const opacity = useSharedValue(FAINT);
  useEffect(() => {
    // -1 repeats without end, and `true` turns every second leg round: 0.35 to 0.65 and back takes
    // 1.6 seconds, with no jump.
    opacity.set(withRepeat(withTiming(STRONG, PULSE), -1, true));
  }, [opacity]);
  // Comes last in the style list, so an `opacity` in the caller's `style` has no effect.
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      aria-hidden
      className={`pointer-events-none ${RADIUS[rounded]} ${className}`}
      style={[{ backgroundColor: isDark ? 'rgba(255, 255, 255, 0.08)' : 'rgba(10, 22, 40, 0.08)' }, style, pulse]}
    />
  );
}
