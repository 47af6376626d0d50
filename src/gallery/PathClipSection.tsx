/*
 * Plays one stretch of a film with its lines, lets words and phrases be picked from them, and
 * draws answer options in their states. The learn-mode player is steered through a ref by the
 * chips and by phrase selection, while the two locked players take no ref. The question below
 * keeps its own state and has no effect on the clips.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { PathClipPlayer, usePathClipVideo, type PathClipPlayerHandle } from '@/path/ui/clip/PathClipPlayer';
import { answerLetter, PathAnswerOption, type AnswerState } from '@/path/ui/kit/PathAnswerOption';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';

/**
 * An empty string takes the place of a missing address, since the players are given a string.
 */
const FILM = toObjectStorageUrl('films/a-cake-for-number-nine/index.m3u8') ?? '';
/**
 * Times are in milliseconds from the start of the film, not of the clip. The cues and the phrase
 * window use the same scale and lie between 20,000 and 32,000.
 */
const CLIP = { startMs: 20_000, endMs: 32_000 };
/**
 * The lines differ on purpose in shape: the first breaks over two rows, and the third has no
 * Persian text. There are gaps of 500 ms between them in which no line is current.
 */
const CUES = [
  {
    text: "I've been baking\nsince seven o'clock.",
    textFa: 'از ساعت هفت دارم کیک می‌پزم.',
    startMs: 20_500,
    endMs: 23_500,
  },
  {
    text: 'Number nine? They moved out - in March!',
    textFa: 'شمارهٔ نه؟ آن‌ها که اسفند رفتند!',
    startMs: 24_000,
    endMs: 27_500,
  },
  { text: 'Then who ordered the cake?', startMs: 28_000, endMs: 31_000 },
];
/**
 * Starts with the second cue and ends 1,500 ms before that cue does, so it covers just a part of
 * the line.
 */
const PHRASE = { startMs: 24_000, endMs: 26_000 };
/**
 * The judge function does not return 'selected', so the row built from this list is where that
 * state can be seen.
 */
const STATES: AnswerState[] = ['idle', 'selected', 'correct', 'incorrect', 'missed'];

/** Clips of the path with their lines, and the answers to its questions. */
export function PathClipSection() {
  const player = usePathClipVideo();
  const clip = useRef<PathClipPlayerHandle>(null);
  const [isPhraseOnly, setPhraseOnly] = useState(false);
  const [said, setSaid] = useState('Tap a word or drag across the line');
  const [chosen, setChosen] = useState<string | null>(null);
  // 'Since' is the right answer. Before a choice, each option is idle. If 'For' is chosen, 'For'
  // is incorrect, 'Since' is missed and the others stay idle; if 'Since' is chosen, it is correct
  // and the rest are idle.
  const judge = (text: string): AnswerState => {
    if (chosen === null) return 'idle';
    if (text === 'Since') return chosen === text ? 'correct' : 'missed';
    return chosen === text ? 'incorrect' : 'idle';
  };
  // Once chosen is set, all four options of the question are disabled, so the first answer stands
  // until the section is mounted again.
  return (
    <View className="gap-4">
      <PathClipPlayer
        ref={clip}
        mode="learn"
        player={player}
        hlsUrl={FILM}
        {...CLIP}
        cues={CUES}
        phraseWindowMs={isPhraseOnly ? PHRASE : null}
        onWordPress={setSaid}
        onPhraseSelect={(phrase) => {
          // Selecting a phrase puts a hold on the clip; the 'Go on' chip is the counterpart that
          // calls release.
          clip.current?.hold();
          setSaid(phrase);
        }}
      />
      <AppText>{said}</AppText>
      <View className="flex-row flex-wrap gap-2">
        <Chip label="Phrase only" isSelected={isPhraseOnly} onPress={() => setPhraseOnly(!isPhraseOnly)} />
        <Chip label="Go on" onPress={() => clip.current?.release()} />
        <Chip label="Stop" onPress={() => clip.current?.stop()} />
      </View>
      <PathClipPlayer mode="locked" hlsUrl={FILM} {...CLIP} playDisabled blockedLabel="پخش‌ها تموم شد" />
      <PathClipPlayer mode="locked" hlsUrl="/films/none/index.m3u8" {...CLIP} />
      {['For', 'Since', 'During', 'A longer answer that does not fit on one line of a small phone'].map(
        (text, index) => (
          <PathAnswerOption
            key={text}
            letter={answerLetter(index)}
            index={index}
            text={text}
            state={judge(text)}
            disabled={chosen !== null}
            onPress={() => setChosen(text)}
          />
        ),
      )}
      {STATES.map((state, index) => (
        <PathAnswerOption key={state} letter={answerLetter(index)} text={state} state={state} />
      ))}
      <PathAnswerOption letter="F" text="ruled out" state="idle" eliminated eliminatedLabel="removed by Nok" />
    </View>
  );
}
