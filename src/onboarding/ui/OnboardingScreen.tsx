/*
 * Runs the first tour: the intro page, then the player with coaching laid over it, then the offer
 * of an account. An OnboardingFlow made once per screen holds the phase in its store; the views
 * read that store and send touches back through the flow's methods, which moves them on. Of
 * several mounted screens one leads, recorded in useLeader, and the others show a bare background.
 * The flow has to be entered before it is used, and left when its screen goes.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { create, useStore } from 'zustand';
import { useAuthStore } from '@/core/session/authStore';
import { afterInteractions } from '@/platform/afterInteractions';
import type { PlayerOnboardingConfig, WindowRect } from '@/player/model/playerConfig';
import { CoachMark } from '@/shell/coach/CoachMark';
import { CoachText } from '@/shell/coach/CoachText';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { ErrorBoundary } from '@/shell/errors/ErrorBoundary';
import { later } from '@/shell/routing/later';
import { appScreenBackground } from '@/shell/theme/navigationThemes';
import { resolvePlayerChrome, type PlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import { useOnboardingClip, type OnboardingClipState } from '../data/bundledClip';
import { OnboardingFlow } from '../data/onboardingFlow';
import { beatForPhase, PHASE_FLAGS, type OnboardingPhase } from '../model/phases';
import { OnboardingContinueBar } from './OnboardingContinueBar';
import { OnboardingProgressPips, OnboardingSkipLink } from './OnboardingCorners';
import { OnboardingFocusGuard } from './OnboardingFocusGuard';
import { OnboardingIntroStage } from './OnboardingIntroStage';
import { OnboardingSoftWall } from './OnboardingSoftWall';

/**
 * Serves both the lazy screen and the early load below. A module is loaded once by import(), so
 * the second use finds what the first one fetched.
 */
const loadPlayer = () => import('@/player/ui/PlayerScreen');
const PlayerScreen = later(loadPlayer, 'PlayerScreen');

/** The word sheet covers the player then, and keeps touches from it. */
const SHEET_PHASES: ReadonlySet<OnboardingPhase> = new Set(['awaitingCardSave', 'awaitingSaveConfirm']);

/** Which screen leads the first run: a second one stays out of its way. */
const useLeader = create<{ flow: OnboardingFlow | null }>(() => ({ flow: null }));

/** Leads a new user from the first touch to the first saved word. */
export function OnboardingScreen() {
  const router = useRouter();
  const config = useOnboardingClip();
  // The initializer runs once per mounted screen, so the flow keeps its identity, on which the
  // leader check and the effects rest.
  const [flow] = useState(() => new OnboardingFlow(config, (screen) => router.replace(screen)));
  // An empty lead does not make a duplicate, and neither does leading oneself.
  const isDuplicate = useLeader(({ flow: leading }) => leading !== null && leading !== flow);
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const isIntro = useStore(flow.store, ({ phase }) => phase === 'intro');
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);

  // Layout effects run before the passive ones, so the leading flow has been entered by the time
  // that leaveSignedIn can be called on it.
  useLayoutEffect(() => {
    // The store is read again here because two screens may mount in one commit: both rendered with
    // an empty lead, and the second must see that the first has just taken it.
    if (isDuplicate || useLeader.getState().flow) return undefined;
    useLeader.setState({ flow });
    const leave = flow.enter();
    // Giving up the lead turns isDuplicate false in a screen that waits, which runs this effect
    // there again and lets it take over.
    return () => {
      useLeader.setState({ flow: null });
      leave();
    };
  }, [flow, isDuplicate]);

  // An effect event reads the current router without making it a dependency, so a new router
  // object does not run the effect again.
  const makeWay = useEffectEvent(() => router.canDismiss() && router.dismissAll());
  // A duplicate clears the screens that can be dismissed. The leader fetches the player while the
  // intro is still being read; a failure of this early load is ignored, as nothing on screen
  // depends on it yet.
  useEffect(() => {
    if (isDuplicate) makeWay();
    else return afterInteractions(() => void loadPlayer().catch(() => undefined));
  }, [isDuplicate]);

  // Also covers someone who is signed in already when the screen mounts, not only a change during
  // the tour.
  useEffect(() => {
    if (isAuthenticated) flow.leaveSignedIn();
  }, [isAuthenticated, flow]);

  if (isDuplicate) {
    return (
      <View
        className="flex-1"
        style={{ backgroundColor: appScreenBackground(themeColors.isDark ? 'dark' : 'light') }}
      />
    );
  }
  // The flow's methods are passed on without the flow, here and below, so they must not depend on
  // how they are called.
  return isIntro ? (
    <OnboardingIntroStage
      themeColors={themeColors}
      onStartDemo={flow.start}
      onSignIn={flow.signUp}
      onSkip={flow.skip}
    />
  ) : (
    <OnboardingStage flow={flow} config={config} themeColors={themeColors} />
  );
}

