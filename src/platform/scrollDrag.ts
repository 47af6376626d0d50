export interface ScrollDragHandlers {
  onScrollBeginDrag?: () => void;
  onScrollEndDrag?: () => void;
  /** A flung list has come to rest. */
  onMomentumScrollEnd?: () => void;
}

/** What a scrolling view needs so that it tells when the learner scrolls it, and not the app. */
export const useScrollDrag = (handlers: ScrollDragHandlers): ScrollDragHandlers => handlers;
