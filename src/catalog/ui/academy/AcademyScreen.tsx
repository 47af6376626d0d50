/*
 * Shows the academy's feed below the main header and turns taps into navigation, playback and
 * watchlist changes. The state of one query picks the body: a skeleton, the feed, or a bare hero
 * when there is nothing to show. The feed puts its hero first, then each section as a heading over
 * a rail, with the discovery blocks behind the first section. Actions and watchlist state are read
 * once at the level of the feed and handed down to memoised cards as plain props.
 */
import { useRouter } from 'expo-router';
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type { AcademyFeedResponse, FeedBanner, FeedSection, FeedSectionItem } from '@/api/shapes/feeds';
import { pickCatalogPosterUrl } from '@/core/objectStorage';
import { pickLocalized } from '@/core/text/localizedText';
import { Scrim } from '@/platform/scrim';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { useColors } from '@/shell/theme/useColors';
import { useIsDark } from '@/shell/theme/useIsDark';
import { resolveDynamicAction, resolveFeedBannerHeroAction } from '../../data/feedActions';
import { useAcademyFeedQuery } from '../../data/feedQueries';
import { canShowFeedSectionSeeAll, navigateSeeAll } from '../../data/seeAll';
import { useWatchlist } from '../../data/useWatchlist';
import { sectionItemMetrics, watchlistMediaTypeForSectionItem } from '../../model/feedItems';
import {
  HERO_TEXT_GROUND_LOCATIONS,
  heroTextGround,
  POSTER_BOTTOM_SCRIM_LOCATIONS,
  posterBottomScrimColors,
} from '../../model/heroScrims';
import { DiscoverySection } from '../DiscoverySection';
import { FeedSectionHeader } from '../FeedSectionHeader';
import { HEADER_HEIGHT, MainScreenHeader } from '../MainScreenHeader';
import { PlayGlyph } from '../PlayGlyph';
import { PremiumMediaCard } from '../PremiumMediaCard';
import { Rail } from '../Rail';
import { type OpenableItem, useSectionItemActions } from '../useSectionItemActions';
import { ACADEMY_CARD_WIDTH, AcademyFeedSkeletonContent } from './AcademyFeedSkeletonContent';

/** Lessons, songs and courses, put together by the editors. */
export function AcademyScreen() {
  const { top } = useSafeAreaInsets();
  const { data: reply, isFetching } = useAcademyFeedQuery();
  // A reply may arrive and still report no success. The feed is then undefined, and the screen
  // falls back to the bare hero.
  const feed = reply?.success ? reply.data : undefined;
  // A refetch does not count as loading once there is a reply, so it leaves the feed in place
  // instead of flashing the skeleton. Exactly one of the three bodies below is drawn: loading
  // needs the reply to be missing, the feed needs it to be there, and the bare hero takes what
  // remains.
  const isLoading = isFetching && !reply;
  // The header comes after the scroll view and is painted over what the two share; the top
  // padding, inset plus header height, keeps the first content out from under it.
  return (
    <View className="flex-1 bg-noka-background">
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop: top + HEADER_HEIGHT, paddingBottom: 120 }}
      >
        {isLoading && <AcademyFeedSkeletonContent />}
        {feed && <AcademyFeed feed={feed} />}
        {!isLoading && !feed && <AcademyHero hero={null} />}
      </ScrollView>
      <MainScreenHeader />
    </View>
  );
}

/**
 * The watchlist is read here and not in the cards, so that a card gets only its own isSaved. When
 * one title is saved, the memo can skip the other cards, provided that open, play and toggle keep
 * their identity.
 */
