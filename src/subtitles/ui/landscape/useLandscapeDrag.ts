import { useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { findDraggedWordIndex, findWordIndexAtPoint } from '../../model/tokenRects';
import { useTokenRects } from '../useTokenRects';

const NONE = -1;
const LANDSCAPE_MAGNETIC_RADIUS_PX = 140;
/** A finger that moves less has only touched the line. */
const PAN_MEANINGFUL_DRAG_PX = 8;

interface LandscapeDrag {
  onPauseVideo: () => void;
  onDragWords: (start: number, end: number) => void;
}

/** Drags across the words that lie over the film. The film waits from the first touch of a word. */
export function useLandscapeDrag({ onPauseVideo, onDragWords }: LandscapeDrag) {
  const { layoutRectsByIndexSV, reportLayout } = useTokenRects();
  const selectionStartSV = useSharedValue(NONE);
  const selectionEndSV = useSharedValue(NONE);
  const panHadMeaningfulDragSV = useSharedValue(false);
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
    .activeOffsetX([-6, 6])
    .failOffsetY([-72, 72])
    .onBegin(({ x, y }) => {
      panHadMeaningfulDragSV.set(false);
      startSelection(findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, 0));
    })
    .onStart(({ x, y }) => {
      if (selectionStartSV.get() === NONE)
        startSelection(findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, LANDSCAPE_MAGNETIC_RADIUS_PX));
    })
    .onUpdate(({ x, y, translationX, translationY }) => {
      if (Math.max(Math.abs(translationX), Math.abs(translationY)) > PAN_MEANINGFUL_DRAG_PX)
        panHadMeaningfulDragSV.set(true);
      const start = selectionStartSV.get();
      if (start !== NONE) selectionEndSV.set(findDraggedWordIndex(layoutRectsByIndexSV.get(), start, x, y));
    })
    .onFinalize(() => {
      if (panHadMeaningfulDragSV.get() && selectionStartSV.get() !== NONE) {
        scheduleOnRN(onDragWords, selectionStartSV.get(), selectionEndSV.get());
      }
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
