import { createStore } from 'zustand/vanilla';
import { onboardingAnalytics } from '@/core/analytics/onboardingAnalytics';
import { ONBOARDING_STEP } from '@/core/analytics/onboardingStep';
import type { PlayerOnboardingConfig, WindowRect } from '@/player/model/playerConfig';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import appI18n from '@/shell/i18n/appI18n';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { useWordSheetStore } from '@/subtitles/data/wordSheetStore';
import { PHASE_FLAGS, type OnboardingPhase } from '../model/phases';
import type { OnboardingClipState } from './bundledClip';
import { leaveForSignUp, putOffSignUp, skipOnboarding } from './tourExits';

/** The sheet has risen by then. */
const RING_AFTER_MS = 350;
/** Who has not followed the coach by then is left alone. */
const COACH_PATIENCE_MS = 15_000;
const CELEBRATION_MS = 1_100;
/** The rest of the clip, unless the learner looks up more words. */
const PLAY_OUT_MS = 4_500;

interface OnboardingFlowState {
  phase: OnboardingPhase;
  /** The player goes on, or pauses, whenever its number rises. */
  resumeToken: number;
  pauseToken: number;
  /** The caption shakes whenever this rises. */
  nudgeToken: number;
  /** The learner touched something else than the word. */
  isNudged: boolean;
  /** Of the lines, and of the line with the word to tap, in the window. */
  focusRegion: WindowRect | null;
  hintRow: WindowRect | null;
}

const NO_PLACES = { focusRegion: null, hintRow: null };

const coach = useOnboardingCoachStore.getState;
const progress = useOnboardingStore.getState;

/**
 * The first run: a clip plays, waits at a line until a word of it is tapped and kept as a card, and goes on to the
 * offer of an account. The player and its sheets do the work; this decides what comes when.
 */
export class OnboardingFlow {
  readonly store = createStore<OnboardingFlowState>(() => ({
    phase: 'intro',
    resumeToken: 0,
    pauseToken: 0,
    nudgeToken: 0,
    isNudged: false,
    ...NO_PLACES,
  }));

  /** That of the phase: none outlives it. */
  private timer: ReturnType<typeof setTimeout> | undefined;
  private hasStarted = false;
  private hasFinished = false;
  private hasSavedCard = false;
  private playedMs = 0;
  private playingOutSince = 0;

  constructor(
    private readonly config: OnboardingClipState,
    private readonly leaveTo: (screen: '/(tabs)' | '/(tabs)/learn' | '/auth') => void,
  ) {}

  /** The screen is there. The returned function ends the run with it. */
  enter(): () => void {
    const { hint } = this.config;
    coach().setSessionActive(true);
    coach().setRequestSignup(this.signUp);
    onboardingAnalytics.introShown(this.describeClip());
    if (hint.via !== 'index') {
      onboardingAnalytics.configDrift({ expectedChecksum: hint.expectedChecksum ?? '', resolvedBy: hint.via });
    }
    const stop = useWordSheetStore.subscribe((now, before) => {
      const isSame = now.open === before.open && now.addFlashcardModalOpen === before.addFlashcardModalOpen;
      // A saved card closes both sheets first and is told right after: look when all is done.
      if (!isSame) queueMicrotask(this.followSheets);
    });
    return () => {
      stop();
      clearTimeout(this.timer);
      coach().setSessionActive(false);
      coach().setTarget('none');
      coach().setRequestSignup(null);
      coach().setClipConfigSource(null);
    };
  }

  readonly start = (): void => {
    if (!this.hasStarted) {
      this.hasStarted = true;
      progress().begin(this.config.clip.version);
      progress().reachStep(ONBOARDING_STEP.started);
      onboardingAnalytics.started(this.describeClip());
    }
    this.go('playing');
  };

  readonly skip = (): void => this.leaveTo(skipOnboarding());

  readonly signUp = (): void => this.leaveTo(leaveForSignUp());

  /** Who has kept a word is led to its first review. */
  readonly later = (): void => {
    putOffSignUp();
    if (this.hasSavedCard) coach().setLearnTourActive(true);
    this.leaveTo(this.hasSavedCard ? '/(tabs)/learn' : '/(tabs)');
  };

  /** Who has an account needs no first run. */
  readonly leaveSignedIn = (): void => {
    progress().reachStep(ONBOARDING_STEP.signupCompleted);
    putOffSignUp();
    this.leaveTo('/(tabs)');
  };

  readonly continue = (): void => {
    if (this.phase !== 'playingOut') return;
    onboardingAnalytics.playOutContinued({ waitedMs: Date.now() - this.playingOutSince });
    this.finish();
  };

  /** A touch beside the line. */
  readonly nudge = (): void => {
    if (this.phase !== 'awaitingWordTap') return;
    this.store.setState(({ nudgeToken }) => ({ nudgeToken: nudgeToken + 1, isNudged: true }));
  };

