import Minimize2 from 'lucide-react-native/icons/minimize-2';
import { useTranslation } from 'react-i18next';
import { View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { boxNone } from '@/shell/kit/boxNone';
import { FilmButton, SettingsButton, TransportButtons, type TransportProps } from '../controls/filmButtons';
import { TimelineRow, type TimelineRowProps } from '../controls/TimelineRow';
import type { usePortraitChrome } from '../portrait/usePortraitChrome';

export interface LandscapeControlsProps
  extends Omit<TransportProps, 'onInteraction'>,
    Omit<TimelineRowProps, 'isShown' | 'onScrubInteraction'> {
  chrome: ReturnType<typeof usePortraitChrome>;
  onOpenSettings: () => void;
  onExitLandscape: () => void;
}

/** The controls over a film that fills the screen; they fade out by themselves. */
export function LandscapeControls({
  timeline,
  sliderHandlers,
  chrome,
  onOpenSettings,
  onExitLandscape,
  ...transport
}: LandscapeControlsProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { themeColors } = transport;
  // What is out of sight takes no touches. Where there is no control, they reach the picture: an animated view could
  // not let them through, so only the controls themselves fade.
  const passing: ViewStyle = chrome.isShown ? boxNone : { pointerEvents: 'none' };
  return (
    // Over the spoken line, which may reach up to the play button.
    <View aria-hidden={!chrome.isShown} className="absolute inset-0 z-60" style={passing}>
      <Animated.View
        className="absolute"
        style={[{ top: Math.max(insets.top + 8, 12), right: insets.right + 16 }, chrome.style]}
      >
        <SettingsButton onInteraction={chrome.show} onOpenSettings={onOpenSettings} />
      </Animated.View>

      <View className="absolute inset-0 items-center justify-center" style={passing}>
        <Animated.View
          className={`flex-row items-center gap-8 rounded-full border border-white/15 px-6 py-3 ${themeColors.isDark ? 'bg-slate-900/45' : 'bg-white/45'}`}
          style={chrome.style}
        >
          <TransportButtons {...transport} onInteraction={chrome.show} />
        </Animated.View>
      </View>

      {/* On a ground of its own: the scene behind it may be dark or bright, whatever the theme. */}
      <Animated.View
        className="absolute flex-row items-center gap-4 rounded-full pe-2 ps-4"
        style={[
          { bottom: Math.max(insets.bottom + 14, 16), left: insets.left + 20, right: insets.right + 20 },
          { backgroundColor: themeColors.glass },
          chrome.style,
        ]}
      >
        <TimelineRow
          themeColors={themeColors}
          timeline={timeline}
          isShown={chrome.isShown}
          sliderHandlers={{
            ...sliderHandlers,
            onSlidingComplete: (seconds) => {
              sliderHandlers.onSlidingComplete?.(seconds);
              chrome.show();
            },
          }}
          onScrubInteraction={chrome.hold}
          clockColor={themeColors.iconOnControlsMuted}
          trackColor={themeColors.landscapeProgressTrack}
          className="flex-1 gap-4"
        />
        <FilmButton
          label={t('player.accessibility.fullscreen')}
          onInteraction={chrome.show}
          onPress={onExitLandscape}
          className="p-2 active:opacity-80"
        >
          <Minimize2 size={20} color={themeColors.iconOnControls} />
        </FilmButton>
      </Animated.View>
    </View>
  );
}
