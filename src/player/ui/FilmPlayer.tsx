/*
 * Draws the player for one film and ties its parts together. The film session supplies the player
 * and its reported times, which go to the cue tracker; the tracker in turn drives the lines, the
 * hint and repeating. Word actions, timeline and seek controls share that same player and bridge,
 * and are handed to either the portrait or the landscape layout. A lesson or clip narrows the film
 * to a window and may take over words. Lines and sheets are drawn after the first picture, or once
 * the wait for it is over.
 */
import { useRouter } from 'expo-router';
import { useDeferredValue, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { VideoDetails } from '@/api/shapes/catalog';
import { mediaDetailsHref } from '@/catalog/model/mediaDetailsHref';
import { pickCatalogPosterUrl } from '@/core/objectStorage';
import { useAuthStore } from '@/core/session/authStore';
import { pickLocalized } from '@/core/text/localizedText';
import type { VideoStatus } from '@/platform/videoPlayerTypes';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import { usePlayerWordActionsController } from '@/subtitles/data/usePlayerWordActionsController';
import type { WordSelection } from '@/subtitles/model/wordSelection';
import { useAddedWordKeys } from '../data/addedWordKeys';
import { useCueTracker } from '../data/cueTracker';
import { useFilmSubtitles } from '../data/filmSubtitles';
import { type Film, useFilmSession } from '../data/playback/useFilmSession';
import { usePlayerSettingsStore } from '../data/playerSettingsStore';
import { PlayerControlDeck } from './controls/PlayerControlDeck';
import { useFilmControls } from './controls/useFilmControls';
import { useFullscreen } from './controls/useFullscreen';
import { useTimeline } from './controls/useTimeline';
import { FilmOverlay } from './landscape/FilmOverlay';
import { PlayerLandscapeLayout } from './landscape/PlayerLandscapeLayout';
import { FilmLines } from './portrait/FilmLines';
import { PersianLine } from './portrait/PersianLine';
import { PlayerPortraitLayout } from './portrait/PlayerPortraitLayout';
import type { SeriesChrome } from './portrait/PlayerTopBar';
import { PlayerVideoStage } from './portrait/PlayerVideoStage';
import { usePortraitChrome } from './portrait/usePortraitChrome';
import { DualSubtitleEnableDialog } from './settings/DualSubtitleEnableDialog';
import { SettingsModal } from './settings/SettingsModal';
import { FilmWords } from './words/FilmWords';

/**
 * The longest that lines and sheets are held back for a first picture, counted from mounting.
 */
const PICTURE_PATIENCE_MS = 2000;

/**
 * The video is left out because it is taken from the details, so the two cannot disagree.
 */
interface FilmPlayerProps extends Omit<Film, 'video'> {
  /** None for the clip that ships with the app. */
  details: VideoDetails | undefined;
  onBack: () => void;
}

/** Plays one film with its lines and words. Nothing here is drawn again while the film merely goes on. */
export function FilmPlayer({ details, onBack, ...film }: FilmPlayerProps) {
  const { videoId, onboarding, clip } = film;
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { width, height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const video = details?.video ?? null;
  // Lesson and clip share the window and the word callbacks. If both are given, the lesson wins.
  const windowConfig = onboarding ?? clip;
  const filmWindow = windowConfig?.windowMs ?? null;
  const isLocked = onboarding?.locked ?? false;
  // Chosen at each render: a locked lesson keeps its buttons on the screen, but their presses
  // reach ignore.
  const unlessLocked = (action: () => void) => (isLocked ? ignore : action);

  const { player, bridge, values, playback, failureTextKey, report, reportSeek } = useFilmSession(
    { ...film, video },
    {
      // These stay arrow functions because tracker is declared further down, and its hook needs
      // the player and bridge that come from here. Passing tracker.onTimeMs itself would read the
      // constant before it exists and throw.
      onTimeMs: (timeMs) => tracker.onTimeMs(timeMs),
      onNativeTimeMs: (timeMs) => tracker.onNativeTimeMs(timeMs),
    },
  );
  const hasOpened = useHasOpened(playback.videoStatus);
  // From here on two stages are told apart: hasOpened lets the portrait chrome leave its opening
  // state, while isComplete lets the costly lines, settings and word sheets be drawn.
  const isComplete = useRoomForTheRest(hasOpened);
  const [isHintShown, setIsHintShown] = useState(false);
  const { tracker, activeCueIndexSV, loopCueIndex } = useCueTracker({
    player,
    bridge,
    clip: windowConfig,
    hintCueIndex: onboarding?.hint?.cueIndex,
    // The hint's mark is state of this component, so it is set here before the lesson is told. A
    // tap on a word that opens the sheet takes it away again.
    onHintCueReached: () => {
      setIsHintShown(true);
      onboarding?.onHintCueReached?.();
    },
    report,
  });
  // A lesson brings its own cues, so it offers no tracks to choose from, even if details were
  // given.
  const tracks = onboarding ? [] : (details?.subtitles ?? []);
  const subtitles = useFilmSubtitles({ videoId, tracks, ownCues: onboarding?.cues });

  // The active line is passed as a getter and a subscription, not as a value, so a change of line
  // does not have to draw this component again. Focusing a word pauses the whole film only;
  // lessons and clips leave pausing to their surroundings.
  const { actions: words, isAddFlashcardPending } = usePlayerWordActionsController({
    player,
    bridge,
    getActiveCueIndex: tracker.store.getPlayback,
    subscribeActiveCue: tracker.store.subscribe,
    videoId,
    analyticsSource: onboarding ? 'onboarding' : clip ? 'daily_scene' : 'player',
    sceneId: clip?.sceneId,
    sceneTimeOffsetMs: onboarding?.sourceOffsetMs,
    pauseOnFocus: !windowConfig,
    onCardSaved: windowConfig?.onCardSaved,
  });
  const addedWordKeys = useAddedWordKeys();
  const markSwipeHintSeen = useOnboardingStore((state) => state.markSwipeHintSeen);
  // Decides what a selection in the portrait list leads to. A swiped phrase and a tapped word are
  // offered to different callbacks, and whichever returns exactly true has dealt with it, so no
  // sheet opens. Returning false or nothing lets it open. The landscape overlay does not come
  // through here.
  const openSelection = (selection: WordSelection) => {
    const word = { phrase: selection.phrase, cueIndex: selection.cue.index };
    if (selection.selectionSource === 'pan') {
      // Swiping in the lesson, or without a signed-in learner, does not use up the hint that
      // teaches the gesture.
      if (isAuthenticated && !onboarding) markSwipeHintSeen();
      if (onboarding?.onPhraseSwiped?.(word) === true) {
        // No sheet will open whose closing could resume the film, so this branch has to do it.
        words.resumePlaybackAfterSelectionPause();
        return;
      }
    } else {
      // Leaves before the hint is skipped: a tap that the lesson keeps for itself does not count
      // as the hint having done its work.
      if (windowConfig?.onWordOpened?.(word) === true) return;
      tracker.skipHint();
      setIsHintShown(false);
    }
    words.openWordDetails(selection);
  };

  const timeline = useTimeline(values, filmWindow, bridge.setTimeSeen);
  // The lesson hides this chrome altogether; otherwise it is told that the film is opening until
  // hasOpened turns true.
  const chrome = usePortraitChrome({ isHidden: onboarding !== undefined, isOpening: !hasOpened });
  // A guess in points until the deck's onLayout reports its real height. The list gets it so that
  // it can allow for the deck.
  const [deckHeight, setDeckHeight] = useState(150);
  const fullscreen = useFullscreen();
  // The overlay is not given the repeated line as the portrait list is, so repeating ends before
  // the layout changes.
  const enterFullscreen = () => {
    tracker.stopRepeating();
    fullscreen.enter();
  };
  const controls = useFilmControls({
    player,
    bridge,
    timeline,
    window: filmWindow,
    // A seek leaves the line that is being repeated, so the repeat is ended before the jump is
    // reported with the place it came from.
    onSeek: (fromMs) => {
      tracker.stopRepeating();
      reportSeek(fromMs);
    },
    // The tracker learns of both the start and the end of a scrub. The controls are held while the
    // finger is on the slider and shown afresh when it lets go.
    onScrubbing: (isScrubbing) => {
      tracker.setVideoSeeking(isScrubbing);
      if (isScrubbing) chrome.hold();
      else chrome.show();
    },
  });

  const [areSettingsOpen, setAreSettingsOpen] = useState(false);
  const openSettings = unlessLocked(() => setAreSettingsOpen(true));
  // Turning translations on is confirmed in a dialog first, while turning them off takes effect at
  // once.
  const [isAskedForTranslation, setIsAskedForTranslation] = useState(false);
  const setDualSubtitles = usePlayerSettingsStore((state) => state.setDualSubtitles);
  const toggleDualSubtitles = () => {
    // Read from the store at the press, not subscribed to, so this component is not drawn again
    // when the setting changes.
    if (usePlayerSettingsStore.getState().dualSubtitles) setDualSubtitles(false);
    else setIsAskedForTranslation(true);
  };
  const isBuffering = playback.videoStatus === 'loading';
  // The lesson passes undefined, so it shows no way out to a series.
  const seriesChrome = useSeriesChrome(onboarding ? undefined : details);
  return (
    <>
      {fullscreen.isFullscreen ? (
        <PlayerLandscapeLayout player={player} themeColors={themeColors} showBuffering={isBuffering}>
          <FilmOverlay
            store={tracker.store}
            themeColors={themeColors}
            addedWordKeys={addedWordKeys}
            timeline={timeline}
            sliderHandlers={controls.sliderHandlers}
            isPlaying={playback.isPlaying}
            onSeekRelativeCue={tracker.stepCues}
            onPauseVideo={words.pauseVideoForSelection}
            onResumePlaybackAfterSelectionPause={words.resumePlaybackAfterSelectionPause}
            onOpenWordDetails={words.openWordDetails}
            onOpenSettings={openSettings}
            onSeekBack={controls.seekBack}
            onTogglePlay={words.togglePlay}
            onSeekForward={controls.seekForward}
            onExitLandscape={fullscreen.leave}
          />
        </PlayerLandscapeLayout>
      ) : (
        <PlayerPortraitLayout
          themeColors={themeColors}
          subtitleProgress={subtitles.progressText}
          isDeckShown={chrome.isShown}
          deckStyle={chrome.style}
          stage={
            <PlayerVideoStage
              width={width}
              height={height / 3}
              player={player}
              themeColors={themeColors}
              title={pickLocalized(video?.title, locale) || t('header.playerTitle')}
              subtitle={pickLocalized(video?.description, locale)}
              playbackPlaceholderMessage={failureTextKey && t(failureTextKey)}
              showBuffering={isBuffering}
              seriesChrome={seriesChrome}
              chromeAnimatedStyle={chrome.style}
              onChromeInteraction={chrome.show}
              onVideoSurfacePress={onboarding ? ignore : chrome.toggle}
              onTogglePlay={unlessLocked(words.togglePlay)}
              onSeekRelativeCue={isLocked ? undefined : tracker.stepCues}
              onBack={onBack}
              onOpenSettings={openSettings}
            >
              <PersianLine store={tracker.store} />
            </PlayerVideoStage>
          }
          list={
            isComplete && (
              <FilmLines
                player={player}
                tracker={tracker}
                activeCueIndexSV={activeCueIndexSV}
                isPlaying={playback.isPlaying}
                deckHeight={deckHeight}
                themeColors={themeColors}
                addedWordKeys={addedWordKeys}
                loopCueIndex={loopCueIndex}
                words={words}
                onOpenWordDetails={openSelection}
                onboarding={onboarding}
                isHintShown={isHintShown}
              />
            )
          }
          deck={
            <PlayerControlDeck
              insetsBottom={insets.bottom}
              themeColors={themeColors}
              timeline={timeline}
              isShown={chrome.isShown}
              sliderHandlers={isLocked ? {} : controls.sliderHandlers}
              isPlaying={playback.isPlaying}
              onInteraction={chrome.show}
              onScrubInteraction={chrome.hold}
              onLayout={({ nativeEvent }) => setDeckHeight(nativeEvent.layout.height)}
              onOpenSettings={openSettings}
              onSeekBack={unlessLocked(controls.seekBack)}
              onTogglePlay={unlessLocked(words.togglePlay)}
              onSeekForward={unlessLocked(controls.seekForward)}
              onToggleFullscreen={onboarding ? ignore : enterFullscreen}
            />
          }
        />
      )}
      {isComplete && (
        <>
          <SettingsModal
            open={areSettingsOpen}
            onClose={() => setAreSettingsOpen(false)}
            themeColors={themeColors}
            subtitleTracks={tracks}
            selectedSubtitleTrackId={subtitles.trackId}
            onSelectSubtitleTrack={subtitles.selectTrack}
            onToggleDualSubtitles={toggleDualSubtitles}
            landscapeMode={fullscreen.isFullscreen}
          />
          <FilmWords
            words={words}
            isSavingCard={isAddFlashcardPending}
            addedWordKeys={addedWordKeys}
            themeColors={themeColors}
            mayHint={isAuthenticated && !windowConfig && !fullscreen.isFullscreen}
            isPlaying={playback.isPlaying}
          />
        </>
      )}
      <DualSubtitleEnableDialog
        // Made anew with the settings: a browser draws it over their panel only if it came later.
        key={String(areSettingsOpen)}
        isVisible={isAskedForTranslation}
        onKeepLearning={() => setIsAskedForTranslation(false)}
        onEnableTranslation={() => {
          // The question is closed along with the choice; otherwise it would stay visible over the
          // settings.
          setDualSubtitles(true);
          setIsAskedForTranslation(false);
        }}
      />
    </>
  );
}

/**
 * Stands in where a handler must be given but the press is to have no effect.
 */
const ignore = () => undefined;

/** The first picture was there, or could not be had. */
function useHasOpened(videoStatus: VideoStatus): boolean {
  // Turns true once and is not reset here, so buffering later on, when the status is loading
  // again, does not take lines and sheets away.
  const [hasOpened, setHasOpened] = useState(false);
  // Setting state while rendering makes React repeat this render at once, without first showing
  // the old state. The check of hasOpened is what ends the repetition. An error counts as opened
  // too, or the lines would have to wait for the time limit.
  if (!hasOpened && (videoStatus === 'readyToPlay' || videoStatus === 'error')) setHasOpened(true);
  return hasOpened;
}

/** Lines and sheets wait for the first picture, but not for a slow one: drawing them would hold it up. */
function useRoomForTheRest(hasOpened: boolean): boolean {
  const [isPatient, setIsPatient] = useState(true);
  // Started once per mount, since the list of dependencies is empty; the cleanup keeps the timer
  // from firing after the player has gone.
  useEffect(() => {
    const timer = setTimeout(() => setIsPatient(false), PICTURE_PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  // The first render gets false even if there is nothing to wait for, and the change to true is
  // drawn at low priority. The heavy list therefore does not hold up the picture or a press.
  return useDeferredValue(hasOpened || !isPatient, false);
}

/** The way from an episode to its series. */
function useSeriesChrome(details: VideoDetails | undefined): SeriesChrome | null {
  const { t } = useTranslation();
  const router = useRouter();
  const { locale } = useContentLocale();
  const { series, video } = details ?? {};
  // Must come after the hooks above: a film without a series calls the same hooks in the same
  // order as an episode.
  if (!series) return null;
  // A missing or zero number gives a falsy entry, which the filter drops before joining. With
  // season 2, episode 5 and the abbreviations S and E the label is "S 2 • E 5"; with the episode
  // alone it is "E 5", without a stray dot.
  const numbers = [
    video?.seasonNumber && `${t('player.episode_meta.season_abbr')} ${video.seasonNumber}`,
    video?.episodeNumber && `${t('player.episode_meta.episode_abbr')} ${video.episodeNumber}`,
  ];
  return {
    id: series.id,
    posterUrl: pickCatalogPosterUrl(series),
    title: pickLocalized(series.title, locale),
    episodeLabel: numbers.filter(Boolean).join(' • '),
    onPress: () => router.push(mediaDetailsHref('series', series.id)),
  };
}
