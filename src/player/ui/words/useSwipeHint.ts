/*
 * Decides when the swipe hint is on screen, with two timers that follow each other. The first
 * waits for an unbroken calm stretch and sets isShown; the second ends the showing and marks the
 * hint as seen in the onboarding store.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { useAiScholarSheetOpen } from '@/subtitles/data/aiScholarSheetStore';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import { useWordSheetOpen } from '@/subtitles/data/wordSheetStore';

const SHOW_AFTER_MS = 6_000;
const HIDE_AFTER_MS = 8_500;

/** Whether to show that phrases can be dragged across: once for each learner, after some calm watching. */
export function useSwipeHint({ isEligible, isPlaying }: { isEligible: boolean; isPlaying: boolean }): boolean {
  // Until the store has hydrated the hint counts as seen, so it cannot flash up for a learner
  // whose record is still being read.
  const isUnseen = useOnboardingStore((state) => state.hasHydrated && !state.hasSeenSwipeHint);
  const markSwipeHintSeen = useOnboardingStore((state) => state.markSwipeHintSeen);
  const hasLines = usePortraitPlayerStore((state) => state.cues.length > 0);
  const isWordSheetOpen = useWordSheetOpen();
  const isExplanationOpen = useAiScholarSheetOpen();
  const [isShown, setIsShown] = useState(false);

  const isCovered = isWordSheetOpen || isExplanationOpen;
  const isCalm = isEligible && isUnseen && hasLines && isPlaying && !isCovered;
  // Any break in the calm clears the timer: a pause after 5 seconds means the full 6 must pass
  // again.
  useEffect(() => {
    if (!isCalm || isShown) return;
    const timer = setTimeout(() => setIsShown(true), SHOW_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isCalm, isShown]);

  const finish = useEffectEvent(() => {
    setIsShown(false);
    if (isUnseen) markSwipeHintSeen();
  });
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => finish(), isCovered || !isUnseen ? 0 : HIDE_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isShown, isCovered, isUnseen]);

  // Tests the cover here too, so the hint goes in the same render in which a sheet opens, before
  // the zero timer fires.
  return isShown && isEligible && !isCovered;
}