interface OnboardingStageProps {
  flow: OnboardingFlow;
  config: OnboardingClipState;
  themeColors: PlayerChrome;
}

/** The player, and what is laid over it. */
function OnboardingStage({ flow, config, themeColors }: OnboardingStageProps) {
  const { t } = useTranslation();
  const { clip } = config;
  // The fields are picked one by one, so that a nudge or a moved row does not render the player
  // again. WordTapCoach takes the whole store instead, as it needs those.
  const phase = useStore(flow.store, (state) => state.phase);
  const resumeToken = useStore(flow.store, (state) => state.resumeToken);
  const pauseToken = useStore(flow.store, (state) => state.pauseToken);
  // Built once, so the player gets the same array at each render.
  const [cues] = useState(() => subtitlesOf(config));
  const { freezeList, locked } = PHASE_FLAGS[phase];
  // Without cues the player gets no onboarding settings at all. The flow's events are spread
  // first, so a field named below wins over one of the same name.
  const onboarding: PlayerOnboardingConfig | undefined =
    cues.length > 0
      ? {
          ...flow.playerEvents,
          videoSource: clip.videoSource,
          sourceOffsetMs: clip.sourceOffsetMs ?? 0,
          cues,
          windowMs: { startMs: clip.startMs, endMs: clip.endMs },
          hint: hintOf(config),
          resumeToken,
          pauseToken,
          locked,
          freezeSubtitleList: freezeList,
        }
      : undefined;
  // The layers are ordered by z-index: the guard and its coach at 30, the message about the saved
  // card at 40, the corners at 50. That keeps the skip link in reach above the dimmed panes. If
  // the player fails, both ways out of the error view skip the tour.
  return (
    <View className="flex-1" style={{ backgroundColor: appScreenBackground(themeColors.isDark ? 'dark' : 'light') }}>
      <ErrorBoundary onBack={flow.skip} onGoHome={flow.skip}>
        <PlayerScreen videoId={clip.videoId} initialStartSeconds={clip.startMs / 1000} onboarding={onboarding} />
      </ErrorBoundary>
      <WordTapCoach flow={flow} themeColors={themeColors} />
      {phase === 'celebrating' && (
        <Animated.View
          entering={FadeIn.duration(220)}
          exiting={FadeOut.duration(220)}
          pointerEvents="none"
          className="absolute inset-0 z-40 items-center justify-center"
        >
          <View
            accessibilityLiveRegion="polite"
            className="rounded-full px-6 py-3"
            style={{ backgroundColor: themeColors.primary }}
          >
            <CoachText className="text-base font-bold" color={themeColors.onPrimary}>
              {t('onboarding.cardSaved')}
            </CoachText>
          </View>
        </Animated.View>
      )}
      {phase === 'playingOut' && <OnboardingContinueBar onContinue={flow.continue} themeColors={themeColors} />}
      {!SHEET_PHASES.has(phase) && phase !== 'softWall' && (
        <>
          <OnboardingProgressPips current={beatForPhase(phase)} themeColors={themeColors} />
          <OnboardingSkipLink onSkip={flow.skip} themeColors={themeColors} />
        </>
      )}
      {phase === 'softWall' && (
        <OnboardingSoftWall
          themeColors={themeColors}
          onSignUp={flow.signUp}
          onSignIn={flow.signUp}
          onLater={flow.later}
        />
      )}
    </View>
  );
}

