/*
 * Keeps the fullscreen flag and the phone's orientation in step. Entering sets the flag at once
 * and then asks for landscape; leaving waits for a frame, turns the phone back and clears the flag
 * last. The back button and the end of landscape both lead to the same `leave`, and unmounting
 * also returns to portrait.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { lockLandscape, lockPortrait, onLandscapeLeft, unlockOrientation } from '@/platform/orientation';
import { useBackButton } from '@/shell/routing/useBackButton';

/** Whether the film fills a phone held sideways. A phone that cannot be locked shows it all the same. */
export function useFullscreen() {
  const [isFullscreen, setIsFullscreen] = useState(false);
  const frame = useRef(0);
  const isMounted = useRef(true);

  useEffect(() => {
    // Set again here because an effect may run anew after its cleanup, which has set it to false.
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      cancelAnimationFrame(frame.current);
      void backToPortrait();
    };
  }, []);

  const enter = () => {
    setIsFullscreen(true);
    lockLandscape().catch(ignore);
  };
  const leave = () => {
    // Of several calls in a row only the last frame remains.
    cancelAnimationFrame(frame.current);
    frame.current = requestAnimationFrame(() => {
      void backToPortrait().then(() => isMounted.current && setIsFullscreen(false));
    });
  };

  const leaveNow = useEffectEvent(leave);
  useEffect(() => {
    if (isFullscreen) return onLandscapeLeft(() => leaveNow());
    return undefined;
  }, [isFullscreen]);
  useBackButton(leave, isFullscreen);

  return { isFullscreen, enter, leave };
}

/**
 * It does not reject: each step catches its own failure, so the lock is tried even when unlocking
 * fails, and `leave` still clears the flag.
 */
async function backToPortrait(): Promise<void> {
  await unlockOrientation().catch(ignore);
  await lockPortrait().catch(ignore);
}

const ignore = () => undefined;
