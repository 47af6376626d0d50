/*
 * Lays out two rows: the timeline above, and below it settings, transport and fullscreen buttons.
 * It keeps no state of its own. What it does not use by name travels in `controls` to the timeline
 * and the transport buttons, so a new prop of either reaches it through the props interface
 * without a change in the body.
 */
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import { useTranslation } from 'react-i18next';
import { View, type LayoutChangeEvent, type ViewStyle } from 'react-native';
import { FilmButton, SettingsButton, TransportButtons, type TransportProps } from './filmButtons';
import { TimelineRow, type TimelineRowProps } from './TimelineRow';

/**
 * The least padding under the buttons. An inset of 34 is used as it is, while an inset of 0
 * becomes 20.
 */
const LOWEST_SPACE = 20;

interface PlayerControlDeckProps extends TransportProps, TimelineRowProps {
  insetsBottom: number;
  onLayout: (event: LayoutChangeEvent) => void;
  onOpenSettings: () => void;
  onToggleFullscreen: () => void;
}

/** The controls at the lower edge of the player held upright. */
export function PlayerControlDeck({
  insetsBottom,
  onLayout,
  onOpenSettings,
  onToggleFullscreen,
  ...controls
}: PlayerControlDeckProps) {
  const { t } = useTranslation();
  // These are read from `controls` but not removed from it, so the spreads below still pass them
  // on.
  const { themeColors, onInteraction } = controls;
  const { isDark, controlChipBg: backgroundColor, controlChipBorder: borderColor } = themeColors;
  // One look for the outer transport buttons and the fullscreen button, so that they match.
  const chip: ViewStyle = { backgroundColor, borderColor, borderWidth: 1 };
  return (
    <View
      onLayout={onLayout}
      className={`overflow-hidden rounded-t-[20px] border px-4 pt-5 ${isDark ? 'border-white/5 bg-[#111827f5]' : 'border-white bg-white/92'}`}
      style={{ paddingBottom: Math.max(insetsBottom, LOWEST_SPACE), elevation: isDark ? 12 : 10 }}
    >
      {/* Over the slider there is room for the time that it shows while it is held. */}
      <TimelineRow
        {...controls}
        clockColor={themeColors.textMuted}
        trackColor={themeColors.progressTrack}
        className="mb-3 gap-2 pt-6"
      />
      <View className="flex-row items-center justify-between px-1">
        <SettingsButton onInteraction={onInteraction} onOpenSettings={onOpenSettings} />
        <TransportButtons {...controls} chip={chip} />
        <FilmButton
          label={t('player.accessibility.fullscreen')}
          onInteraction={onInteraction}
          onPress={onToggleFullscreen}
          style={chip}
        >
          <Maximize2 size={20} color={themeColors.iconOnControls} />
        </FilmButton>
      </View>
    </View>
  );
}
