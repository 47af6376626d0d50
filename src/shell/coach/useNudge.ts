import { useEffect, useRef } from 'react';
import { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';

/** Shakes what is on screen whenever the token is another one than last time; a change while hidden waits. */
export function useNudge(isVisible: boolean, token: number) {
  const shift = useSharedValue(0);
  const scale = useSharedValue(1);
  const reactedTo = useRef(token);

  useEffect(() => {
    if (!isVisible || token === reactedTo.current) return;
    reactedTo.current = token;
    shift.set(withSequence(step(-6, 45), step(6, 45), step(-4, 40), step(4, 40), step(0, 40)));
    scale.set(withSequence(step(1.04, 90), step(1, 140)));
  }, [isVisible, token, shift, scale]);

  return useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }, { scale: scale.get() }] }));
}

const step = (value: number, duration: number) => withTiming(value, { duration });
