/*
 * Lays out the top of the home feed as a column whose parts depend on the data: the daily scene,
 * the banner hero, the Leitner card with the challenge row, and the film to resume. Presses become
 * routes here, except that the hero's play button hands the whole banner to
 * resolveFeedBannerHeroAction. The same conditions that choose the parts also choose the padding
 * around them.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { HomeFeedResponse } from '@/api/shapes/feeds';
import type { DailyScene } from '@/api/shapes/scenes';
import { useLocalLeitnerDueCount } from '@/leitner/data/leitnerCache';
import { PATH_TAB_HREF } from '@/path/model/pathHrefs';
import { playerHref } from '@/player/model/playerHref';
import { REVIEW_HREF } from '@/review/model/reviewParams';
import { resolveFeedBannerHeroAction } from '../../data/feedActions';
import { scenePlayerHref } from '../../model/sceneLinks';
import { DailySceneCard } from '../DailySceneCard';
import { FeedSectionHeader } from '../FeedSectionHeader';
import { ContinueWatchingCard } from './ContinueWatchingCard';
import { HomeChallengeRow } from './HomeChallengeRow';
import { HomeHero } from './HomeHero';
import { HomeNokLeitnerCard } from './HomeNokLeitnerCard';

interface HomeFeedHeadProps {
  feed: HomeFeedResponse;
  scene: DailyScene | null;
  heroHeight: number;
  headerHeight: number;
}

/** What stands above the rails: the scene of the day, the banner, and what waits for the learner. */
export function HomeFeedHead({ feed, scene, heroHeight, headerHeight }: HomeFeedHeadProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { hero, leitner, continueWatching } = feed;
  // Guests never get this block. For others one of the two is enough, so the challenge row also
  // appears for a learner who has only a film to resume.
  const hasLearningBlock = feed.userStatus !== 'guest' && Boolean(leitner ?? continueWatching);
  // The hook must run on every render, so the conditions go into its arguments and not around the
  // call. Without hasDue the feed's count goes in as 0, and the flag is true only when the Leitner
  // card is drawn.
  const dueCount = useLocalLeitnerDueCount(
    leitner?.hasDue ? leitner.dueCount : 0,
    hasLearningBlock && Boolean(leitner),
  );
  // An empty head drops its bottom padding but keeps the top one, or the first rail would begin
  // under the header. Only a hero with no scene above it gets a top padding of 0.
  const isEmpty = !scene && !hero && !hasLearningBlock;
  return (
    <View
      className="gap-8"
      style={{ paddingTop: hero && !scene ? 0 : headerHeight + 8, paddingBottom: isEmpty ? 0 : 32 }}
    >
      {scene && (
        <View className="px-4">
          <DailySceneCard
            scene={scene}
            onPress={() => router.push(scenePlayerHref({ ...scene, sceneId: scene.id, source: 'home_card' }))}
          />
        </View>
      )}
      {hero && (
        <HomeHero
          banner={hero}
          height={heroHeight}
          headerHeight={headerHeight}
          isTopmost={!scene}
          onPlay={() => void resolveFeedBannerHeroAction(hero, { router, watchSource: 'home' })}
        />
      )}
      {hasLearningBlock && (
        <View className="gap-3 px-4">
          {leitner && (
            <HomeNokLeitnerCard
              dueCount={dueCount}
              onReview={() => router.push(REVIEW_HREF)}
              onBrowse={() => router.push('/explore')}
            />
          )}
          <HomeChallengeRow onPress={() => router.push(PATH_TAB_HREF)} />
        </View>
      )}
      {hasLearningBlock && continueWatching && (
        <View>
          <FeedSectionHeader title={t('home.continueWatching')} onSeeAll={() => router.push('/library')} />
          <View className="px-4">
            <ContinueWatchingCard
              item={continueWatching}
              onPressResume={() => router.push(playerHref(continueWatching.videoId, 'continue_watching'))}
            />
          </View>
        </View>
      )}
    </View>
  );
}
