import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import type { ActiveCueStore } from '../../data/activeCueStore';
import type { SubtitleCue } from '../../model/cue';
import { createScrollCoordinator, type ScrollInputs, type SubtitleListHandle } from './scrollCoordinator';

/** By then a list that comes back has its final size. */
const SNAP_AFTER_FULLSCREEN_MS = 350;

interface FollowOptions extends Omit<ScrollInputs, 'onAutoScrollResume'> {
  activeCueStore: ActiveCueStore;
  player: Pick<VideoPlayer, 'seekTo'>;
  /** The list is not shown. */
  isFullscreen: boolean;
  /** The native list follows by itself. */
  nativeFollow: boolean;
}

/**
 * Keeps the line that plays in the middle of the list, and yields to the learner's finger. The list gets `listRef`; the
 * rest is for its events, for tapped lines and for the slider.
 */
export function useSubtitleAutoFollow({
  activeCueStore,
  player,
  isFullscreen,
  nativeFollow,
  ...inputs
}: FollowOptions) {
  const [coordinator] = useState(createScrollCoordinator);
  const { cueCount, rowHeightPx, contentTopPadding, listViewportHeight } = inputs;

  useLayoutEffect(() =>
    coordinator.update({
      ...inputs,
      onAutoScrollResume: () => coordinator.snapToIndex(activeCueStore.getPlayback(), { animated: true }),
    }),
  );
  useEffect(() => coordinator.dispose, [coordinator]);

  const follow = useEffectEvent(() => {
    const index = activeCueStore.getPlayback();
    if (!isFullscreen && index >= 0 && index < cueCount) coordinator.scrollToIndexAuto(index);
  });
  useEffect(() => {
    if (nativeFollow) return undefined;
    follow();
    return activeCueStore.subscribe(() => follow());
  }, [activeCueStore, cueCount, isFullscreen, nativeFollow]);

  // Another height of the rows or of the list, as after a turn of the phone, leaves another line in the middle.
  useEffect(() => {
    if (listViewportHeight > 0) coordinator.snapToIndex(activeCueStore.getPlayback());
  }, [activeCueStore, coordinator, rowHeightPx, contentTopPadding, listViewportHeight]);

  const wasFullscreen = useRef(false);
  useEffect(() => {
    if (isFullscreen || !wasFullscreen.current) {
      wasFullscreen.current = isFullscreen;
      return undefined;
    }
    const timer = setTimeout(() => {
      wasFullscreen.current = false;
      coordinator.snapToIndex(activeCueStore.getPlayback());
    }, SNAP_AFTER_FULLSCREEN_MS);
    return () => clearTimeout(timer);
  }, [activeCueStore, coordinator, isFullscreen]);

  /** A list that appears, for the first time or again, stands at the playing line at once. */
  const listRef = useCallback(
    (list: SubtitleListHandle | null) => {
      coordinator.setList(list);
      if (list) coordinator.snapToIndex(activeCueStore.getPlayback());
    },
    [activeCueStore, coordinator],
  );

  return {
    listRef,
    /** Goes to a line that the learner picked. */
    seekToCue: (cue: SubtitleCue, index: number) => {
      coordinator.setVideoSeeking(true);
      player.seekTo(cue.startMs / 1000);
      requestAnimationFrame(() =>
        requestAnimationFrame(() => {
          coordinator.suppressAutoScroll();
          coordinator.snapToIndex(index);
        }),
      );
    },
    snapToCueIndex: coordinator.snapToIndex,
    setVideoSeeking: coordinator.setVideoSeeking,
    setGestureActive: coordinator.setGestureActive,
    suppressAutoScroll: coordinator.suppressAutoScroll,
    handleScrollBeginDrag: coordinator.handleScrollBeginDrag,
    handleScrollEndDrag: coordinator.handleScrollEndDrag,
    handleMomentumScrollEnd: coordinator.handleMomentumScrollEnd,
  };
}
