import { useAnimatedStyle, useSharedValue, withSequence, withSpring, withTiming } from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { playHaptic, type HapticKind } from './haptics';

interface PressMotionOptions {
  /** What the surface shrinks to while it is held. */
  scaleTo?: number;
  /** Felt when the finger comes down. */
  haptic?: HapticKind;
  /** Grows a little beyond its size before it comes to rest. */
  bounce?: boolean;
  disabled?: boolean;
}

const SHRINK = { damping: 18, stiffness: 320, mass: 0.5 };
const RETURN = { damping: 14, stiffness: 240, mass: 0.6 };
const SETTLE = { damping: 11, stiffness: 260, mass: 0.6 };

/** Lets a surface give way under the finger: `animatedStyle` is for the surface, the handlers for its pressable. */
export function usePressMotion(options: PressMotionOptions = {}) {
  const { scaleTo = 0.96, haptic = 'tap', bounce = false, disabled = false } = options;
  const isReduced = useReducedMotion();
  const scale = useSharedValue(1);
  const animatedStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  const onPressIn = () => {
    if (disabled) return;
    playHaptic(haptic);
    scale.set(isReduced ? 1 : withSpring(scaleTo, SHRINK));
  };
  const onPressOut = () => {
    if (disabled) return;
    if (isReduced) scale.set(1);
    else if (bounce) scale.set(withSequence(withTiming(1.05, { duration: 90 }), withSpring(1, SETTLE)));
    else scale.set(withSpring(1, RETURN));
  };
  return { scale, animatedStyle, onPressIn, onPressOut };
}
