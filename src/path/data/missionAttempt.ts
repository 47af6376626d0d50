import type { QueryClient, QueryKey } from '@tanstack/react-query';
import type { MissionCompletion, PathAttemptQueueItem } from '@/api/shapes/missions';
import { isCanceled, isNetworkError } from '@/core/http/httpError';
import { widgetOnMissionQueuedOffline } from '@/widget/data/widgetSync';
import type { MissionPlace } from '../model/missionFlow';
import { correctOf, type MissionState } from '../model/missionRules';
import { completeAttempt, createNodeAttempt, submitAttemptPre } from './attemptRequests';
import { flushGrammarQueue } from './grammarCompletionQueue';
import { onMissionFinished } from './onMissionFinished';
import { pathAnalytics } from './pathAnalytics';
import { flushWholePathAttemptQueue, handInAttempt } from './pathAttemptQueue';
import { pathKeys } from './pathCache';
import { hasConnection, mapPathErrorToKey } from './pathErrors';
import { usePathMissionStore } from './pathMissionStore';
import { useWaitingSteps } from './waitingSteps';

export type PathErrorKey = ReturnType<typeof mapPathErrorToKey>;

/** Asks the backend for a new try at the mission; "dropped" when the learner has begun another one meanwhile. */
export async function bootAttempt(
  queryClient: QueryClient,
  place: MissionPlace,
): Promise<'begun' | 'dropped' | 'offline' | { refusal: PathErrorKey }> {
  if (!(await hasConnection())) return 'offline';
  // A mission opens with those before it, and some may still wait for their upload.
  await Promise.all([flushWholePathAttemptQueue(), flushGrammarQueue()]);
  const { nodeId, challengeId, dayIndex } = place;
  const clientAttemptId = mission().claimDraftAttemptId(nodeId);
  try {
    const attempt = await createNodeAttempt(nodeId, { clientAttemptId, ...originOf(place) });
    if (mission().draftAttempt?.clientAttemptId !== clientAttemptId) {
      return mission().clientAttemptId === clientAttemptId ? 'begun' : 'dropped';
    }
    mission().beginAttempt({ clientAttemptId, ...place, attempt });
    pathAnalytics.missionStarted({ ...place, isFirstAttempt: !attempt.replayed });
    return 'begun';
  } catch (error) {
    const refusal = mapPathErrorToKey(error);
    if (refusal === 'day_mismatch' && challengeId) {
      const keys: QueryKey[] = [pathKeys.days(challengeId), pathKeys.home()];
      if (dayIndex !== null) keys.push(pathKeys.day(challengeId, dayIndex));
      for (const queryKey of keys) void queryClient.invalidateQueries({ queryKey });
    }
    // It opens with steps that could not be uploaded.
    const isEarly = refusal === 'node_locked' && useWaitingSteps.getState().steps.length > 0;
    return isEarly ? 'offline' : { refusal };
  }
}

/** What became of a set of answers. */
export type AnswersSent =
  | 'sent'
  /** No network: the whole try waits on the device. */
  | 'queued'
  /** No network: the learner sends them again. */
  | 'kept'
  /** The device could not keep them either. */
  | 'unsaved'
  /** Refused when the learner had begun another try, or answered after they had left. */
  | 'dropped'
  /** The backend does not know the try any more. */
  | { restart: PathErrorKey }
  | { refusal: PathErrorKey };

interface Sending {
  queryClient: QueryClient;
  /** When the phase began. */
  since: number;
  /** Runs when the backend has counted the mission. */
  onCounted: () => void;
}

