/*
 * Lists the answered questions, each with its verdict, the chosen answer, the right one if it was
 * missed, and an explanation if there is one. Results set the order and the number of rows;
 * questions only supply the texts, looked up by id. Each row fades in and rises by itself, delayed
 * by its place in the list.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import type { MissionQuestion, MissionQuestionResult } from '@/api/shapes/missions';
import { enContentText, scriptContentTextStyle } from '@/core/text/textStyles';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';

interface PathQuestionReviewProps {
  results: readonly MissionQuestionResult[];
  questions: readonly MissionQuestion[];
}

/** What the learner answered, and what was right. */
export function PathQuestionReview({ results, questions }: PathQuestionReviewProps) {
  // Indexing once spares a search through the questions for each row. If two questions shared an
  // id, the later would win; a result without a question still gets its row, with badge and
  // explanation but no prompt or answers.
  const byId = new Map(questions.map((question) => [question.id, question]));
  return (
    <View style={styles.list}>
      {results.map((result, place) => (
        <ReviewRow key={result.questionId} result={result} question={byId.get(result.questionId)} place={place} />
      ))}
    </View>
  );
}

interface ReviewRowProps {
  result: MissionQuestionResult;
  question?: MissionQuestion;
  place: number;
}

function ReviewRow({ result, question, place }: ReviewRowProps) {
  const { t } = useTranslation();
  const theme = usePathTheme();
  const entrance = useEntrance(place);
  const { isCorrect, selectedOptionId, correctOptionId, explanation } = result;
  const verdict = isCorrect ? theme.nodeDone : theme.wrong;
  // Results carry option ids only, so the wording comes from the question. An unknown id or a
  // missing question gives undefined, and the line that would show it is left out.
  const textOf = (optionId: string) => question?.options.find(({ id }) => id === optionId)?.text;
  const chosen = textOf(selectedOptionId);
  // Looked up only for a wrong answer, since after a right one it would repeat the text of the
  // chosen line.
  const correct = isCorrect ? undefined : textOf(correctOptionId);
  return (
    <Animated.View style={[styles.row, { backgroundColor: theme.glassFill, borderColor: theme.glassBorder }, entrance]}>
      <View style={[styles.badge, { backgroundColor: verdict }]}>
        {isCorrect ? (
          <Check size={11} strokeWidth={3.2} color={theme.onNodeDone} />
        ) : (
          <X size={11} strokeWidth={3.2} color="#FFFFFF" />
        )}
      </View>
      <View style={styles.body}>
        {question?.prompt ? (
          <AppText className="text-[12.5px] leading-[18px]" style={[enContentText, { color: theme.textSecondary }]}>
            {question.prompt}
          </AppText>
        ) : null}
        {chosen ? <AnswerLine label={t('path.yourAnswer')} text={chosen} color={verdict} /> : null}
        {correct ? <AnswerLine label={t('path.correctAnswer')} text={correct} color={theme.nodeDone} /> : null}
        {explanation ? (
          <View style={[styles.explanation, { borderTopColor: theme.borderMuted }]}>
            <AppText
              className="text-[11.5px] leading-[18px]"
              style={[scriptContentTextStyle(explanation), { color: theme.textMuted }]}
            >
              {explanation}
            </AppText>
          </View>
        ) : null}
      </View>
    </Animated.View>
  );
}

/**
 * The label keeps its width and the answer shrinks, so a long answer wraps beside the label
 * instead of squeezing it.
 */
function AnswerLine({ label, text, color }: { label: string; text: string; color: string }) {
  const { textMuted } = usePathTheme();
  return (
    <View style={styles.answer}>
      <AppText className="shrink-0 text-[11.5px]" style={{ color: textMuted }}>
        {label}
      </AppText>
      <AppText className="shrink text-[11.5px] font-bold leading-[17px]" style={[enContentText, { color }]}>
        {text}
      </AppText>
    </View>
  );
}

/** The rows rise one after another. */
function useEntrance(place: number) {
  const isReduced = useReducedMotion();
  // With reduced motion the value starts at its end, so the animation below runs from 1 to 1 and
  // nothing moves.
  const progress = useSharedValue(isReduced ? 1 : 0);
  useEffect(() => {
    // Each place waits 70 ms longer than the one before: the first row starts at once, the fourth
    // after 210 ms and is done at 490 ms. As the effect depends on `place`, a row that moves in
    // the list sets its animation again, but from wherever the value stands.
    progress.set(withDelay(place * 70, withTiming(1, { duration: 280, easing: Easing.out(Easing.cubic) })));
  }, [progress, place]);
  // At 0 the row is transparent and 10 points low, at 0.5 it is half visible and 5 points low, at
  // 1 it is in place.
  return useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ translateY: (1 - progress.get()) * 10 }],
  }));
}

const styles = StyleSheet.create({
  list: { gap: 8 },
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 11,
    borderRadius: 14,
    borderWidth: 1,
  },
  badge: { width: 22, height: 22, marginTop: 1, borderRadius: 11, alignItems: 'center', justifyContent: 'center' },
  body: { flex: 1, minWidth: 0, gap: 5 },
  answer: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  explanation: { marginTop: 1, paddingTop: 6, borderTopWidth: 1 },
});
