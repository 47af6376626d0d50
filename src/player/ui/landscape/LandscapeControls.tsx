import Minimize2 from 'lucide-react-native/icons/minimize-2';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Settings from 'lucide-react-native/icons/settings';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { boxNone } from '@/shell/kit/boxNone';
import { Colors } from '@/shell/theme/colors';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { CustomVideoSlider, type SliderHandlers } from '../controls/CustomVideoSlider';
import { PlaybackClockLabel } from '../controls/PlaybackClockLabel';
import type { TimelineValues } from '../controls/useTimeline';
import type { usePortraitChrome } from '../portrait/usePortraitChrome';

export interface LandscapeControlsProps {
  themeColors: PlayerChrome;
  timeline: TimelineValues;
  sliderHandlers: SliderHandlers;
  isPlaying: boolean;
  chrome: ReturnType<typeof usePortraitChrome>;
  onOpenSettings: () => void;
  onSeekBack: () => void;
  onTogglePlay: () => void;
  onSeekForward: () => void;
  onExitLandscape: () => void;
}

/** The controls over a film that fills the screen; they fade out by themselves. */
export function LandscapeControls({
  themeColors,
  timeline,
  sliderHandlers,
  isPlaying,
  chrome,
  onOpenSettings,
  onSeekBack,
  onTogglePlay,
  onSeekForward,
  onExitLandscape,
}: LandscapeControlsProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { isDark, iconOnControls, iconOnControlsMuted, primary, onPrimary } = themeColors;
  const PlayIcon = isPlaying ? Pause : Play;
  const after = (action: () => void) => () => {
    chrome.show();
    action();
  };
  // What is out of sight takes no touches, and neither does what lies in it.
  const passing: ViewStyle = chrome.isShown ? boxNone : { pointerEvents: 'none' };
  const clock = { color: iconOnControlsMuted };
  return (
    <Animated.View aria-hidden={!chrome.isShown} className="absolute inset-0 z-50" style={[passing, chrome.style]}>
      <View className="absolute right-4" style={{ top: Math.max(insets.top + 8, 12) }}>
        <RoundButton
          label={t('player.accessibility.settings')}
          onPress={after(onOpenSettings)}
          style={{ backgroundColor: Colors.noka.primary.DEFAULT }}
        >
          <Settings size={20} color="#FFFFFF" />
        </RoundButton>
      </View>

      <View className="absolute inset-0 items-center justify-center" style={passing}>
        <View
          className={`flex-row items-center gap-8 rounded-full border border-white/15 px-6 py-3 ${isDark ? 'bg-slate-900/45' : 'bg-white/45'}`}
        >
          <RoundButton label={t('player.accessibility.rewind_10')} onPress={after(onSeekBack)}>
            <RotateCcw size={24} color={iconOnControls} />
          </RoundButton>
          <RoundButton
            label={t('player.accessibility.play_pause')}
            onPress={after(onTogglePlay)}
            style={{ backgroundColor: primary, padding: 14 }}
          >
            <PlayIcon size={28} color={onPrimary} fill={onPrimary} />
          </RoundButton>
          <RoundButton label={t('player.accessibility.forward_10')} onPress={after(onSeekForward)}>
            <RotateCw size={24} color={iconOnControls} />
          </RoundButton>
        </View>
      </View>

      <View
        className="absolute inset-x-5 flex-row items-center gap-4"
        style={{ bottom: Math.max(insets.bottom + 14, 16) }}
      >
        <PlaybackClockLabel timeMsSV={timeline.positionMs} className="text-xs" style={clock} />
        <View
          className="flex-1"
          onStartShouldSetResponderCapture={() => {
            chrome.hold();
            return false;
          }}
        >
          <CustomVideoSlider
            progress={timeline.progressSeconds}
            minimumValue={timeline.minSeconds}
            maximumValue={timeline.maxSeconds}
            isScrubbingSV={timeline.isScrubbing}
            {...sliderHandlers}
            onSlidingComplete={(seconds) => {
              sliderHandlers.onSlidingComplete?.(seconds);
              chrome.show();
            }}
            label={t('player.accessibility.seek')}
            theme={{
              minimumTrackTintColor: primary,
              maximumTrackTintColor: themeColors.landscapeProgressTrack,
              heartbeatColor: themeColors.progressGlow,
            }}
          />
        </View>
        <PlaybackClockLabel timeMsSV={timeline.lengthMs} className="text-xs" style={clock} />
        <RoundButton label={t('player.accessibility.fullscreen')} onPress={after(onExitLandscape)}>
          <Minimize2 size={20} color={iconOnControls} />
        </RoundButton>
      </View>
    </Animated.View>
  );
}

interface RoundButtonProps {
  label: string;
  onPress: () => void;
  style?: ViewStyle;
  children: ReactNode;
}

const RoundButton = ({ label, onPress, style, children }: RoundButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={12}
    onPress={onPress}
    className="items-center justify-center rounded-full p-2 active:opacity-80"
    style={style}
  >
    {children}
  </Pressable>
);
