/** What the learner is doing in the first run. It begins with the intro and never returns to it. */
export type OnboardingPhase =
  | 'intro'
  | 'playing'
  | 'awaitingWordTap'
  | 'awaitingCardSave'
  | 'awaitingSaveConfirm'
  | 'celebrating'
  | 'playingOut'
  | 'softWall';

interface OnboardingPhaseFlags {
  /** Only the control that is meant can be touched. */
  guard: boolean;
  /** That control is a line of the film, not a sheet over it. */
  liveSubtitlePanel: boolean;
  /** The lines neither scroll nor follow. */
  freezeList: boolean;
  /** The player's controls do nothing. */
  locked: boolean;
}

const FREE: OnboardingPhaseFlags = { guard: false, liveSubtitlePanel: false, freezeList: false, locked: false };
const LED: OnboardingPhaseFlags = { guard: true, liveSubtitlePanel: false, freezeList: true, locked: true };

export const PHASE_FLAGS: Record<OnboardingPhase, OnboardingPhaseFlags> = {
  intro: FREE,
  playing: FREE,
  awaitingWordTap: { ...LED, liveSubtitlePanel: true },
  awaitingCardSave: LED,
  awaitingSaveConfirm: LED,
  celebrating: LED,
  playingOut: FREE,
  softWall: { ...FREE, freezeList: true, locked: true },
};

/** Meet a word, keep it, and see how it goes on. */
export const ONBOARDING_BEAT_COUNT = 3;

const BEATS: Record<OnboardingPhase, number> = {
  intro: 1,
  playing: 1,
  awaitingWordTap: 1,
  awaitingCardSave: 2,
  awaitingSaveConfirm: 2,
  celebrating: 2,
  playingOut: ONBOARDING_BEAT_COUNT,
  softWall: ONBOARDING_BEAT_COUNT,
};

export const beatForPhase = (phase: OnboardingPhase): number => BEATS[phase];
