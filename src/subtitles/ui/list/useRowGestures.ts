import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { tapGesture } from '@/platform/tapGesture';
import { findWordIndexAtPoint, findWordIndexForTap } from '../../model/tokenRects';
import { SUBTITLE_TAP_MAX_TRAVEL } from '../SubtitleGestureToken';
import { useTokenRects } from '../useTokenRects';

const NONE = -1;
const ROW = -2;

interface RowGestures {
  index: number;
  activeCueIndexSV: SharedValue<number>;
  onTapWord: (tokenIndex: number) => void;
  /** A tap on a line that is not the active one. */
  onTapRow: () => void;
  /** The finger drags and has found a word. */
  onDragStart: () => void;
  onDragWords: (start: number, end: number) => void;
  setGestureActive: (isActive: boolean) => void;
}

/**
 * Taps on words and drags across them. One touch makes one selection: a finger that has moved on is no tap. Where the
 * finger is, is worked out on the display thread, so that the selection follows it at once.
 */
export function useRowGestures({
  index,
  activeCueIndexSV,
  onTapWord,
  onTapRow,
  onDragStart,
  onDragWords,
  setGestureActive,
}: RowGestures) {
  const { layoutRectsByIndexSV, reportLayout } = useTokenRects();
  const wordsOriginSV = useSharedValue({ x: 0, y: 0 });
  const selectionStartSV = useSharedValue(NONE);
  const selectionEndSV = useSharedValue(NONE);
  const isDraggingSV = useSharedValue(false);
  /** The bands that show a selection are made for the first one. */
  const [hasBands, setHasBands] = useState(false);

  useEffect(() => () => setGestureActive(false), [setGestureActive]);

  const startDrag = () => {
    setHasBands(true);
    onDragStart();
  };

  const drag = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetX([-10, 10])
    .failOffsetY([-56, 56])
    .onStart(({ x, y }) => {
      if (activeCueIndexSV.value !== index) return;
      isDraggingSV.value = true;
      scheduleOnRN(setGestureActive, true);
      const word = findWordIndexAtPoint(
        layoutRectsByIndexSV.value,
        x - wordsOriginSV.value.x,
        y - wordsOriginSV.value.y,
      );
      selectionStartSV.value = word;
      selectionEndSV.value = word;
      if (word !== NONE) scheduleOnRN(startDrag);
    })
    .onUpdate(({ x, y }) => {
      if (selectionStartSV.value === NONE) return;
      const word = findWordIndexAtPoint(
        layoutRectsByIndexSV.value,
        x - wordsOriginSV.value.x,
        y - wordsOriginSV.value.y,
      );
      if (word !== NONE) selectionEndSV.value = word;
    })
    .onFinalize(() => {
      if (!isDraggingSV.value) return;
      isDraggingSV.value = false;
      scheduleOnRN(setGestureActive, false);
      if (selectionStartSV.value !== NONE) scheduleOnRN(onDragWords, selectionStartSV.value, selectionEndSV.value);
      selectionStartSV.value = NONE;
      selectionEndSV.value = NONE;
    });

  const tapOn = (found: number) => {
    if (found === ROW) onTapRow();
    else if (found !== NONE) onTapWord(found);
  };
  const tap = tapGesture(tapOn, ({ x, y }) => {
    'worklet';
    if (activeCueIndexSV.value !== index) return ROW;
    return findWordIndexForTap(layoutRectsByIndexSV.value, x - wordsOriginSV.value.x, y - wordsOriginSV.value.y);
  })
    .maxDistance(SUBTITLE_TAP_MAX_TRAVEL)
    .shouldCancelWhenOutside(false);

  return {
    gesture: Gesture.Race(drag, tap),
    hasBands,
    layoutRectsByIndexSV,
    selectionStartSV,
    selectionEndSV,
    reportTokenLayout: reportLayout,
    reportWordsLayout: ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      wordsOriginSV.value = { x: layout.x, y: layout.y };
    },
  };
}
