/*
 * Derives what the slider and the clocks show from the film's time and length, on the display
 * thread. One reaction writes the slider's values, and the clocks follow the slider and not the
 * film. So while the thumb is held, the clock shows the place under the finger.
 */
import { useAnimatedReaction, useDerivedValue, useSharedValue, type SharedValue } from 'react-native-reanimated';
import type { PlaybackValues } from '../../data/playback/playbackBridge';
import { timelineAt, type PlaybackWindow } from '../../model/timeline';

/** What slider and clocks follow, on the display thread. */
export interface TimelineValues {
  /** The slider's thumb; while it is held, the finger sets it. */
  sliderProgressSecondsSV: SharedValue<number>;
  sliderMinSecondsSV: SharedValue<number>;
  sliderMaxSecondsSV: SharedValue<number>;
  isScrubbingSV: SharedValue<number>;
  positionMs: SharedValue<number>;
  lengthMs: SharedValue<number>;
  /** The rest stands still while slider and clocks are out of sight. */
  setSeen: (isSeen: boolean) => void;
}

export function useTimeline(
  { currentTimeMsSV, durationMsSV }: PlaybackValues,
  window: PlaybackWindow | null,
  setSeen: (isSeen: boolean) => void,
): TimelineValues {
  const sliderProgressSecondsSV = useSharedValue(0);
  // The hook leaves this at 0: the slider counts from the start of the window, and the seek adds
  // that start.
  const sliderMinSecondsSV = useSharedValue(0);
  const sliderMaxSecondsSV = useSharedValue(0);
  const isScrubbingSV = useSharedValue(0);
  // `isHeld` belongs to what is watched, so letting go alone runs the reaction and gives the thumb
  // back to the film. The length is written even while the thumb is held.
  useAnimatedReaction(
    () => ({ ...timelineAt(currentTimeMsSV.value, durationMsSV.value, window), isHeld: isScrubbingSV.value === 1 }),
    (timeline) => {
      sliderMaxSecondsSV.value = timeline.maxSeconds;
      if (!timeline.isHeld) sliderProgressSecondsSV.value = timeline.progressSeconds;
    },
    [window],
  );
  const positionMs = useDerivedValue(() => sliderProgressSecondsSV.value * 1000);
  const lengthMs = useDerivedValue(() => sliderMaxSecondsSV.value * 1000);
  return {
    sliderProgressSecondsSV,
    sliderMinSecondsSV,
    sliderMaxSecondsSV,
    isScrubbingSV,
    positionMs,
    lengthMs,
    setSeen,
  };
}
