import type { QueryClient, QueryKey } from '@tanstack/react-query';
import type { ReplyKey } from '@/api/bindings';
import type { Data } from '@/api/operations';
import {
  getGetApiV1ChallengesIdDaysDayIndexQueryKey,
  getGetApiV1ChallengesIdDaysQueryKey,
  getGetApiV1ChallengesIdQueryKey,
  getGetApiV1ChallengesIdRoadmapQueryKey,
  getGetApiV1MeXpQueryKey,
  getGetApiV1PathsCatalogQueryKey,
  getGetApiV1PathsHomeQueryKey,
} from '@/api/paths';
import type { ChallengeDayReply } from '@/api/shapes/paths';
import { streakKeys } from '@/catalog/data/feedQueries';
import { tehranDay } from '@/core/text/dates';
import { nokPromptsQueryKey } from '@/mascot/data/nokPromptRequests';
import type { PathLevel } from '../model/pathLevel';
import {
  dayReplyWithSteps,
  daysWithSteps,
  homeWithSteps,
  roadmapWithSteps,
  type WaitingStep,
} from '../model/waitingSteps';

/** Under what the path's replies are cached. A shorter key stands for all that begin with it. */
export const pathKeys = {
  home: getGetApiV1PathsHomeQueryKey,
  catalogAll: () => getGetApiV1PathsCatalogQueryKey(),
  catalog: (level?: PathLevel | '' | null) => getGetApiV1PathsCatalogQueryKey(level ? { level } : undefined),
  challenge: getGetApiV1ChallengesIdQueryKey,
  days: getGetApiV1ChallengesIdDaysQueryKey,
  day: getGetApiV1ChallengesIdDaysDayIndexQueryKey,
  roadmap: getGetApiV1ChallengesIdRoadmapQueryKey,
  xp: () => getGetApiV1MeXpQueryKey(),
};

interface DayPlace {
  challengeId: string;
  dayIndex: number;
}

/** A day as the learner's home tells of it: today's step can be opened before its own request is answered. */
export function dayInHome(
  queryClient: QueryClient,
  { challengeId, dayIndex }: DayPlace,
): Data<ChallengeDayReply> | undefined {
  const { activeChallenge, todayDay } = queryClient.getQueryData(pathKeys.home())?.data ?? {};
  if (!todayDay?.items.length || todayDay.dayIndex !== dayIndex || activeChallenge?.id !== challengeId)
    return undefined;
  const { level, trackMinutes, nodeCount } = activeChallenge;
  if (trackMinutes === null) return undefined;
  const head = { challengeId, level, trackMinutes, currentDayIndex: dayIndex, completed: false, dayCount: nodeCount };
  return { data: { ...head, day: todayDay } };
}

/** The backend has counted a step. It is done in all that was read before; the next answers tell what else follows. */
export function markStepDone(
  queryClient: QueryClient,
  step: WaitingStep,
  { challengeId, dayIndex }: Partial<DayPlace>,
): void {
  const restate = <Told>(key: ReplyKey<Data<Told>>, withSteps: (told: Told, steps: WaitingStep[]) => Told) => {
    const { data: reply, dataUpdatedAt: updatedAt } = queryClient.getQueryState(key) ?? {};
    // The rest of it is no younger for that: what it says of today goes by the day on which it was read.
    if (reply) queryClient.setQueryData(key, { ...reply, data: withSteps(reply.data, [step]) }, { updatedAt });
  };
  restate(pathKeys.home(), (home, steps) => homeWithSteps(home, steps, tehranDay(Date.now())));
  if (!challengeId) return;
  restate(pathKeys.roadmap(challengeId), roadmapWithSteps);
  restate(pathKeys.days(challengeId), daysWithSteps);
  if (dayIndex !== undefined) restate(pathKeys.day(challengeId, dayIndex), dayReplyWithSteps);
}

/** Whatever the learner does on the path counts for their points and their streak, and Nok need not lead them there. */
const learnerKeys = (): QueryKey[] => [...streakKeys(), pathKeys.xp(), nokPromptsQueryKey];

/** After a step of a day, or a mission outside any challenge. */
export async function invalidateAfterComplete(
  queryClient: QueryClient,
  { challengeId, dayIndex }: { challengeId?: string | null; dayIndex?: number | null },
): Promise<void> {
  const keys = learnerKeys();
  if (challengeId) {
    keys.push(...challengeKeys(challengeId));
    // A day that is finished opens the next one.
    if (typeof dayIndex === 'number') {
      keys.push(pathKeys.day(challengeId, dayIndex), pathKeys.day(challengeId, dayIndex + 1));
    }
  }
  await invalidate(queryClient, keys);
}

export const invalidateAfterEnroll = (queryClient: QueryClient, challengeId: string): Promise<void> =>
  invalidate(queryClient, [pathKeys.home(), pathKeys.catalogAll(), pathKeys.days(challengeId)]);

/** After missions that were finished offline have reached the backend. */
export async function invalidateAfterSync(queryClient: QueryClient, challengeIds: Iterable<string>): Promise<void> {
  const ids = [...new Set(challengeIds)];
  const daysBegin = ids.map((id) => `${String(pathKeys.days(id)[0])}/`);
  await Promise.all([
    invalidate(queryClient, [...learnerKeys(), ...ids.flatMap(challengeKeys)]),
    queryClient.invalidateQueries({
      predicate: ({ queryKey: [first] }) =>
        typeof first === 'string' && daysBegin.some((begin) => first.startsWith(begin)),
    }),
  ]);
}

const challengeKeys = (id: string): QueryKey[] => [pathKeys.days(id), pathKeys.challenge(id), pathKeys.roadmap(id)];

async function invalidate(queryClient: QueryClient, keys: QueryKey[]): Promise<void> {
  await Promise.all(keys.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
}
