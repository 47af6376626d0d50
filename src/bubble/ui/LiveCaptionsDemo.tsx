/*
 * Plays a small interactive scene in which holding the mascot starts captions, tapping a word
 * opens its meaning, and adding it saves a card. `phase` drives everything on screen, moving from
 * `playing` to `live`, `sheet` and `saved`, then back through `reset`. The scripted round in
 * `useDemo` and the learner's own presses set the same state, so both lead to the same pictures.
 * Measured layouts are kept in a ref to tell the scripted finger where to go, while one effect
 * adds the caption words on a timer.
 */
import AudioLines from 'lucide-react-native/icons/audio-lines';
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

/** What is said in the video, line after line. Each word has a meaning under its own name. */
const LINES = [
  ['so', 'I', 'planned', 'things', 'out'],
  ['and', 'I', 'decided', 'to', 'take', 'the', 'long', 'way', 'home'],
] as const;
/**
 * An index into the line, counted from 0: in the first line it is "planned". The script relies on
 * that line still being shown when the finger arrives.
 */
const PICKED_BY_ITSELF = 2;

/**
 * A line takes this long per word and then rests for `WHOLE_LINE_MS`: five words are complete
 * after 1,800 ms and give way to the next line at 3,300 ms.
 */
const WORD_MS = 360;
const WHOLE_LINE_MS = 1_500;
/**
 * Shared by the scripted finger and the real long press, so the demo shows the same hold that it
 * asks for.
 */
const HOLD_MS = 450;
const NUDGE_MS = 1_800;

/** A video without subtitles, captions as it is spoken, a word and its meaning, a new card. */
type Phase = 'playing' | 'live' | 'sheet' | 'saved';

/**
 * Places are optional until the first layout has been reported, and `words` is indexed like the
 * words of the current line.
 */
interface Places {
  nok?: Place;
  strip?: Place;
  line?: Place;
  add?: Place;
  words: Place[];
}

