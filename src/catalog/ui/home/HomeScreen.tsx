/*
 * Shows a skeleton while the home feed loads, then one vertical list whose header is HomeFeedHead
 * and whose rows are the feed's sections. The hero and header heights are worked out once here and
 * handed down, so the skeleton and the real hero are equally tall. The list also joins the rows to
 * the watchlist, to opening and playing, and to the feed's dynamic actions.
 */
import { FlashList } from '@shopify/flash-list';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { Dimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { HomeFeedResponse } from '@/api/shapes/feeds';
import type { DailyScene } from '@/api/shapes/scenes';
import { NokPromptHost } from '@/mascot/ui/NokPromptHost';
import { resolveDynamicAction } from '../../data/feedActions';
import { navigateSeeAll } from '../../data/seeAll';
import { useHomeFeed } from '../../data/useHomeFeed';
import { useWatchlist } from '../../data/useWatchlist';
import { HEADER_HEIGHT, MainScreenHeader } from '../MainScreenHeader';
import { useSectionItemActions } from '../useSectionItemActions';
import { HomeFeedHead } from './HomeFeedHead';
import { HomeSectionRow } from './HomeSectionRow';
import { HomeSkeleton } from './HomeSkeleton';

/** The first of the tabs: what there is to watch, and what the learner has begun. */
export function HomeScreen() {
  const headerHeight = useSafeAreaInsets().top + HEADER_HEIGHT;
  // The function is passed and not called, so React runs it for the first render only and later
  // renders reuse the number.
  const [heroHeight] = useState(measureHero);
  const { feed, scene, isLoading, isGuest } = useHomeFeed();
  // The header and the prompt come after the list so that they are painted over it. The prompt
  // waits until loading has ended, and guests do not get it.
  return (
    <View className="flex-1 bg-noka-background">
      {isLoading && <HomeSkeleton heroHeight={heroHeight} />}
      {!isLoading && feed && (
        <HomeFeedList feed={feed} scene={scene} heroHeight={heroHeight} headerHeight={headerHeight} />
      )}
      <MainScreenHeader />
      <NokPromptHost
        placement="home"
        enabled={!isLoading && !isGuest}
        style={{ position: 'absolute', top: headerHeight + 96, left: 0, right: 0 }}
      />
    </View>
  );
}

/** Fixed for as long as the screen lives, so that nothing moves when a keyboard or a bar takes room. */
function measureHero(): number {
  // The smaller limit wins. A window of 400 by 800 gives 496 from the height and 552 from the
  // width, so 496; a narrow one of 360 by 840 gives 520.8 and 496.8, so 497.
  const { width, height } = Dimensions.get('window');
  return Math.round(Math.min(0.62 * height, 1.38 * width));
}

interface HomeFeedListProps {
  feed: HomeFeedResponse;
  scene: DailyScene | null;
  heroHeight: number;
  headerHeight: number;
}

/**
 * The rest object carries heroHeight and headerHeight on to the head unchanged, so a prop added to
 * HomeFeedListProps lands there too unless it is named here.
 */
function HomeFeedList({ feed, scene, ...heights }: HomeFeedListProps) {
  const router = useRouter();
  const { open, play } = useSectionItemActions('home');
  const { isSaved, toggle } = useWatchlist();
  // The head is the list's header, so it scrolls away with the rails. Discovery blocks go to the
  // row at index 0 alone, or they would repeat under every rail.
  return (
    <FlashList
      data={feed.sections}
      keyExtractor={({ id }) => id}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom: 150 }}
      ItemSeparatorComponent={HomeSectionSeparator}
      ListHeaderComponent={<HomeFeedHead feed={feed} scene={scene} {...heights} />}
      renderItem={({ item: section, index }) => (
        <HomeSectionRow
          key={section.id}
          section={section}
          isGuest={feed.userStatus === 'guest'}
          discoveryBlocks={index === 0 ? feed.discovery_blocks : undefined}
          isSaved={isSaved}
          onOpen={open}
          onPlay={play}
          onToggleSaved={toggle}
          onSeeAll={(payload) => navigateSeeAll(router, payload)}
          onBlockPress={({ action_type, action_payload }) =>
            void resolveDynamicAction(action_type, action_payload, { router, watchSource: 'home' })
          }
        />
      )}
    />
  );
}

/**
 * Kept outside the component so that its identity stays the same; a function made during render
 * would be a new component type each time and remount every gap.
 */
const HomeSectionSeparator = () => <View className="h-8" />;
