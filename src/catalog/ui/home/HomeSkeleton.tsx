/*
 * Draws grey blocks in the order of the loaded feed: a hero, a learning card, a wider block and
 * two rails. It holds no data and takes only the hero height, so that the picture which follows
 * has the same size. The top scrim is built from the same helpers as in HomeHero, which keeps that
 * band alike when the feed replaces the outline.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Scrim } from '@/platform/scrim';
import { SkeletonGroup } from '@/shell/kit/SkeletonGroup';
import { useIsDark } from '@/shell/theme/useIsDark';
import {
  HERO_TOP_SCRIM_LOCATIONS,
  heroTopScrimBandHeight,
  heroTopScrimColors,
  POSTER_BOTTOM_SCRIM_LOCATIONS,
  skeletonHeroBottomScrimColors,
} from '../../model/heroScrims';
import { SkeletonBlock } from '../SkeletonBlock';

/** The outline of the home feed while it loads for the first time. */
export function HomeSkeleton({ heroHeight }: { heroHeight: number }) {
  // The inset matters only for the height of the top scrim, since the hero begins at the upper
  // edge of the screen.
  const { top } = useSafeAreaInsets();
  const isLight = !useIsDark();
  // The blocks can be taller than the window. A ScrollView lets them run past its lower edge at
  // full size, and switching scrolling off keeps the outline still. The backdrop and scrims come
  // before the hero's blocks, so that those lie on top.
  return (
    <ScrollView scrollEnabled={false}>
      <SkeletonGroup>
        <View className="justify-end" style={{ height: heroHeight }}>
          <View className="absolute inset-0 bg-[#e2e8f0] dark:bg-[#15243f]" />
          <Scrim
            colors={heroTopScrimColors(isLight)}
            locations={HERO_TOP_SCRIM_LOCATIONS}
            style={{ height: heroTopScrimBandHeight(heroHeight, top) }}
          />
          <Scrim colors={skeletonHeroBottomScrimColors(isLight)} locations={POSTER_BOTTOM_SCRIM_LOCATIONS} />
          <View className="gap-3 px-4 pb-6">
            <SkeletonBlock isOnPicture width={84} height={24} borderRadius={12} />
            <SkeletonBlock isOnPicture width="72%" height={32} />
            <SkeletonBlock isOnPicture width="56%" height={16} />
            <SkeletonBlock isOnPicture width={148} height={48} borderRadius={24} className="mt-2" />
          </View>
        </View>
        <View className="gap-8 px-4 pt-8">
          <View className="gap-3 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh p-4 dark:bg-noka-surface-containerLow">
            <SkeletonBlock width="40%" height={14} />
            <SkeletonBlock width="70%" height={18} />
            <SkeletonBlock height={48} borderRadius={24} />
          </View>
          <View className="gap-3">
            <SkeletonBlock width="45%" height={20} />
            <SkeletonBlock height={190} />
          </View>
          <RailSkeleton cardWidth={130} cardHeight={228} />
          <RailSkeleton cardWidth={130} cardHeight={228} />
        </View>
      </SkeletonGroup>
    </ScrollView>
  );
}

/**
 * Three cards of 130 already take 390 without their gaps, so on a phone the row tends to be wider
 * than the space it has. The cards keep their width and the overflow is cut, which looks like a
 * rail that goes on. The index can serve as key because the list is fixed.
 */
const RailSkeleton = ({ cardWidth, cardHeight }: { cardWidth: number; cardHeight: number }) => (
  <View className="gap-3 overflow-hidden">
    <SkeletonBlock width="50%" height={20} />
    <View className="flex-row gap-3">
      {[0, 1, 2].map((index) => (
        <SkeletonBlock key={index} width={cardWidth} height={cardHeight} className="shrink-0" />
      ))}
    </View>
  </View>
);
