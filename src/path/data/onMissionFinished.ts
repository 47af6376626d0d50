/*
 * Carries out the effects of a counted mission: widget, analytics, cache, the caller's callback
 * and the notification prompt. submitPre and submitComplete call it after the store has taken in
 * the backend's reply, because the results before practice are read from there.
 */
import type { QueryClient } from '@tanstack/react-query';
import type { MissionCompletion } from '@/api/shapes/missions';
import { ensureNotificationPermissions } from '@/notifications/data/permission';
import { useAppStore } from '@/shell/preferences/appStore';
import { widgetOnMissionCompleted } from '@/widget/data/widgetSync';
import type { MissionPlace } from '../model/missionFlow';
import { correctOf, growthDelta } from '../model/missionRules';
import { pathAnalytics } from './pathAnalytics';
import { invalidateAfterComplete } from './pathCache';
import { usePathMissionStore } from './pathMissionStore';
import { usePathPrefsStore } from './pathPrefsStore';

/** What follows when the backend has counted a mission. It runs to its end also when the learner has left the screen. */
export async function onMissionFinished(
  place: MissionPlace,
  completion: MissionCompletion,
  { queryClient, onCounted }: { queryClient: QueryClient; onCounted: () => void },
): Promise<void> {
  const { challengeId, dayIndex } = place;
  const { streak, trend, preScore, postScore } = completion;
  void widgetOnMissionCompleted(streak);

  const { preResults, hintBudget, nodeType } = usePathMissionStore.getState();
  const before = correctOf(preResults);
  // An assessment has no second part, so its counts are reported as null and not as 0 of 0.
  const after = nodeType === 'assessment' ? null : correctOf(completion.postResults ?? []);
  pathAnalytics.missionCompleted({
    ...place,
    preScore,
    postScore,
    streakAfter: streak.currentCount,
    preCorrect: before.correct,
    preTotal: before.total,
    postCorrect: after?.correct ?? null,
    postTotal: after?.total ?? null,
    hintsUsed: hintBudget?.used ?? 0,
  });
  if (streak.freezeConsumed) pathAnalytics.streakFreezeUsed({ streak: streak.currentCount });
  if (completion.challengeCompleted) {
    pathAnalytics.challengeCompleted({ challengeId, growthDelta: growthDelta(trend) });
  }

  // Not awaited, so onCounted() runs without waiting for fresh data.
  void invalidateAfterComplete(queryClient, { challengeId, dayIndex });
  onCounted();

  const preferences = useAppStore.getState();
  if (!preferences.hasSeenNotificationPermissionPrompt) {
    // Set before asking, so a mission that finishes while the prompt is open does not ask again.
    preferences.setHasSeenNotificationPermissionPrompt(true);
    // A failure here must not keep the onboarding from being marked as completed below.
    await ensureNotificationPermissions().catch(() => false);
  }
  usePathPrefsStore.getState().setHasCompletedPathOnboarding(true);
}