/** The line with the word to tap is so far below the caption that the arrow fits between them. */
const HINT_LIFT = 56;
/**
 * Taken from the middle of a place to get the arrow's left edge.
 */
const HALF_ARROW = 28;

/** Leaves the line with the word free, and points at it. */
function WordTapCoach({ flow, themeColors }: { flow: OnboardingFlow; themeColors: PlayerChrome }) {
  const { t } = useTranslation();
  const { phase, nudgeToken, isNudged, ...places } = useStore(flow.store);
  const root = useRef<View>(null);
  // Where this layer starts in the window, measured again at each layout.
  const [origin, setOrigin] = useState({ x: 0, y: 0 });
  const { guard, liveSubtitlePanel } = PHASE_FLAGS[phase];
  const isAwaiting = phase === 'awaitingWordTap';
  // Turns window coordinates into those of this layer: y 500 with an origin at 20 becomes 480.
  // Each call makes a new object, so a repeated report of the same place still counts as fresh for
  // the guard.
  const within = (rect: WindowRect | null) => rect && { ...rect, x: rect.x - origin.x, y: rect.y - origin.y };
  const row = within(places.hintRow);
  const panel = within(places.focusRegion);
  const place = row ?? panel;
  // A row at x 16, y 480 and 300 wide puts the arrow at left 138, top 424. Without a measured row
  // it aims 28 percent down the panel, and without either there is no arrow.
  const arrow = row?.width
    ? { top: Math.max(0, row.y - HINT_LIFT), left: row.x + row.width / 2 - HALF_ARROW }
    : panel?.width
      ? {
          top: Math.max(0, panel.y + 0.28 * panel.height - HINT_LIFT),
          left: panel.x + panel.width / 2 - HALF_ARROW,
        }
      : null;
  // In a phase with a live subtitle panel the guard both gets the place and requires it; in others
  // it gets null and covers everything. Blocked touches come back as nudges, which can change the
  // label.
  return (
    <View
      ref={root}
      onLayout={() => root.current?.measureInWindow((x, y) => setOrigin({ x, y }))}
      pointerEvents="box-none"
      className="absolute inset-0 z-30"
    >
      <OnboardingFocusGuard
        active={guard && !SHEET_PHASES.has(phase)}
        hole={liveSubtitlePanel ? place : null}
        requireHole={liveSubtitlePanel}
        onBlockedPress={flow.nudge}
      />
      <CoachMark
        visible={isAwaiting}
        label={t(isNudged ? 'onboarding.nudgeTapWord' : 'onboarding.tapWord')}
        themeColors={themeColors}
        placement="aboveSubtitles"
        anchorRect={row?.width ? { ...row, y: row.y - HINT_LIFT, height: row.height + HINT_LIFT } : place}
        nudgeToken={nudgeToken}
      />
      {arrow && <OnboardingCoachArrow visible={isAwaiting} style={[{ direction: 'ltr', zIndex: 40 }, arrow]} />}
    </View>
  );
}

/**
 * Drops the checksum and fills in empty word data, so the cues have these fields without any
 * lookup.
 */
const subtitlesOf = ({ clip }: OnboardingClipState) =>
  clip.cues.map(({ checksum: _checksum, ...cue }) => ({
    ...cue,
    vocabTokenIndices: [],
    enrichedData: { collocations: [], idioms: [] },
  }));

/**
 * The word index is compared with null because 0, the first word, is a valid one.
 */
const hintOf = ({ hint, hintWordIndex }: OnboardingClipState) =>
  hint.cue && hintWordIndex !== null ? { cueIndex: hint.cue.index, wordIndex: hintWordIndex } : null;
