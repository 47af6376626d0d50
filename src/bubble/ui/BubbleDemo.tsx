/*
 * Plays a short scene in which a finger taps Nok, picks a word from a subtitle and saves it as a
 * card. The phase drives what is drawn, and it is moved on either by the scripted round or by the
 * learner's own taps, through the same setters. The parts report where they were laid out into a
 * shared ref, which the script reads just before each move of the finger. A reset brings both ways
 * back to the playing video.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { AppText } from '@/shell/kit/AppText';
import { bubbleAnalytics } from '../data/bubbleAnalytics';
import { DemoNok } from './demo/DemoNok';
import { DEMO_COLORS, DemoHint, DemoPhone } from './demo/DemoPhone';
import { DemoSheet } from './demo/DemoSheet';
import { demoSizes, middleOf, useDemo, type Place } from './demo/useDemo';

/** Each word of the subtitle, with the name of its meaning. */
const LINE = [
  { word: "I've", meaning: 'ive' },
  { word: 'been', meaning: 'been' },
  { word: 'meaning', meaning: 'meaning' },
  { word: 'to', meaning: 'to' },
  { word: 'tell', meaning: 'tell' },
  { word: 'you', meaning: 'you' },
  { word: 'something.', meaning: 'something' },
] as const;
/**
 * Counts from zero, so 2 is "meaning" in the line above; it has to stay a valid index when the
 * line changes.
 */
const PICKED_BY_ITSELF = 2;

/** A video with subtitles, a tap on Nok, a word and its meaning, a new card. */
type Phase = 'playing' | 'frozen' | 'sheet' | 'saved';

/**
 * Targets for the finger, filled in as the parts are laid out; until then they are missing, and
 * middleOf is handed undefined.
 */
interface Places {
  nok?: Place;
  line?: Place;
  add?: Place;
  words: Place[];
}

