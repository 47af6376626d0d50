/*
 * Names the events of the first run and shapes their properties in snake case. Events that belong
 * to a fixed step go through captureStep, which adds the step's number from ONBOARDING_STEP; the
 * others call analytics.capture themselves. Everything ends in the shared analytics object, so
 * these calls do nothing in a build without analytics.
 */
import { analytics } from './analytics';
import type { EventProperties } from './analytics';
import { ONBOARDING_STEP } from './onboardingStep';
import type { OnboardingStep } from './onboardingStep';

/**
 * Identifies the clip and its configuration in the two opening events.
 */
interface Clip {
  clipVersion: number;
  videoId: string;
  /** Where the clip's configuration came from, such as "bundled". */
  configSource: string;
}

/** The first run, from the intro to the account. */
export const onboardingAnalytics = {
  // Carries the same step number, 0, as started below; only the event name tells the two apart.
  introShown: (clip: Clip) => captureStep('onboarding_intro_shown', 'started', clipProperties(clip)),

  started: (clip: Clip) => captureStep('onboarding_started', 'started', clipProperties(clip)),

  wordTapped: ({ word, cueIndex, isHintWord }: { word: string; cueIndex: number; isHintWord: boolean }) =>
    captureStep('onboarding_word_tapped', 'wordTapped', { word, cue_index: cueIndex, is_hint_word: isHintWord }),

  // A null clientCardId is sent as null, not left out.
  cardSaved: ({ word, clientCardId }: { word: string; clientCardId: string | null }) =>
    captureStep('onboarding_card_saved', 'cardSaved', { word, client_card_id: clientCardId }),

  // Sent as whole milliseconds: 1234.5 becomes 1235.
  clipFinished: ({ watchedMs }: { watchedMs: number }) =>
    captureStep('onboarding_clip_finished', 'clipFinished', { watched_ms: Math.round(watchedMs) }),

  signupShown: () => captureStep('onboarding_signup_shown', 'signupShown'),

  signupCompleted: ({ userId }: { userId: string }) =>
    captureStep('onboarding_signup_completed', 'signupCompleted', { user_id: userId }),

  // The step depends on where the learner left, so the caller supplies it. It goes out under both
  // names: leaving at step 2 gives step_index 2 and abandoned_at_step 2.
  skipped: ({ stepIndex }: { stepIndex: OnboardingStep }) =>
    analytics.capture('onboarding_skipped', { step_index: stepIndex, abandoned_at_step: stepIndex }),

  /** The learner went on while the clip played out after the saved card. */
  playOutContinued: ({ waitedMs }: { waitedMs: number }) =>
    analytics.capture('onboarding_playout_continued', { waited_ms: Math.round(waitedMs) }),

  /** The hint's line no longer stands where the configuration has it. */
  configDrift: ({ expectedChecksum, resolvedBy }: { expectedChecksum: string; resolvedBy: 'scan' | 'none' }) =>
    analytics.capture('onboarding_config_drift', { expected_checksum: expectedChecksum, resolved_by: resolvedBy }),

  guestExplainFailedOnFallback: () => analytics.capture('onboarding_guest_explain_fallback_blocked'),
};

const clipProperties = ({ clipVersion, videoId, configSource }: Clip): EventProperties => ({
  clip_version: clipVersion,
  video_id: videoId,
  config_source: configSource,
});

/**
 * Typing step by the keys of ONBOARDING_STEP makes a misspelt step a compile error. Without
 * properties the spread adds nothing, so signupShown sends just step_index 4. Properties are
 * spread last, so a step_index among them would win over the looked-up one.
 */
function captureStep(event: string, step: keyof typeof ONBOARDING_STEP, properties?: EventProperties): void {
  analytics.capture(event, { step_index: ONBOARDING_STEP[step], ...properties });
}
