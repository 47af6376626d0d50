import { useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { PAST_TAP } from '@/platform/tapGesture';
import { findDraggedWordIndex, findWordIndexAtPoint } from '../../model/tokenRects';
import { useTokenRects } from '../useTokenRects';

const NONE = -1;
const LANDSCAPE_MAGNETIC_RADIUS_PX = 140;

interface LandscapeDrag {
  onPauseVideo: () => void;
  onDragWords: (start: number, end: number) => void;
}

/** Drags across the words that lie over the film. The film waits from the first touch of a word. */
export function useLandscapeDrag({ onPauseVideo, onDragWords }: LandscapeDrag) {
  const { layoutRectsByIndexSV, reportLayout } = useTokenRects();
  const selectionStartSV = useSharedValue(NONE);
  const selectionEndSV = useSharedValue(NONE);
  const touchSV = useSharedValue({ x: 0, y: 0 });
  const isDraggingSV = useSharedValue(false);
  const [hasBands, setHasBands] = useState(false);

  const start = () => {
    setHasBands(true);
    onPauseVideo();
  };
  const startSelection = (word: number) => {
    'worklet';
    if (word === NONE) return;
    selectionStartSV.set(word);
    selectionEndSV.set(word);
    scheduleOnRN(start);
  };

  const panGesture = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetX(PAST_TAP)
    .activeOffsetY(PAST_TAP)
    .onBegin(({ x, y }) => {
      touchSV.set({ x, y });
      startSelection(findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, 0));
    })
    .onStart(() => {
      isDraggingSV.set(true);
      const { x, y } = touchSV.get();
      if (selectionStartSV.get() === NONE)
        startSelection(findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, LANDSCAPE_MAGNETIC_RADIUS_PX));
    })
    .onUpdate(({ x, y }) => {
      const start = selectionStartSV.get();
      if (start !== NONE) selectionEndSV.set(findDraggedWordIndex(layoutRectsByIndexSV.get(), start, x, y));
    })
    .onFinalize(() => {
      if (isDraggingSV.get() && selectionStartSV.get() !== NONE)
        scheduleOnRN(onDragWords, selectionStartSV.get(), selectionEndSV.get());
      isDraggingSV.set(false);
      selectionStartSV.set(NONE);
      selectionEndSV.set(NONE);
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