  /** What the player tells and asks. It calls from its own events: each looks at the phase of that moment. */
  readonly playerEvents = {
    onFocusRegionRect: (focusRegion) => this.store.setState({ focusRegion }),
    onHintRowRect: (hintRow) => this.phase === 'awaitingWordTap' && this.store.setState({ hintRow }),
    onHintCueReached: () => {
      if (this.phase === 'playing') this.go('awaitingWordTap');
    },
    onWordOpened: ({ phrase, cueIndex }) => {
      if (this.phase === 'playingOut') return false;
      if (this.phase !== 'playing' && this.phase !== 'awaitingWordTap') return true;
      progress().reachStep(ONBOARDING_STEP.wordTapped);
      const isHintWord = cueIndex === this.config.hint.cue?.index;
      onboardingAnalytics.wordTapped({ word: phrase, cueIndex, isHintWord });
      this.go('awaitingCardSave');
      queueMicrotask(this.followSheets);
      return false;
    },
    onPhraseSwiped: () => true,
    onCardSaved: ({ word, leitnerRowId }) => {
      if (this.phase !== 'awaitingSaveConfirm' || !leitnerRowId) return;
      this.hasSavedCard = true;
      progress().reachStep(ONBOARDING_STEP.cardSaved);
      onboardingAnalytics.cardSaved({ word, clientCardId: null });
      this.go('celebrating');
    },
    onWindowEnded: () => this.finish(),
    onPlayedMs: (timeMs) => {
      this.playedMs = timeMs;
    },
    onRequestExit: this.skip,
  } satisfies Partial<PlayerOnboardingConfig>;

  private get phase(): OnboardingPhase {
    return this.store.getState().phase;
  }

  private go(phase: OnboardingPhase, { isRinged = false } = {}): void {
    clearTimeout(this.timer);
    const { resumeToken, pauseToken, nudgeToken } = this.store.getState();
    const isOverLines = PHASE_FLAGS[this.phase].liveSubtitlePanel;
    this.store.setState({ phase, isNudged: false, ...(isOverLines && NO_PLACES) });
    switch (phase) {
      case 'awaitingWordTap':
        this.store.setState({ nudgeToken: nudgeToken + 1 });
        return;
      case 'awaitingCardSave':
        this.pointAtAddButton(isRinged);
        return;
      case 'awaitingSaveConfirm':
        coach().setTarget('saveCard', { caption: appI18n.t('onboarding.saveCard'), onSkip: this.skip });
        this.after(COACH_PATIENCE_MS, () => coach().setTarget('none'));
        return;
      case 'celebrating':
        coach().setTarget('none');
        this.after(CELEBRATION_MS, () => this.go('playingOut'));
        return;
      case 'playingOut':
        coach().setTarget('none');
        this.playingOutSince = Date.now();
        this.store.setState({ resumeToken: resumeToken + 1 });
        this.followSheets();
        return;
      case 'softWall':
        coach().setTarget('none');
        this.store.setState({ pauseToken: pauseToken + 1 });
    }
  }

  private pointAtAddButton(isRinged: boolean): void {
    const caption = appI18n.t('onboarding.addToLeitner');
    coach().setTarget('addToLeitner', { caption, onSkip: this.skip, ringActive: isRinged });
    const rest = () => this.after(COACH_PATIENCE_MS, () => coach().setRingActive(false));
    if (isRinged) {
      rest();
      return;
    }
    this.after(RING_AFTER_MS, () => {
      coach().setRingActive(true);
      rest();
    });
  }

  private readonly followSheets = (): void => {
    const { open, addFlashcardModalOpen: isDialogOpen } = useWordSheetStore.getState();
    switch (this.phase) {
      case 'awaitingCardSave':
        if (isDialogOpen) this.go('awaitingSaveConfirm');
        else if (!open) this.go('playingOut');
        return;
      case 'awaitingSaveConfirm':
        if (isDialogOpen) return;
        if (open) this.go('awaitingCardSave', { isRinged: true });
        else this.go('playingOut');
        return;
      case 'playingOut':
        clearTimeout(this.timer);
        if (!open && !isDialogOpen) this.after(PLAY_OUT_MS, () => this.finish());
    }
  };

  private finish(): void {
    if (this.hasFinished) return;
    this.hasFinished = true;
    progress().reachStep(ONBOARDING_STEP.clipFinished);
    onboardingAnalytics.clipFinished({ watchedMs: Math.max(0, this.playedMs - this.config.clip.startMs) });
    progress().reachStep(ONBOARDING_STEP.signupShown);
    onboardingAnalytics.signupShown();
    this.go('softWall');
  }

  private after(delayMs: number, act: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(act, delayMs);
  }

  private describeClip() {
    const { clip, source } = this.config;
    return { clipVersion: clip.version, videoId: clip.videoId, configSource: source };
  }
}
