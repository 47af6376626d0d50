/*
 * Turns what happens on the learning path into named analytics events. Callers pass camelCase
 * values, and each method hands `analytics.capture` an event name with snake_case properties.
 * Events that belong to a mission spread `missionProperties` first, so they name the node,
 * challenge and day in the same way. Nothing is stored here and no method depends on another
 * having run. A new property has to be written out by hand in its method, since unlisted fields of
 * an event are not sent.
 */
import { analytics } from '@/core/analytics/analytics';

interface MissionContext {
  nodeId: string;
  challengeId?: string | null;
  dayIndex?: number | null;
}

/**
 * Picks three fields, so a whole event can be passed in without its other fields slipping through.
 * The two fallbacks differ on purpose: `||` also turns an empty challenge id into null, while `??`
 * keeps day 0, which is a real day. A mission with `dayIndex: 0` therefore sends 0, and one
 * without a day sends null.
 */
const missionProperties = ({ nodeId, challengeId, dayIndex }: MissionContext) => ({
  node_id: nodeId,
  challenge_id: challengeId || null,
  day_index: dayIndex ?? null,
});

interface MissionStep extends MissionContext {
  step: 'pre' | 'learn' | 'post';
  durationMs: number;
  score?: number | null;
  correct?: number;
  total?: number;
  skipped?: boolean;
  nokCharge?: number;
  playCount?: number;
}

interface ShadowingCheck extends MissionContext {
  outcome: 'heard' | 'empty' | 'too_long' | 'quota' | 'offline' | 'failed';
  wordsHeard: number;
  wordsTotal: number;
  takeMs: number;
  latencyMs: number;
}

interface MissionEnd extends MissionContext {
  preScore: number | null;
  postScore: number | null;
  streakAfter: number;
  preCorrect: number;
  preTotal: number;
  /** Null for an assessment, like the total. */
  postCorrect: number | null;
  postTotal: number | null;
  hintsUsed: number;
}

/** The events of the learning path. */
export const pathAnalytics = {
  pathTabViewed: ({ hasDoneToday, streak }: { hasDoneToday: boolean; streak: number }) =>
    analytics.capture('path_tab_viewed', { has_done_today: hasDoneToday, streak }),

  challengeStarted: (event: { challengeId: string; level: string; source: 'catalog' | 'onboarding' }) =>
    analytics.capture('challenge_started', {
      challenge_id: event.challengeId,
      level: event.level,
      source: event.source,
    }),

  missionStarted: ({ isFirstAttempt, ...mission }: MissionContext & { isFirstAttempt: boolean }) =>
    analytics.capture('mission_started', {
      ...missionProperties(mission),
      order_index: 0,
      is_first_attempt: isFirstAttempt,
    }),

  // The score is sent in every case, as null when there is none. The values inside `given` are
  // left out when undefined, but 0, false and null stay: `skipped: false` is sent, a missing
  // `skipped` is not.
  missionStepCompleted: (event: MissionStep) =>
    analytics.capture('mission_step_completed', {
      ...missionProperties(event),
      step: event.step,
      score: event.score ?? null,
      ...given({
        correct: event.correct,
        total: event.total,
        skipped: event.skipped,
        nok_charge: event.nokCharge,
        play_count: event.playCount,
        duration_ms: event.durationMs,
      }),
    }),

  shadowingRecorded: (mission: MissionContext) => analytics.capture('shadowing_recorded', missionProperties(mission)),

  // The score is a whole percentage and exists only for the outcome `heard`: 7 of 9 words give 700
  // / 9 = 77.8, sent as 78. Other outcomes send null, so a failed check does not count as a score
  // of 0. The test for `wordsTotal > 0` keeps a division by zero out.
  shadowingChecked: ({ outcome, wordsHeard, wordsTotal, takeMs, latencyMs, ...mission }: ShadowingCheck) =>
    analytics.capture('shadowing_checked', {
      ...missionProperties(mission),
      outcome,
      words_heard: wordsHeard,
      words_total: wordsTotal,
      score: outcome === 'heard' && wordsTotal > 0 ? Math.round((wordsHeard * 100) / wordsTotal) : null,
      take_ms: Math.round(takeMs),
      latency_ms: latencyMs,
    }),

  missionAbandoned: ({ lastStep, hintsUsed, ...mission }: MissionContext & { lastStep: string; hintsUsed: number }) =>
    analytics.capture('mission_abandoned', {
      ...missionProperties(mission),
      last_step: lastStep,
      hints_used: hintsUsed,
    }),

  // Null scores and counts go out as null and are not dropped, so an assessment still carries its
  // `post_` properties.
  missionCompleted: (event: MissionEnd) =>
    analytics.capture('mission_completed', {
      ...missionProperties(event),
      pre_score: event.preScore,
      post_score: event.postScore,
      streak_after: event.streakAfter,
      pre_correct: event.preCorrect,
      pre_total: event.preTotal,
      post_correct: event.postCorrect,
      post_total: event.postTotal,
      hints_used: event.hintsUsed,
    }),

  hintUsed: (
    event: MissionContext & { hintType: 'eliminate' | 'replay'; phase: 'pre' | 'post'; chargeAfter: number },
  ) =>
    analytics.capture('hint_used', {
      ...missionProperties(event),
      hint_type: event.hintType,
      phase: event.phase,
      charge_after: event.chargeAfter,
    }),

  leitnerItemsAdded: ({ nodeId, count }: { nodeId: string; count: number }) =>
    analytics.capture('leitner_items_added', { node_id: nodeId, count }),

  // A null delta goes out as 0, so the property is a number in each event.
  challengeCompleted: ({ challengeId, growthDelta }: { challengeId: string; growthDelta: number | null }) =>
    analytics.capture('challenge_completed', { challenge_id: challengeId, growth_delta: growthDelta ?? 0 }),

  streakFreezeUsed: ({ streak }: { streak: number }) => analytics.capture('streak_freeze_used', { streak }),

  onboardingStepViewed: ({ step, index }: { step: string; index: number }) =>
    analytics.capture('onboarding_step_viewed', { step, index }),

  onboardingLevelSelected: ({ level, skipped }: { level: string; skipped: boolean }) =>
    analytics.capture('onboarding_level_selected', { level, skipped }),
};

/** Leaves out what was not given. */
const given = <T extends object>(properties: T): Partial<T> =>
  Object.fromEntries(Object.entries(properties).filter(([, value]) => value !== undefined)) as Partial<T>;
