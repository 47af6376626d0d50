/*
 * Holds the single mission that a learner has under way and stores its fields on the device. A try
 * gets its name from `claimDraftAttemptId`, starts with `beginAttempt`, and moves on with
 * `applyPreSuccess`. It ends with `applyCompletion`, or with `markPendingSync` and later
 * `clearPendingSync` when the backend could not be reached. The rules for steps, staleness and
 * charge come from the mission model, and this store only applies their results. Code that may run
 * early has to await `missionRecord.loaded`, or it sees the initial state instead of the stored
 * one.
 */
import { create } from 'zustand';
import { readReply } from '@/api/readReply';
import type {
  MissionAnswer,
  MissionAttempt,
  MissionCompletion,
  MissionHint,
  MissionPreResult,
} from '@/api/shapes/missions';
import { logger } from '@/core/logger';
import { persistFields } from '@/core/persistFields';
import { randomUuid } from '@/platform/uuid';
import {
  chargeAfterHint,
  chargeAfterPractice,
  INITIAL_MISSION_STATE,
  isMissionStale,
  mergeHint,
  MISSION_STEPS,
  nextStepAfterPre,
  type MissionState,
  type MissionStep,
  type PracticeKind,
} from '../model/missionRules';
import { countStepToday } from './stepsTodayStore';

interface PathMissionStore extends MissionState {
  /** The name of a try that the backend has yet to create. Another request for it carries the same name. */
  draftAttempt: { nodeId: string; clientAttemptId: string } | null;
  reset(): void;
  claimDraftAttemptId(nodeId: string): string;
  clearDraftAttempt(): void;
  /** Drops a try of more than a day ago, and tells whether it did. */
  abandonIfStale(): boolean;
  beginAttempt(
    begun: Pick<PathMissionStore, 'clientAttemptId' | 'nodeId' | 'challengeId'> & {
      dayIndex?: number | null;
      attempt: MissionAttempt;
    },
  ): void;
  setStep(step: MissionStep): void;
  incrementPlayCount(): void;
  setPreAnswers(answers: MissionAnswer[]): void;
  setPostAnswers(answers: MissionAnswer[]): void;
  setShadowingRecorded(recorded: boolean): void;
  applyPreSuccess(result: MissionPreResult): void;
  markPreRetry(): void;
  applyCompletion(completion: MissionCompletion): void;
  markPendingSync(): void;
  applyHint(hint: MissionHint): void;
  /** Gives what Nok gained. */
  chargeFromPractice(kind: PracticeKind): number;
  /** The upload of the try was accepted. */
  clearPendingSync(completion: MissionCompletion): void;
}

/** The mission under way. It outlives the app, so that the learner comes back to the same step. */
export const usePathMissionStore = create<PathMissionStore>()((set, get) => ({
  ...INITIAL_MISSION_STATE,
  draftAttempt: null,
  // `set` merges, and the initial state has no `draftAttempt`, so a claimed name outlives a reset
  // and a repeated request still carries it.
  reset: () => set(INITIAL_MISSION_STATE),
  // Asking again for the same node gives the same id. Another node replaces the draft, since only
  // one is kept.
  claimDraftAttemptId(nodeId) {
    const { draftAttempt } = get();
    if (draftAttempt?.nodeId === nodeId) return draftAttempt.clientAttemptId;
    const clientAttemptId = newClientAttemptId();
    set({ draftAttempt: { nodeId, clientAttemptId } });
    return clientAttemptId;
  },
  clearDraftAttempt: () => set({ draftAttempt: null }),
  abandonIfStale() {
    const isStale = isMissionStale(get().startedAt);
    if (isStale) set(INITIAL_MISSION_STATE);
    return isStale;
  },
  // Starting from the initial state clears scores, answers, hints and charge of the mission
  // before, so the spread has to come first. The draft is dropped here because the backend has now
  // made the try, and the next one needs a new name.
  beginAttempt: ({ clientAttemptId, nodeId, challengeId, dayIndex = null, attempt }) =>
    set({
      ...INITIAL_MISSION_STATE,
      draftAttempt: null,
      attemptId: attempt.attemptId,
      clientAttemptId,
      nodeId,
      challengeId,
      dayIndex,
      nodeType: attempt.nodeType,
      contentVersion: attempt.contentVersion,
      step: 'pre_playing',
      maxPlayCount: attempt.maxPlayCount ?? INITIAL_MISSION_STATE.maxPlayCount,
      attempt,
      startedAt: new Date().toISOString(),
      hintBudget: attempt.hints,
    }),
  setStep: (step) => set({ step }),
  // At the limit the updater returns an empty object, which leaves the count as it is.
  incrementPlayCount: () =>
    set(({ playCount, maxPlayCount }) => (playCount < maxPlayCount ? { playCount: playCount + 1 } : {})),
  setPreAnswers: (preAnswers) => set({ preAnswers }),
  setPostAnswers: (postAnswers) => set({ postAnswers }),
  setShadowingRecorded: (shadowingRecorded) => set({ shadowingRecorded }),
  // Lists that the reply leaves out become empty, so nothing of an earlier reply remains. The hint
  // budget is the exception: without a new one the old one stays, or hints already used would be
  // forgotten.
  applyPreSuccess: (result) =>
    set(({ nodeType, hintBudget }) => ({
      step: nextStepAfterPre(nodeType, result.nextStep),
      preScore: result.score,
      preResults: result.results ?? [],
      sceneContext: result.sceneContext,
      learn: result.learn,
      postQuestions: result.postQuestions ?? [],
      completion: result.completion,
      pendingSync: false,
      hintBudget: result.hints ?? hintBudget,
    })),
  markPreRetry: () => set({ step: 'pre_retry' }),
  applyCompletion(completion) {
    const { challengeId, preScore } = get();
    const { dayCompleted, completedDayIndex, replayed } = completion;
    // Day 0 is valid, hence the test by type and not by truth. A replayed completion was counted
    // before. The count is not awaited, so the result shows at once.
    if (challengeId && dayCompleted && typeof completedDayIndex === 'number' && !replayed) {
      void countStepToday(challengeId, completedDayIndex);
    }
    set({
      completion,
      pendingSync: false,
      completionFromSync: false,
      step: 'result',
      preScore: completion.preScore ?? preScore,
    });
  },
  // Shows the result step before there is an answer. The upload queue fills in the completion
  // later, but only while `pendingSync` is set and the id of the try still matches.
  markPendingSync: () => set({ pendingSync: true, step: 'result' }),
  applyHint: (hint) =>
    set(({ hints, nokCharge }) => ({
      hints: mergeHint(hints, hint),
      hintBudget: hint.hints,
      nokCharge: chargeAfterHint(nokCharge),
    })),
  // Each kind of practice charges once per mission. At a charge of 20, the first `word` gains 30
  // and leaves 50; a second `word` gains 0 and changes nothing.
  chargeFromPractice(kind) {
    const { nokCharge, practiceCharged } = get();
    const { charge, gained } = chargeAfterPractice(nokCharge, kind, practiceCharged);
    if (!practiceCharged.includes(kind)) set({ nokCharge: charge, practiceCharged: [...practiceCharged, kind] });
    return gained;
  },
  // Differs from `applyCompletion` in that it sets `completionFromSync` and leaves today's count
  // of steps alone.
  clearPendingSync: (completion) =>
    set(({ preScore }) => ({
      completion,
      pendingSync: false,
      completionFromSync: true,
      step: 'result',
      preScore: completion.preScore ?? preScore,
    })),
}));

