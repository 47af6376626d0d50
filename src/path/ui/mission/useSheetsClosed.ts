import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useAiScholarSheetStore } from '@/subtitles/data/aiScholarSheetStore';
import { useWordSheetStore } from '@/subtitles/data/wordSheetStore';

const SETTLE_MS = 250;

/**
 * Tells when word sheet, explanation and card dialog have all gone. One often opens as another closes, and the word's
 * own page takes their place until the learner comes back from it.
 */
export function useSheetsClosed(onClosed: () => void): void {
  const hasWordSheet = useWordSheetStore(({ open, addFlashcardModalOpen }) => open || addFlashcardModalOpen);
  const hasExplanation = useAiScholarSheetStore(({ open }) => open);
  const isInFront = useIsFocused();
  const isOpen = hasWordSheet || hasExplanation;
  const wasOpen = useRef(false);
  const tell = useEffectEvent(onClosed);
  useEffect(() => {
    if (isOpen && isInFront) {
      wasOpen.current = true;
      return undefined;
    }
    if (!wasOpen.current || !isInFront) return undefined;
    const timer = setTimeout(() => {
      wasOpen.current = false;
      tell();
    }, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [isOpen, isInFront]);
}
