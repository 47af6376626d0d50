import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useAppStore } from '@/shell/preferences/appStore';
import type { CardLayout } from './layouts';

// What the success step of a grammar lesson moves in the same way.
const HINT_PULSE_MIN = 0.6;
const HINT_PULSE_MAX = 1;
const HINT_PULSE_DURATION_MS = 800;
const HINT_PULSE_SCALE_MIN = 0.98;
const HINT_PULSE_SCALE_MAX = 1;
const HINT_PULSE_STOP_DURATION_MS = 180;
const COMPLETION_INITIAL_SCALE = 0.8;
const COMPLETION_SPRING = { damping: 10, stiffness: 150, mass: 0.9 };
const COMPLETION_FADE_IN_MS = 320;
const WORD_BLOCK_MIN_HEIGHT = 96;
const REVEALED_PANEL_GAP = 14;
/** Keeps the badge's place until its text is known. */
export const POS_BADGE_PLACEHOLDER = '\u00a0';
const POS_BADGE_FADE_MS = 220;
const POS_BADGE_RISE = 4;
const WORD_RECENTER_MS = 200;

/** Above the word, while it stands over the answer; on the front at least so much. */
const WORD_REVEALED_GAP = 16;
/** How far each card of the deck looks out below the one before it. */
export const DECK_PEEK = 7;
const ENTER_SPRING = { damping: 24, stiffness: 300, mass: 0.9 };
const ANSWER_DROP = 18;
const QUICK_ANSWER_DROP = 8;
const GLIDE_SPRING = { damping: 30, stiffness: 360, mass: 1 };
const EASE_OUT = Easing.out(Easing.quad);
const GLIDE_FADE = { duration: 110, easing: EASE_OUT };
const GLIDE_RISE = { duration: 260, easing: Easing.out(Easing.cubic) };
const GLIDE_RISE_DELAY_MS = 50;
const QUICK = { duration: 140, easing: EASE_OUT };

/** Where the word stands on the front: in the middle of the card, shifted as the layout wants it. */
function frontPosition(areaHeight: number, blockHeight: number, wordOffset: number): number {
  if (areaHeight <= 0) return WORD_REVEALED_GAP;
  const middle = (areaHeight - Math.max(WORD_BLOCK_MIN_HEIGHT, blockHeight)) / 2;
  return Math.max(WORD_REVEALED_GAP, middle + wordOffset);
}

interface CardMotionOptions {
  layout: CardLayout;
  /** 0 until it has been measured. */
  areaHeight: number;
  isRevealed: boolean;
}

/**
 * The word shrinks and glides to the top, what else is on the front fades, and the answer rises below it. All this
 * belongs to one card: the next one begins with its front.
 */
export function useCardMotion({ layout, areaHeight, isRevealed }: CardMotionOptions) {
  const motion = useAppStore((state) => state.reviewMotion);
  const { revealedScale, wordOffset } = layout;
  const [start] = useState(() =>
    isRevealed ? shown(revealedScale) : hidden(frontPosition(areaHeight, 0, wordOffset)),
  );
  const position = useSharedValue(start.position);
  const scale = useSharedValue(start.scale);
  const front = useSharedValue(start.front);
  const answer = useSharedValue(start.answer);
  const drop = useSharedValue(start.drop);
  const wordHeight = useSharedValue(58);
  const blockHeight = useRef<number | null>(null);

  const atFront = () => frontPosition(areaHeight, blockHeight.current ?? 0, wordOffset);

  const turn = useEffectEvent(() => {
    const to = isRevealed ? shown(revealedScale) : hidden(atFront());
    if (motion === 'quick') {
      position.set(to.position);
      scale.set(to.scale);
      front.set(isRevealed ? 0 : withTiming(1, QUICK));
      answer.set(withTiming(to.answer, QUICK));
      drop.set(isRevealed ? QUICK_ANSWER_DROP : 0);
      drop.set(withTiming(isRevealed ? 0 : QUICK_ANSWER_DROP, QUICK));
      return;
    }
    position.set(withSpring(to.position, GLIDE_SPRING));
    scale.set(withSpring(to.scale, GLIDE_SPRING));
    front.set(withTiming(to.front, GLIDE_FADE));
    answer.set(isRevealed ? withDelay(GLIDE_RISE_DELAY_MS, withTiming(1, GLIDE_RISE)) : withTiming(0, GLIDE_FADE));
    drop.set(isRevealed ? withDelay(GLIDE_RISE_DELAY_MS, withTiming(0, GLIDE_RISE)) : withTiming(to.drop, GLIDE_FADE));
  });
  const lastTurn = useRef(isRevealed);
  useEffect(() => {
    if (lastTurn.current !== isRevealed) turn();
    lastTurn.current = isRevealed;
  }, [isRevealed]);

  const center = useEffectEvent(() => {
    if (!isRevealed) position.set(atFront());
  });
  useEffect(() => center(), [areaHeight]);

  return {
    /** Its word may wrap differently once the font is there: then the block moves to its new middle. */
    onWordBlockLayout({ nativeEvent }: LayoutChangeEvent) {
      const height = Math.max(WORD_BLOCK_MIN_HEIGHT, nativeEvent.layout.height);
      const isFirst = blockHeight.current === null;
      if (height === blockHeight.current) return;
      blockHeight.current = height;
      if (isRevealed) return;
      position.set(isFirst ? atFront() : withTiming(atFront(), { duration: WORD_RECENTER_MS, easing: EASE_OUT }));
    },
    onWordLayout: ({ nativeEvent }: LayoutChangeEvent) => wordHeight.set(nativeEvent.layout.height),
    wordStyle: useAnimatedStyle(() => ({ transform: [{ translateY: position.get() }, { scale: scale.get() }] })),
    frontStyle: useAnimatedStyle(() => ({ opacity: front.get() })),
    answerStyle: useAnimatedStyle(() => ({
      opacity: answer.get(),
      top: WORD_REVEALED_GAP + wordHeight.get() * revealedScale + REVEALED_PANEL_GAP,
      transform: [{ translateY: drop.get() }],
    })),
    gradesStyle: useAnimatedStyle(() => ({
      opacity: answer.get(),
      transform: [{ translateY: ANSWER_DROP * (1 - answer.get()) }],
    })),
  };
}