/** A small picture of the floating bubble at work. It plays by itself until the learner touches it. */
export function BubbleDemo({ width }: { width: number }) {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<Phase>('playing');
  const [picked, setPicked] = useState<number | null>(null);
  // A ref and not state: measuring must not cause another render, and a round that is already
  // running still reads the newest places.
  const places = useRef<Places>({ words: [] });
  const dim = useSharedValue(0);
  const dimStyle = useAnimatedStyle(() => ({ opacity: dim.get() }));
  const isPlaying = phase === 'playing';
  // The sheet stays up after saving, so that the learner sees the card confirmed before the reset.
  const isSheetUp = phase === 'sheet' || phase === 'saved';
  useEffect(() => {
    dim.set(withTiming(isPlaying ? 0 : 1, { duration: 200 }));
  }, [isPlaying, dim]);

  const reset = () => {
    setPhase('playing');
    setPicked(null);
  };
  const demo = useDemo({
    width,
    playedAtFirst: 0.18,
    isVideoRunning: isPlaying,
    isNokCalling: isPlaying,
    isSheetUp,
    // Uses setters and the ref but never reads phase or picked, so a round begun in an earlier
    // render does not act on old values. The pauses alone add up to 6.1 s (2.2 + 0.9 + 1.3 + 1.7).
    async playRound({ wait, moveFinger, hideFinger }) {
      await wait(2_200);
      await moveFinger(middleOf(places.current.nok));
      setPhase('frozen');
      await wait(900);
      // A word is measured from the edge of the subtitle line, not of the phone, so the place of
      // the line is handed over as well.
      await moveFinger(middleOf(places.current.words[PICKED_BY_ITSELF], places.current.line));
      setPicked(PICKED_BY_ITSELF);
      setPhase('sheet');
      await wait(1_300);
      await moveFinger(middleOf(places.current.add));
      setPhase('saved');
      await wait(1_700);
      hideFinger();
      reset();
    },
    // A takeover while the card shows as saved books the return to the video here; in the other
    // phases nothing is booked and the scene stays where it was. The callback reads demo, which
    // exists only once useDemo has returned, so it must not be called during that call.
    onTakenOver: () => phase === 'saved' && demo.later(1_500, reset),
  });

  const tapNok = () => {
    demo.takeOver(); // a keyboard presses without a touch
    setPhase('frozen');
    bubbleAnalytics.demo('nok');
  };
  // The words are disabled only while the video plays, so another one can be picked with the sheet
  // already up, and its meaning takes the place of the first.
  const tapWord = (index: number) => {
    setPicked(index);
    setPhase('sheet');
    bubbleAnalytics.demo('word');
  };
  // Handed to the sheet in the 'sheet' phase alone, so a saved card cannot be added a second time.
  // The video starts over 2.2 s later.
  const tapAdd = () => {
    setPhase('saved');
    bubbleAnalytics.demo('save');
    demo.callOff();
    demo.later(2_200, reset);
  };

  const word = picked === null ? null : LINE[picked];
  return (
    <DemoPhone
      demo={demo}
      width={width}
      scene="evening"
      isVideoRunning={isPlaying}
      bars={4}
      label={t('bubble.demoLabel')}
    >
      <Animated.View style={[styles.dim, dimStyle, { pointerEvents: isPlaying ? 'none' : 'auto' }]}>
        <Pressable aria-hidden onPress={phase === 'frozen' ? reset : undefined} style={styles.fill} />
      </Animated.View>
      <View
        onLayout={({ nativeEvent }) => {
          places.current.line = nativeEvent.layout;
        }}
        style={[styles.line, { top: demoSizes(width).video - 52 }]}
      >
        {LINE.map((shown, index) => {
          const isPicked = isSheetUp && index === picked;
          return (
            <Pressable
              key={shown.word}
              accessibilityRole="button"
              disabled={isPlaying}
              onPress={() => tapWord(index)}
              onLayout={({ nativeEvent }) => {
                places.current.words[index] = nativeEvent.layout;
              }}
              style={[styles.word, !isPlaying && styles.lit, isPicked && styles.picked]}
            >
              <AppText
                maxFontSizeMultiplier={1}
                className="text-sm font-semibold"
                style={{ color: isPicked ? DEMO_COLORS.navy : '#FDE047' }}
              >
                {shown.word}
              </AppText>
            </Pressable>
          );
        })}
      </View>
      {!isSheetUp && <DemoHint text={t(isPlaying ? 'bubble.demoTapNok' : 'bubble.demoTapWord')} />}
      <DemoNok
        demo={demo}
        width={width}
        label={t('bubble.demoTapNok')}
        mood="idle"
        isCalling={isPlaying}
        isHidden={!isPlaying}
        onPress={tapNok}
        onPlaced={(place) => {
          places.current.nok = place;
        }}
      />
      <DemoSheet
        demo={demo}
        width={width}
        word={word?.word}
        meaning={word ? t(`bubble.demoWords.${word.meaning}`) : ''}
        line={LINE.map((shown) => shown.word).join(' ')}
        isSaved={phase === 'saved'}
        onAdd={phase === 'sheet' ? tapAdd : null}
        onAddPlaced={(place) => {
          places.current.add = place;
        }}
      />
    </DemoPhone>
  );
}

/**
 * The order in which a word takes these styles matters: picked comes last and covers the
 * background of lit, while the gold underline of lit remains. The underline has its width from the
 * start and is merely transparent, so lighting the words up does not shift the line.
 */
const styles = StyleSheet.create({
  dim: { position: 'absolute', inset: 0, backgroundColor: 'rgba(10, 22, 40, 0.62)' },
  fill: { flex: 1 },
  line: {
    position: 'absolute',
    left: 10,
    right: 10,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 2,
  },
  word: {
    paddingHorizontal: 3,
    paddingVertical: 1,
    borderRadius: 4,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  lit: { backgroundColor: 'rgba(201, 169, 98, 0.18)', borderBottomColor: DEMO_COLORS.gold },
  picked: { backgroundColor: DEMO_COLORS.gold },
});
