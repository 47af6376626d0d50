import { type QueryClient, useInfiniteQuery, useMutation, useQueryClient } from '@tanstack/react-query';
import {
  getApiV1MeXp,
  getGetApiV1PathsHomeQueryOptions,
  postApiV1PathsEnroll,
  useGetApiV1ChallengesId,
  useGetApiV1ChallengesIdDays,
  useGetApiV1ChallengesIdDaysDayIndex,
  useGetApiV1ChallengesIdRoadmap,
  useGetApiV1PathsCatalog,
} from '@/api/paths';
import type { ChallengeDay, PathEnrollRequest } from '@/api/shapes/paths';
import { isIncomplete, isNetworkError } from '@/core/http/httpError';
import { withTimeout } from '@/core/withTimeout';
import { grammarTitle, isGrammarItem } from '../model/dayRules';
import type { PathLevel } from '../model/pathLevel';
import { dayReplyWithSteps, daysWithSteps, roadmapWithSteps } from '../model/waitingSteps';
import { dayInHome, invalidateAfterEnroll, pathKeys } from './pathCache';
import { useReadsPath } from './pathFixtures';
import { useWaitingSteps } from './waitingSteps';

// The path's reads run for signed-in learners only, and give what the reply carries.

const FRESH_MS = 30_000;
const RARELY_CHANGED_FRESH_MS = 60_000;
const XP_PAGE_SIZE = 20;

/** All paths, or those of one level. */
export const usePathCatalog = (level?: PathLevel | '' | null, { enabled = true } = {}) =>
  useGetApiV1PathsCatalog(level ? { level } : undefined, {
    query: {
      enabled: useReadsPath() && enabled,
      staleTime: RARELY_CHANGED_FRESH_MS,
      select: ({ data }) => data,
    },
  });

export const useChallengeDetail = (challengeId?: string | null) =>
  useGetApiV1ChallengesId(challengeId ?? '', {
    query: {
      enabled: useReadsPath() && Boolean(challengeId),
      staleTime: RARELY_CHANGED_FRESH_MS,
      select: ({ data }) => data,
    },
  });

export function useChallengeDays(challengeId?: string | null, { enabled = true } = {}) {
  const { steps } = useWaitingSteps();
  return useGetApiV1ChallengesIdDays(challengeId ?? '', {
    query: {
      enabled: useReadsPath() && Boolean(challengeId) && enabled,
      staleTime: FRESH_MS,
      select: ({ data }) => daysWithSteps(data, steps),
    },
  });
}

/** The missions of a challenge that has no days. */
export function useRoadmap(challengeId: string, { enabled = true, staleTime = FRESH_MS } = {}) {
  const { steps } = useWaitingSteps();
  return useGetApiV1ChallengesIdRoadmap(challengeId, {
    query: {
      enabled: challengeId !== '' && enabled,
      staleTime,
      select: ({ data }) => roadmapWithSteps(data, steps),
    },
  });
}

/** One day, with the head of its challenge. Days count from 0. */
export function useChallengeDay(challengeId?: string | null, dayIndex?: number | null, { enabled = true } = {}) {
  const queryClient = useQueryClient();
  const { steps } = useWaitingSteps();
  const place = { challengeId: challengeId ?? '', dayIndex: dayIndex ?? -1 };
  return useGetApiV1ChallengesIdDaysDayIndex(place.challengeId, place.dayIndex, {
    query: {
      enabled: useReadsPath() && Boolean(challengeId) && place.dayIndex >= 0 && enabled,
      staleTime: FRESH_MS,
      initialData: () => dayInHome(queryClient, place),
      initialDataUpdatedAt: 0,
      select: ({ data }) => dayReplyWithSteps(data, steps),
    },
  });
}

/** The history of the learner's points, page by page. */
export const useMyXp = () =>
  useInfiniteQuery({
    queryKey: [...pathKeys.xp(), 'infinite'],
    queryFn: ({ pageParam, signal }) => getApiV1MeXp({ page: pageParam, limit: XP_PAGE_SIZE }, signal),
    initialPageParam: 1,
    getNextPageParam: ({ data }) => (data.page < data.totalPages ? data.page + 1 : undefined),
    enabled: useReadsPath(),
    staleTime: FRESH_MS,
  });

interface Enrolment extends PathEnrollRequest {
  /** The plan's own, where the plan names it. */
  challengeId?: string | null;
}

/** Enters a path with one of its plans, and gives the id of the challenge, which is the learner's active one then. */
export function useEnrollPath() {
  const queryClient = useQueryClient();
  return useMutation({
    async mutationFn({ challengeId: known = null, ...enrolment }: Enrolment): Promise<string | null> {
      let challengeId: string | null;
      try {
        const { data: detail } = await postApiV1PathsEnroll(enrolment);
        if (detail) queryClient.setQueryData(pathKeys.challenge(detail.challenge.id), { data: detail });
        challengeId = detail?.challenge.id ?? known;
      } catch (error) {
        const wasAnswered = !isNetworkError(error) && !isIncomplete(error);
        challengeId = wasAnswered ? null : await findEntered(queryClient, enrolment);
        if (!challengeId) throw error;
      }
      if (challengeId) void invalidateAfterEnroll(queryClient, challengeId);
      return challengeId;
    },
  });
}

/** How long a learner who got no answer goes on waiting. */
const LOOK_MS = 5_000;

/** Perhaps only the answer was lost, and the learner is in the challenge: their home tells. */
async function findEntered(queryClient: QueryClient, enrolment: PathEnrollRequest): Promise<string | null> {
  await queryClient.cancelQueries({ queryKey: pathKeys.home() }); // what was asked before tells nothing
  const look = queryClient.fetchQuery(getGetApiV1PathsHomeQueryOptions({ query: { staleTime: 0 } }));
  const home = await withTimeout(look, LOOK_MS).catch(() => undefined);
  const challenge = home?.data.activeChallenge;
  const isEntered = challenge?.pathKey === enrolment.pathKey && challenge.trackMinutes === enrolment.trackMinutes;
  if (!isEntered) return null;
  void queryClient.invalidateQueries({ queryKey: pathKeys.challenge(challenge.id) });
  return challenge.id;
}

/** The grammar lesson that the learner did in the step before, if the device already knows of it. */
export function useYesterdayGrammar(
  challengeId: string | null,
  todayDay: ChallengeDay | null,
): { dayIndex: number; title: string } | null {
  const dayIndex = (todayDay?.dayIndex ?? 0) - 1;
  // Both only follow what other screens have read.
  const { data: list } = useChallengeDays(challengeId, { enabled: false });
  const { data: single } = useChallengeDay(challengeId, dayIndex, { enabled: false });
  if (!challengeId || dayIndex < 0) return null;
  const day = list?.days.find((entry) => entry.dayIndex === dayIndex) ?? single?.day;
  const lesson = day?.items.find((item) => isGrammarItem(item) && item.completed);
  const title = grammarTitle(lesson?.grammar);
  return title ? { dayIndex, title } : null;
}
