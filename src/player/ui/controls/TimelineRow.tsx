/*
 * Puts the slider between two clocks and joins all three to the same timeline values. The clocks
 * and the slider read these values themselves, so a moving film does not render the row. The row
 * also tells the timeline whether it is in sight, and reports touches around the slider before the
 * slider handles them.
 */
import { useLayoutEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { CustomVideoSlider, type SliderHandlers } from './CustomVideoSlider';
import { PlaybackClockLabel } from './PlaybackClockLabel';
import type { TimelineValues } from './useTimeline';

export interface TimelineRowProps {
  themeColors: PlayerChrome;
  timeline: TimelineValues;
  /** False while the controls are out of sight. */
  isShown: boolean;
  sliderHandlers: SliderHandlers;
  /** When a finger lands anywhere around the slider. */
  onScrubInteraction: () => void;
}

/**
 * What differs between the places where the row is used; the rest of its colours come from the
 * theme.
 */
interface TimelineLook {
  clockColor: string;
  trackColor: string;
  className: string;
}

/** The slider between the clocks of place and length. */
export function TimelineRow({
  themeColors,
  timeline,
  isShown,
  sliderHandlers,
  onScrubInteraction,
  clockColor,
  trackColor,
  className,
}: TimelineRowProps & TimelineLook) {
  const { t } = useTranslation();
  const { setSeen } = timeline;
  // A layout effect runs before the screen is painted, so the timeline is told of the change
  // without waiting for a later effect. It runs again only when `isShown` or `setSeen` changes, so
  // an unstable `setSeen` would repeat it with each render.
  useLayoutEffect(() => setSeen(isShown), [setSeen, isShown]);
  const clock = { className: 'text-[11px]', style: { color: clockColor } };
  return (
    <View className={`flex-row items-center ${className}`}>
      <PlaybackClockLabel timeMsSV={timeline.positionMs} {...clock} />
      <View
        className="flex-1"
        onStartShouldSetResponderCapture={() => {
          // The capture phase asks this view before its children. It reports the touch and answers
          // false, since true would claim the touch for this view and keep it from what lies
          // inside.
          onScrubInteraction();
          return false;
        }}
      >
        <CustomVideoSlider
          progress={timeline.sliderProgressSecondsSV}
          minimumValue={timeline.sliderMinSecondsSV}
          maximumValue={timeline.sliderMaxSecondsSV}
          isScrubbingSV={timeline.isScrubbingSV}
          {...sliderHandlers}
          label={t('player.accessibility.seek')}
          theme={{
            minimumTrackTintColor: themeColors.primary,
            maximumTrackTintColor: trackColor,
            heartbeatColor: themeColors.progressGlow,
          }}
        />
      </View>
      <PlaybackClockLabel timeMsSV={timeline.lengthMs} {...clock} />
    </View>
  );
}
