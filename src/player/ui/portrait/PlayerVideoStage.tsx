import ChevronsLeft from 'lucide-react-native/icons/chevrons-left';
import ChevronsRight from 'lucide-react-native/icons/chevrons-right';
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
import { scheduleOnRN } from 'react-native-worklets';
import { VideoView } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { AppText } from '@/shell/kit/AppText';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { VideoBufferingLoader } from '../VideoBufferingLoader';
import { PlayerTopBar, type PlayerTopBarProps } from './PlayerTopBar';

/** The top bar lies over the first part of the stage. */
const PICTURE_TOP = 30;
const PICTURE_PROPORTION = 9 / 16;
const SWIPE = { px: 50, pxPerSecond: 500 };
const FLASH_MS = { up: 110, hold: 180, down: 360 };

interface PlayerVideoStageProps extends PlayerTopBarProps {
  width: number;
  height: number;
  player: VideoPlayer;
  /** Why the film does not play. */
  playbackPlaceholderMessage?: string | null;
  showBuffering: boolean;
  onVideoSurfacePress: () => void;
  /** To the next line (1) or the one before (−1). */
  onSeekRelativeCue?: (step: 1 | -1) => void;
  videoSurfaceAccessibilityLabel: string;
}

/** The picture with what lies over it, while the player is held upright. */
export function PlayerVideoStage({
  width,
  height,
  player,
  playbackPlaceholderMessage,
  showBuffering,
  onVideoSurfacePress,
  onSeekRelativeCue,
  videoSurfaceAccessibilityLabel,
  ...topBar
}: PlayerVideoStageProps) {
  const { themeColors } = topBar;
  // On a low screen the list would cover the lower edge of a picture that hangs so deep.
  const pictureTop = Math.max(0, Math.min(PICTURE_TOP, (height - width * PICTURE_PROPORTION) / 2));
  const message = playbackPlaceholderMessage?.trim();
  return (
    <View style={{ width, height }}>
      <VideoView
        player={player}
        contentFit="contain"
        style={{ position: 'absolute', top: pictureTop, width, height }}
      />
      <Surface
        label={videoSurfaceAccessibilityLabel}
        themeColors={themeColors}
        onPress={onVideoSurfacePress}
        onSeekRelativeCue={onSeekRelativeCue}
      />
      {message && (
        <View
          role="alert"
          className={`pointer-events-none absolute inset-x-2 z-11 rounded-2xl border px-4 py-3 ${themeColors.isDark ? 'border-white/10 bg-black/75' : 'border-slate-900/10 bg-[#FAFAF9]/92'}`}
          style={{ top: 0.42 * height + 36 }}
        >
          <AppText className="text-center text-sm" style={{ color: themeColors.textPrimary }}>
            {message}
          </AppText>
        </View>
      )}
      <VideoBufferingLoader visible={showBuffering} accentColor={themeColors.primary} />
      <PlayerTopBar {...topBar} />
    </View>
  );
}

type SurfaceProps = Pick<PlayerVideoStageProps, 'onSeekRelativeCue' | 'themeColors'> & {
  label: string;
  onPress: () => void;
};

/** Takes taps, and swipes to the side that step through the lines. Their directions are those of the picture. */
function Surface({ label, themeColors, onPress, onSeekRelativeCue }: SurfaceProps) {
  const previousFlash = useSharedValue(0);
  const nextFlash = useSharedValue(0);

  const tap = Gesture.Tap()
    .maxDistance(12)
    .onEnd((_event, isTap) => {
      if (isTap) scheduleOnRN(onPress);
    });
  const swipe = Gesture.Pan()
    .enabled(onSeekRelativeCue !== undefined)
    .activeOffsetX([-20, 20])
    .failOffsetY([-30, 30])
    .onEnd(({ translationX, velocityX }) => {
      if (!onSeekRelativeCue) return;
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
          accessible
          accessibilityRole="button"
          accessibilityLabel={label}
          accessibilityActions={[{ name: 'activate' }]}
          onAccessibilityAction={onPress}
          className="absolute inset-x-0 bottom-0 z-10"
          style={{ top: PICTURE_TOP }}
        />
      </GestureDetector>
      {onSeekRelativeCue && (
        <View
          className="pointer-events-none absolute inset-x-4 bottom-0 z-15 flex-row items-center justify-between"
          style={{ top: PICTURE_TOP }}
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
