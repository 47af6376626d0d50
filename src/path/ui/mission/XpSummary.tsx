/*
 * Draws the result card of a finished mission from a single completion object: correct answers out
 * of the questions, points earned, and a last line that gives either the total or a note about a
 * replay. When a step was closed and the caller wants it celebrated, a block on top names the step
 * and may tell how many were closed today. The card keeps no state of its own; its figures come in
 * through props, while the block reads today's count from the stores.
 */
import Zap from 'lucide-react-native/icons/zap';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { MissionCompletion } from '@/api/shapes/missions';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { usePathMissionStore } from '../../data/pathMissionStore';
import { useStepsClosedToday } from '../../data/stepsTodayStore';
import { dayNumber } from '../../model/dayNumber';
import { PathGlass } from '../kit/PathGlass';

interface XpSummaryProps {
  completion: MissionCompletion;
  /** The step that the mission was opened from. */
  dayIndex: number | null;
  /** Tells also that the step is finished. */
  celebrate: boolean;
}

/** The points of a mission. */
export function XpSummary({ completion, dayIndex, celebrate }: XpSummaryProps) {
  const { t } = useTranslation();
  const { gold, textMuted, textPrimary, textSecondary } = usePathTheme();
  const { correctAnswers, questionCount, xpAwarded, xpTotal, isFirstAttempt, dayCompleted } = completion;
  // Both conditions must hold: a repeat that still earned points looks like a normal result, and
  // so does an unreplayed first try with 0 points. A replay gets an unfilled icon, muted points
  // and the replay note in place of the total.
  const isReplay = xpAwarded === 0 && (completion.replayed || !isFirstAttempt);
  // The block on top needs a non-null dayIndex prop even when the completion names a step itself.
  // Once it is shown, completedDayIndex wins over the prop.
  return (
    <PathGlass style={styles.card}>
      {celebrate && dayCompleted && dayIndex !== null && (
        <StepDone dayIndex={completion.completedDayIndex ?? dayIndex} />
      )}
      <View style={styles.row}>
        <AppText className="shrink text-[14px] font-semibold" style={{ color: textPrimary }}>
          {t('path.xp.correct', { correct: correctAnswers, total: questionCount })}
        </AppText>
        <View style={styles.points}>
          <Zap size={16} color={gold} fill={isReplay ? 'none' : gold} />
          <AppText className="text-[16px] font-extrabold" style={{ color: isReplay ? textMuted : gold }}>
            {t('path.xp.awarded', { value: xpAwarded })}
          </AppText>
        </View>
      </View>
      <AppText className="text-[12px]" style={{ color: textSecondary }}>
        {isReplay ? t('path.xp.replay') : t('path.xp.total', { value: xpTotal })}
      </AppText>
    </PathGlass>
  );
}

function StepDone({ dayIndex }: { dayIndex: number }) {
  const { t } = useTranslation();
  const { gold, nodeDone, textSecondary } = usePathTheme();
  // Selecting challengeId alone keeps other changes in the mission store from redrawing this
  // block. The count appears from 2 upwards.
  const stepsToday = useStepsClosedToday(usePathMissionStore((state) => state.challengeId));
  return (
    <View style={styles.stepDone}>
      <AppText className="text-[18px] font-extrabold" style={{ color: nodeDone }}>
        {t('path.dayResult.completeTitle', { day: dayNumber(dayIndex) })}
      </AppText>
      <AppText className="text-[12px]" style={{ color: textSecondary }}>
        {t('path.xp.dayBonus')}
      </AppText>
      {stepsToday > 1 && (
        <AppText className="text-[13px] font-bold" style={{ color: gold }}>
          {t('path.day.stepsToday', { count: stepsToday })}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, padding: 14, borderRadius: 18 },
  stepDone: { gap: 2 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  points: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
