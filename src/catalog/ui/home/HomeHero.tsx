/*
 * Paints the banner picture with several tinted layers over it, then sets the badge, title,
 * description and play button at its lower edge. The layers take their colours from the light or
 * dark theme, and the texts are picked for the content locale. Pressing play is left entirely to
 * the caller through onPlay.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { FeedBanner } from '@/api/shapes/feeds';
import { pickLocalized } from '@/core/text/localizedText';
import { Scrim } from '@/platform/scrim';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';
import { Picture } from '@/shell/kit/Picture';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useIsDark } from '@/shell/theme/useIsDark';
import {
  HERO_TEXT_GROUND_LOCATIONS,
  heroEdgeColors,
  heroTextGround,
  HERO_TOP_SCRIM_LOCATIONS,
  heroTopScrimBandHeight,
  heroTopScrimColors,
  POSTER_BOTTOM_SCRIM_LOCATIONS,
  posterBottomScrimColors,
} from '../../model/heroScrims';
import { PlayGlyph } from '../PlayGlyph';

interface HomeHeroProps {
  banner: FeedBanner;
  /**
   * Full height of the picture, including the part that lies under the header. It also goes into
   * heroTopScrimBandHeight, so that band is worked out from the same number.
   */
  height: number;
  /** The texts stay below it. */
  headerHeight: number;
  /**
   * False when the daily scene stands above; the picture then gets one more scrim, EDGE_HEIGHT
   * tall.
   */
  isTopmost: boolean;
  onPlay: () => void;
}

const EDGE_HEIGHT = 64;

/** The one title that the home screen puts first. It runs on under the floating header and fades into the page. */
export function HomeHero({ banner, height, headerHeight, isTopmost, onPlay }: HomeHeroProps) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  // Only the top scrim uses the inset. The texts are kept clear by headerHeight, which HomeScreen
  // has already made to include it.
  const { top } = useSafeAreaInsets();
  const isLight = !useIsDark();
  // Picked before the layout because an empty description must drop its whole line, or the column
  // would keep a gap for it. The badge instead falls back to a translated text, and the title has
  // no fallback.
  const description = pickLocalized(banner.description, locale);
  // The order of the children is the order of painting: scrims and glow come first, so the texts
  // stay on top. The glow runs from the bottom left corner (0, 1) to the top right (1, 0), and
  // takes no touches although it fills the picture.
  return (
    <Picture
      source={banner.image_url}
      className="justify-end"
      style={{ height, paddingTop: headerHeight + 8, backgroundColor: nokaPalette.shared.heroPlaceholderTint }}
    >
      <Scrim
        colors={heroTopScrimColors(isLight)}
        locations={HERO_TOP_SCRIM_LOCATIONS}
        style={{ height: heroTopScrimBandHeight(height, top) }}
      />
      {!isTopmost && <Scrim colors={heroEdgeColors(isLight)} style={{ height: EDGE_HEIGHT }} />}
      <Scrim colors={posterBottomScrimColors(isLight)} locations={POSTER_BOTTOM_SCRIM_LOCATIONS} />
      <LinearGradient
        colors={[nokaPalette.shared.heroAccentGlow, nokaPalette.shared.heroAccentTransparent]}
        start={{ x: 0, y: 1 }}
        end={{ x: 1, y: 0 }}
        style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
      />
      <View className="items-start gap-2 px-4 pb-6 pt-16">
        <Scrim colors={heroTextGround(isLight)} locations={HERO_TEXT_GROUND_LOCATIONS} />
        <View className="rounded-full bg-noka-primary px-3 py-1">
          <AppText className="text-[11px] font-bold uppercase text-noka-text-onPrimary">
            {pickLocalized(banner.badge, locale) || t('home.watchFree')}
          </AppText>
        </View>
        <AppText accessibilityRole="header" numberOfLines={2} className="text-3xl font-bold">
          {pickLocalized(banner.title, locale)}
        </AppText>
        {description ? (
          <AppText numberOfLines={2} className="text-sm leading-[22px] text-noka-text-secondary">
            {description}
          </AppText>
        ) : null}
        <MainButton icon={PlayGlyph} label={t('home.playNow')} onPress={onPlay} style={{ marginTop: 8 }} />
      </View>
    </Picture>
  );
}
