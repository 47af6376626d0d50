import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { VideoDetails } from '@/api/shapes/catalog';
import { mediaDetailsHref } from '@/catalog/model/mediaDetailsHref';
import { useAuthStore } from '@/core/authStore';
import { pickCatalogPosterUrl } from '@/core/objectStorage';
import { pickLocalized } from '@/core/text/localizedText';
import { useVideoPlayer } from '@/platform/videoPlayer';
import { useFilmSource } from '@/player/data/playback/filmSource';
import { usePlayerPlaybackBridge } from '@/player/data/playback/playbackBridge';
import { usePlaybackStallRecovery } from '@/player/data/playback/stallRecovery';
import { useVideoPlayerStreamLifecycle } from '@/player/data/playback/streamGenerations';
import { usePlaybackFailures } from '@/player/data/playback/usePlaybackFailures';
import { usePlaybackDropOffReporter } from '@/player/data/reports/dropOffReporter';
import { useLessonStartedAnalytics } from '@/player/data/reports/lessonStarted';
import { useVideoProgressReporter } from '@/player/data/reports/watchReporter';
import { cachedHlsSource } from '@/player/data/videoCache';
import type { PlayerClipConfig, PlayerOnboardingConfig } from '@/player/model/playerConfig';
import type { WatchSource } from '@/player/model/playerHref';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { useIsDark } from '@/shell/theme/useIsDark';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { PlayerControlDeck } from './controls/PlayerControlDeck';
import { useFilmControls } from './controls/useFilmControls';
import { useFullscreen } from './controls/useFullscreen';
import { useTimeline } from './controls/useTimeline';
import { PlayerPortraitLayout } from './portrait/PlayerPortraitLayout';
import { PlayerVideoStage } from './portrait/PlayerVideoStage';
import { usePortraitChrome } from './portrait/usePortraitChrome';

interface FilmPlayerProps {
  videoId: string;
  watchSource: WatchSource;
  /** None for the clip that ships with the app. */
  details: VideoDetails | undefined;
  canPlayStreaming: boolean;
  /** Empty when there is none. */
  streamAddress: string;
  initialStartSeconds?: number;
  findResumeSeconds?: () => Promise<number | null>;
  refetchDetails: () => void;
  onboarding?: PlayerOnboardingConfig;
  clip?: PlayerClipConfig;
  onBack: () => void;
}

