import { useTranslation } from 'react-i18next';
import { View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useScreenReader } from '@/platform/screenReader';
import { tapGesture, tappedByEar } from '@/platform/tapGesture';
import { SwipeBadge, useSideSwipe } from '@/shell/kit/sideSwipe';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

/** A class would lose against a parent that lets touches through. */
const UNTOUCHABLE: ViewStyle = { pointerEvents: 'none' };

interface VideoSurfaceProps {
  themeColors: PlayerChrome;
  /** Shows or hides the controls. */
  onPress: () => void;
  onTogglePlay: () => void;
  /** To the next line (1) or the one before (−1). */
  onSeekRelativeCue?: (step: 1 | -1) => void;
  /** For a surface that fills the screen: where a swipe may begin, from the top. */
  swipeBand?: { from: number; to: number };
}

/**
 * Takes taps, and swipes to the side that step through the lines. Their directions are those of the picture. While a
 * screen reader is on, the controls stay: then the picture plays and pauses, so that this comes before all the lines.
 */
export function VideoSurface({ themeColors, onPress, onTogglePlay, onSeekRelativeCue, swipeBand }: VideoSurfaceProps) {
  const { t } = useTranslation();
  const isHeard = useScreenReader();
  const press = isHeard ? onTogglePlay : onPress;
  const { left, right } = useSafeAreaInsets();
  const edge = swipeBand ? 24 : 16;

  const swipe = useSideSwipe({ onStep: onSeekRelativeCue, band: swipeBand });
  const { controlChipBg: backgroundColor, controlChipBorder: borderColor, iconOnControls: color } = themeColors;
  const badge = { size: 24, strokeWidth: 2.5, color, className: 'rounded-full border p-2.5' };
  return (
    <>
      <GestureDetector gesture={Gesture.Race(tapGesture(press), swipe.gesture)}>
        <View
          {...tappedByEar(press)}
          accessibilityLabel={t(`player.accessibility.${isHeard ? 'play_pause' : 'toggle_portrait_chrome'}`)}
          className="absolute inset-0"
        />
      </GestureDetector>
      {onSeekRelativeCue && (
        <View
          className="absolute inset-y-0 z-5 flex-row items-center justify-between"
          style={[UNTOUCHABLE, { left: left + edge, right: right + edge }]}
        >
          <SwipeBadge side="left" flash={swipe.left} {...badge} style={{ backgroundColor, borderColor }} />
          <SwipeBadge side="right" flash={swipe.right} {...badge} style={{ backgroundColor, borderColor }} />
        </View>
      )}
    </>
  );
}
