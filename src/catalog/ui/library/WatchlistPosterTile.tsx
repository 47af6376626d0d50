/*
 * Draws the tiles of the watchlist: a poster with an optional badge, an options button and a
 * title, and a dashed tile of the same shape for finding more. Both get their width from the
 * caller and derive the height from one shared ratio, so they line up in a row. The tiles hold no
 * state: presses go out through callbacks, and the removing flag comes back in as a prop.
 */
import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Plus from 'lucide-react-native/icons/plus';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, View } from 'react-native';
import type { LibraryWatchlistItem } from '@/api/shapes/feeds';
import { formatMediaTitle } from '@/core/text/localizedText';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { useColors } from '@/shell/theme/useColors';

/**
 * Height per unit of width: a tile 100 wide gets a poster 138 high.
 */
const POSTER_RATIO = 1.38;

interface WatchlistPosterTileProps {
  item: LibraryWatchlistItem;
  width: number;
  /**
   * Goes into the badge unless the title is still to come. Without it such a poster has no badge.
   */
  levelText?: string;
  /**
   * While true, the options button is disabled and shows a spinner, and the long press is off. A
   * plain press still opens the title.
   */
  removing: boolean;
  onPressOpen: () => void;
  /**
   * Called from the corner button and from a long press on the poster.
   */
  onPressOptions: () => void;
}

/** A title on the watchlist. One that is only announced cannot be opened, but taken off. */
export function WatchlistPosterTile({
  item,
  width,
  levelText,
  removing,
  onPressOpen,
  onPressOptions,
}: WatchlistPosterTileProps) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const title = formatMediaTitle(item.title, locale);
  // Disabling the poster turns off its long press as well as its press. The options button is a
  // sibling of the poster, not a child, so it still works and remains the way to take such a title
  // off.
  const isComingSoon = item.status === 'COMING_SOON';
  // The announcement takes the place of the level: a title with level text "B1" that is still to
  // come shows the coming-soon text alone.
  const badge = isComingSoon ? t('content.comingSoon') : levelText;
  return (
    <View className="gap-1.5" style={{ width }}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('library.watchlistOpenA11y', { title })}
        disabled={isComingSoon}
        onPress={onPressOpen}
        onLongPress={removing ? undefined : onPressOptions}
        className="active:opacity-90"
      >
        <Picture
          source={item.cover_url}
          seed={item.id}
          className="items-start justify-end rounded-xl p-1"
          style={{ height: width * POSTER_RATIO }}
        >
          {badge ? (
            // Below the options, so that it has the whole width.
            <View className="max-w-full rounded-full bg-black/60 px-1 py-0.5">
              <AppText
                numberOfLines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.8}
                className="text-[10px] font-medium leading-[15px] text-white"
              >
                {badge}
              </AppText>
            </View>
          ) : null}
        </Picture>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('library.watchlistOptionsA11y', { title })}
        aria-busy={removing}
        disabled={removing}
        hitSlop={8}
        onPress={onPressOptions}
        className="absolute end-1.5 top-1.5 size-7 items-center justify-center rounded-full bg-black/60 active:opacity-80"
      >
        {removing ? <ActivityIndicator size={14} color="white" /> : <EllipsisVertical size={15} color="white" />}
      </Pressable>
      <AppText numberOfLines={2} className="text-xs font-medium leading-[17px]">
        {title}
      </AppText>
    </View>
  );
}

/** Ends the watchlist with the way to more. */
export function FindFilmTile({ width, onPress }: { width: number; onPress: () => void }) {
  // The height uses the same ratio as the posters, but there is no title line below, so this tile
  // is shorter overall than a watchlist tile.
  const { t } = useTranslation();
  const { primary } = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="items-center justify-center gap-2 rounded-xl border border-dashed border-noka-surface-outlineVariant active:opacity-80"
      style={{ width, height: width * POSTER_RATIO }}
    >
      <Plus size={24} color={primary} />
      <AppText className="px-2 text-center text-xs font-semibold text-noka-text-secondary">
        {t('library.watchlistFind')}
      </AppText>
    </Pressable>
  );
}