/** A small picture of live captions at work. It plays by itself until the learner touches it. */
export function LiveCaptionsDemo({ width }: { width: number }) {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<Phase>('playing');
  /** The line that is said, and how many of its words are heard. */
  const [captions, setCaptions] = useState({ line: 0, heard: 0 });
  // Compared with `null` rather than tested for truth, because 0 is the index of the first word.
  const [picked, setPicked] = useState<number | null>(null);
  const [isNudged, setNudged] = useState(false);
  // A ref, because new measurements need no render and the running script must read the latest
  // ones.
  const places = useRef<Places>({ words: [] });
  const strip = useSharedValue(0);
  const hold = useSharedValue(0);
  // At 0 the strip is transparent and 16 lower; at 1 it is opaque and in its place.
  const stripStyle = useAnimatedStyle(() => ({
    opacity: strip.get(),
    transform: [{ translateY: (1 - strip.get()) * 16 }],
  }));
  // The ring is invisible at exactly 0 and fully opaque above it, while its scale grows from 1 to
  // 1.35.
  const holdStyle = useAnimatedStyle(() => ({
    opacity: hold.get() > 0 ? 1 : 0,
    transform: [{ scale: 1 + 0.35 * hold.get() }],
  }));
  const isPlaying = phase === 'playing';
  const isSheetUp = phase === 'sheet' || phase === 'saved';
  // The index wraps within `LINES`, so the fallback serves the type checker and an index out of
  // range.
  const line: readonly (typeof LINES)[number][number][] = LINES[captions.line] ?? LINES[0];
  useEffect(() => {
    strip.set(withTiming(isPlaying ? 0 : 1, { duration: 220 }));
  }, [isPlaying, strip]);

  // Returns to the opening scene with no picked word, so that the next round starts from the first
  // line.
  const reset = () => {
    setPhase('playing');
    setPicked(null);
    setCaptions({ line: 0, heard: 0 });
  };
  const startCaptions = () => {
    setCaptions({ line: 0, heard: 0 });
    setPhase('live');
  };
  const demo = useDemo({
    width,
    playedAtFirst: 0.3,
    isVideoRunning: !isSheetUp,
    isNokCalling: isPlaying,
    isSheetUp,
    // One automatic round. It sets state directly instead of calling the tap handlers, so it sends
    // none of their analytics events.
    async playRound({ wait, moveFinger, hideFinger }) {
      await wait(2_200);
      hold.set(withTiming(1, { duration: 1_260 }));
      await moveFinger(middleOf(places.current.nok), HOLD_MS);
      hold.set(0);
      startCaptions();
      await wait(2_040);
      // Read after the wait, when the strip's words have been laid out. The 2,040 ms lie after the
      // fifth word and before the line changes at 3,300.
      const { words, line: row, strip: box } = places.current;
      // `onLayout` positions are relative to the parent, so the word is passed along with its row
      // and the strip that holds them.
      await moveFinger(middleOf(words[PICKED_BY_ITSELF], row, box));
      setPicked(PICKED_BY_ITSELF);
      setPhase('sheet');
      await wait(1_300);
      await moveFinger(middleOf(places.current.add));
      setPhase('saved');
      await wait(1_700);
      hideFinger();
      reset();
    },
    // The learner touched the demo during a round. The ring is cleared, since the script may have
    // stopped in the middle of the hold. In `saved` neither the backdrop nor the add button has a
    // handler, so a delayed reset leads back to the start.
    onTakenOver() {
      hold.set(0);
      if (phase === 'saved') demo.later(1_500, reset);
    },
  });

  const { isStill } = demo;
  // Each update creates a new `captions` object, which runs this effect again and sets the next
  // timer. Outside `live` no timer is set, so an open sheet freezes the line and closing it
  // carries on from the same word. With `isStill` the whole line appears at once, but still rests
  // before the next.
  useEffect(() => {
    if (phase !== 'live') return;
    const isWhole = captions.heard === line.length;
    const timer = setTimeout(
      () =>
        setCaptions(
          isWhole
            ? { line: (captions.line + 1) % LINES.length, heard: 0 }
            : { line: captions.line, heard: isStill ? line.length : captions.heard + 1 },
        ),
      isWhole ? WHOLE_LINE_MS : isStill ? 0 : WORD_MS,
    );
    // Without this, a timer from before a word was picked could still move the captions on under
    // the sheet.
    return () => clearTimeout(timer);
  }, [phase, captions, line, isStill]);

  // A short tap isn't enough to start captions, so it changes the hint for 1,800 ms. `callOff`
  // comes before the new delay, as in `tapAdd`.
  const tapNok = () => {
    setNudged(true);
    demo.callOff();
    demo.later(NUDGE_MS, () => setNudged(false));
  };
  const holdNok = () => {
    setNudged(false);
    startCaptions();
    bubbleAnalytics.captionsDemo('hold');
  };
  const tapWord = (index: number) => {
    setPicked(index);
    setPhase('sheet');
    bubbleAnalytics.captionsDemo('word');
  };
  // Leaves `captions` alone, so the line continues where it stopped.
  const closeSheet = () => {
    setPicked(null);
    setPhase('live');
  };
  // The saved state stays for 2,200 ms before the scene starts over.
  const tapAdd = () => {
    setPhase('saved');
    bubbleAnalytics.captionsDemo('save');
    demo.callOff();
    demo.later(2_200, reset);
  };

  const word = picked === null ? undefined : line[picked];
  const hint = isPlaying ? (isNudged ? 'holdNotTap' : 'holdNok') : 'tapWord';
  return (
    <DemoPhone
      demo={demo}
      width={width}
      scene="road"
      isVideoRunning={!isSheetUp}
      bars={3}
      label={t('bubble.captionsDemo.label')}
      onVideo={
        <View style={styles.noSubtitles}>
          <AppText maxFontSizeMultiplier={1} className="text-[10px]" style={styles.noSubtitlesText}>
            {t('bubble.captionsDemo.noSubtitles')}
          </AppText>
        </View>
      }
    >
      <Animated.View
        onLayout={({ nativeEvent }) => {
          places.current.strip = nativeEvent.layout;
        }}
        style={[styles.strip, stripStyle, { pointerEvents: phase === 'live' ? 'auto' : 'none' }]}
      >
        <View style={styles.badge}>
          <AudioLines size={12} color={DEMO_COLORS.gold} />
          <AppText maxFontSizeMultiplier={1} className="text-[11px]" style={{ color: DEMO_COLORS.champagne }}>
            {t('bubble.captionsLive')}
          </AppText>
        </View>
        <View
          onLayout={({ nativeEvent }) => {
            places.current.line = nativeEvent.layout;
          }}
          style={styles.line}
        >
          {line.map((shown, index) => {
            // An unheard word is transparent but keeps its space, so the line doesn't shift as
            // words appear. With the sheet up the full line is shown, matching the sentence passed
            // to the sheet.
            const isHeard = isSheetUp || index < captions.heard;
            const isPicked = isSheetUp && index === picked;
            return (
              <Pressable
                key={`${captions.line} ${shown}`}
                accessibilityRole="button"
                disabled={phase !== 'live' || !isHeard}
                onPress={() => tapWord(index)}
                onLayout={({ nativeEvent }) => {
                  // The key contains the line number, so a new line mounts new words and each
                  // reports its own position. It also contains the word, so a word must not occur
                  // twice in one line.
                  places.current.words[index] = nativeEvent.layout;
                }}
                style={[styles.word, { opacity: isHeard ? 1 : 0 }, isPicked && styles.picked]}
              >
                <AppText
                  maxFontSizeMultiplier={1}
                  className="text-base font-bold"
                  style={{ color: isPicked ? DEMO_COLORS.navy : '#FFFFFF' }}
                >
                  {shown}
                </AppText>
              </Pressable>
            );
          })}
        </View>
      </Animated.View>
      {!isSheetUp && <DemoHint text={t(`bubble.captionsDemo.${hint}`)} />}
      <DemoNok
        demo={demo}
        width={width}
        label={t('bubble.captionsDemo.holdNok')}
        mood={phase === 'saved' ? 'happy' : phase === 'live' ? 'thinking' : 'idle'}
        isCalling={isPlaying}
        onPress={tapNok}
        onLongPress={holdNok}
        delayLongPress={HOLD_MS}
        onPlaced={(place) => {
          places.current.nok = place;
        }}
      >
        <Animated.View style={[styles.hold, { borderRadius: demoSizes(width).nok / 2 }, holdStyle]} />
      </DemoNok>
      {isSheetUp && (
        <Pressable
          aria-hidden
          testID="beside the sheet"
          onPress={phase === 'sheet' ? closeSheet : undefined}
          style={styles.backdrop}
        />
      )}
      <DemoSheet
        demo={demo}
        width={width}
        word={word}
        meaning={word ? t(`bubble.captionsDemo.words.${word === 'I' ? 'i' : word}`) : ''}
        line={line.join(' ')}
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
 * `hold` fills the mascot's box, and its radius of half that size makes it a circle. `backdrop`
 * fills the scene but is drawn before the sheet, which therefore stays on top.
 */
const styles = StyleSheet.create({
  noSubtitles: {
    position: 'absolute',
    left: 10,
    bottom: 12,
    borderRadius: 9,
    paddingHorizontal: 8,
    paddingVertical: 2,
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  noSubtitlesText: { color: 'rgba(255, 255, 255, 0.75)' },
  strip: {
    position: 'absolute',
    left: 10,
    right: 10,
    bottom: 14,
    gap: 4,
    borderWidth: 1,
    borderRadius: 14,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    paddingHorizontal: 10,
    paddingVertical: 8,
    backgroundColor: 'rgba(10, 22, 40, 0.94)',
  },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  line: { flexDirection: 'row', flexWrap: 'wrap', gap: 2, minHeight: 26 },
  word: { borderRadius: 4, paddingHorizontal: 3 },
  picked: { backgroundColor: DEMO_COLORS.gold },
  hold: {
    position: 'absolute',
    inset: 0,
    borderWidth: 3,
    borderColor: DEMO_COLORS.gold,
    backgroundColor: 'rgba(201, 169, 98, 0.18)',
  },
  backdrop: { position: 'absolute', inset: 0 },
});
