import type { ScrollViewProps } from 'react-native';

/** What a horizontal scroll view needs to tell where it has come to rest after a swipe. */
export const useSwipeEnd = (onEnd: (offset: number) => void): ScrollViewProps => ({
  onMomentumScrollEnd: ({ nativeEvent }) => onEnd(nativeEvent.contentOffset.x),
});
