import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  Easing,
  cancelAnimation,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';

/** Where a view lies in its parent. */
export interface Place {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** The middle of a view that lies in these others; null while it is not measured. */
export function middleOf(place: Place | undefined, ...parents: (Place | undefined)[]) {
  if (!place) return null;
  const shift = (axis: 'x' | 'y') => parents.reduce((sum, parent) => sum + (parent?.[axis] ?? 0), 0);
  return { x: shift('x') + place.x + place.width / 2, y: shift('y') + place.y + place.height / 2 };
}

export const demoSizes = (width: number) => {
  const height = Math.round(width * 1.12);
  return {
    width,
    height,
    video: Math.round(width * 0.5625),
    nok: Math.round(width * 0.15),
    sheet: height * 0.56,
    /** Where the raised sheet begins. */
    sheetTop: height * 0.44,
  };
};

/** What a script tells the finger and the clock. Each step goes on when the one before it has ended. */
interface DemoScript {
  wait(ms: number): Promise<void>;
  /** Goes to a point and presses there. Without a point there is nothing to wait for. */
  moveFinger(point: { x: number; y: number } | null, holdMs?: number): Promise<void>;
  hideFinger(): void;
}

interface DemoOptions {
  width: number;
  /** How much of the video has been played at first, from 0 to 1. */
  playedAtFirst: number;
  isVideoRunning: boolean;
  /** Nok calls for a touch. */
  isNokCalling: boolean;
  isSheetUp: boolean;
  /** Plays one round; the next follows at once. */
  playRound(script: DemoScript): Promise<void>;
  /** The learner's first touch: from now on it is they who play. */
  onTakenOver(): void;
}

const GLIDE = { duration: 650, easing: Easing.inOut(Easing.cubic) };
const PRESSED_AFTER_MS = 700;
const RELEASED_AFTER_MS = 160;
const VIDEO_MS = 40_000;
const DRIFT = { duration: 6_000, easing: Easing.inOut(Easing.sin) };
const PULSE = { duration: 1_400, easing: Easing.out(Easing.quad) };
const SLIDE = { duration: 280, easing: Easing.out(Easing.cubic) };

/** What moves in a demonstration: its video, its word sheet, and the finger that plays until the learner does. */
export function useDemo({ width, playedAtFirst, isVideoRunning, isNokCalling, isSheetUp, ...acts }: DemoOptions) {
  const [isStill] = useState(useReducedMotion());
  const [isTakenOver, setTakenOver] = useState(false);
  const steps = useRef(new Set<ReturnType<typeof setTimeout>>());
  const drift = useSharedValue(0);
  const played = useSharedValue(playedAtFirst);
  const pulse = useSharedValue(0);
  const sheetOffset = useSharedValue(1);
  const finger = {
    x: useSharedValue(width * 0.6),
    y: useSharedValue(demoSizes(width).height * 0.9),
    scale: useSharedValue(1),
    opacity: useSharedValue(0),
  };

  /** Does something after a while, unless it is called off before. */
  const later = (ms: number, step: () => void) => {
    const timer = setTimeout(() => {
      steps.current.delete(timer);
      step();
    }, ms);
    steps.current.add(timer);
  };
  const callOff = () => {
    for (const timer of steps.current) clearTimeout(timer);
    steps.current.clear();
  };

  const script: DemoScript = {
    wait: (ms) => new Promise((resolve) => later(ms, resolve)),
    async moveFinger(point, holdMs = 0) {
      if (!point) return;
      finger.opacity.set(withTiming(1, { duration: 150 }));
      finger.x.set(withTiming(point.x - 6, GLIDE));
      finger.y.set(withTiming(point.y - 4, GLIDE));
      await script.wait(PRESSED_AFTER_MS);
      finger.scale.set(
        withSequence(withTiming(0.82, { duration: 110 }), withDelay(holdMs, withTiming(1, { duration: 140 }))),
      );
      await script.wait(holdMs + RELEASED_AFTER_MS);
    },
    hideFinger: () => finger.opacity.set(withTiming(0, { duration: 200 })),
  };
  const playRound = useEffectEvent(() => acts.playRound(script));
  const stopPlaying = useEffectEvent(() => finger.opacity.set(withTiming(0, { duration: 150 })));

  const isPlayingItself = !isTakenOver && !isStill;
  useEffect(() => {
    if (!isPlayingItself) return;
    // Called off, a round never ends, and no other one begins.
    const playOn = (): Promise<void> => playRound().then(playOn);
    void playOn();
    return () => stopPlaying();
  }, [isPlayingItself]);

  const callOffAtEnd = useEffectEvent(callOff);
  useEffect(() => () => callOffAtEnd(), []);

  useEffect(() => {
    if (!isVideoRunning || isStill) return;
    drift.set(withRepeat(withTiming(1, DRIFT), -1, true));
    played.set(withTiming(0.95, { duration: VIDEO_MS, easing: Easing.linear }));
    return () => {
      cancelAnimation(drift);
      cancelAnimation(played);
    };
  }, [isVideoRunning, isStill, drift, played]);

  useEffect(() => {
    if (!isNokCalling || isStill) return;
    pulse.set(withRepeat(withTiming(1, PULSE), -1, false));
    return () => {
      cancelAnimation(pulse);
      pulse.set(0);
    };
  }, [isNokCalling, isStill, pulse]);

  useEffect(() => {
    sheetOffset.set(withTiming(isSheetUp ? 0 : 1, SLIDE));
  }, [isSheetUp, sheetOffset]);

  return {
    isStill,
    drift,
    played,
    pulse,
    sheetOffset,
    finger,
    later,
    callOff,
    /** At the start of every touch, before what was touched acts. */
    takeOver() {
      if (isTakenOver) return;
      callOff();
      setTakenOver(true);
      acts.onTakenOver();
    },
  };
}

export type Demo = ReturnType<typeof useDemo>;
