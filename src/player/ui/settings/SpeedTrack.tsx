/*
 * Draws a speed slider that is pressed, not dragged. A press becomes a distance from the left
 * edge, then a share of the measured width, which speedAt turns into the speed for onChange. The
 * thumb takes the opposite path, from the speed prop through speedRatio, so it moves only when the
 * parent passes a new speed.
 */
import { useState } from 'react';
import { Pressable, View, type GestureResponderEvent } from 'react-native';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { formatSpeed, speedAt, speedRatio } from '../../model/playbackSpeed';

const THUMB_SIZE = 22;

interface SpeedTrackProps {
  label: string;
  speed: number;
  onChange: (speed: number) => void;
  themeColors: PlayerChrome;
}

/** From the slowest speed at the left to the fastest at the right, in every language; a press sets it. */
export function SpeedTrack({ label, speed, onChange, themeColors }: SpeedTrackProps) {
  // Never below 1, so a press before the first layout does not divide by zero. The thumb's left
  // edge runs over the width less its own size: at 222 wide and ratio 0.5 it stands at 100.
  const [width, setWidth] = useState(1);
  const { primary, onPrimary, progressTrack, progressGlow } = themeColors;
  const onSpeedSliderPress = (event: GestureResponderEvent) => {
    const x = pressXWithin(event);
    if (x !== null) onChange(speedAt(x / width));
  };
  // An accessibility step is a third of the track: from ratio 0.5, an increment asks speedAt for
  // about 0.83.
  return (
    <Pressable
      accessibilityRole="adjustable"
      accessibilityLabel={label}
      aria-valuetext={formatSpeed(speed)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        onChange(speedAt(speedRatio(speed) + (nativeEvent.actionName === 'increment' ? 1 : -1) / 3))
      }
      onPress={onSpeedSliderPress}
      onLayout={({ nativeEvent }) => setWidth(Math.max(1, nativeEvent.layout.width))}
      className="h-7 justify-center"
    >
      <View className="pointer-events-none h-[3px] rounded-full" style={{ backgroundColor: progressTrack }} />
      <View
        className="pointer-events-none absolute rounded-full border-2"
        style={{
          left: speedRatio(speed) * Math.max(0, width - THUMB_SIZE),
          width: THUMB_SIZE,
          height: THUMB_SIZE,
          borderColor: primary,
          backgroundColor: onPrimary,
          boxShadow: `0 0 10px ${progressGlow}`,
        }}
      />
    </Pressable>
  );
}

interface PressEvent {
  nativeEvent: { locationX?: number; pageX?: number; changedTouches?: { pageX: number }[] };
  currentTarget?: unknown;
}

/** How far from its left edge an element was pressed; null when the event does not tell. */
function pressXWithin({ nativeEvent, currentTarget }: PressEvent): number | null {
  const { locationX, pageX = nativeEvent.changedTouches?.[0]?.pageX } = nativeEvent;
  // The check also turns away undefined and NaN; the null fallback is there for the type alone.
  if (Number.isFinite(locationX)) return locationX ?? null;
  const target = currentTarget as { getBoundingClientRect?: () => { left: number } } | null | undefined;
  if (pageX === undefined || !Number.isFinite(pageX) || !target?.getBoundingClientRect) return null;
  // pageX counts from the start of the document but the rectangle from the visible window, so the
  // scroll is taken off too: 500 - 300 - 100 = 100.
  const scrolled = typeof window === 'object' ? (window.scrollX ?? 0) : 0;
  return pageX - target.getBoundingClientRect().left - scrolled;
}
