import { useGetApiV1ChallengesIdDays, useGetApiV1ChallengesIdDaysDayIndex } from '@/api/paths';
import type { ChallengeDay } from '@/api/shapes/paths';
import { grammarTitle, isGrammarItem } from '@/path/model/dayRules';

/** The grammar lesson that the learner did in the step before, if the device already knows of it. */
export function useYesterdayGrammar(
  challengeId: string | null,
  todayDay: ChallengeDay | null,
): { dayIndex: number; title: string } | null {
  const dayIndex = (todayDay?.dayIndex ?? 0) - 1;
  // Both only follow what other screens have read.
  const { data: list } = useGetApiV1ChallengesIdDays(challengeId ?? '', { query: { enabled: false } });
  const { data: single } = useGetApiV1ChallengesIdDaysDayIndex(challengeId ?? '', dayIndex, {
    query: { enabled: false },
  });
  if (!challengeId || dayIndex < 0) return null;
  const day = list?.data?.days.find((entry: ChallengeDay | null) => entry?.dayIndex === dayIndex) ?? single?.data?.day;
  const lesson = day?.items.find((item) => isGrammarItem(item) && item.completed);
  const title = grammarTitle(lesson?.grammar);
  return title ? { dayIndex, title } : null;
}
