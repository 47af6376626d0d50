/*
 * Draws a fixed placeholder layout in a scroll view: a heading bar, a card filled with smaller
 * blocks, a wide bar and a row of two tiles. It takes no props and keeps no state. The header
 * height and the tile width are imported from the real components, so the outline follows when
 * those sizes change, while the other sizes are written here by hand and have to be kept in step.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Card } from '@/shell/kit/Card';
import { SkeletonGroup } from '@/shell/kit/SkeletonGroup';
import { HEADER_HEIGHT } from '../MainScreenHeader';
import { SkeletonBlock } from '../SkeletonBlock';
import { IN_PROGRESS_CARD_WIDTH } from './InProgressCard';

/** The outline of the shelf while it loads for the first time. */
export function LibrarySkeleton() {
  // The inset is added to the header height and 16 of space. With an inset of 47 the outline
  // starts 63 below the header's own height.
  const { top } = useSafeAreaInsets();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingTop: top + HEADER_HEIGHT + 16, paddingBottom: 130 }}
    >
      <SkeletonGroup style={{ gap: 16, paddingHorizontal: 16 }}>
        <SkeletonBlock width="45%" height={32} />
        <Card>
          <View className="flex-row items-center justify-between">
            <View className="gap-2">
              <SkeletonBlock width={72} height={12} />
              <SkeletonBlock width={120} height={28} />
            </View>
            <SkeletonBlock width={140} height={40} borderRadius={20} />
          </View>
          <SkeletonBlock height={8} borderRadius={4} />
          <SkeletonBlock height={62} className="my-2" />
          <View className="flex-row gap-3 pt-1">
            <View className="flex-1">
              <SkeletonBlock height={96} borderRadius={12} />
            </View>
            <View className="flex-1">
              <SkeletonBlock height={96} borderRadius={12} />
            </View>
          </View>
        </Card>
        <SkeletonBlock height={105} borderRadius={16} />
        <SkeletonBlock width="50%" height={22} className="mt-3" />
        <View className="flex-row gap-3 overflow-hidden">
          {[0, 1].map((index) => (
            <SkeletonBlock key={index} width={IN_PROGRESS_CARD_WIDTH} height={130} className="shrink-0" />
          ))}
        </View>
      </SkeletonGroup>
    </ScrollView>
  );
}
