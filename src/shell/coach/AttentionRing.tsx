import { useEffect } from 'react';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

const BEAT_MS = 320;
const REST_MS = 520;

interface AttentionRingProps {
  active: boolean;
  /** That of the control. */
  borderRadius?: number;
  /** How far inside the control's edges the ring lies; below 0 it lies around them. */
  inset?: number;
}

/** A pulsing ring around the control that holds it. */
export function AttentionRing({ active, borderRadius = 999, inset = -5 }: AttentionRingProps) {
  return active ? <PulsingRing borderRadius={borderRadius} inset={inset} /> : null;
}

function PulsingRing({ borderRadius, inset }: { borderRadius: number; inset: number }) {
  const pulse = useSharedValue(1);
  const glow = useSharedValue(0);

  useEffect(() => {
    const beat = withSequence(
      withTiming(0.35, { duration: BEAT_MS, easing: Easing.out(Easing.quad) }),
      withTiming(1, { duration: BEAT_MS, easing: Easing.out(Easing.back(2)) }),
      withTiming(1, { duration: REST_MS }),
    );
    pulse.set(withRepeat(beat, -1));
    // The first beat rises out of nothing; each later one begins where the last has ended.
    glow.set(withSequence(glowBeat(), withRepeat(glowBeat(), -1)));
  }, [pulse, glow]);

  const glowStyle = useAnimatedStyle(() => ({
    opacity: glow.get(),
    transform: [{ scale: 0.9 + 0.5 * glow.get() }],
  }));
  const ringStyle = useAnimatedStyle(() => ({
    opacity: 0.5 + 0.5 * pulse.get(),
    transform: [{ scale: 0.94 + 0.18 * pulse.get() }],
  }));

  const place = { top: inset, bottom: inset, start: inset, end: inset, borderRadius };
  return (
    <>
      <Animated.View pointerEvents="none" className="absolute bg-noka-primary/50" style={[place, glowStyle]} />
      <Animated.View
        pointerEvents="none"
        className="absolute border-[2.5px] border-noka-primary"
        style={[place, ringStyle]}
      />
    </>
  );
}

const glowBeat = () =>
  withSequence(
    withTiming(0.15, { duration: BEAT_MS }),
    withTiming(0.5, { duration: BEAT_MS }),
    withTiming(0.5, { duration: REST_MS }),
  );
