import { useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { useAnimatedReaction, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { AppText } from '@/shell/kit/AppText';
import { formatClock } from '../../model/formatClock';

interface PlaybackClockLabelProps {
  timeMsSV: SharedValue<number>;
  className?: string;
  style?: StyleProp<TextStyle>;
}

/** A clock that follows a value of the display thread, and is drawn again once a second at most. */
export function PlaybackClockLabel({ timeMsSV, className, style }: PlaybackClockLabelProps) {
  const seconds = useWholeSeconds(timeMsSV);
  return (
    <AppText keepsLatinDigits className={className} style={[{ fontVariant: ['tabular-nums'] }, style]}>
      {formatClock(seconds * 1000)}
    </AppText>
  );
}

/** What follows it is drawn again once a second at most. */
export function useWholeSeconds(timeMsSV: SharedValue<number>): number {
  const [seconds, setSeconds] = useState(0);
  useAnimatedReaction(
    () => Math.max(0, Math.floor(timeMsSV.value / 1000)),
    (shown, before) => {
      if (shown !== before) scheduleOnRN(setSeconds, shown);
    },
  );
  return seconds;
}
