/*
 * Draws a slider from shared values and turns drags, taps and screen reader steps into a place in
 * seconds. During a drag the display thread sets the scrubbing flag and writes `progress` itself,
 * so the thumb moves without waiting for React, while the handlers are called on the JavaScript
 * thread. All three kinds of input end in `release`, which reports the final place first and
 * clears the flag after it. `SpokenPlace` wraps the drawing and holds the whole seconds as React
 * state, so the tick of the clock does not render the slider itself.
 */
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import { tapGesture } from '@/platform/tapGesture';
import { formatClock } from '../../model/formatClock';
import { PlaybackClockLabel, useWholeSeconds } from './PlaybackClockLabel';

const TRACK_HEIGHT = 10;
/**
 * The thumb's centre travels from half this size to the width less half of it. Drawing and touch
 * both count with that shortened way, so they must change together.
 */
const THUMB_SIZE = 18;
/**
 * The vertical part is padding around the track. The horizontal part is a negative margin outside
 * and an equal margin on the track, so touches count 4 beyond each end while the track keeps its
 * width.
 */
const HIT_SLOP = { vertical: 6, horizontal: 4 };

export interface SliderHandlers {
  /**
   * Called for a drag alone. A tap or a screen reader step comes straight to `onSlidingComplete`,
   * so an owner must not rely on a start before each completion.
   */
  onSlidingStart?: () => void;
  /** Seconds, as for the release. */
  onValueChange?: (seconds: number) => void;
  onSlidingComplete?: (seconds: number) => void;
}

interface CustomVideoSliderProps extends SliderHandlers {
  /** All in seconds. */
  progress: SharedValue<number>;
  minimumValue: SharedValue<number>;
  maximumValue: SharedValue<number>;
  /** 1 while the thumb is held. */
  isScrubbingSV: SharedValue<number>;
  theme: {
    minimumTrackTintColor: string;
    maximumTrackTintColor: string;
    /** Around the thumb while it is held. */
    heartbeatColor?: string;
  };
  label: string;
  style?: StyleProp<ViewStyle>;
}

/** The place in the film, to see and to change. It is drawn from values of the display thread alone. */
export function CustomVideoSlider({
  progress,
  minimumValue,
  maximumValue,
  isScrubbingSV,
  onSlidingStart = ignore,
  onValueChange = ignore,
  onSlidingComplete = ignore,
  theme,
  label,
  style,
}: CustomVideoSliderProps) {
  // It is 1 until the first layout. The way of the thumb is then cut to 0, so the thumb waits at
  // the left edge instead of getting a negative offset.
  const width = useSharedValue(1);
  const grip = useSharedValue(0);
  // The share of the range that is played, kept within 0 and 1. With a range of 0 to 200 and a
  // progress of 50 it is 0.25. An empty range, as before the length is known, gives 0 and not a
  // division by zero.
  const ratio = useDerivedValue(() => {
    const range = maximumValue.value - minimumValue.value;
    return range > 0 ? Math.min(1, Math.max(0, (progress.value - minimumValue.value) / range)) : 0;
  });
  // The clock label and `useWholeSeconds` take milliseconds, while the slider counts in seconds.
  const timeMs = useDerivedValue(() => progress.value * 1000);
  const lengthMs = useDerivedValue(() => maximumValue.value * 1000);

  const valueAt = (x: number) => {
    'worklet';
    // Half a thumb is taken off so that the finger holds the thumb by its centre. At a width of
    // 318 the way is 300: x = 159 gives 150 / 300 = 0.5, which is second 100 of 200. Any x below 9
    // gives the start.
    const at = Math.min(1, Math.max(0, (x - THUMB_SIZE / 2) / Math.max(1, width.value - THUMB_SIZE)));
    return minimumValue.value + at * Math.max(0, maximumValue.value - minimumValue.value);
  };
  // The thumb stays with the finger until the new place of the film, which the owner sends to the display thread.
  const release = (seconds: number) => {
    // The order matters: once the flag is 0, the timeline writes the film's own place into
    // `progress` again. Cleared before the seek, it would let the thumb jump back to the old
    // place.
    onSlidingComplete(seconds);
    scheduleOnUI(letGo, isScrubbingSV);
  };
  // The drag begins after 6 points sideways or 4 up or down. A smaller movement leaves the race
  // below open to the tap.
  const drag = Gesture.Pan()
    .activeOffsetX([-6, 6])
    .activeOffsetY([-4, 4])
    .onStart(() => {
      // Set before the first write to `progress`, since the timeline stops writing there only
      // while this is 1.
      isScrubbingSV.set(1);
      grip.set(withTiming(1, { duration: 120 }));
      scheduleOnRN(onSlidingStart);
    })
    .onUpdate(({ x }) => {
      // The finger's place is drawn at once on this thread; the handler on the other thread hears
      // of it later and is not waited for.
      progress.set(valueAt(x));
      scheduleOnRN(onValueChange, progress.get());
    })
    .onEnd(() => {
      grip.set(withTiming(0, { duration: 120 }));
      scheduleOnRN(release, progress.get());
    });
  // A tap goes through the same mapping as a drag, so both reach the same second at the same x. It
  // never set the scrubbing flag, and clearing it in `release` changes nothing.
  const tap = tapGesture(release, ({ x }) => {
    'worklet';
    return valueAt(x);
  });

  // The bar is as wide as the track and waits to the left of it, so this shift is the length that
  // shows. At a width of 318 and a ratio of 0.5 it is 9 + 150 = 159, which ends under the thumb.
  const playedStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: THUMB_SIZE / 2 + ratio.value * Math.max(0, width.value - THUMB_SIZE) }],
  }));
  // The shift stands before the scale, so growing to 1.15 while held does not stretch the
  // distance.
  const thumbStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: ratio.value * Math.max(0, width.value - THUMB_SIZE) }, { scale: 1 + 0.15 * grip.value }],
  }));
  // Shared by the glow and the time above the thumb. Both stay mounted and are merely transparent
  // when the thumb is free.
  const glowStyle = useAnimatedStyle(() => ({ opacity: grip.value }));
  // `played` has to be taken out before `heartbeatColor`, which falls back to it.
  const { minimumTrackTintColor: played, maximumTrackTintColor: rest, heartbeatColor = played } = theme;
  return (
    <GestureDetector gesture={Gesture.Race(drag, tap)}>
      <View
        onLayout={({ nativeEvent }) => width.set(Math.max(1, nativeEvent.layout.width))}
        style={[{ marginHorizontal: -HIT_SLOP.horizontal }, style]}
      >
        <SpokenPlace label={label} timeMs={timeMs} lengthMs={lengthMs} onSeek={release}>
          <View
            className="overflow-hidden rounded-full"
            style={{ height: TRACK_HEIGHT, marginHorizontal: HIT_SLOP.horizontal, backgroundColor: rest }}
          >
            <Animated.View style={[styles.played, { backgroundColor: played }, playedStyle]} />
          </View>
          <Animated.View
            className="pointer-events-none absolute left-0 items-center"
            style={[styles.thumb, thumbStyle]}
          >
            <Animated.View
              className="absolute -inset-2 rounded-full"
              style={[{ backgroundColor: heartbeatColor }, glowStyle]}
            />
            <View className="size-full rounded-full border-2 bg-white" style={{ borderColor: played }} />
            <Animated.View className="absolute -top-8 rounded-md bg-black/80 px-2 py-1" style={glowStyle}>
              <PlaybackClockLabel timeMsSV={timeMs} className="text-[11px] text-white" />
            </Animated.View>
          </Animated.View>
        </SpokenPlace>
      </View>
    </GestureDetector>
  );
}

