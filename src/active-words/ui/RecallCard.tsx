/*
 * Runs one recall question from the first keystroke to the reported result. `result` starts as
 * null and is set once, to right by `check` or to wrong by `reveal`; the mask, the panel, the
 * input and the buttons all follow from it. A wrong answer keeps the input open so that the word
 * can be typed once more, which changes the display but not the score. Nothing is reported until a
 * next button calls `finish`. No state is reset when `word` changes, so each word needs its own
 * mount, for example through a key.
 */
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, Text, View, type TextInput } from 'react-native';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import { enContentText, ltrCenterText, scriptCenterTextStyle } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { haptics } from '@/shell/kit/haptics';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { ActiveSessionWord } from '../model/activeWord';
import { splitMeaning } from '../model/meanings';
import { buildRecallCloze, maskWord, recallMatches, type RecallCloze } from '../model/wordMatching';
import { AnswerInput } from './AnswerInput';
import { SpokenText, useSpeak } from './SpokenText';

/**
 * Milliseconds between a wrong verdict and the return of focus to the input, since submitting a
 * first answer blurs it.
 */
const REFOCUS_MS = 250;
/** With more hints than this, the word was not really remembered. */
const HINTS_ALLOWED = 1;

/**
 * The two flags are independent: a right answer after one hint has both set to true.
 */
export interface RecallResult {
  passed: boolean;
  usedHint: boolean;
}

interface RecallCardProps {
  word: ActiveSessionWord;
  onDone: (result: RecallResult) => void;
}

/** The English word is asked for by its Persian meaning and the film's line with a gap. */
export function RecallCard({ word, onDone }: RecallCardProps) {
  const { t } = useTranslation();
  const { success, successGlass, dangerGlass, textSecondary } = useGrammarItemTheme();
  const speak = useSpeak();
  const input = useRef<TextInput>(null);
  const [typed, setTyped] = useState('');
  // Counts presses of the hint button; it feeds both the mask and the final score.
  const [hints, setHints] = useState(0);
  // Null while the question is open. Neither verdict is ever replaced by the other.
  const [result, setResult] = useState<'right' | 'wrong' | null>(null);
  // Set only after a wrong verdict, when the learner has typed the shown answer correctly; it
  // takes the input away and turns the outlined next button into the gold one.
  const [isRetyped, setIsRetyped] = useState(false);
  // Null is a normal value here: the card then shows the masked word alone instead of a line with
  // a gap.
  const cloze = buildRecallCloze(word.contextSentence, word.word);
  // The form that stands in the line wins over `word.word`, so the mask, the speech and the
  // placeholder all use the same text.
  const answer = cloze?.answerInLine ?? word.word;
  // Both forms go to the matcher; the second is undefined when there is no line.
  const matches = (text: string) => recallMatches(text, word.word, cloze?.answerInLine);

  // The cleanup drops the timer if the card goes away within the delay, and the optional call
  // covers an input that has already been removed.
  useEffect(() => {
    if (result !== 'wrong') return;
    const timer = setTimeout(() => input.current?.focus(), REFOCUS_MS);
    return () => clearTimeout(timer);
  }, [result]);

  // Shared by a failed check and the button for not knowing. Emptying `typed` matters: the input's
  // placeholder is now the answer, and it can be seen only while the field is empty.
  const reveal = () => {
    setResult('wrong');
    setTyped('');
    haptics.warning();
    speak(answer);
  };
  // The keyboard's done key calls this even after a wrong verdict, while the word is being
  // retyped, so a set `result` ends it at once. Blank input is ignored and does not count as a
  // wrong answer.
  const check = () => {
    if (result || typed.trim() === '') return;
    if (!matches(typed)) return reveal();
    setResult('right');
    haptics.success();
    speak(answer);
  };
  // Before a verdict this only stores the text. After a wrong one each change is compared, and the
  // first match ends the retyping without a submit; the input then unmounts, so the haptic is not
  // repeated.
  const type = (text: string) => {
    setTyped(text);
    if (result !== 'wrong' || !matches(text)) return;
    setIsRetyped(true);
    haptics.select();
  };
  // Right with one hint gives passed true and usedHint true; right with two hints gives passed
  // false and usedHint true. A wrong answer stays failed even after correct retyping, because
  // `result` is still wrong.
  const finish = () => onDone({ passed: result === 'right' && hints <= HINTS_ALLOWED, usedHint: hints > 0 });

  return (
    <View className="gap-5">
      <Question translation={word.translation} />
      <Gap cloze={cloze} shown={result ? answer : maskWord(answer, 1 + hints)} />
      {result && (
        <Animated.View
          key={result}
          entering={FadeInUp.duration(220)}
          className="items-center gap-2 rounded-2xl p-4"
          style={{ backgroundColor: result === 'right' ? successGlass : dangerGlass }}
        >
          <AppText accessibilityLiveRegion="polite" className="text-center text-base font-semibold">
            {t(result === 'right' ? 'active_words.recall_right' : 'active_words.recall_wrong')}
          </AppText>
          <SpokenText text={answer}>
            <AppText className="text-xl font-bold">{answer}</AppText>
          </SpokenText>
          {result === 'wrong' && (
            <AppText className="text-center text-sm" style={{ color: textSecondary }}>
              {t('active_words.recall_type_it')}
            </AppText>
          )}
        </Animated.View>
      )}
      {result !== 'right' && !isRetyped && (
        <AnswerInput
          ref={input}
          value={typed}
          onChangeText={type}
          placeholder={result ? answer : t('active_words.recall_placeholder')}
          autoCapitalize="none"
          autoCorrect={false}
          spellCheck={false}
          autoComplete="off"
          returnKeyType="done"
          submitBehavior={result ? 'submit' : 'blurAndSubmit'}
          onSubmitEditing={check}
          className="min-h-14 text-center"
        />
      )}
      {isRetyped && (
        <Animated.View entering={FadeIn.duration(180)}>
          <AppText className="text-center text-lg font-bold" style={[ltrCenterText, { color: success }]}>
            {`✓ ${answer}`}
          </AppText>
        </Animated.View>
      )}
      <View className="gap-3">
        {result === 'right' || isRetyped ? (
          <GoldButton label={t('active_words.next_cta')} onPress={finish} />
        ) : result ? (
          <OutlineButton label={t('active_words.next_cta')} onPress={finish} />
        ) : (
          <>
            <GoldButton label={t('active_words.check_cta')} disabled={typed.trim() === ''} onPress={check} />
            {1 + hints < answer.length - 1 && (
              <HintButton
                onPress={() => {
                  haptics.select();
                  // The mask gets 1 + hints, and the button stays while that is below the answer's
                  // length minus one. With five characters the mask gets 1, 2, 3 and then 4, so
                  // the button disappears after the third press.
                  setHints(hints + 1);
                }}
              />
            )}
            <OutlineButton label={t('active_words.i_dont_know')} onPress={reveal} />
          </>
        )}
      </View>
    </View>
  );
}

