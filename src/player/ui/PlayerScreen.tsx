/*
 * Chooses what to show for a video id: a notice when the id is blank, a notice while the film's
 * details load or have failed, and otherwise the FilmPlayer. The trimmed id runs through
 * KnownVideo, which fetches the details, holds the learner's place and hands both on to the
 * player. A first lesson that brings its own video source skips the fetch and goes straight to the
 * player.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { playerFunnelAnalytics } from '@/core/analytics/playerFunnelAnalytics';
import { useAuthStore } from '@/core/session/authStore';
import { onNetworkReturn } from '@/core/sync/online';
import { MainButton } from '@/shell/kit/MainButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGoBack } from '@/shell/routing/useGoBack';
import { PlaceInFilm } from '../data/resume';
import { type DetailsFailure, failureTextKey, useVideoDetails } from '../data/videoDetails';
import type { PlayerClipConfig, PlayerOnboardingConfig } from '../model/playerConfig';
import type { WatchSource } from '../model/playerHref';
import { FilmPlayer } from './FilmPlayer';

interface PlayerScreenProps {
  videoId: string;
  watchSource?: WatchSource;
  initialStartSeconds?: number;
  /** Runs the player as the first lesson. */
  onboarding?: PlayerOnboardingConfig;
  /** Keeps it to one piece of the film. */
  clip?: PlayerClipConfig;
}

/** The player with what stands in its place while the film is not known. */
export function PlayerScreen({ videoId, ...options }: PlayerScreenProps) {
  const { t } = useTranslation();
  const id = videoId.trim();
  if (!id) {
    return (
      <Screen>
        <ScreenHeader />
        <Notice kind="failed" message={t('player.playback.invalid_id')} />
      </Screen>
    );
  }
  // The key mounts a fresh KnownVideo for another id. Without it the place, made once per mount,
  // and the reported flag would be carried over from the film before.
  return <KnownVideo key={id} videoId={id} {...options} />;
}

function KnownVideo({ videoId, watchSource = 'other', initialStartSeconds, onboarding, clip }: PlayerScreenProps) {
  const { t } = useTranslation();
  const goBack = useGoBack();
  // The exit of the first lesson goes before ordinary back navigation, here and in the player.
  const onBack = onboarding?.onRequestExit ?? goBack;
  const isStored = onboarding?.videoSource !== undefined;
  const { details, failure, isLoading, refetch, ...stream } = useVideoDetails(videoId, { enabled: !isStored });
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const queryClient = useQueryClient();
  const isWhole = !onboarding && !clip;
  // Asked for beside the details and before anything is drawn, it mostly costs no time of its own.
  const [place] = useState(() =>
    isAuthenticated && isWhole ? new PlaceInFilm(queryClient, videoId, initialStartSeconds) : null,
  );

  // What could not be opened for want of a network opens by itself: at the learner's place, which could not be had either.
  const isKnown = isStored || details !== undefined;
  // Listens only while the film is unknown. What onNetworkReturn returns serves as the effect's
  // cleanup, so the listener goes once the details arrive or the screen is left.
  useEffect(() => (isKnown ? undefined : onNetworkReturn(() => place?.askAgain())), [isKnown, place]);

  // A failure wins over the stream check. While the details are still loading there is neither,
  // and the result is null, so waiting is not reported as blocked.
  const blocked = failure ?? (details && !stream.canPlayStreaming ? 'not_streamable' : null);
  // One report per mount: if a retry turns one reason into another, the second is not sent.
  // Lessons and clips are left out by isWhole.
  const isReported = useRef(false);
  useEffect(() => {
    if (!blocked || !isWhole || isReported.current) return;
    isReported.current = true;
    playerFunnelAnalytics.playbackBlocked({ videoId, source: watchSource, reason: blocked });
  }, [blocked, isWhole, videoId, watchSource]);

  // A film that is known but cannot be streamed passes this point, and FilmPlayer receives
  // canPlayStreaming as false.
  if (!isStored && (isLoading || failure)) {
    return (
      <Screen>
        <ScreenHeader onBack={onBack} />
        {failure ? (
          <DetailsFailureNotice
            failure={failure}
            onRetry={() => {
              place?.askAgain();
              void refetch();
            }}
            onRequestExit={onboarding?.onRequestExit}
          />
        ) : (
          <Notice kind="loading" message={t('player.playback.loading')} />
        )}
      </Screen>
    );
  }
  // With cancelRefetch false, a request from the player joins one already under way instead of
  // starting it again.
  return (
    <FilmPlayer
      videoId={videoId}
      watchSource={watchSource}
      details={details}
      canPlayStreaming={stream.canPlayStreaming}
      streamAddress={stream.streamAddress}
      startSeconds={initialStartSeconds}
      place={place}
      refetchDetails={() => void refetch({ cancelRefetch: false })}
      onboarding={onboarding}
      clip={clip}
      onBack={onBack}
    />
  );
}

interface DetailsFailureNoticeProps {
  failure: DetailsFailure;
  onRetry: () => void;
  onRequestExit?: () => void;
}

function DetailsFailureNotice({ failure, onRetry, onRequestExit }: DetailsFailureNoticeProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const clearSession = useAuthStore((state) => state.clearSession);
  // Trying again with a refused session would not help, so this one failure offers signing in
  // instead of a retry.
  if (failure !== 'unauthorized')
    return (
      <Notice kind="failed" message={t(failureTextKey(failure))} onRetry={onRetry} retryLabel={t('details.retry')} />
    );
  // Runs only outside the first lesson; where onRequestExit is given, the button calls that and
  // the session is kept.
  const signIn = () => {
    clearSession();
    router.push('/auth');
  };
  return (
    <Notice kind="failed" title={t(failureTextKey(failure))} message={t('library.unauthorizedSubtitle')}>
      <MainButton label={t('library.signInAgainCta')} onPress={onRequestExit ?? signIn} />
    </Notice>
  );
}
