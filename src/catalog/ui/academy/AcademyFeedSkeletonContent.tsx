/*
 * Draws a still outline in the order the academy feed has: a hero in 16:9 with bars at its foot, a
 * rail, one wide block, and a second rail. It takes no props and asks only for the theme, which
 * picks the scrim's colours. The card width is kept here and read by the real screen as well.
 */
import { View } from 'react-native';
import { Scrim } from '@/platform/scrim';
import { SkeletonGroup } from '@/shell/kit/SkeletonGroup';
import { useIsDark } from '@/shell/theme/useIsDark';
import { POSTER_BOTTOM_SCRIM_LOCATIONS, skeletonHeroBottomScrimColors } from '../../model/heroScrims';
import { posterCardHeight } from '../../model/posterCard';
import { SkeletonBlock } from '../SkeletonBlock';

/**
 * The rail in AcademyScreen adds 12 to this for the gap and so counts 172 a card; the outline
 * takes its gap from a class instead.
 */
export const ACADEMY_CARD_WIDTH = 160;

/** The outline of the academy's feed while it loads for the first time. */
export function AcademyFeedSkeletonContent() {
  const isLight = !useIsDark();
  // Later siblings are painted on top, so the scrim shades the full-size block but not the bars
  // that come after it.
  return (
    <SkeletonGroup style={{ gap: 32 }}>
      <View className="aspect-video justify-end">
        <View className="absolute inset-0 bg-[#e2e8f0] dark:bg-[#15243f]" />
        <Scrim colors={skeletonHeroBottomScrimColors(isLight)} locations={POSTER_BOTTOM_SCRIM_LOCATIONS} />
        <View className="gap-2 px-4 pb-4">
          <SkeletonBlock isOnPicture width={72} height={20} borderRadius={10} />
          <SkeletonBlock isOnPicture width="66%" height={24} />
          <SkeletonBlock isOnPicture width="90%" height={12} />
          <SkeletonBlock isOnPicture width="72%" height={12} />
          <SkeletonBlock isOnPicture width={112} height={32} borderRadius={16} />
        </View>
      </View>
      <SectionSkeleton />
      <View className="gap-3 px-4">
        <SkeletonBlock width="36%" height={22} />
        <SkeletonBlock height={160} />
      </View>
      <SectionSkeleton />
    </SkeletonGroup>
  );
}

/**
 * Three cards of 160 need at least 480, more than a narrow screen has: shrink-0 keeps their width
 * and overflow-hidden cuts off the rest. Only the start is padded, so that the cards run to the
 * far edge.
 */
const SectionSkeleton = () => (
  <View className="gap-3 overflow-hidden ps-4">
    <View className="flex-row items-center justify-between pe-4">
      <SkeletonBlock width="42%" height={22} />
      <SkeletonBlock width={56} height={14} />
    </View>
    <SkeletonBlock width="60%" height={14} />
    <View className="flex-row gap-3">
      {[0, 1, 2].map((index) => (
        <SkeletonBlock
          key={index}
          width={ACADEMY_CARD_WIDTH}
          height={posterCardHeight(ACADEMY_CARD_WIDTH, 1.95)}
          className="shrink-0"
        />
      ))}
    </View>
  </View>
);