function Question({ translation }: { translation: string }) {
  const { t } = useTranslation();
  const { textMuted, textSecondary } = useGrammarItemTheme();
  // An empty `main` is shown as a dash so that the question keeps its place, while an empty `rest`
  // takes no room at all.
  const { main, rest } = splitMeaning(translation);
  return (
    <View className="items-center gap-1.5">
      <AppText className="text-center text-sm" style={{ color: textMuted }}>
        {t('active_words.recall_question')}
      </AppText>
      <AppText className="text-center text-[26px] font-bold leading-[40px]" style={scriptCenterTextStyle(main)}>
        {main || '—'}
      </AppText>
      {rest !== '' && (
        <AppText
          numberOfLines={2}
          className="text-center text-sm leading-6"
          style={[scriptCenterTextStyle(rest), { color: textSecondary }]}
        >
          {rest}
        </AppText>
      )}
    </View>
  );
}

/** The line with the word left out, or the gap alone. */
function Gap({ cloze, shown }: { cloze: RecallCloze | null; shown: string }) {
  const { t } = useTranslation();
  const { borderMuted, gold, surface, textMuted } = useGrammarItemTheme();
  // One style for both layouts, so the masked word looks alike with and without a line.
  const gap = { color: gold, fontFamily: 'Inter_700Bold', letterSpacing: 3 };
  if (!cloze) {
    return (
      <AppText className="text-center text-3xl" style={[ltrCenterText, gap]}>
        {shown}
      </AppText>
    );
  }
  // The gap is a Text nested in the sentence's own text, so it wraps with the words around it
  // instead of forming a separate block.
  return (
    <View className="gap-2 rounded-2xl border p-4" style={{ backgroundColor: surface, borderColor: borderMuted }}>
      <View className="flex-row items-center gap-2">
        <Clapperboard size={16} color={textMuted} />
        <AppText className="text-xs" style={{ color: textMuted }}>
          {t('active_words.recall_line_label')}
        </AppText>
      </View>
      <AppText className="text-[17px] leading-7" style={enContentText}>
        {cloze.before}
        <Text style={gap}>{shown}</Text>
        {cloze.after}
      </AppText>
    </View>
  );
}

function HintButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { gold } = useGrammarItemTheme();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="min-h-11 flex-row items-center justify-center gap-2 active:opacity-60"
    >
      <Lightbulb size={18} color={gold} />
      <AppText className="text-[15px] font-semibold" style={{ color: gold }}>
        {t('active_words.hint_cta')}
      </AppText>
    </Pressable>
  );
}
