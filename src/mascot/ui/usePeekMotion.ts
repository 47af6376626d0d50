import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Easing, useSharedValue, withDelay, withSequence, withTiming, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useReducedMotion } from '@/platform/reducedMotion';
import type { peekGeometry } from '../model/peekGeometry';

const READY_WAIT_MS = 350;
const ARRIVAL_MS = 520;
const PLAIN_FADE = { duration: 160 };

/** He enters, is here and can be touched, or leaves. */
type PeekPhase = 'in' | 'here' | 'out';

interface PeekMotion {
  phase: PeekPhase;
  /** How many times he has arrived; a peek that is shown again while it leaves arrives again. */
  arrivals: number;
  /** He leans towards the screen's middle: from the start of entering until he leaves. */
  isPeeking: boolean;
  /** How far he stands beyond the edge. */
  offset: SharedValue<number>;
  /** How far the bubble has grown. */
  bubble: SharedValue<number>;
  opacity: SharedValue<number>;
  onReady(): void;
}

/** Moves a peek in once Nok's animation is ready, and out when it is hidden; then tells that it has gone. */
export function usePeekMotion(
  visible: boolean,
  { hidden, firstStop, settled, nudge }: ReturnType<typeof peekGeometry>,
  onGone: () => void,
): PeekMotion {
  const isReduced = useReducedMotion();
  const [isReady, setReady] = useState(false);
  const [hasArrived, setArrived] = useState(false);
  const [arrivals, setArrivals] = useState(0);
  const offset = useSharedValue(hidden);
  const bubble = useSharedValue(0);
  const opacity = useSharedValue(isReduced ? 0 : 1);

  useEffect(() => {
    const wait = setTimeout(() => setReady(true), READY_WAIT_MS);
    return () => clearTimeout(wait);
  }, []);

  const enter = useEffectEvent(() => {
    if (isReduced) {
      offset.set(settled);
      bubble.set(1);
      opacity.set(withTiming(1, PLAIN_FADE));
      return;
    }
    offset.set(
      withSequence(
        withTiming(firstStop, { duration: 200, easing: Easing.out(Easing.cubic) }),
        withDelay(230, withTiming(settled, { duration: 260, easing: Easing.out(Easing.back(1.4)) })),
      ),
    );
    bubble.set(withDelay(ARRIVAL_MS, withTiming(1, { duration: 220, easing: Easing.out(Easing.back(1.6)) })));
  });
  const leave = useEffectEvent(() => {
    const end = (finished?: boolean) => {
      'worklet';
      if (finished) scheduleOnRN(onGone);
    };
    if (isReduced) {
      opacity.set(withTiming(0, PLAIN_FADE, end));
      return;
    }
    bubble.set(withTiming(0, { duration: 120 }));
    offset.set(
      withSequence(
        withTiming(nudge, { duration: 100, easing: Easing.out(Easing.quad) }),
        withTiming(hidden, { duration: 300, easing: Easing.in(Easing.cubic) }, end),
      ),
    );
  });
  const goneUnseen = useEffectEvent(onGone);

  const enters = visible && (isReady || isReduced);
  const hasEntered = useRef(false);
  useEffect(() => {
    if (enters) {
      hasEntered.current = true;
      enter();
      const arrival = setTimeout(() => {
        setArrived(true);
        setArrivals((count) => count + 1);
      }, ARRIVAL_MS);
      return () => {
        clearTimeout(arrival);
        setArrived(false);
      };
    }
    if (visible) return;
    if (hasEntered.current) leave();
    else goneUnseen();
  }, [enters, visible]);

  return {
    phase: !visible ? 'out' : hasArrived || isReduced ? 'here' : 'in',
    arrivals: isReduced ? 1 : arrivals,
    isPeeking: enters && !isReduced,
    offset,
    bubble,
    opacity,
    onReady: () => setReady(true),
  };
}
