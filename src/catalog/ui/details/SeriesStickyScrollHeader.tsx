/*
 * Builds a blurred bar with two round buttons in a row and the title under them. The outer blur
 * covers what lies behind the bar, a half-transparent layer over it carries the padding and the
 * border, and each GlassDisc adds a blur of its own. The component holds no scroll position or
 * visibility state; it draws the bar whenever it is rendered.
 */
import { BlurView } from 'expo-blur';
import Plus from 'lucide-react-native/icons/plus';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { BackChevronIcon } from '@/shell/header/DirectionalChevron';
import { AppText } from '@/shell/kit/AppText';
import { nokaPalette } from '@/shell/theme/nokaPalette';

type Tint = 'dark' | 'light';

interface SeriesStickyScrollHeaderProps {
  /**
   * Becomes padding inside the blur, so the blurred area reaches up behind the status bar while
   * the buttons start 8 below it.
   */
  topInset: number;
  title: string;
  /**
   * Goes to the blur views alone, while isDark picks the blur's strength, the layer's colours and
   * the icons. The caller has to keep the two in step for a uniform look.
   */
  tint: Tint;
  isDark: boolean;
  onBack: () => void;
  onAddWatchlist: () => void;
}

/** A bar for the top of a series' page: the ways back and to the watchlist, and the title below them. */
export function SeriesStickyScrollHeader({
  topInset,
  title,
  tint,
  isDark,
  onBack,
  onAddWatchlist,
}: SeriesStickyScrollHeaderProps) {
  const { t } = useTranslation();
  // The icons take their colour as a prop and not from a class name, so it is read from the
  // palette here.
  const { text } = nokaPalette[isDark ? 'dark' : 'light'];
  return (
    <BlurView intensity={isDark ? 70 : 55} tint={tint} style={{ overflow: 'hidden' }}>
      <View
        className={`gap-3 border-b px-4 pb-3.5 ${isDark ? 'border-white/10 bg-[#0a1628]/55' : 'border-[#0a1628]/10 bg-white/55'}`}
        style={{ paddingTop: topInset + 8 }}
      >
        <View className="flex-row justify-between gap-3">
          <GlassDisc label={t('details.accessibility.back')} tint={tint} onPress={onBack}>
            <BackChevronIcon size={22} strokeWidth={2.2} color={text} />
          </GlassDisc>
          <GlassDisc label={t('details.actions.add_watchlist')} tint={tint} onPress={onAddWatchlist}>
            <Plus size={26} color={text} />
          </GlassDisc>
        </View>
        <AppText accessibilityRole="header" numberOfLines={2} className="text-xl font-bold leading-7">
          {title}
        </AppText>
      </View>
    </BlurView>
  );
}

interface GlassDiscProps {
  label: string;
  tint: Tint;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The disc has to clip its content, or the square blur view inside would stick out past the round
 * border.
 */
const GlassDisc = ({ label, tint, onPress, children }: GlassDiscProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    onPress={onPress}
    className="size-11 overflow-hidden rounded-full border border-[#94a3b8]/40 active:opacity-80"
  >
    <BlurView intensity={40} tint={tint} style={{ flex: 1 }}>
      <View className="flex-1 items-center justify-center bg-white/15">{children}</View>
    </BlurView>
  </Pressable>
);
