/*
 * Lays out a sentence word by word and turns touches into a chosen word or a phrase. Taps are
 * handled by each word, while one pan gesture over the whole row handles drags, finding words by
 * their measured boxes. The gesture callbacks work on shared values, and the first and last word
 * of the drag live there so that the highlight follows the finger without a React render. Results
 * are scheduled over to the JS side, where `useLineTouch` keeps track of whether a touch led to
 * anything.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { PAST_TAP } from '@/platform/tapGesture';
import { AppText } from '@/shell/kit/AppText';
import { findWordIndexAtPoint, findWordIndexForTap } from '@/subtitles/model/tokenRects';
import { SubtitleGestureToken } from '@/subtitles/ui/SubtitleGestureToken';
import { useLineTouch } from '@/subtitles/ui/useLineTouch';
import { useTokenRects } from '@/subtitles/ui/useTokenRects';
import { phraseBetween, tokenize, type SwipeWordToken } from '../../model/swipeTokens';

/**
 * Stands for no word. The lookup functions are compared with it too, so it must stay equal to what
 * they return for a miss, and it must lie below every real index.
 */
const NONE = -1;
/**
 * How far from a word a dragging finger may be and still catch it, as in the gaps between words
 * and rows.
 */
const MAGNETIC_RADIUS_PX = 60;

interface PathSwipeSentenceProps {
  sentence: string;
  onWordPress: (word: string) => void;
  /** Without it words can be tapped but not dragged. */
  onPhraseSelect?: (phrase: string) => void;
  /** A finger has come down on a word. A word, a phrase or `onSelectionCancel` follows. */
  onSelectionStart?: () => void;
  onSelectionCancel?: () => void;
  wordStyle?: StyleProp<TextStyle>;
  punctuationStyle?: StyleProp<TextStyle>;
  highlightColor: string;
}

/** An English sentence whose words can be tapped, and dragged across for a phrase. */
export function PathSwipeSentence({
  sentence,
  onWordPress,
  onPhraseSelect,
  onSelectionStart,
  onSelectionCancel,
  wordStyle,
  punctuationStyle,
  highlightColor,
}: PathSwipeSentenceProps) {
  const tokens = tokenize(sentence);
  const { layoutRectsByIndexSV, reportLayout } = useTokenRects();
  const startSV = useSharedValue(NONE);
  const endSV = useSharedValue(NONE);
  // Where the finger came down. The drag is recognised only after some movement, when the finger
  // may already be over the next word.
  const touchSV = useSharedValue({ x: 0, y: 0 });

  const { begin, open, end } = useLineTouch({
    onTouch: () => onSelectionStart?.(),
    onEnd: (hasOpened) => {
      // `open` marks a touch that produced a word or a phrase. Any other touch is reported as
      // cancelled, so that a caller who paused something can go on.
      if (!hasOpened) onSelectionCancel?.();
    },
  });
  // The indexes come in the order of the drag, so `a` is greater than `b` when the finger went
  // backwards. With no phrase between them `open` is not called, and the touch counts as
  // cancelled.
  const emitPhrase = (a: number, b: number) => {
    const phrase = phraseBetween(tokens, a, b);
    if (!phrase) return;
    open();
    onPhraseSelect?.(phrase);
  };

  // The pan starts after a sideways move past `PAST_TAP`, so a tap stays with the word. Moving
  // more than 40 up or down before that makes it fail, which leaves the touch to scrolling. When
  // it is disabled its callbacks do not run, so no selection start or cancel is reported.
  const drag = Gesture.Pan()
    .enabled(onPhraseSelect !== undefined)
    .maxPointers(1)
    .activeOffsetX(PAST_TAP)
    .failOffsetY([-40, 40])
    .onBegin(({ x, y }) => {
      touchSV.set({ x, y });
      // Only announces the touch, so the clip can wait from the first contact. The drag itself has
      // not chosen a word yet.
      if (findWordIndexForTap(layoutRectsByIndexSV.get(), x, y) !== NONE) scheduleOnRN(begin);
    })
    .onStart(() => {
      const { x, y } = touchSV.get();
      // Looks from the point of first contact, and within the wider radius. A drag that began
      // beside a word thus still starts with it.
      const word = findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, MAGNETIC_RADIUS_PX);
      if (word === NONE) return;
      startSV.set(word);
      endSV.set(word);
      // A start beside a word was not announced in `onBegin`, so it is done here. For a start on a
      // word this is the second call in the same touch.
      scheduleOnRN(begin);
    })
    .onUpdate(({ x, y }) => {
      if (startSV.get() === NONE) return;
      const word = findWordIndexAtPoint(layoutRectsByIndexSV.get(), x, y, MAGNETIC_RADIUS_PX);
      // Away from any word the last one reached stays the end of the phrase.
      if (word !== NONE) endSV.set(word);
    })
    .onFinalize(() => {
      // Runs for touches that failed or were cancelled as well, so each one announced also gets
      // its end.
      scheduleOnRN(end);
      if (startSV.get() === NONE) return;
      // The two values are read here, before the reset below. A drag from word 5 back to word 2
      // sends 5 and 2.
      scheduleOnRN(emitPhrase, startSV.get(), endSV.get());
      startSV.set(NONE);
      endSV.set(NONE);
    });

  // This return has to stay below the hooks, which must run on every render in the same order.
  if (sentence.trim() === '') return null;
  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View collapsable={false} style={styles.row}>
        {tokens.map((token, place) => {
          // A full-width item makes the wrapping row begin a new line.
          if (token.kind === 'break') return <View key={place} style={styles.lineBreak} />;
          const punctuation = (text: string, ...side: (TextStyle | false)[]) =>
            text !== '' && (
              <AppText language="en" style={[styles.text, ...side, punctuationStyle]}>
                {text}
              </AppText>
            );
          if (token.kind === 'punct') return <View key={place}>{punctuation(token.text)}</View>;
          // Boxes are stored under the word's own index, not its place among the tokens, since
          // breaks and punctuation take places too. This view must stay a direct child of the row:
          // its layout is then measured in the same coordinates as the gesture's touches.
          return (
            <View key={place} onLayout={(event) => reportLayout(token.index, event)} style={styles.wordInLine}>
              {punctuation(token.before, styles.before)}
              <SwipeWord
                token={token}
                onPress={() => {
                  // Called before the word is passed on, so that the end of this touch is not
                  // reported as a cancelled selection.
                  open();
                  onWordPress(token.clean);
                }}
                {...{ wordStyle, highlightColor, startSV, endSV }}
              />
              {punctuation(token.after, styles.after, token.isBlankNext && styles.blankNext)}
            </View>
          );
        })}
      </View>
    </GestureDetector>
  );
}

