import { useState } from 'react';
import { Animated } from 'react-native';

const PRESSED_SCALE = 0.97;

/** Lets a button give way under the finger: the style is for the animated box around it. */
export function usePressScale() {
  const [scale] = useState(() => new Animated.Value(1));
  const springTo = (toValue: number) =>
    Animated.spring(scale, { toValue, speed: 26, bounciness: 8, useNativeDriver: true }).start();
  return {
    scaleStyle: { transform: [{ scale }] },
    pressHandlers: { onPressIn: () => springTo(PRESSED_SCALE), onPressOut: () => springTo(1) },
  };
}