interface SpokenPlaceProps {
  label: string;
  timeMs: SharedValue<number>;
  lengthMs: SharedValue<number>;
  onSeek: (seconds: number) => void;
  /**
   * Made by the slider and handed in: when the seconds change here, these elements are the same
   * objects and React can skip them.
   */
  children: ReactNode;
}

/** The slider for a screen reader, with its place in words. It follows the film by itself: what it holds is not drawn again. */
function SpokenPlace({ label, timeMs, lengthMs, onSeek, children }: SpokenPlaceProps) {
  const seconds = useWholeSeconds(timeMs);
  const length = useWholeSeconds(lengthMs);
  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel={label}
      aria-valuemin={0}
      aria-valuemax={length}
      aria-valuenow={seconds}
      aria-valuetext={formatClock(seconds * 1000)}
      accessibilityActions={STEPS}
      onAccessibilityAction={({ nativeEvent: { actionName } }) => {
        // A step is a twentieth of the length: 30 seconds in a film of 600. From 590 an increment
        // stops at 600, and from 10 a decrement stops at 0. Every action other than `increment`
        // counts as a step back, so a new entry in `STEPS` needs its own case here.
        const step = STEP_OF_LENGTH * length;
        onSeek(Math.min(length, Math.max(0, seconds + (actionName === 'increment' ? step : -step))));
      }}
      className="justify-center"
      style={{ paddingVertical: HIT_SLOP.vertical }}
    >
      {children}
    </View>
  );
}

const STEPS = [{ name: 'increment' }, { name: 'decrement' }];
/** As Android's own sliders do. */
const STEP_OF_LENGTH = 0.05;

function letGo(isScrubbingSV: SharedValue<number>) {
  'worklet';
  isScrubbingSV.value = 0;
}

/**
 * Stands in for handlers that are not given, so that the gestures can schedule them without a
 * check.
 */
const ignore = () => undefined;

const styles = {
  thumb: { width: THUMB_SIZE, height: THUMB_SIZE },
  /** It waits before the track and is moved in: a width that changes would lay out the page with every step. */
  played: { position: 'absolute', right: '100%', width: '100%', height: '100%' },
} as const;
