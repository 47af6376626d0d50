import { useEffect, useMemo, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { layoutNow, useLayoutReport } from '@/platform/layoutNow';
import { PAST_TAP, tapGesture } from '@/platform/tapGesture';
import { findWordIndexAtPoint, findWordIndexForTap } from '../../model/tokenRects';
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
 * Taps on words and drags across them. Both mean the word that the finger came down on, wherever it slips. Where it is, is
 * worked out on the display thread, so that the selection follows it at once.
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
  /** Where the finger came down, and whether on the active line: that may end before the finger leaves. */
  const touchSV = useSharedValue({ x: 0, y: 0, isOnActive: false });
  const selectionStartSV = useSharedValue(NONE);
  const selectionEndSV = useSharedValue(NONE);
  const isDraggingSV = useSharedValue(false);
  /** The bands that show a selection are made for the first one. */
  const [hasBands, setHasBands] = useState(false);

  /** The next line does not move this one away under the finger. */
  const [isTouched, setIsTouched] = useState(false);
  useEffect(() => {
    if (!isTouched) return undefined;
    setGestureActive(true);
    return () => setGestureActive(false);
  }, [isTouched, setGestureActive]);

  // Every new gesture is told to the phone again, and a row is drawn whenever its line begins or ends.
  const gesture = useMemo(() => {
    const startDrag = () => {
      setHasBands(true);
      onDragStart();
    };

    const fromWords = ({ x, y }: { x: number; y: number }): [x: number, y: number] => {
      'worklet';
      return [x - wordsOriginSV.get().x, y - wordsOriginSV.get().y];
    };

    const drag = Gesture.Pan()
      .maxPointers(1)
      .activeOffsetX(PAST_TAP)
      .failOffsetY([-56, 56])
      .onBegin(({ x, y }) => {
        touchSV.set({ x, y, isOnActive: activeCueIndexSV.get() === index });
        scheduleOnRN(setIsTouched, true);
      })
      .onStart(() => {
        if (!touchSV.get().isOnActive) return;
        isDraggingSV.set(true);
        const word = findWordIndexAtPoint(layoutRectsByIndexSV.get(), ...fromWords(touchSV.get()));
        selectionStartSV.set(word);
        selectionEndSV.set(word);
        if (word !== NONE) scheduleOnRN(startDrag);
      })
      .onUpdate((place) => {
        if (selectionStartSV.get() === NONE) return;
        const word = findWordIndexAtPoint(layoutRectsByIndexSV.get(), ...fromWords(place));
        if (word !== NONE) selectionEndSV.set(word);
      })
      .onFinalize(() => {
        scheduleOnRN(setIsTouched, false);
        if (!isDraggingSV.get()) return;
        isDraggingSV.set(false);
        if (selectionStartSV.get() !== NONE) scheduleOnRN(onDragWords, selectionStartSV.get(), selectionEndSV.get());
        selectionStartSV.set(NONE);
        selectionEndSV.set(NONE);
      });

    const tapOn = (found: number) => {
      if (found === ROW) onTapRow();
      else if (found !== NONE) onTapWord(found);
    };
    const tap = tapGesture(tapOn, () => {
      'worklet';
      if (!touchSV.get().isOnActive) return ROW;
      return findWordIndexForTap(layoutRectsByIndexSV.get(), ...fromWords(touchSV.get()));
    });

    return Gesture.Race(drag, tap);
  }, [
    index,
    activeCueIndexSV,
    layoutRectsByIndexSV,
    wordsOriginSV,
    touchSV,
    selectionStartSV,
    selectionEndSV,
    isDraggingSV,
    onTapWord,
    onTapRow,
    onDragStart,
    onDragWords,
  ]);

  const wordsLayout = useLayoutReport(({ nativeEvent }) => {
    const { x, y } = layoutNow(nativeEvent);
    wordsOriginSV.set({ x, y });
  });

  return {
    gesture,
    hasBands,
    layoutRectsByIndexSV,
    selectionStartSV,
    selectionEndSV,
    reportTokenLayout: reportLayout,
    wordsLayout,
  };
}
