import type { QueryClient } from '@tanstack/react-query';
import type { PathsHome, PathStreak } from '@/api/shapes/paths';
import { logger } from '@/core/logger';
import { createQueue } from '@/core/queue';
import { useAuthStore } from '@/core/session/authStore';
import { currentLearner } from '@/core/sync/flight';
import { pathKeys } from '@/path/data/pathCache';
import { useWaitingSteps } from '@/path/data/waitingSteps';
import { hasWaitingStudy } from '@/path/data/waitingStudy';
import { isPathFinished } from '@/path/model/finished';
import { homeWithSteps } from '@/path/model/waitingSteps';
import { onAppStateChange } from '@/platform/appState';
import {
  applyLocalCompletion,
  applyServerCompletion,
  mergeServerSnapshot,
  snapshotBelongsElsewhere,
  snapshotFromServer,
} from '../model/snapshotChanges';
import { tehranDayIso, usableClockOffset } from '../model/tehranDay';
import type { WidgetSnapshot, WidgetTarget } from '../model/widgetRecords';
import { clearWidgetSnapshot, readWidgetSnapshot, writeWidgetSnapshot } from './widgetStore';

/** Keeps the widget in step with what the app learns of the streak; returns the stop function. */
export function startWidgetSync(queryClient: QueryClient): () => void {
  const homeKey = JSON.stringify(pathKeys.home());
  const stopReplies = queryClient.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success' || event.action.manual) return;
    const key = JSON.stringify(event.query.queryKey);
    if (key === homeKey) return onHome(queryClient);
    const challenge = homeIn(queryClient)?.activeChallenge;
    if (challenge && key === JSON.stringify(pathKeys.challenge(challenge.id))) onPath(queryClient);
  });
  const stopSteps = useWaitingSteps.subscribe(() => onPath(queryClient));
  const stopSession = useAuthStore.subscribe((next, previous) => {
    const isSettled = next.hasBootstrapped && !previous.hasBootstrapped;
    if (isSettled || (next.hasBootstrapped && next.user?.id !== previous.user?.id)) void reconcileAccount();
  });
  const stopAppState = onAppStateChange((state) => {
    if (state === 'active' || state === 'background') void refresh();
  });
  if (useAuthStore.getState().hasBootstrapped) void reconcileAccount();
  void refresh();
  return () => {
    stopReplies();
    stopSteps();
    stopSession();
    stopAppState();
  };
}

/** The backend has just counted a mission. */
export const widgetOnMissionCompleted = (streak: PathStreak): Promise<void> =>
  update('completion', (stored) => {
    const now = serverNowFrom(stored);
    return applyServerCompletion(stored, streak, tehranDayIso(now), now);
  });

/** Today's mission is done, although the backend does not know of it yet. */
export const widgetOnMissionQueuedOffline = (): Promise<void> =>
  update('offline completion', (stored) => {
    const now = serverNowFrom(stored);
    return applyLocalCompletion(stored, tehranDayIso(now), now);
  });

/** The backend's streak after a mission that was uploaded late. */
export const widgetOnAttemptSynced = (streak: PathStreak, completedAt: string): Promise<void> =>
  update('synced completion', (stored) => {
    const doneAt = Date.parse(completedAt) || Date.now();
    const day = tehranDayIso(doneAt + usableClockOffset(stored?.clockOffsetMs));
    return applyServerCompletion(stored, streak, day, serverNowFrom(stored));
  });

const runInQueue = createQueue();

/** One change after the other: each rests on what the one before has stored. */
const queue = (label: string, step: () => Promise<void>): Promise<void> =>
  runInQueue(step).catch((error: unknown) => logger.warn('NokWidget', `${label} failed`, error));

const update = (label: string, change: (stored: WidgetSnapshot | null) => WidgetSnapshot | null): Promise<void> =>
  queue(label, async () => {
    const stored = await readWidgetSnapshot();
    const next = change(stored);
    if (!next || next === stored) return;
    await writeWidgetSnapshot(next);
    await refresh();
  });

/** The streak of a learner who has left is nobody's business. */
function reconcileAccount(): Promise<void> {
  const userId = currentLearner();
  return queue('account', async () => {
    const stored = await readWidgetSnapshot();
    if (!stored || !snapshotBelongsElsewhere(stored.userId, userId)) return;
    await clearWidgetSnapshot();
    await refresh();
  });
}

function onHome(queryClient: QueryClient): void {
  // Before the server has all that was done here, it cannot know how long the streak is.
  if (hasWaitingStudy()) return onPath(queryClient);
  const home = homeIn(queryClient);
  const userId = currentLearner();
  if (!home || !userId) return;
  const serverMs = Date.parse(home.serverNow ?? '');
  const offer = offerOf(queryClient, home);
  void update('home', (stored) => {
    const deviceNowMs = Date.now();
    const isTimed = Number.isFinite(serverMs);
    const clockOffsetMs = isTimed ? serverMs - deviceNowMs : (stored?.clockOffsetMs ?? 0);
    const fresh = snapshotFromServer({
      userId,
      streak: home.streak,
      missionDoneToday: home.missionDoneToday === true,
      ...offer,
      asOfMs: isTimed ? serverMs : deviceNowMs + usableClockOffset(clockOffsetMs),
      clockOffsetMs,
      deviceNowMs,
    });
    return mergeServerSnapshot(stored, fresh);
  });
}

/** The challenge's own page tells whether the learner is still in it, and a step that waits for its upload is done. */
function onPath(queryClient: QueryClient): void {
  const home = homeIn(queryClient);
  const userId = currentLearner();
  if (!home) return;
  const offer = offerOf(queryClient, home);
  void update('tap target', (stored) => {
    const next = stored && { ...stored, ...offer };
    return stored?.userId !== userId || JSON.stringify(next) === JSON.stringify(stored) ? stored : next;
  });
}

/** What is left on the path, as the app shows it. */
function offerOf(queryClient: QueryClient, told: PathsHome): Pick<WidgetSnapshot, 'hasChallenge' | 'target'> {
  const { steps, today } = useWaitingSteps.getState();
  const home = homeWithSteps(told, steps, today);
  const hasChallenge = home.activeChallenge !== null && !isPathFinished(home);
  return { hasChallenge, target: tapTarget(queryClient, home) };
}

function tapTarget(queryClient: QueryClient, home: PathsHome): WidgetTarget | null {
  const challengeId = home.activeChallenge?.id;
  if (!challengeId) return null;
  const challenge = queryClient.getQueryData(pathKeys.challenge(challengeId));
  if (challenge?.data.enrollment?.status !== 'active') return null;
  if (home.todayDay) return { kind: 'day', challengeId, dayIndex: home.todayDay.dayIndex };
  return home.todayNode ? { kind: 'mission', nodeId: home.todayNode.id, challengeId } : null;
}

const homeIn = (queryClient: QueryClient) => queryClient.getQueryData(pathKeys.home())?.data;

const serverNowFrom = (stored: WidgetSnapshot | null) => Date.now() + usableClockOffset(stored?.clockOffsetMs);

/** The drawing is loaded when there is something to draw. */
const refresh = async () => (await import('./drawWidget')).refreshNokWidget();