/** Plays one film: owns its player, and everything that runs around it while it is open. */
export function FilmPlayer({
  videoId,
  watchSource,
  details,
  canPlayStreaming,
  streamAddress,
  initialStartSeconds,
  findResumeSeconds,
  refetchDetails,
  onboarding,
  clip,
  onBack,
}: FilmPlayerProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { locale } = useContentLocale();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { width, height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const video = details?.video ?? null;
  const series = details?.series ?? null;
  const windowConfig = onboarding ?? clip;
  const filmWindow = windowConfig?.windowMs ?? null;
  const isLocked = onboarding?.locked ?? false;

  const player = useVideoPlayer({ timeUpdateSeconds: 0.2 });
  const { bridge, values, ...playback } = usePlayerPlaybackBridge(player, { onTimeMs: (timeMs) => reportTime(timeMs) });
  const generations = useVideoPlayerStreamLifecycle(player);
  const failures = usePlaybackFailures({
    player,
    bridge,
    ...playback,
    refetchDetails,
    film: {
      videoId,
      playbackHlsUrl: streamAddress,
      rawHlsUrl: video?.hlsUrl ?? null,
      processingStatus: video?.processingStatus ?? null,
      canPlayStreaming,
    },
  });
  const isRunning = playback.isPlaying && playback.videoStatus === 'readyToPlay';
  const watched = { isPlaying: playback.isPlaying, isRunning };
  const progress = useVideoProgressReporter({
    ...watched,
    videoId,
    source: watchSource,
    isAllowed: isAuthenticated && details !== undefined && canPlayStreaming,
    getCurrentPlaybackSeconds: bridge.getCurrentPlaybackSeconds,
    getDurationSeconds: bridge.getDurationSecondsSafely,
    syncPositionBeforeSave: bridge.flushPlaybackFromPlayer,
  });
  const lessonStart = useLessonStartedAnalytics({
    isRunning,
    videoId,
    source: watchSource,
    contentType: video?.contentType,
    enabled: !onboarding && canPlayStreaming,
  });
  const dropOff = usePlaybackDropOffReporter({
    ...watched,
    contentId: videoId,
    getDurationMs: () => bridge.getDurationSecondsSafely() * 1000,
    enabled: isAuthenticated && canPlayStreaming && !windowConfig,
  });
  const reportTime = (timeMs: number) => {
    progress.consumePlaybackTick();
    lessonStart.onPlaybackTick();
    dropOff.onPlaybackTick(timeMs);
  };

  const storedClip = onboarding?.videoSource;
  const stream = canPlayStreaming ? cachedHlsSource(streamAddress) : null;
  usePlaybackStallRecovery({ player, bridge, generations, videoStatus: playback.videoStatus, source: stream });
  useFilmSource({
    player,
    bridge,
    generations,
    source: storedClip ?? stream,
    sourceKey: storedClip === undefined ? (canPlayStreaming ? streamAddress : '') : 'stored clip',
    startSeconds: initialStartSeconds,
    findResumeSeconds: windowConfig ? undefined : findResumeSeconds,
    startsPlaying: onboarding !== undefined,
    onFailure: failures.reportLoadFailure,
  });

  const timeline = useTimeline(values, filmWindow);
  const chrome = usePortraitChrome({ isHidden: onboarding !== undefined });
  const fullscreen = useFullscreen();
  const controls = useFilmControls({
    player,
    bridge,
    timeline,
    window: filmWindow,
    onSeek: dropOff.onSeek,
    onScrubbing: (isScrubbing) => (isScrubbing ? chrome.hold() : chrome.show()),
  });
  const togglePlay = () => {
    if (player.playing) player.pause();
    else player.play();
    bridge.flushPlaybackFromPlayer();
  };

  const isFocused = useIsFocused();
  const leave = useEffectEvent(() => {
    bridge.pauseAndFlushSafely();
    void progress.flushNow();
  });
  useEffect(() => {
    if (!isFocused) leave();
  }, [isFocused]);

  const unlessLocked = (action: () => void) => (isLocked ? ignore : action);
  const [, setAreSettingsOpen] = useState(false);
  const openSettings = unlessLocked(() => setAreSettingsOpen(true));
  const failureText = canPlayStreaming || storedClip !== undefined ? failures.textKey : 'player.playback.not_ready';
  return (
    <PlayerPortraitLayout
      themeColors={themeColors}
      subtitleProgress={null}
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
          playbackPlaceholderMessage={failureText && t(failureText)}
          showBuffering={playback.videoStatus === 'loading'}
          seriesChrome={
            series && !onboarding
              ? {
                  id: series.id,
                  posterUrl: pickCatalogPosterUrl(series),
                  title: pickLocalized(series.title, locale),
                  episodeLabel: [
                    video?.seasonNumber && `${t('player.episode_meta.season_abbr')} ${video.seasonNumber}`,
                    video?.episodeNumber && `${t('player.episode_meta.episode_abbr')} ${video.episodeNumber}`,
                  ]
                    .filter(Boolean)
                    .join(' • '),
                  onPress: () => router.push(mediaDetailsHref('series', series.id)),
                }
              : null
          }
          chromeAnimatedStyle={chrome.style}
          onChromeInteraction={chrome.show}
          onVideoSurfacePress={onboarding ? ignore : chrome.toggle}
          videoSurfaceAccessibilityLabel={t('player.accessibility.toggle_portrait_chrome')}
          onBack={onBack}
          onOpenSettings={openSettings}
        />
      }
      deck={
        <PlayerControlDeck
          insetsBottom={insets.bottom}
          themeColors={themeColors}
          timeline={timeline}
          sliderHandlers={isLocked ? {} : controls.sliderHandlers}
          isPlaying={playback.isPlaying}
          onInteraction={chrome.show}
          onScrubInteraction={chrome.hold}
          onLayout={ignore}
          onOpenSettings={openSettings}
          onSeekBack={unlessLocked(controls.seekBack)}
          onTogglePlay={unlessLocked(togglePlay)}
          onSeekForward={unlessLocked(controls.seekForward)}
          onToggleFullscreen={onboarding ? ignore : fullscreen.enter}
        />
      }
    />
  );
}

const ignore = () => undefined;
