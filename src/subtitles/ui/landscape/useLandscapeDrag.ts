/*
 * Follows one finger over the words and reports the range it dragged across. The gesture callbacks
 * work on shared values: touch down stores the point and the word under it, updates move the end,
 * and finalizing decides between a selection and a swipe before it clears everything. Calls to the
 * caller's functions are scheduled onto the React Native thread.
 */
import { useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { PAST_TAP } from '@/platform/tapGesture';
import { findDraggedWordIndex, findWordIndexAtPoint, findWordIndexForTap } from '../../model/tokenRects';
import { useTokenRects } from '../useTokenRects';

const NONE = -1;
const LANDSCAPE_MAGNETIC_RADIUS_PX = 140;

interface LandscapeDrag {
  /** A finger has come down on a word, or has begun to drag. */
  onTouch: () => void;
  onTouchEnd: () => void;
  onDragWords: (start: number, end: number) => void;
}

/** Drags across the words that lie over the film. */
export function useLandscapeDrag({ onTouch, onTouchEnd, onDragWords }: LandscapeDrag) {
  const { layoutRectsByIndexSV, reportLayout } = useTokenRects();
  const selectionStartSV = useSharedValue(NONE);
  const selectionEndSV = useSharedValue(NONE);
  // Where the finger came down. A drag starts only after some movement, so both its first word and
  // its direction are judged from here.
  const touchSV = useSharedValue({ x: 0, y: 0 });
  const isDraggingSV = useSharedValue(false);
  const [hasBands, setHasBands] = useState(false);

  // Can run twice in one gesture, at touch down and again when the drag starts. The bands stay
  // mounted after the first touch.
  const touch = () => {
    setHasBands(true);
    onTouch();
  };
  const startSelection = (word: number) => {
    'worklet';
    selectionStartSV.set(word);
    selectionEndSV.set(word);
  };

  const panGesture = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetX(PAST_TAP)
    .activeOffsetY(PAST_TAP)
    .onBegin(({ x, y }) => {
      touchSV.set({ x, y });
      // Radius 0 asks for a direct hit; the magnetic radius is tried only once a drag has started.
      startSelection(findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, 0));
      if (findWordIndexForTap(layoutRectsByIndexSV.get(), x, y) !== NONE) scheduleOnRN(touch);
    })
    .onStart(() => {
      isDraggingSV.set(true);
      scheduleOnRN(touch);
      const { x, y } = touchSV.get();
      if (selectionStartSV.get() === NONE)
        startSelection(findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, LANDSCAPE_MAGNETIC_RADIUS_PX));
    })
    .onUpdate(({ x, y }) => {
      const start = selectionStartSV.get();
      if (start !== NONE) selectionEndSV.set(findDraggedWordIndex(layoutRectsByIndexSV.get(), start, x, y));
    })
    .onFinalize(({ x, y }) => {
      const [start, end, from] = [selectionStartSV.get(), selectionEndSV.get(), touchSV.get()];
      // Up or down over a single word, or away from all of them, is a swipe, which has nothing to say to them.
      const isOnOther = start !== end && findWordIndexForTap(layoutRectsByIndexSV.get(), x, y) !== NONE;
      // From (100, 50) to (110, 90) the finger moves 40 down and 10 across: a swipe over one word,
      // but a selection if it ended at another.
      const isSwipe = !isOnOther && Math.abs(y - from.y) > Math.abs(x - from.x);
      if (isDraggingSV.get() && start !== NONE && !isSwipe) scheduleOnRN(onDragWords, start, end);
      // Also runs after a tap or a touch beside the words, so it can come without an onTouch
      // before it.
      scheduleOnRN(onTouchEnd);
      isDraggingSV.set(false);
      startSelection(NONE);
    });

  return {
    panGesture,
    hasBands,
    layoutRectsByIndexSV,
    selectionStartSV,
    selectionEndSV,
    reportTokenLayout: reportLayout,
  };
}
