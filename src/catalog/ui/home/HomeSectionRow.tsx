/*
 * Renders a section of the feed as a header over a horizontal rail of poster cards, with extras
 * below it: the guest showcase under the section 'pop', and discovery blocks where the caller
 * gives some. The row settles titles, fallbacks and what may be shown, while HomeSectionCard turns
 * one item into the props of PremiumMediaCard. The actions pass through the row untouched and get
 * their item only in the card.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type { DiscoveryBlock, FeedSection, FeedSectionItem, SeeAllPayload } from '@/api/shapes/feeds';
import { pickCatalogPosterUrl } from '@/core/objectStorage';
import { pickLocalized } from '@/core/text/localizedText';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { useIsDark } from '@/shell/theme/useIsDark';
import { canShowFeedSectionSeeAll } from '../../data/seeAll';
import {
  homeSectionClientFallbackTitleKey,
  sectionItemMetrics,
  sectionItemSubtitle,
  watchlistMediaTypeForSectionItem,
} from '../../model/feedItems';
import { DiscoverySection } from '../DiscoverySection';
import { posterCardHeight } from '../../model/posterCard';
import { FeedSectionHeader } from '../FeedSectionHeader';
import { PremiumMediaCard } from '../PremiumMediaCard';
import { Rail } from '../Rail';
import type { OpenableItem } from '../useSectionItemActions';
import { GuestShowcase } from './GuestShowcase';

/**
 * The rail reserves 12 more than this for each item, 142 in all, which leaves room between cards.
 * HomeSkeleton repeats the 130 as a literal, so change both together.
 */
const CARD_WIDTH = 130;
/**
 * Goes both to posterCardHeight, for the rail, and to the card itself. The two must get the same
 * number, or the rail's height no longer fits its cards.
 */
const HEIGHT_MULTIPLIER = 2.05;

/**
 * These take the item or its id as an argument, so one function serves all cards. Wrapping them
 * per item in the row would hand each card new props on every render and undo the memo.
 */
interface CardActions {
  onOpen: (item: OpenableItem) => void;
  onPlay: (item: OpenableItem) => void;
  onToggleSaved: (mediaId: string, mediaType: WatchlistItemMediaType) => void;
}

interface HomeSectionRowProps extends CardActions {
  section: FeedSection;
  isGuest: boolean;
  /** Shown under the rail. */
  discoveryBlocks?: DiscoveryBlock[];
  /**
   * Asked in the row, so that a card receives a plain boolean. A new function from the watchlist
   * then redraws only the cards whose answer changed.
   */
  isSaved: (mediaId: string) => boolean;
  onSeeAll: (payload: SeeAllPayload) => void;
  onBlockPress: (block: DiscoveryBlock) => void;
}

/** One rail of the home feed. */
export function HomeSectionRow({
  section,
  isGuest,
  discoveryBlocks = [],
  isSaved,
  onSeeAll,
  onBlockPress,
  ...actions
}: HomeSectionRowProps) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  // The title comes from the feed if it has one in this locale, then from this key if the section
  // id has one, and is otherwise empty.
  const titleKey = homeSectionClientFallbackTitleKey(section.id);
  const subtitle = pickLocalized(section.subtitle, locale);
  // A const of its own keeps its narrowed type inside the onSeeAll closure. The link needs both a
  // payload and the consent of canShowFeedSectionSeeAll.
  const { seeAllPayload } = section;
  // Drafts are filtered out before the rail sees them. Keys join kind and id, so two items of
  // different kinds may share an id within one rail.
  return (
    <View>
      <FeedSectionHeader
        title={pickLocalized(section.title, locale) || (titleKey ? t(titleKey) : '')}
        subtitle={subtitle || (section.id === 'pop' ? t('home.popularNowSubtitle') : '')}
        onSeeAll={seeAllPayload && canShowFeedSectionSeeAll(section) ? () => onSeeAll(seeAllPayload) : undefined}
      />
      <Rail
        items={section.items.filter(({ status }) => status !== 'DRAFT')}
        itemWidth={CARD_WIDTH + 12}
        itemHeight={posterCardHeight(CARD_WIDTH, HEIGHT_MULTIPLIER)}
        keyOf={({ kind, id }) => `${kind} ${id}`}
        renderItem={(item) => <HomeSectionCard item={item} isSaved={isSaved(item.id)} {...actions} />}
      />
      {isGuest && section.id === 'pop' && <GuestShowcase onOpen={actions.onOpen} onPlay={actions.onPlay} />}
      {discoveryBlocks.length > 0 && (
        <View className="pt-8">
          <DiscoverySection title={t('home.discoverySection')} blocks={discoveryBlocks} onBlockPress={onBlockPress} />
        </View>
      )}
    </View>
  );
}

/** Memoised by hand: a rail that grows, or a title that is saved, draws one card and not hundreds. */
const HomeSectionCard = memo(function HomeSectionCard({
  item,
  isSaved,
  onOpen,
  onPlay,
  onToggleSaved,
}: CardActions & { item: FeedSectionItem; isSaved: boolean }) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const isDark = useIsDark();
  // Without a media type the watchlist has nothing to file the item under, so the card gets no
  // save handler.
  const mediaType = watchlistMediaTypeForSectionItem(item);
  // Such an item carries a badge and cannot be played, but a press on the card still opens it.
  const isComingSoon = item.status === 'COMING_SOON';
  // Made a string first because 0 would count as absent in the test for the accessibility label,
  // while '0' does not. A missing count leaves both the footnote and its label undefined.
  const viewCount = item.viewCount?.toString();
  return (
    <PremiumMediaCard
      title={pickLocalized(item.title, locale)}
      posterUrl={pickCatalogPosterUrl(item)}
      seed={item.id}
      width={CARD_WIDTH}
      cardHeightMultiplier={HEIGHT_MULTIPLIER}
      isLight={!isDark}
      subtitle={sectionItemSubtitle(item)}
      footnote={viewCount}
      footnoteIcon="eye-outline"
      footnoteAccessibilityLabel={viewCount && t('home.learnersToday', { count: item.viewCount, latinDigits: true })}
      metrics={sectionItemMetrics(item)}
      badges={isComingSoon ? [t('content.comingSoon')] : []}
      isSaved={isSaved}
      onPressSave={mediaType ? () => onToggleSaved(item.id, mediaType) : undefined}
      onPress={() => onOpen(item)}
      onPressPlay={isComingSoon ? undefined : () => onPlay(item)}
      playAccessibilityLabel={t('details.actions.play')}
    />
  );
});
