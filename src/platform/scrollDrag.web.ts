/*
 * Turns touches, wheel turns and scroll events of a browser list into the beginning and end of a
 * drag and the rest after a fling. Touches and the wheel share one dragging flag, so a beginning
 * is told once until its end. Wheel scrolling and flings have no end event of their own; a timer
 * that each new event restarts stands in for it.
 */
import { useEffect, useRef } from 'react';
import type { GestureResponderEvent, ScrollViewProps } from 'react-native';
import type { ScrollDragHandlers } from './scrollDrag';
import { TAP_TRAVEL_PX } from './tapRule';

/** Without another turn of the wheel, or another move of a flung list, for this long it has come to rest. */
const REST_MS = 150;

type WebScrollProps = Pick<ScrollViewProps, 'onTouchStart' | 'onTouchMove' | 'onTouchEnd' | 'onScroll'> & {
  onWheel: () => void;
};

/** The browser build's lists know no drags: they are told from touches and from the wheel. */
export function useScrollDrag(handlers: ScrollDragHandlers): WebScrollProps {
  const state = useRef<{ from: { x: number; y: number } | null; isDragging: boolean; isFlung: boolean }>({
    from: null,
    isDragging: false,
    isFlung: false,
  });
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);

  const whenAtRest = (tell: () => void) => {
    clearTimeout(rest.current);
    rest.current = setTimeout(tell, REST_MS);
  };
  const begin = () => {
    if (state.current.isDragging) return;
    state.current.isDragging = true;
    handlers.onScrollBeginDrag?.();
    handlers.onScrollMeant?.();
  };
  const end = () => {
    if (!state.current.isDragging) return;
    state.current.isDragging = false;
    handlers.onScrollEndDrag?.();
  };

  return {
    onWheel: () => {
      begin();
      // Turns at 0, 100 and 200 ms make one drag, which ends at 350 ms.
      whenAtRest(end);
    },
    onTouchStart: ({ nativeEvent: { touches } }: GestureResponderEvent) => {
      const [finger] = touches;
      state.current.from = finger ? { x: finger.pageX, y: finger.pageY } : null;
      state.current.isFlung = false;
    },
    onTouchMove: ({ nativeEvent: { touches } }: GestureResponderEvent) => {
      const { from } = state.current;
      const [finger] = touches;
      if (!from || !finger) return;
      const travel = Math.abs(finger.pageY - from.y);
      // Mostly sideways moves don't count: 30 px down and 40 px across begin no drag.
      if (travel > TAP_TRAVEL_PX && travel > Math.abs(finger.pageX - from.x)) begin();
    },
    onTouchEnd: () => {
      state.current.from = null;
      // Must come before `end`, which clears the dragging flag: the other way round no touch would
      // count as a fling, and its rest would never be told.
      state.current.isFlung = state.current.isDragging;
      end();
    },
    onScroll: () => {
      // Scrolling by the app or under the finger is no fling, so it starts no timer.
      if (!state.current.isFlung) return;
      whenAtRest(() => {
        state.current.isFlung = false;
        handlers.onMomentumScrollEnd?.();
      });
    },
  };
}
