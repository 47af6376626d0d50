import Maximize2 from 'lucide-react-native/icons/maximize-2';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Settings from 'lucide-react-native/icons/settings';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View, type LayoutChangeEvent, type ViewStyle } from 'react-native';
import { Colors } from '@/shell/theme/colors';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { CustomVideoSlider, type SliderHandlers } from './CustomVideoSlider';
import { PlaybackClockLabel } from './PlaybackClockLabel';
import type { TimelineValues } from './useTimeline';

const LOWEST_SPACE = 20;

interface PlayerControlDeckProps {
  insetsBottom: number;
  themeColors: PlayerChrome;
  timeline: TimelineValues;
  sliderHandlers: SliderHandlers;
  isPlaying: boolean;
  isFullscreen?: boolean;
  /** Before the action of every button. */
  onInteraction?: () => void;
  /** When a finger lands anywhere around the slider. */
  onScrubInteraction?: () => void;
  onLayout: (event: LayoutChangeEvent) => void;
  onOpenSettings: () => void;
  onSeekBack: () => void;
  onTogglePlay: () => void;
  onSeekForward: () => void;
  onToggleFullscreen: () => void;
}

/** The controls at the lower edge of the player held upright. */
export function PlayerControlDeck({
  insetsBottom,
  themeColors,
  timeline,
  sliderHandlers,
  isPlaying,
  isFullscreen = false,
  onInteraction,
  onScrubInteraction,
  onLayout,
  onOpenSettings,
  onSeekBack,
  onTogglePlay,
  onSeekForward,
  onToggleFullscreen,
}: PlayerControlDeckProps) {
  const { t } = useTranslation();
  const { isDark, iconOnControls, onPrimary, primary, textMuted } = themeColors;
  const chip: ViewStyle = {
    backgroundColor: themeColors.controlChipBg,
    borderColor: themeColors.controlChipBorder,
    borderWidth: 1,
  };
  const PlayIcon = isPlaying ? Pause : Play;
  const after = (action: () => void) => () => {
    onInteraction?.();
    action();
  };
  const clock = (
    <PlaybackClockLabel timeMsSV={timeline.positionMs} className="text-[11px]" style={{ color: textMuted }} />
  );
  return (
    <View
      onLayout={onLayout}
      className={`rounded-t-[20px] border px-4 pt-5 ${isDark ? 'border-white/5 bg-[#111827f5]' : 'border-white bg-white/92'}`}
      style={{ paddingBottom: Math.max(insetsBottom, LOWEST_SPACE), elevation: isDark ? 12 : 10 }}
    >
      <View className="mb-3 flex-row items-center gap-2">
        {clock}
        <View
          className="flex-1"
          onStartShouldSetResponderCapture={() => {
            onScrubInteraction?.();
            return false;
          }}
        >
          <CustomVideoSlider
            progress={timeline.progressSeconds}
            minimumValue={timeline.minSeconds}
            maximumValue={timeline.maxSeconds}
            isScrubbingSV={timeline.isScrubbing}
            {...sliderHandlers}
            label={t('player.accessibility.seek')}
            theme={{
              minimumTrackTintColor: primary,
              maximumTrackTintColor: themeColors.progressTrack,
              heartbeatColor: themeColors.progressGlow,
            }}
          />
        </View>
        <PlaybackClockLabel timeMsSV={timeline.lengthMs} className="text-[11px]" style={{ color: textMuted }} />
      </View>
      <View className="flex-row items-center justify-between px-1">
        <DeckButton
          label={t('player.accessibility.settings')}
          onPress={after(onOpenSettings)}
          style={{ backgroundColor: Colors.noka.primary.DEFAULT }}
        >
          <Settings size={20} strokeWidth={2.25} color="#FFFFFF" />
        </DeckButton>
        <DeckButton label={t('player.accessibility.rewind_10')} onPress={after(onSeekBack)} style={chip}>
          <RotateCcw size={22} strokeWidth={2.25} color={iconOnControls} />
        </DeckButton>
        <DeckButton
          isMain
          label={t('player.accessibility.play_pause')}
          onPress={after(onTogglePlay)}
          style={{ backgroundColor: primary }}
        >
          <PlayIcon size={28} strokeWidth={2.4} color={onPrimary} fill={onPrimary} />
        </DeckButton>
        <DeckButton label={t('player.accessibility.forward_10')} onPress={after(onSeekForward)} style={chip}>
          <RotateCw size={22} strokeWidth={2.25} color={iconOnControls} />
        </DeckButton>
        <DeckButton label={t('player.accessibility.fullscreen')} onPress={after(onToggleFullscreen)} style={chip}>
          <Maximize2 size={20} color={isFullscreen ? primary : iconOnControls} />
        </DeckButton>
      </View>
    </View>
  );
}

interface DeckButtonProps {
  label: string;
  onPress: () => void;
  style: ViewStyle;
  isMain?: boolean;
  children: ReactNode;
}

const DeckButton = ({ label, onPress, style, isMain = false, children }: DeckButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={12}
    onPress={onPress}
    className={`items-center justify-center rounded-full ${isMain ? 'p-4 active:opacity-90' : 'p-2.5 active:opacity-80'}`}
    style={style}
  >
    {children}
  </Pressable>
);
