/*
 * Turns one explore result into the props of the shared poster card and tells other code how tall
 * that card will be. A tap on the card and a tap on its play button both end in onOpen with the
 * whole item, while saving goes through onToggleSaved. The loading skeleton sizes its placeholders
 * with the exported height function.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useIsDark } from '@/shell/theme/useIsDark';
import type { ExploreGridItem } from '../../model/exploreResults';
import { posterCardHeight } from '../../model/posterCard';
import { seriesFormatExploreLabelKey } from '../../model/seriesFormats';
import { PremiumMediaCard } from '../PremiumMediaCard';

/**
 * Used for the height function and for the card itself. The two must stay equal, or the
 * placeholders would differ in height from the cards that replace them.
 */
const HEIGHT_MULTIPLIER = 1.166;
export const exploreGridCardHeight = (width: number) => posterCardHeight(width, HEIGHT_MULTIPLIER);

interface ExploreGridCardProps {
  item: ExploreGridItem;
  width: number;
  isSaved: boolean;
  onOpen: (item: ExploreGridItem) => void;
  /** Nothing for a guest, who has no watchlist. */
  onToggleSaved?: (item: ExploreGridItem) => void;
}

/** Memoised by hand: each letter of a search draws the screen anew. */
export const ExploreGridCard = memo(function ExploreGridCard({
  item,
  width,
  isSaved,
  onOpen,
  onToggleSaved,
}: ExploreGridCardProps) {
  const { t } = useTranslation();
  const isDark = useIsDark();
  // Decides two things: the first badge, and whether a play handler is given at all.
  const isComingSoon = item.status === 'COMING_SOON';
  // Built anew on each render, so the push below changes no shared list. A coming 'tv_show' gets
  // two badges, the status first and the series label second; an item with neither gets an empty
  // list.
  const badges = isComingSoon ? [t('content.comingSoon')] : [];
  if (item.formatType) {
    badges.push(
      t(item.formatType === 'tv_show' ? 'explore.types.series' : seriesFormatExploreLabelKey(item.formatType)),
    );
  }
  return (
    <View className="pb-3">
      <PremiumMediaCard
        title={item.title}
        posterUrl={item.posterUrl}
        seed={item.id}
        width={width}
        cardHeightMultiplier={HEIGHT_MULTIPLIER}
        isLight={!isDark}
        badges={badges}
        level={item.level && item.level !== 'All' ? item.level : undefined}
        subtitle={item.genres.join(' • ')}
        durationSeconds={item.durationSeconds}
        metrics={item.metrics}
        isSaved={isSaved}
        onPressSave={onToggleSaved && (() => onToggleSaved(item))}
        onPress={() => onOpen(item)}
        // Shows that there is something to play; the title's page plays it.
        onPressPlay={isComingSoon ? undefined : () => onOpen(item)}
        playDisabled
        playAccessibilityLabel={t('details.actions.play')}
      />
    </View>
  );
});
