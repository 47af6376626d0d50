/*
 * Draws an English sentence as separate pieces, and turns a tap on one into a word and a sideways
 * drag into a phrase for the caller. Each piece reports its layout, so that a touch point can be
 * matched to a word index. The gesture keeps its start and end index in shared values, which the
 * selection bands read, and hands over to the React side only to note a drag, draw the bands or
 * build the phrase. A tap and a drag share one LastDrag, so that the end of a drag does not count
 * as a press as well.
 */
import { useState } from 'react';
import { View, type StyleProp, type TextStyle } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { enContentText } from '@/core/text/textStyles';
import { PAST_TAP } from '@/platform/tapGesture';
import { AppText } from '@/shell/kit/AppText';
import { LastDrag } from '@/shell/kit/lastDrag';
import { cleanPhrase } from '@/subtitles/model/selectWords';
import { splitIntoWords, stripWordEdges } from '@/subtitles/model/sentenceWords';
import { countDrawnLines, findWordIndexAtPoint } from '@/subtitles/model/tokenRects';
import { SelectionBands } from '@/subtitles/ui/SelectionBands';
import { useTokenRects } from '@/subtitles/ui/useTokenRects';
import { WordOfSentence } from '@/subtitles/ui/WordOfSentence';
import { SUBTITLE_TOKEN_SELECTION_BG, SUBTITLE_TOKEN_SELECTION_BORDER } from '@/subtitles/ui/tokenPresentation';

/**
 * No index of a word can be -1, so it marks both ends of the selection between drags.
 */
const NONE = -1;
const SCROLL_PX = 24;
const SELECTION = { backgroundColor: SUBTITLE_TOKEN_SELECTION_BG, borderColor: SUBTITLE_TOKEN_SELECTION_BORDER };

interface SwipeableClickableSentenceProps {
  sentence: string;
  /** Gets the word without what clings to it. */
  onWordPress: (word: string) => void;
  onPhraseSwipe: (phrase: string) => void;
  wordStyle?: StyleProp<TextStyle>;
  punctuationStyle?: StyleProp<TextStyle>;
  /** Plain text that lets touches through. */
  disabled?: boolean;
}

/** An English sentence whose words can be tapped, and dragged across for a phrase. */
export function SwipeableClickableSentence({ disabled = false, ...sentence }: SwipeableClickableSentenceProps) {
  const text = sentence.sentence.trim();
  if (text === '') return null;
  // The key makes another text another component: rectangles, selection and line count of the old
  // words cannot be matched with the new ones.
  if (!disabled) return <LiveSentence key={text} {...sentence} />;
  return (
    <View className="pointer-events-none">
      <AppText className="text-lg" style={enContentText}>
        {text}
      </AppText>
    </View>
  );
}

function LiveSentence({
  sentence,
  onWordPress,
  onPhraseSwipe,
  wordStyle,
  punctuationStyle,
}: Omit<SwipeableClickableSentenceProps, 'disabled'>) {
  const pieces = splitIntoWords(sentence.replace(/\n+/g, ' '));
  const words = pieces.map(({ word }) => word);
  const { layoutRectsByIndexSV, reportLayout } = useTokenRects();
  const touchSV = useSharedValue({ x: 0, y: 0 });
  const selectionStartSV = useSharedValue(NONE);
  const selectionEndSV = useSharedValue(NONE);
  /** The marks of a selection are made for the first one, one for each line. */
  const [drawnLines, setDrawnLines] = useState(0);
  // Kept in state for its initializer: one object lives as long as the sentence, and changing it
  // draws nothing.
  const [lastDrag] = useState(() => new LastDrag());
  const beginTouch = () => lastDrag.begin();

  // Dragging back from word 4 to word 2 arrives as (4, 2) and still gives words 2, 3 and 4 in
  // reading order, by slice(2, 5). A phrase that is empty after cleaning is not reported.
  const finish = (start: number, end: number) => {
    lastDrag.end();
    const phrase = buildPhraseFromRange(words, start, end);
    if (phrase) onPhraseSwipe(phrase);
  };
  const press = (word: string) => {
    if (!lastDrag.hasJustEnded()) onWordPress(stripWordEdges(word));
  };

  // A finger that goes up or down scrolls what is around the sentence.
  const drag = Gesture.Pan()
    .maxPointers(1)
    .activeOffsetX(PAST_TAP)
    .failOffsetY([-SCROLL_PX, SCROLL_PX])
    .onBegin(({ x, y }) => {
      // The pan starts only after the finger has moved, when it may be over the next word. The
      // place where it came down is kept here, and onStart looks up the first word from it.
      touchSV.value = { x, y };
      scheduleOnRN(beginTouch);
    })
    .onStart(() => {
      const { x, y } = touchSV.value;
      const word = findWordIndexAtPoint(layoutRectsByIndexSV.value, x, y);
      selectionStartSV.value = word;
      selectionEndSV.value = word;
      if (word !== NONE) scheduleOnRN(setDrawnLines, countDrawnLines(layoutRectsByIndexSV.value));
    })
    .onUpdate(({ x, y }) => {
      // A drag that began beside the words selects nothing, even when it crosses some later.
      if (selectionStartSV.value === NONE) return;
      const word = findWordIndexAtPoint(layoutRectsByIndexSV.value, x, y);
      // Between two words the end stays on the last one that was hit.
      if (word !== NONE) selectionEndSV.value = word;
    })
    .onFinalize(() => {
      // This also runs for touches that never became a drag, such as a tap or a scroll; they have
      // no start word and end here.
      if (selectionStartSV.value === NONE) return;
      // Both indexes go along as arguments, so that clearing the shared values below does not
      // change what finish gets.
      scheduleOnRN(finish, selectionStartSV.value, selectionEndSV.value);
      selectionStartSV.value = NONE;
      selectionEndSV.value = NONE;
    });

  // Without a word there is nothing to tap or drag, so the sentence is plain text. This return has
  // to stay below the hooks.
  if (pieces.length === 0) {
    return (
      <AppText language="en" className="text-lg" style={[enContentText, punctuationStyle]}>
        {sentence}
      </AppText>
    );
  }
  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View collapsable={false} className="flex-row flex-wrap" style={{ direction: 'ltr' }}>
        <SelectionBands
          {...{ drawnLines, layoutRectsByIndexSV, selectionStartSV, selectionEndSV }}
          colors={SELECTION}
        />
        {pieces.map((piece, index) => (
          <WordOfSentence
            key={index}
            piece={piece}
            hitSlop={{ top: 6, bottom: 6, left: 4, right: 4 }}
            onLayout={(event) => reportLayout(index, event)}
            onPress={() => press(piece.word)}
            wordStyle={wordStyle}
            punctuationStyle={punctuationStyle}
          />
        ))}
      </View>
    </GestureDetector>
  );
}

/** The words between two of them, in either direction, without the punctuation around them. */
const buildPhraseFromRange = (words: readonly string[], from: number, to: number): string =>
  cleanPhrase(words.slice(Math.min(from, to), Math.max(from, to) + 1).join(' '));
