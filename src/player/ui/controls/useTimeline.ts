import { useAnimatedReaction, useDerivedValue, useSharedValue, type SharedValue } from 'react-native-reanimated';
import type { PlaybackValues } from '../../data/playback/playbackBridge';
import { timelineAt, type PlaybackWindow } from '../../model/timeline';

/** What slider and clocks follow, on the display thread. */
export interface TimelineValues {
  /** The slider's thumb; while it is held, the finger sets it. */
  progressSeconds: SharedValue<number>;
  minSeconds: SharedValue<number>;
  maxSeconds: SharedValue<number>;
  isScrubbing: SharedValue<number>;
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
  const progressSeconds = useSharedValue(0);
  const minSeconds = useSharedValue(0);
  const maxSeconds = useSharedValue(0);
  const isScrubbing = useSharedValue(0);
  useAnimatedReaction(
    () => ({ ...timelineAt(currentTimeMsSV.value, durationMsSV.value, window), isHeld: isScrubbing.value === 1 }),
    (timeline) => {
      maxSeconds.value = timeline.maxSeconds;
      if (!timeline.isHeld) progressSeconds.value = timeline.progressSeconds;
    },
    [window],
  );
  const positionMs = useDerivedValue(() => progressSeconds.value * 1000);
  const lengthMs = useDerivedValue(() => maxSeconds.value * 1000);
  return { progressSeconds, minSeconds, maxSeconds, isScrubbing, positionMs, lengthMs, setSeen };
}
