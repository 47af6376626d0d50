import Minimize2 from 'lucide-react-native/icons/minimize-2';
import { useTranslation } from 'react-i18next';
import { View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { boxNone } from '@/shell/kit/boxNone';
import { FilmButton, SettingsButton, TransportButtons, type TransportProps } from '../controls/filmButtons';
import { TimelineRow, type TimelineRowProps } from '../controls/TimelineRow';
import type { usePortraitChrome } from '../portrait/usePortraitChrome';

interface Fading {
  chrome: ReturnType<typeof usePortraitChrome>;
}

/**
 * What is out of sight takes no touches. Where there is no control, they reach the picture: an animated view could not
 * let them through, so only the controls themselves fade.
 */
const whileShown = ({ isShown }: Fading['chrome']): ViewStyle => (isShown ? boxNone : { pointerEvents: 'none' });

export type LandscapeTransportProps = Fading & Omit<TransportProps, 'onInteraction'>;

/** The round buttons, in the middle of all the room that they are given. */
export const LandscapeTransport = ({ chrome, ...transport }: LandscapeTransportProps) => (
  <View aria-hidden={!chrome.isShown} className="flex-1 items-center justify-center" style={whileShown(chrome)}>
    <Animated.View
      className={`max-h-full flex-row items-center gap-8 rounded-full border border-white/15 px-6 py-3 ${transport.themeColors.isDark ? 'bg-slate-900/45' : 'bg-white/45'}`}
      style={chrome.style}
    >
      <TransportButtons {...transport} onInteraction={chrome.show} />
    </Animated.View>
  </View>
);

export interface LandscapeControlsProps extends Fading, Omit<TimelineRowProps, 'isShown' | 'onScrubInteraction'> {
  onOpenSettings: () => void;
  onExitLandscape: () => void;
}

/** The other controls over a film that fills the screen; all fade out by themselves. */
export function LandscapeControls({
  themeColors,
  timeline,
  sliderHandlers,
  chrome,
  onOpenSettings,
  onExitLandscape,
}: LandscapeControlsProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  return (
    <View aria-hidden={!chrome.isShown} className="absolute inset-0 z-50" style={whileShown(chrome)}>
      <Animated.View
        className="absolute"
        style={[{ top: Math.max(insets.top + 8, 12), right: insets.right + 16 }, chrome.style]}
      >
        <SettingsButton onInteraction={chrome.show} onOpenSettings={onOpenSettings} />
      </Animated.View>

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
