import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollViewProps } from 'react-native';
import { TAP_TRAVEL_PX } from './tapRule';

export interface ScrollDragHandlers {
  onScrollBeginDrag?: () => void;
  /** The finger has gone further than one that taps: it has not only slipped. */
  onScrollMeant?: () => void;
  onScrollEndDrag?: () => void;
  /** A flung list has come to rest. */
  onMomentumScrollEnd?: () => void;
}

/** The finger's first 8 px do not move a list. */
const LEAST_MOVE_PX = TAP_TRAVEL_PX - 8;

/** What a scrolling view needs so that it tells when the learner scrolls it, and not the app. */
export function useScrollDrag({ onScrollMeant, onScrollBeginDrag, onScrollEndDrag, ...handlers }: ScrollDragHandlers) {
  /** Where the list stood when the finger took it; null without a finger, and once it is known to scroll. */
  const from = useRef<number | null>(null);
  const look = ({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (from.current === null || Math.abs(contentOffset.y - from.current) <= LEAST_MOVE_PX) return;
    from.current = null;
    onScrollMeant?.();
  };
  return {
    ...handlers,
    onScrollBeginDrag: ({ nativeEvent: { contentOffset } }) => {
      from.current = contentOffset.y;
      onScrollBeginDrag?.();
    },
    onScroll: look,
    onScrollEndDrag: (event) => {
      look(event);
      from.current = null;
      onScrollEndDrag?.();
    },
  } satisfies ScrollViewProps;
}