/** Hands in the answers that the learner gave before practice. They end an assessment. */
export async function submitPre(place: MissionPlace, sending: Sending): Promise<AnswersSent> {
  const state = mission();
  const { attemptId, clientAttemptId, nodeType, preAnswers: answers, playCount } = state;
  if (!attemptId || !clientAttemptId) return 'kept';
  const isAssessment = nodeType === 'assessment';
  const isCurrent = () => mission().clientAttemptId === clientAttemptId;
  const body = { answers, playCount, ...(isAssessment && { clientCompletedAt: new Date().toISOString() }) };
  const send = () => submitAttemptPre(attemptId, body, clientAttemptId);
  try {
    const finished = { ...state, clientAttemptId, postAnswers: [], shadowingRecorded: false };
    const result = isAssessment ? await handInAttempt(toQueueItem(place, finished), send) : await send();
    if (!result) return waitForUpload(clientAttemptId);
    if (!isCurrent()) return 'sent';
    mission().applyPreSuccess(result);
    pathAnalytics.missionStepCompleted({
      ...place,
      step: 'pre',
      score: result.score,
      ...correctOf(result.results ?? []),
      playCount,
      durationMs: Date.now() - sending.since,
    });
    if (result.nextStep === 'done' && result.completion) await onMissionFinished(place, result.completion, sending);
    return 'sent';
  } catch (error) {
    if (isNetworkError(error)) {
      if (isAssessment) return 'unsaved';
      if (isCurrent()) mission().markPreRetry();
      return 'kept';
    }
    if (isCanceled(error) || !isCurrent()) return 'dropped';
    const refusal = mapPathErrorToKey(error);
    if (refusal === 'attempt_expired' || refusal === 'attempt_not_found') return { restart: refusal };
    if (refusal !== 'pre_already_submitted') return { refusal };
    // The backend's reply was lost, and with it what comes next, unless it had arrived before.
    if (mission().postQuestions.length === 0) return { restart: refusal };
    mission().setStep('learn');
    return 'sent';
  }
}

/** Hands in the answers that the learner gave after practice, which ends the mission. */
export async function submitComplete(place: MissionPlace, sending: Sending): Promise<AnswersSent> {
  const state = mission();
  const { attemptId, clientAttemptId, postAnswers: answers, shadowingRecorded } = state;
  if (!attemptId || !clientAttemptId) return 'kept';
  const stepDone = { ...place, step: 'post' as const };
  let completion: MissionCompletion | null;
  try {
    const body = { answers, shadowingRecorded, clientCompletedAt: new Date().toISOString() };
    completion = await handInAttempt(toQueueItem(place, { ...state, clientAttemptId }), () =>
      completeAttempt(attemptId, body, clientAttemptId),
    );
  } catch (error) {
    if (isNetworkError(error)) return 'unsaved';
    if (isCanceled(error) || mission().clientAttemptId !== clientAttemptId) return 'dropped';
    const refusal = mapPathErrorToKey(error);
    return refusal === 'attempt_expired' || refusal === 'attempt_not_found' ? { restart: refusal } : { refusal };
  }
  if (!completion) {
    pathAnalytics.missionStepCompleted({ ...stepDone, durationMs: Date.now() - sending.since });
    return waitForUpload(clientAttemptId);
  }
  if (mission().clientAttemptId === clientAttemptId) mission().applyCompletion(completion);
  pathAnalytics.missionStepCompleted({
    ...stepDone,
    score: completion.postScore,
    ...correctOf(completion.postResults ?? []),
    durationMs: Date.now() - sending.since,
  });
  await onMissionFinished(place, completion, sending);
  return 'sent';
}

/** The try as it is when its answers are sent: the learner may begin another one meanwhile. */
function toQueueItem(place: MissionPlace, attempt: MissionState & { clientAttemptId: string }): PathAttemptQueueItem {
  const { clientAttemptId, startedAt, preAnswers, postAnswers, playCount, shadowingRecorded } = attempt;
  const now = new Date().toISOString();
  return {
    clientAttemptId,
    nodeId: place.nodeId,
    ...originOf(place),
    startedAt: startedAt ?? now,
    completedAt: now,
    preAnswers,
    postAnswers,
    playCount,
    shadowingRecorded,
  };
}

function waitForUpload(clientAttemptId: string): 'queued' {
  if (mission().clientAttemptId === clientAttemptId) mission().markPendingSync();
  void widgetOnMissionQueuedOffline();
  return 'queued';
}

const mission = usePathMissionStore.getState;

/** Leaves out what the mission does not belong to. */
const originOf = ({ challengeId, dayIndex }: MissionPlace) => ({
  ...(challengeId && { challengeId }),
  ...(dayIndex !== null && { dayIndex }),
});