/** Before it is loaded, the store does not know yet what is under way. */
export const missionRecord = persistFields(usePathMissionStore, {
  key: 'noka-path-mission',
  fields: [...(Object.keys(INITIAL_MISSION_STATE) as (keyof MissionState)[]), 'draftAttempt'],
  choices: { step: MISSION_STEPS },
  restore: repairReplies,
  onLoaded(failure) {
    if (failure) logger.warn('path', 'the mission under way could not be read', failure.error);
  },
});

/** Another version of the app may have stored what the backend said. A mission without its clip begins anew. */
function repairReplies(stored: Partial<PathMissionStore>): Partial<PathMissionStore> {
  if (!stored.attempt) return stored;
  const { data: attempt } = readReply('POST /api/v1/nodes/{id}/attempts', { data: stored.attempt });
  // The store names two fields differently from the reply, so `preResults` and `hintBudget` are
  // renamed to `results` and `hints` for reading, and back again below.
  const { preResults: results, sceneContext, learn, postQuestions, completion, hintBudget: hints } = stored;
  const guesses = readReply('POST /api/v1/attempts/{id}/pre', {
    data: { results, sceneContext, learn, postQuestions, completion, hints },
  }).data;
  // The repaired fields must follow the spread, or the stored ones would win. When no hint budget
  // was stored, the one from the attempt is used.
  return {
    ...stored,
    attempt,
    preResults: guesses.results ?? [],
    sceneContext: guesses.sceneContext,
    learn: guesses.learn,
    postQuestions: guesses.postQuestions ?? [],
    completion: guesses.completion,
    hintBudget: guesses.hints ?? attempt.hints,
  };
}

/** A version 4 UUID, also where the platform makes none. */
export function newClientAttemptId(): string {
  // Lower case matches what the fallback below makes. Ids are compared as plain text when uploads
  // are answered, so their case matters.
  const uuid = randomUuid();
  if (uuid) return uuid.toLowerCase();
  // The bytes are filled with `Math.random` first and overwritten where the platform offers
  // `getRandomValues`. Where it does not, the first filling stands.
  const bytes = Uint8Array.from({ length: 16 }, () => Math.floor(Math.random() * 256));
  globalThis.crypto?.getRandomValues?.(bytes);
  const view = new DataView(bytes.buffer);
  // The high half of byte 6 becomes 4, the version: 0xab turns into 0x4b. The top two bits of byte
  // 8 become 10, the variant: 0xff turns into 0xbf, so that digit is 8, 9, a or b.
  view.setUint8(6, (view.getUint8(6) & 0x0f) | 0x40);
  view.setUint8(8, (view.getUint8(8) & 0x3f) | 0x80);
  // Padding keeps two digits per byte, 10 as `0a`. Without it the text could be shorter than 32
  // digits, and the pattern below would not match and would add no hyphens.
  const digits = [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5');
}
