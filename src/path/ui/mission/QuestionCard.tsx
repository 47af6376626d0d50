/*
 * Shows a question with its counter and its options as one radio group. The card holds no choice
 * itself: a press reports the option's id through `onSelect`, and the mark moves only when the
 * parent passes that id back as `selectedId`. The sending flag disables all options together.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { MissionQuestion } from '@/api/shapes/missions';
import { scriptContentTextStyle } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import { answerLetter, PathAnswerOption } from '../kit/PathAnswerOption';

interface QuestionCardProps {
  question: MissionQuestion;
  /** Its place in the set, from 0. */
  index: number;
  total: number;
  selectedId: string | null;
  /** Ruled out by Nok. */
  eliminatedId?: string | null;
  /** Before practice the learner only guesses. */
  isGuess?: boolean;
  isSending: boolean;
  onSelect: (optionId: string) => void;
}

/** One question about the clip. */
export function QuestionCard(props: QuestionCardProps) {
  const { question, index, total, selectedId, eliminatedId = null, isGuess = false, isSending, onSelect } = props;
  const { t } = useTranslation();
  const { textMuted, textPrimary } = useGrammarItemTheme();
  // Counts from 1 for the reader: index 0 of 3 is shown as 1 of 3. The `place` inside the option
  // loop is another variable, the option's position from 0, which also gives its letter.
  const place = { current: index + 1, total, latinDigits: true };
  // Selected and eliminated are compared separately, so an option can be both. A null id matches
  // no option, which leaves all idle or none ruled out.
  return (
    <View accessibilityRole="radiogroup" style={styles.card}>
      <AppText className="text-[12px]" style={[styles.counter, { color: textMuted }]}>
        {t(isGuess ? 'path.noka.guessCounter' : 'path.questionCounter', place)}
      </AppText>
      <AppText
        className="text-[16.5px] font-bold leading-[23px]"
        style={[scriptContentTextStyle(question.prompt), { color: textPrimary }]}
      >
        {question.prompt}
      </AppText>
      <View style={styles.space} />
      {question.options.map(({ id, text }, place) => (
        <PathAnswerOption
          key={id}
          letter={answerLetter(place)}
          text={text}
          index={place}
          state={id === selectedId ? 'selected' : 'idle'}
          disabled={isSending}
          eliminated={id === eliminatedId}
          eliminatedLabel={t('path.hint.eliminatedA11y')}
          onPress={() => onSelect(id)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  counter: { direction: 'ltr', textAlign: 'right', marginBottom: 2 },
  space: { height: 4 },
});