const shown = (scale: number) => ({ position: WORD_REVEALED_GAP, scale, front: 0, answer: 1, drop: 0 });
const hidden = (position: number) => ({ position, scale: 1, front: 1, answer: 0, drop: ANSWER_DROP });

/** Brings each new card in: it fades in, rises and grows a little, and swings past its place. */
export function useCardEntry(entries: number) {
  const enter = useSharedValue(0);
  useLayoutEffect(() => {
    enter.set(0);
    enter.set(withSpring(1, ENTER_SPRING));
  }, [entries, enter]);
  return useAnimatedStyle(() => ({
    opacity: interpolate(enter.get(), [0, 0.6], [0, 1], 'clamp'),
    transform: [{ translateY: 2 * DECK_PEEK * (1 - enter.get()) }, { scale: 0.95 + 0.05 * enter.get() }],
  }));
}

/** Asks for a touch, gently, until there was one. */
export function useHintPulse(isAsking: boolean) {
  const pulse = useSharedValue(1);
  useEffect(() => {
    const beat = { duration: HINT_PULSE_DURATION_MS, easing: Easing.inOut(Easing.quad) };
    pulse.set(
      isAsking
        ? withRepeat(withSequence(withTiming(HINT_PULSE_MAX, beat), withTiming(HINT_PULSE_MIN, beat)), -1)
        : withTiming(0, { duration: HINT_PULSE_STOP_DURATION_MS }),
    );
  }, [isAsking, pulse]);
  return useAnimatedStyle(() => ({
    opacity: pulse.get(),
    transform: [
      {
        scale: interpolate(pulse.get(), [HINT_PULSE_MIN, HINT_PULSE_MAX], [HINT_PULSE_SCALE_MIN, HINT_PULSE_SCALE_MAX]),
      },
    ],
  }));
}

/** A badge fades in when its text is there, which may be later than the card. */
export function useBadgeEntry(hasText: boolean) {
  const opacity = useSharedValue(0);
  const offset = useSharedValue(POS_BADGE_RISE);
  useEffect(() => {
    if (!hasText) return;
    const fade = { duration: POS_BADGE_FADE_MS, easing: EASE_OUT };
    opacity.set(withTiming(1, fade));
    offset.set(withTiming(0, fade));
  }, [hasText, opacity, offset]);
  return useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ translateY: offset.get() }] }));
}

/** What stands at the end of a session pops in. */
export function useCompletionEntry() {
  const scale = useSharedValue(COMPLETION_INITIAL_SCALE);
  const opacity = useSharedValue(0);
  useEffect(() => {
    scale.set(withSpring(1, COMPLETION_SPRING));
    opacity.set(withTiming(1, { duration: COMPLETION_FADE_IN_MS, easing: EASE_OUT }));
  }, [scale, opacity]);
  return useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] }));
}
