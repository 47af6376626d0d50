import type { QueryClient } from '@tanstack/react-query';
import type { Href } from 'expo-router';
import {
  getGetApiV1PathsHomeQueryOptions,
  getGetApiV1PathsHomeQueryKey,
  postApiV1ChallengesIdStart,
} from '@/api/paths';
import { profileChanges } from '@/account/data/profileChanges';
import { changeUser } from '@/core/session/authSession';
import { refreshSession } from '@/core/session/refreshSession';
import { pathMissionHref, pathRoadmapHref, PATH_TAB_HREF } from '../model/pathHrefs';
import type { PathLevel } from '../model/pathLevel';
import { pathAnalytics } from './pathAnalytics';
import { invalidateAfterEnroll } from './pathCache';
import { usePathPrefsStore } from './pathPrefsStore';

let latestLevel: PathLevel | null = null;

/** Stores the learner's level; it fails as the request does. */
export async function saveLevel(queryClient: QueryClient, cefrLevel: PathLevel): Promise<void> {
  latestLevel = cefrLevel;
  const isThere = await profileChanges.send({ cefrLevel });
  // While it is still on its way it counts here already: nobody is asked for it again.
  if (cefrLevel === latestLevel) changeUser({ cefrLevel });
  if (!isThere) return;
  // Nobody waits for it: the answer can be long in coming.
  void refreshSession();
  await queryClient.invalidateQueries({ queryKey: getGetApiV1PathsHomeQueryKey() });
}

interface OnboardingResult {
  level: PathLevel;
  /** The challenge that the learner comes from. */
  challengeId?: string;
  /** They are enrolled in it already. */
  isEnrolled: boolean;
}

/** Stores the level, starts the challenge where that is left to do, and tells where the learner goes on. */
export async function finishPathOnboarding(
  queryClient: QueryClient,
  { level, challengeId, isEnrolled }: OnboardingResult,
): Promise<Href> {
  await saveLevel(queryClient, level);
  const start = async (id: string, startLevel: string) => {
    try {
      await postApiV1ChallengesIdStart(id);
    } finally {
      // Also where only the answer was lost.
      void invalidateAfterEnroll(queryClient, id);
    }
    pathAnalytics.challengeStarted({ challengeId: id, level: startLevel, source: 'onboarding' });
  };
  const end = (href: Href) => {
    usePathPrefsStore.getState().setHasCompletedPathOnboarding(true);
    return href;
  };
  if (challengeId) {
    if (!isEnrolled) await start(challengeId, level);
    return end(pathRoadmapHref(challengeId));
  }
  const { data: home } = await queryClient.fetchQuery(getGetApiV1PathsHomeQueryOptions());
  const { todayDay, todayNode, activeChallenge } = home;
  if (todayDay || !activeChallenge || !todayNode) return end(PATH_TAB_HREF);
  await start(activeChallenge.id, activeChallenge.level);
  return end(pathMissionHref({ nodeId: todayNode.id, challengeId: activeChallenge.id }));
}
