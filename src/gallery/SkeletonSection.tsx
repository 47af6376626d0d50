/*
 * Draws loading placeholders in the shape of a wide picture above a row with an avatar and two
 * lines of text. The pieces sit in one SkeletonGroup, and each is told the current theme.
 */
import { View } from 'react-native';
import { Skeleton } from '@/shell/kit/Skeleton';
import { SkeletonGroup } from '@/shell/kit/SkeletonGroup';
import { useIsDark } from '@/shell/theme/useIsDark';

export function SkeletonSection() {
  const isDark = useIsDark();
  return (
    <SkeletonGroup style={{ gap: 16 }}>
      <Skeleton isDark={isDark} rounded="3xl" className="h-44 w-full" />
      <View className="flex-row items-center gap-3">
        <Skeleton isDark={isDark} rounded="full" className="size-12" />
        <View className="flex-1 gap-2">
          <Skeleton isDark={isDark} className="h-4 w-3/4" />
          <Skeleton isDark={isDark} className="h-4 w-1/2" />
        </View>
      </View>
    </SkeletonGroup>
  );
}
