/*
 * Draws placeholders in the layout of the explore screen while its first results load. The variant
 * picks what stands on top, a results line for a search or the learning goals otherwise, and below
 * it come rows of two cards. The card size comes from the caller's width and the real card's
 * height function, so little moves when the results arrive.
 */
import { View } from 'react-native';
import { Skeleton } from '@/shell/kit/Skeleton';
import { SkeletonGroup } from '@/shell/kit/SkeletonGroup';
import { useIsDark } from '@/shell/theme/useIsDark';
import { exploreGridCardHeight } from './ExploreGridCard';

interface ExploreGridSkeletonProps {
  /**
   * The width that the list gives its real cards. On a 390-point window it is 173: two cards and
   * the side padding of 16 each take 378, and justify-between leaves the other 12 as the gap.
   */
  cardWidth: number;
  /** What will come: the results of a search, or the learning goals over the whole catalogue. */
  variant: 'browse' | 'search';
}

/** The shape of the grid and of what stands above it. */
export function ExploreGridSkeleton({ cardWidth, variant }: ExploreGridSkeletonProps) {
  const isDark = useIsDark();
  // A search gets five rows, so ten cards; browsing gets four rows, so eight, since the goals
  // block above them takes more height than the results line.
  const isSearch = variant === 'search';
  return (
    <SkeletonGroup style={{ gap: 16, paddingHorizontal: 16 }}>
      {isSearch ? (
        <View className="flex-row justify-between">
          <Skeleton isDark={isDark} rounded="md" className="h-3.5 w-32" />
          <Skeleton isDark={isDark} rounded="md" className="h-3 w-[72px]" />
        </View>
      ) : (
        <DiscoverGoalsSkeleton />
      )}
      <View>
        {Array.from({ length: isSearch ? 5 : 4 }, (_, row) => (
          <View key={row} className="flex-row justify-between pb-3">
            <ExploreGridCardSkeleton width={cardWidth} />
            <ExploreGridCardSkeleton width={cardWidth} />
          </View>
        ))}
      </View>
    </SkeletonGroup>
  );
}

/**
 * Stands in for the goals section, which the screen leaves out of its list header while results
 * load. The three rows are fixed and never change places, so the index will do as their key.
 */
function DiscoverGoalsSkeleton() {
  const isDark = useIsDark();
  return (
    <View className="gap-3">
      <Skeleton isDark={isDark} className="h-[22px] w-[48%]" />
      <Skeleton isDark={isDark} rounded="md" className="h-3.5 w-[72%]" />
      {[0, 1, 2].map((index) => (
        <View
          key={index}
          className="flex-row items-center gap-3 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh p-3 dark:bg-noka-surface-containerLow"
        >
          <Skeleton isDark={isDark} rounded="xl" className="size-10" />
          <View className="flex-1 gap-2">
            <Skeleton isDark={isDark} rounded="md" className="h-3.5 w-[56%]" />
            <Skeleton isDark={isDark} rounded="md" className="h-3 w-[88%]" />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * The outer height is fixed by exploreGridCardHeight. The picture takes 1.5 times the width, which
 * is 259.5 at a width of 173, and the text area fills whatever is left, so a change of the height
 * multiplier shows up there alone.
 */
function ExploreGridCardSkeleton({ width }: { width: number }) {
  const isDark = useIsDark();
  return (
    <View
      className="overflow-hidden rounded-[10px] border border-noka-background-dark/10 bg-[#F3EFE5] dark:border-white/10 dark:bg-[#111A2B]"
      style={{ width, height: exploreGridCardHeight(width) }}
    >
      <Skeleton isDark={isDark} rounded="none" style={{ height: 1.5 * width }} />
      <View className="flex-1 justify-between p-2">
        <Skeleton isDark={isDark} rounded="md" className="h-4 w-[92%]" />
        <View className="flex-row gap-1.5">
          <Skeleton isDark={isDark} rounded="full" className="h-[22px] w-[52px]" />
          <Skeleton isDark={isDark} rounded="full" className="h-[22px] w-11" />
        </View>
      </View>
    </View>
  );
}
