import { useEffect, useRef } from 'react';
import type { ScrollViewProps } from 'react-native';

/** Without another move for this long it has come to rest. */
const REST_MS = 100;

/** A browser's scroll views do not tell the end of a swipe: it is the end of their moves. */
export function useSwipeEnd(onEnd: (offset: number) => void): ScrollViewProps {
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);
  return {
    scrollEventThrottle: 16,
    onScroll: ({ nativeEvent }) => {
      const { x } = nativeEvent.contentOffset;
      clearTimeout(rest.current);
      rest.current = setTimeout(() => onEnd(x), REST_MS);
    },
  };
}
