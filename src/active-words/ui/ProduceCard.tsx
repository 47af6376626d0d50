/*
 * Runs one word's exercise from question to result. An answer comes from speech or typing, `send`
 * has it judged, and the feedback then takes the place of the input. A failed first try may be
 * repeated once, unless the feedback carries a limit. Each judged try is reported through
 * `onAnswered`, whereas `onDone` fires when the learner moves on and sums up both tries. The
 * parent is expected to mount a new card per word, since nothing here resets the state when `word`
 * changes.
 */
import Check from 'lucide-react-native/icons/check';
import Keyboard from 'lucide-react-native/icons/keyboard';
import Mic from 'lucide-react-native/icons/mic';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import Animated, { ZoomIn } from 'react-native-reanimated';
import type { ActiveWordPrompt } from '@/api/shapes/ai';
import { isPersianScript } from '@/core/text/script';
import { enContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import { NokThinking } from '@/mascot/ui/NokThinking';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { haptics } from '@/shell/kit/haptics';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { judgeAnswer, type ProduceFeedback } from '../data/judgeAnswer';
import type { ActiveSessionWord } from '../model/activeWord';
import { splitMeaning } from '../model/meanings';
import { isPassingVerdict, type ActiveTask, type ActiveVerdict } from '../model/practiceRules';
import { textUsesWord } from '../model/wordMatching';
import { AnswerInput } from './AnswerInput';
import { FeedbackPanel } from './FeedbackPanel';
import { SpeakingNote } from './speaking/SpeakingNote';
import { useSpeechInput } from './speaking/useSpeechInput';
import { VoiceArea } from './speaking/VoiceArea';
import { SpokenText, useSpeak } from './SpokenText';

/**
 * Counted in characters after trimming. It both disables the send button and guards `send` itself.
 */
const SHORTEST_ANSWER = 2;
/**
 * An invisible character that counts as right-to-left. Placed in front of a Persian text, it keeps
 * the paragraph's direction right even when the text opens with an English word.
 */
const RIGHT_TO_LEFT_MARK = '\u200f';

/** One check of an answer. */
interface ProduceCheckReport {
  verdict: ActiveVerdict;
  passed: boolean;
  input: 'text' | 'voice';
  /** What recognised the speech; "none" for typed answers. */
  engine: string;
  /** The second try. */
  retry: boolean;
  latencyMs: number | null;
  /**
   * Tells a verdict that came out of a failed check apart from a regular one, so the two can be
   * separated in the reports.
   */
  checkFailed: boolean;
}

export interface ProduceResult {
  /** The first try decides how far the word has come. */
  passedFirst: boolean;
  /**
   * Belongs to the last try, as do the verdict and the input. After a failed first and a passed
   * second try, `passedFirst` is false and this is true.
   */
  passed: boolean;
  verdict: ActiveVerdict;
  input: 'text' | 'voice';
  engine: string;
  retried: boolean;
  /** As it would be right. */
  sentence: string;
}

interface ProduceCardProps {
  word: ActiveSessionWord;
  task: ActiveTask;
  /** Null until it has come. */
  prompt: ActiveWordPrompt | null;
  /** Another word that the answer should use. */
  companion: string | null;
  /**
   * Called once per judged try, so up to twice for a card, and before the feedback appears.
   */
  onAnswered: (report: ProduceCheckReport) => void;
  onDone: (result: ProduceResult) => void;
}

/** The learner answers a question with the word, typing or speaking, and hears how it was. */
export function ProduceCard({ word: { word, translation }, task, prompt, companion, ...events }: ProduceCardProps) {
  const { t } = useTranslation();
  const speak = useSpeak();
  const speech = useSpeechInput(companion ? [word, companion] : [word]);
  // Availability sets just the starting mode. If it changes later, the mode stays as it is until
  // the learner switches.
  const [mode, setMode] = useState<'voice' | 'text'>(speech.available ? 'voice' : 'text');
  const [typed, setTyped] = useState('');
  /** What was said last, as the learner took it along to mend it by hand. */
  const [takenAlong, setTakenAlong] = useState('');
  // Held here and not in the voice area, so that `tryAgain` can end the editing together with the
  // old recording.
  const [isEditing, setIsEditing] = useState(false);
  const [isChecking, setIsChecking] = useState(false);
  const [feedback, setFeedback] = useState<ProduceFeedback | null>(null);
  const [isRetry, setIsRetry] = useState(false);
  // Null means that no try has been judged yet, which is different from a first try that failed.
  const [passedFirst, setPassedFirst] = useState<boolean | null>(null);
  const isHere = useIsHere();

  // `||` also catches an empty question. The same string is shown and sent to the judge, so the
  // answer is weighed against what the learner actually read.
  const question = prompt?.question_en || t('active_words.fallback_question', { word });
  // Recomputed on every render, which lets the word chip light up while the learner is still
  // typing or speaking.
  const answer = (mode === 'voice' ? speech.text : typed).trim();
  // Typed text can be sent at any time, but speech has to be finished first. Otherwise half a
  // sentence could be judged.
  const isReady = mode === 'text' || speech.phase === 'done';
  const engineOf = (input: 'text' | 'voice') => (input === 'voice' ? (speech.engine ?? 'none') : 'none');

  const send = async () => {
    // Repeats what the button already shows, because a second tap can arrive before the thinking
    // view has replaced the button.
    if (isChecking || !isReady || answer.length < SHORTEST_ANSWER) return;
    setIsChecking(true);
    const { feedback: next, latencyMs } = await judgeAnswer({
      word,
      meaning_fa: translation,
      task: task === 'speak' ? 'speak' : 'sentence',
      prompt: question,
      answer,
      input: mode,
      extra_words: companion ? [companion] : [],
    });
    // The learner may have left during the wait. Stopping here means no report, no vibration and
    // no sentence read aloud over another screen.
    if (!isHere()) return;
    const passed = isPassingVerdict(next.verdict);
    // Keeps the first result for good. After a failed first try, `false ?? true` stays false,
    // whereas `||` would let the second try overwrite it.
    setPassedFirst(passedFirst ?? passed);
    events.onAnswered({
      verdict: next.verdict,
      passed,
      input: mode,
      engine: engineOf(mode),
      retry: isRetry,
      latencyMs,
      checkFailed: next.checkFailed,
    });
    setIsChecking(false);
    setFeedback(next);
    if (passed) haptics.success();
    else haptics.warning();
    // Only a passed answer is read aloud, in its corrected form if there is one. After a failed
    // try, the learner has to tap to hear a version.
    if (passed) speak(next.corrected_en || next.natural_en);
  };

  // The typed text is kept so the learner can mend it, while speech starts afresh. Clearing the
  // feedback brings the input back, and `isRetry` makes this the last try, since the button is not
  // offered again.
  const tryAgain = () => {
    setIsRetry(true);
    setFeedback(null);
    setIsEditing(false);
    speech.reset();
  };

  const switchMode = () => {
    haptics.select();
    if (mode === 'voice') {
      // Recognition is stopped before the field opens, so that late speech results do not arrive
      // while the learner types.
      speech.cancel();
      if (speech.text && speech.text !== takenAlong) setTyped(speech.text);
      setTakenAlong(speech.text);
    }
    setMode(mode === 'voice' ? 'text' : 'voice');
  };

  const leave = () => {
    // The buttons that call this appear only with feedback, and the check also narrows the type
    // for the lines below.
    if (!feedback) return;
    // The input is taken from the feedback, so the result describes the answer that was judged.
    // The sentence falls back to the learner's own answer when there is no correction.
    const { verdict, input, corrected_en } = feedback;
    events.onDone({
      passedFirst: passedFirst === true,
      passed: isPassingVerdict(verdict),
      verdict,
      input,
      engine: engineOf(input),
      retried: isRetry,
      sentence: corrected_en || feedback.answer,
    });
  };

  // Three states exclude each other: feedback, checking, input. Feedback is tested first. A lone
  // "next" button follows a pass, a second try or a limit; any other result offers both another
  // try and moving on.
  return (
    <View className="gap-4">
      <PromptBox
        situation={prompt?.situation_fa || t('active_words.fallback_situation', { word })}
        question={question}
      />
      <View className="flex-row flex-wrap items-center gap-2">
        <WordChip word={word} meaning={splitMeaning(translation).main} isUsed={textUsesWord(answer, word)} />
        {companion && <CompanionChip word={companion} />}
      </View>
      {feedback ? (
        <>
          <FeedbackPanel feedback={feedback} target={word} />
          {isPassingVerdict(feedback.verdict) || isRetry || feedback.limit ? (
            <GoldButton label={t('active_words.next_cta')} onPress={leave} />
          ) : (
            <View className="gap-3">
              <GoldButton
                key="again" // a second quick tap does not send the old answer
                label={t('active_words.try_again_cta')}
                onPress={tryAgain}
              />
              <OutlineButton label={t('active_words.next_cta')} onPress={leave} />
            </View>
          )}
        </>
      ) : isChecking ? (
        <NokThinking size={120} />
      ) : (
        <>
          {mode === 'voice' ? (
            <VoiceArea speech={speech} word={word} isEditing={isEditing} onEdit={() => setIsEditing(true)} />
          ) : (
            <AnswerInput
              multiline
              value={typed}
              onChangeText={setTyped}
              placeholder={t('active_words.sentence_placeholder')}
              autoCapitalize="sentences"
              textAlignVertical="top"
              className="min-h-[110px]"
            />
          )}
          <View className="gap-3">
            {isReady && (
              <GoldButton
                label={t('active_words.send_cta')}
                disabled={answer.length < SHORTEST_ANSWER}
                onPress={() => void send()}
              />
            )}
            {speech.available && speech.phase !== 'listening' && speech.phase !== 'correcting' && (
              <ModeSwitch mode={mode} onPress={switchMode} />
            )}
            {!speech.available && task === 'speak' && <SpeakingNote />}
          </View>
        </>
      )}
    </View>
  );
}

/** Whether the card is still on the screen, for what takes a while. */
function useIsHere(): () => boolean {
  // The effect sets it to true, not the initial value, because React's strict mode runs cleanup
  // and effect once more in development. Starting from true and only ever clearing it would leave
  // it false from then on.
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  // Hands out a function rather than a value. `send` keeps the variables of the render it began
  // in, so a plain boolean would still say true after the card had gone.
  return () => isHere.current;
}

function PromptBox({ situation, question }: { situation: string; question: string }) {
  // The situation may be Persian or the fallback text, so its font and direction mark depend on
  // the script found. The question is always styled as English and can be played aloud.
  const { borderMuted, surface } = useGrammarItemTheme();
  return (
    <View className="gap-3 rounded-2xl border p-4" style={{ backgroundColor: surface, borderColor: borderMuted }}>
      <AppText className="text-base font-medium leading-7" style={scriptContentTextStyle(situation)}>
        {isPersianScript(situation) ? RIGHT_TO_LEFT_MARK + situation : situation}
      </AppText>
      <View className="h-px" style={{ backgroundColor: borderMuted }} />
      <SpokenText text={question}>
        <AppText className="text-base font-medium leading-6" style={enContentText}>
          {question}
        </AppText>
      </SpokenText>
    </View>
  );
}

function WordChip({ word, meaning, isUsed }: { word: string; meaning: string; isUsed: boolean }) {
  // `isUsed` swaps the whole colour set at once, since the text colours for the tinted chip are
  // not the ones meant for solid gold. The check mark mounts at that moment, which is what plays
  // its zoom.
  const { gold, goldTint, goldTintBorder, onGold, onGoldMuted, textSecondary } = useGrammarItemTheme();
  return (
    <View
      className="max-w-full flex-row items-center gap-2 rounded-full border px-4 py-2"
      style={{ backgroundColor: isUsed ? gold : goldTint, borderColor: isUsed ? gold : goldTintBorder }}
    >
      {isUsed && (
        <Animated.View entering={ZoomIn.duration(180)}>
          <Check size={16} strokeWidth={3} color={onGold} />
        </Animated.View>
      )}
      <AppText className="text-base font-bold" style={{ color: isUsed ? onGold : gold }}>
        {word}
      </AppText>
      {meaning !== '' && (
        <AppText
          numberOfLines={1}
          className="shrink text-[13px]"
          style={{ color: isUsed ? onGoldMuted : textSecondary }}
        >
          {meaning}
        </AppText>
      )}
    </View>
  );
}

function CompanionChip({ word }: { word: string }) {
  // Unlike the main word's chip, this one does not react to the answer. The dashed border and the
  // plus sign mark it as an addition.
  const { goldBorder, textSecondary } = useGrammarItemTheme();
  return (
    <View className="rounded-full border border-dashed px-4 py-2" style={{ borderColor: goldBorder }}>
      <AppText className="text-base font-semibold" style={{ color: textSecondary }}>
        {`+ ${word}`}
      </AppText>
    </View>
  );
}

function ModeSwitch({ mode, onPress }: { mode: 'voice' | 'text'; onPress: () => void }) {
  const { t } = useTranslation();
  const { gold, textSecondary } = useGrammarItemTheme();
  // Icon and label show where a press leads, not the current mode: a keyboard while speaking, a
  // microphone while typing.
  const [Icon, color] = mode === 'voice' ? [Keyboard, textSecondary] : [Mic, gold];
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="min-h-11 flex-row items-center justify-center gap-2 active:opacity-60"
    >
      <Icon size={18} color={color} />
      <AppText className="text-[15px] font-semibold" style={{ color }}>
        {t(mode === 'voice' ? 'active_words.type_instead' : 'active_words.speak_instead')}
      </AppText>
    </Pressable>
  );
}
