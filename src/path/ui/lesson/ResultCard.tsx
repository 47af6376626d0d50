/*
 * Shows how a grammar lesson went, joining the server's verdicts with the answers held on the
 * device. Each exercise becomes a row with an answer and a verdict, and the score is counted from
 * those same rows. Between the score and the sentences stands a panel: the reward for an outcome
 * from the server, a note that it is still pending for one that waits, and no panel for a sample.
 */
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import Zap from 'lucide-react-native/icons/zap';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { DayItemCompletion, PathGrammarExercise } from '@/api/shapes/paths';
import { enContentText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { useStepsClosedToday } from '../../data/stepsTodayStore';
import type { LessonOutcome } from '../../data/useLessonSubmission';
import { dayNumber } from '../../model/dayNumber';
import { correctOption, isCorrectAnswer } from '../../model/dayRules';
import { Panel } from './LessonBody';

interface ResultCardProps {
  outcome: LessonOutcome;
  exercises: readonly PathGrammarExercise[];
  /**
   * Keyed by exercise id. A missing key means that the device holds no answer for that exercise.
   */
  answers: ReadonlyMap<number, string>;
  challengeId: string;
  dayIndex: number;
}

/** What the lesson brought: the score, the points, and every sentence as the learner filled it. */
export function ResultCard({ outcome, exercises, answers, challengeId, dayIndex }: ResultCardProps) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary } = usePathTheme();
  // Only a server outcome carries results. With the empty list, the rows below are judged on the
  // device.
  const results = outcome.kind === 'server' ? outcome.completion.results : [];
  const rows = exercises.map((exercise) => {
    // The server's verdict wins where there is one. Since ?? passes over only null and undefined,
    // a verdict of false stands and is not checked again on the device. Without a verdict, an
    // unanswered exercise counts as wrong.
    const judged = results.find(({ exerciseId }) => exerciseId === exercise.id);
    // The learner's own pick comes first, then the answer the server has on record, which fills in
    // for exercises the device knows nothing about.
    const answer = answers.get(exercise.id) ?? judged?.answerEn ?? null;
    return { exercise, answer, isRight: judged?.correct ?? (answer !== null && isCorrectAnswer(exercise, answer)) };
  });
  // With eight rows of which seven are right, the score reads 7 of 8. With no exercises the score
  // line is left out.
  const correct = rows.filter(({ isRight }) => isRight).length;
  return (
    <View className="gap-4">
      <View className="gap-1">
        <AppText
          accessibilityRole="header"
          className="text-center text-[26px] font-extrabold"
          style={{ color: textPrimary }}
        >
          {t('path.grammar.resultTitle')}
        </AppText>
        {rows.length > 0 && (
          <AppText className="text-center text-[16px] font-semibold" style={{ color: textSecondary }}>
            {t('path.grammar.resultScore', { correct, total: rows.length })}
          </AppText>
        )}
      </View>
      {outcome.kind !== 'sample' && (
        <Panel>
          {outcome.kind === 'server' ? (
            <Reward completion={outcome.completion} {...{ challengeId, dayIndex }} />
          ) : (
            <AppText className="text-[14px] leading-6" style={{ color: textSecondary }}>
              {t('path.grammar.pending')}
            </AppText>
          )}
        </Panel>
      )}
      {rows.map((row) => (
        <AnswerRow key={row.exercise.id} {...row} />
      ))}
    </View>
  );
}

/**
 * Tells what the server granted. The title of the finished day appears only if this step closed
 * the day, while the points line is shown in either case.
 */
function Reward({
  completion,
  challengeId,
  dayIndex,
}: {
  completion: DayItemCompletion;
  challengeId: string;
  dayIndex: number;
}) {
  const { t } = useTranslation();
  const { gold, textPrimary, textSecondary, textMuted } = usePathTheme();
  // This count comes from a store on the device, not from the completion. It is shown only from 2
  // upwards and only with a finished day, since a single step adds nothing to the title above it.
  const stepsToday = useStepsClosedToday(challengeId);
  // A step that was done before, or a later attempt, gets the "already completed" text in place of
  // the total points.
  const { dayCompleted, alreadyCompleted, isFirstAttempt, xpAwarded, xpTotal } = completion;
  // An award of 0 is still shown, but muted and with an unfilled bolt, so it does not look like a
  // gain.
  const xpColor = xpAwarded > 0 ? gold : textMuted;
  return (
    <>
      {dayCompleted && (
        <AppText className="text-[17px] font-extrabold" style={{ color: textPrimary }}>
          {t('path.dayResult.completeTitle', { day: dayNumber(dayIndex) })}
        </AppText>
      )}
      {dayCompleted && stepsToday > 1 && (
        <AppText className="text-[14px] font-semibold" style={{ color: textPrimary }}>
          {t('path.day.stepsToday', { count: stepsToday })}
        </AppText>
      )}
      <View className="flex-row items-center gap-2">
        <Zap size={18} color={xpColor} fill={xpAwarded > 0 ? xpColor : 'none'} />
        <AppText className="text-[17px] font-extrabold" style={{ color: xpColor }}>
          {t('path.xp.awarded', { value: xpAwarded })}
        </AppText>
      </View>
      <AppText className="text-[13px] leading-5" style={{ color: textSecondary }}>
        {alreadyCompleted || !isFirstAttempt
          ? t('path.grammar.alreadyCompleted')
          : t('path.xp.total', { value: xpTotal })}
      </AppText>
    </>
  );
}

/**
 * Puts the learner's answer into the gap, even a wrong one: "She ___ home" with "went" becomes
 * "She went home". The replacement is a function so that a "$" in an answer is taken literally,
 * and only the first gap is filled. Without an answer the gap stays visible. The row is fixed to
 * left-to-right because the sentence is English, whatever the direction of the app.
 */
function AnswerRow({
  exercise,
  answer,
  isRight,
}: {
  exercise: PathGrammarExercise;
  answer: string | null;
  isRight: boolean;
}) {
  const { t } = useTranslation();
  const { nodeDone, wrong, textPrimary, textSecondary } = usePathTheme();
  // Can be null, and then a wrong row shows no correction.
  const rightAnswer = correctOption(exercise);
  const Mark = isRight ? Check : X;
  return (
    <View className="flex-row gap-3" style={{ direction: 'ltr' }}>
      <Mark
        size={18}
        strokeWidth={3}
        color={isRight ? nodeDone : wrong}
        aria-label={t(isRight ? 'path.grammar.rightLabel' : 'path.grammar.wrongLabel')}
      />
      <View className="flex-1 gap-1">
        <AppText className="text-[15px] leading-6" style={[enContentText, { color: textPrimary }]}>
          {answer === null ? exercise.promptEn : exercise.promptEn.replace('___', () => answer)}
        </AppText>
        {!isRight && rightAnswer !== null && (
          <AppText className="text-[13px]" style={{ color: textSecondary }}>
            {t('path.grammar.rightAnswer', { answer: rightAnswer })}
          </AppText>
        )}
      </View>
    </View>
  );
}