function AcademyFeed({ feed }: { feed: NonNullable<AcademyFeedResponse['data']> }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { open, play } = useSectionItemActions('academy');
  const { isSaved, toggle } = useWatchlist();
  // Without "as const" the source would widen from the literal 'academy' to string. Hero and
  // discovery blocks share this one object.
  const context = { router, watchSource: 'academy' } as const;
  // Empty sections go before the index is taken, so index 0 below is the first section with
  // something in it. With 0, 5 and 3 items the section of 5 becomes index 0 and gets the discovery
  // blocks behind it. If no section has items, the discovery blocks are not drawn either.
  const sections = (feed.sections ?? []).filter(({ items }) => items.length > 0);
  return (
    <View className="gap-8">
      <AcademyHero hero={feed.hero ?? null} onPress={(hero) => void resolveFeedBannerHeroAction(hero, context)} />
      {sections.map((section, index) => (
        <View key={section.id} className="gap-8">
          <AcademySection section={section}>
            {(item) => (
              <AcademyCard item={item} isSaved={isSaved(item.id)} onOpen={open} onPlay={play} onToggleSaved={toggle} />
            )}
          </AcademySection>
          {index === 0 && (
            <DiscoverySection
              title={t('home.discoverySection')}
              blocks={feed.discovery_blocks ?? []}
              onBlockPress={({ action_type, action_payload }) =>
                void resolveDynamicAction(action_type, action_payload, context)
              }
            />
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * With a null hero the picture and its scrim still hold their 16:9 place, but the texts go and the
 * press is disabled.
 */
function AcademyHero({ hero, onPress }: { hero: FeedBanner | null; onPress?: (hero: FeedBanner) => void }) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { onPrimary } = useColors();
  const isLight = !useIsDark();
  // Picked ahead because it is both the test and the text: an empty one leaves out the whole
  // element, and with it the gap that an empty line would still take.
  const description = pickLocalized(hero?.description, locale);
  // The whole banner is one button; the pill with the play glyph is only drawn and has no press of
  // its own. The badge falls back through ||, so an empty text gives the "watch free" label just
  // as a missing one does.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('home.playNow')}
      disabled={!hero}
      onPress={() => hero && onPress?.(hero)}
      className="active:opacity-95"
    >
      <Picture source={hero?.image_url} className="aspect-video justify-end">
        <Scrim colors={posterBottomScrimColors(isLight)} locations={POSTER_BOTTOM_SCRIM_LOCATIONS} />
        {hero && (
          <View className="items-start gap-1.5 px-4 pb-4 pt-10">
            <Scrim colors={heroTextGround(isLight)} locations={HERO_TEXT_GROUND_LOCATIONS} />
            <View className="rounded-full bg-noka-primary px-3 py-0.5">
              <AppText numberOfLines={1} className="text-[11px] font-bold text-noka-text-onPrimary">
                {pickLocalized(hero.badge, locale) || t('home.watchFree')}
              </AppText>
            </View>
            <AppText numberOfLines={2} className="text-xl font-bold">
              {pickLocalized(hero.title, locale)}
            </AppText>
            {description ? (
              <AppText numberOfLines={4} className="text-xs leading-[18px] text-noka-text-secondary">
                {description}
              </AppText>
            ) : null}
            <View className="mt-1 flex-row items-center gap-1.5 rounded-full bg-noka-primary px-4 py-1.5">
              <PlayGlyph size={13} color={onPrimary} />
              <AppText className="text-sm font-semibold text-noka-text-onPrimary">{t('home.playNow')}</AppText>
            </View>
          </View>
        )}
      </Picture>
    </Pressable>
  );
}

interface AcademySectionProps {
  section: FeedSection;
  /**
   * A function, not ready elements: Rail calls it for the items it has drawn so far, and cards
   * further along are not built until the row is moved.
   */
  children: (item: FeedSectionItem) => ReactNode;
}

function AcademySection({ section, children }: AcademySectionProps) {
  const router = useRouter();
  const { locale } = useContentLocale();
  // Held in a const of its own because its check must still count inside the press handler:
  // TypeScript keeps the narrowing of a const in a closure, but not that of a property.
  const { seeAllPayload } = section;
  // Rail gets no itemHeight and therefore draws the cards in view at once: in a window 400 wide,
  // ceil(400 / 172) = 3, or fewer if the section is shorter. The key joins kind and id, so items
  // of different kinds may share an id without clashing.
  return (
    <View>
      <FeedSectionHeader
        title={pickLocalized(section.title, locale)}
        subtitle={pickLocalized(section.subtitle, locale)}
        onSeeAll={
          seeAllPayload && canShowFeedSectionSeeAll(section) ? () => navigateSeeAll(router, seeAllPayload) : undefined
        }
      />
      <Rail
        items={section.items}
        itemWidth={ACADEMY_CARD_WIDTH + 12}
        keyOf={({ kind, id }) => `${kind} ${id}`}
        renderItem={children}
      />
    </View>
  );
}

interface AcademyCardProps {
  item: FeedSectionItem;
  isSaved: boolean;
  /**
   * The handlers take the item as an argument, so one function serves every card and no new one
   * has to be made for each, which would defeat the memo.
   */
  onOpen: (item: OpenableItem) => void;
  onPlay: (item: OpenableItem) => void;
  onToggleSaved: (mediaId: string, mediaType: WatchlistItemMediaType) => void;
}

/** Memoised by hand, as the cards of the home rails are. */
const AcademyCard = memo(function AcademyCard({ item, isSaved, onOpen, onPlay, onToggleSaved }: AcademyCardProps) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const isDark = useIsDark();
  // When this gives no type, the card gets no save handler, so toggle is not called without one.
  const mediaType = watchlistMediaTypeForSectionItem(item);
  // An item that is coming soon can still be opened, but gets no play handler.
  return (
    <PremiumMediaCard
      title={pickLocalized(item.title, locale)}
      titleNumberOfLines={1}
      posterUrl={pickCatalogPosterUrl(item)}
      seed={item.id}
      width={ACADEMY_CARD_WIDTH}
      isLight={!isDark}
      durationSeconds={item.durationSeconds}
      level={item.level}
      accent={item.accent}
      metrics={sectionItemMetrics(item)}
      isSaved={isSaved}
      onPressSave={mediaType ? () => onToggleSaved(item.id, mediaType) : undefined}
      onPress={() => onOpen(item)}
      onPressPlay={item.status === 'COMING_SOON' ? undefined : () => onPlay(item)}
      playAccessibilityLabel={t('details.actions.play')}
    />
  );
});