interface SwipeWordProps {
  token: SwipeWordToken;
  onPress: () => void;
  wordStyle?: StyleProp<TextStyle>;
  highlightColor: string;
  startSV: SharedValue<number>;
  endSV: SharedValue<number>;
}

function SwipeWord({ token, onPress, wordStyle, highlightColor, startSV, endSV }: SwipeWordProps) {
  const { index } = token;
  const highlight = useAnimatedStyle(() => {
    // Put in order so that a drag to the left lights up as well: start 5 and end 2 mark words 2 to
    // 5. Without a drag both are -1 and nothing is marked.
    const from = Math.min(startSV.get(), endSV.get());
    const to = Math.max(startSV.get(), endSV.get());
    return { backgroundColor: from !== NONE && index >= from && index <= to ? highlightColor : 'transparent' };
  });
  return (
    <SubtitleGestureToken onPress={onPress} style={styles.word}>
      <Animated.View style={[styles.box, highlight]}>
        <AppText language="en" className="underline" style={[styles.text, wordStyle]}>
          {token.text}
        </AppText>
      </Animated.View>
    </SubtitleGestureToken>
  );
}

/**
 * A word's box keeps 3 on each side, 1 of margin and 2 of padding. Punctuation moves back by 2 to
 * sit close to its word, and `blankNext` gives the 3 back after it. A change to `word` or `box`
 * needs the same change in these margins.
 */
const styles = StyleSheet.create({
  row: {
    direction: 'ltr',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'center',
  },
  lineBreak: { width: '100%', height: 4 },
  text: { fontSize: 16, writingDirection: 'ltr' },
  wordInLine: { flexDirection: 'row', alignItems: 'center' },
  // The word's own box keeps a distance that no line has there.
  before: { marginLeft: 3, marginRight: -2 },
  after: { marginLeft: -2 },
  // As much as a word's box keeps there.
  blankNext: { marginRight: 3 },
  word: { marginHorizontal: 1 },
  box: { borderRadius: 6, padding: 2 },
});
