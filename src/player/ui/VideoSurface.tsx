import ChevronsLeft from 'lucide-react-native/icons/chevrons-left';
import ChevronsRight from 'lucide-react-native/icons/chevrons-right';
import { useTranslation } from 'react-i18next';
import { View, type ViewStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useScreenReader } from '@/platform/screenReader';
import { tapGesture, tappedByEar } from '@/platform/tapGesture';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

const SWIPE = { px: 50, pxPerSecond: 500 };
const FLASH_MS = { up: 110, hold: 180, down: 360 };

/** A class would lose against a parent that lets touches through. */
const UNTOUCHABLE: ViewStyle = { pointerEvents: 'none' };

interface VideoSurfaceProps {
  themeColors: PlayerChrome;
  /** Shows or hides the controls. */
  onPress: () => void;
  onTogglePlay: () => void;
  /** To the next line (1) or the one before (−1). */
  onSeekRelativeCue?: (step: 1 | -1) => void;
  /**
   * For a surface that fills the screen: where a swipe may begin, from the top. A phone's own gestures begin at its
   * edges.
   */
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
  const previousFlash = useSharedValue(0);
  const nextFlash = useSharedValue(0);
  const startY = useSharedValue(0);
  const { left, right } = useSafeAreaInsets();
  const edge = swipeBand ? 24 : 16;

  const tap = tapGesture(press).maxDistance(12);
  const swipe = Gesture.Pan()
    .enabled(onSeekRelativeCue !== undefined)
    .activeOffsetX([-20, 20])
    .failOffsetY(swipeBand ? [-40, 40] : [-30, 30])
    .onBegin(({ y }) => {
      startY.set(y);
    })
    .onEnd(({ translationX, velocityX }) => {
      if (!onSeekRelativeCue) return;
      if (swipeBand && (startY.get() < swipeBand.from || startY.get() > swipeBand.to)) return;
      if (Math.abs(translationX) <= SWIPE.px && Math.abs(velocityX) <= SWIPE.pxPerSecond) return;
      const step = translationX < 0 ? 1 : -1;
      (step === 1 ? nextFlash : previousFlash).set(
        withSequence(
          withTiming(1, { duration: FLASH_MS.up }),
          withDelay(FLASH_MS.hold, withTiming(0, { duration: FLASH_MS.down })),
        ),
      );
      scheduleOnRN(onSeekRelativeCue, step);
    });
  return (
    <>
      <GestureDetector gesture={Gesture.Race(tap, swipe)}>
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
          <FlashingBadge flash={previousFlash} themeColors={themeColors} icon={ChevronsLeft} />
          <FlashingBadge flash={nextFlash} themeColors={themeColors} icon={ChevronsRight} />
        </View>
      )}
    </>
  );
}

interface FlashingBadgeProps {
  flash: SharedValue<number>;
  themeColors: PlayerChrome;
  icon: typeof ChevronsLeft;
}

function FlashingBadge({ flash, themeColors, icon: Icon }: FlashingBadgeProps) {
  const { controlChipBg: backgroundColor, controlChipBorder: borderColor, iconOnControls } = themeColors;
  const flashStyle = useAnimatedStyle(
    (): ViewStyle => ({ opacity: flash.get(), transform: [{ scale: 0.85 + 0.15 * flash.get() }] }),
  );
  return (
    <Animated.View className="rounded-full border p-2.5" style={[{ backgroundColor, borderColor }, flashStyle]}>
      <Icon size={24} strokeWidth={2.5} color={iconOnControls} />
    </Animated.View>
  );
}
