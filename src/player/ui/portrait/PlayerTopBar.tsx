/*
 * Draws the floating bar at the top of the picture, with a back button and then either a link to
 * the series or the title with a settings button. Which of the two appears depends only on whether
 * the series data is null. Each press passes through one wrapper that reports the interaction
 * before the action itself runs. The fade is applied to an outer animated view, so the rows inside
 * know nothing of it.
 */
import Settings from 'lucide-react-native/icons/settings';
import { useTranslation } from 'react-i18next';
import { Pressable, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import { DirectionView } from '@/shell/direction/DirectionView';
import { BackChevronIcon, ForwardChevronIcon } from '@/shell/header/DirectionalChevron';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { floatingGlassAndroidStyle } from '@/shell/tabs/floatingGlass';
import { Colors } from '@/shell/theme/colors';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

/** Leads from an episode to its series. */
export interface SeriesChrome {
  /**
   * Handed to the picture as its seed and not shown as text.
   */
  id: string;
  posterUrl: string | null;
  title: string;
  /**
   * A label of nothing but spaces counts as empty, and the row then shows the title alone.
   */
  episodeLabel: string;
  onPress: () => void;
}

export interface PlayerTopBarProps {
  themeColors: PlayerChrome;
  title: string;
  subtitle?: string;
  /** Takes the place of title and settings. */
  seriesChrome: SeriesChrome | null;
  onBack: () => void;
  /**
   * Reached only from the title row, so while there is series data this bar offers no way to the
   * settings.
   */
  onOpenSettings: () => void;
  /** Before every action. */
  onChromeInteraction: () => void;
  chromeAnimatedStyle: AnimatedStyle<ViewStyle>;
}

/** The glass bar over the picture. It alone follows the interface's direction, and answers also while it is faded out. */
export function PlayerTopBar({ chromeAnimatedStyle, ...bar }: PlayerTopBarProps) {
  // The animated style has been split off above, so bar holds everything else and can be spread
  // into the title row.
  const { themeColors, seriesChrome, onBack, onChromeInteraction } = bar;
  const { t } = useTranslation();
  // Returns a handler and runs nothing while rendering. A press on the back button first calls
  // onChromeInteraction and then onBack, so the interaction is reported even when the action leads
  // away from the player.
  const after = (action: () => void) => () => {
    onChromeInteraction();
    action();
  };
  return (
    <View className="absolute inset-x-4 top-3 z-20">
      <Animated.View style={chromeAnimatedStyle}>
        <DirectionView>
          {/* Not blurred: a browser would work at that with every picture of the film, also while the bar is faded out. */}
          <View
            className="flex-row items-center gap-2 overflow-hidden rounded-full px-3 py-2"
            style={floatingGlassAndroidStyle(themeColors.isDark)}
          >
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('player.accessibility.back')}
              hitSlop={12}
              onPress={after(onBack)}
              className={`size-9 items-center justify-center rounded-full border active:opacity-80 ${themeColors.isDark ? 'border-white/15 bg-white/10' : 'border-slate-900/10 bg-white/60'}`}
            >
              <BackChevronIcon size={18} strokeWidth={2.2} color={themeColors.textPrimary} />
            </Pressable>
            {seriesChrome ? (
              <SeriesRow {...seriesChrome} themeColors={themeColors} onPress={after(seriesChrome.onPress)} />
            ) : (
              <TitleRow {...bar} onOpenSettings={after(bar.onOpenSettings)} />
            )}
          </View>
        </DirectionView>
      </Animated.View>
    </View>
  );
}

/**
 * Derived from the props of the bar, so a changed type there carries over to the row.
 */
type TitleRowProps = Pick<PlayerTopBarProps, 'themeColors' | 'title' | 'subtitle' | 'onOpenSettings'>;

/**
 * The title keeps to one line and the subtitle to two, so a long name is cut off and does not push
 * the settings button out. The onOpenSettings that arrives here is already wrapped, so it must not
 * report the interaction a second time.
 */
function TitleRow({ themeColors, title, subtitle, onOpenSettings }: TitleRowProps) {
  const { t } = useTranslation();
  return (
    <>
      <View className="flex-1">
        <AppText numberOfLines={1} className="text-center text-sm font-bold" style={{ color: themeColors.textPrimary }}>
          {title}
        </AppText>
        {subtitle?.trim() && (
          <AppText numberOfLines={2} className="text-center text-[11px]" style={{ color: themeColors.textMuted }}>
            {subtitle}
          </AppText>
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('player.accessibility.settings')}
        hitSlop={12}
        onPress={onOpenSettings}
        className="size-9 items-center justify-center rounded-full active:opacity-80"
        style={{ backgroundColor: Colors.noka.primary.DEFAULT }}
      >
        <Settings size={18} strokeWidth={2.25} color="#FFFFFF" />
      </Pressable>
    </>
  );
}

/**
 * The whole row is a single button, with poster, texts and chevron inside it. It is read out by
 * its accessibility label, which names the action and not the series. As in the title row, onPress
 * comes already wrapped: it is placed after the spread of the series data in the bar and so
 * replaces the bare one.
 */
function SeriesRow({
  id,
  posterUrl,
  title,
  episodeLabel,
  onPress,
  themeColors,
}: SeriesChrome & { themeColors: PlayerChrome }) {
  const { t } = useTranslation();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('player.series.open_details')}
      onPress={onPress}
      className="flex-1 flex-row items-center gap-3 active:opacity-80"
    >
      <Picture source={posterUrl} seed={id} className="h-14 w-10 rounded-[10px]" />
      <View className="flex-1">
        <AppText numberOfLines={1} className="text-sm font-bold" style={{ color: themeColors.textPrimary }}>
          {title}
        </AppText>
        {episodeLabel.trim() !== '' && (
          <AppText numberOfLines={1} className="text-[11px]" style={{ color: themeColors.textMuted }}>
            {episodeLabel}
          </AppText>
        )}
      </View>
      <ForwardChevronIcon size={18} color={themeColors.textMuted} />
    </Pressable>
  );
}
