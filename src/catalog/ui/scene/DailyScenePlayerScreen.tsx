/*
 * Finds the scene that the route asks for, plays its window of the film and moves on to the
 * completion page when the window ends. The screen resolves the scene, a wrapper owns its session,
 * and the player feeds its progress and events into that session. A store shared by the open
 * screens decides which one may mount a player. The session sits above the player, so the position
 * survives while the player is unmounted.
 */
import { useRouter } from 'expo-router';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { create } from 'zustand';
import { useVideoDetails } from '@/player/data/videoDetails';
import { PlayerScreen } from '@/player/ui/PlayerScreen';
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { MainButton } from '@/shell/kit/MainButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { createSceneSession } from '../../data/sceneSession';
import { useActiveScene } from '../../data/useActiveScene';
import { type ActiveScene, sceneCompleteHref, type ScenePlayerRouteParams } from '../../model/sceneLinks';

/** Plays a scene: a film's player, kept to a short window of the film. */
export function DailyScenePlayerScreen({ routeParams }: { routeParams: Partial<ScenePlayerRouteParams> }) {
  const { scene, ...search } = useActiveScene(routeParams);
  const isLatest = useIsLatestScenePlayer();
  // A covered scene is still rendered, because unmounting it would end its session.
  if (scene) return <FoundScene scene={scene} isCovered={!isLatest} />;
  return isLatest ? <SceneSearch {...search} /> : <Covered />;
}

const Covered = () => <View className="flex-1 bg-noka-background" />;

/** It has one player at most, but stays the same scene when another one covers it for a while. */
function FoundScene({ scene, isCovered }: { scene: ActiveScene; isCovered: boolean }) {
  // Created once per mount. Because it lives here and not in ScenePlayer, covering the scene
  // removes the player but keeps the session.
  const [session] = useState(() => createSceneSession(scene));
  // Runs when the screen goes away, not when it is merely covered.
  useEffect(() => () => session.leave(), [session]);
  if (isCovered) return <Covered />;
  return (
    <GoBackBoundary>
      <ScenePlayer scene={scene} session={session} />
    </GoBackBoundary>
  );
}

function ScenePlayer({ scene, session }: { scene: ActiveScene; session: ReturnType<typeof createSceneSession> }) {
  const router = useRouter();
  // Read once per player mount, so progress does not keep moving the start. After a cover at
  // 30,000 ms the new player starts at 30 seconds.
  const [startSeconds] = useState(() => session.playedMs() / 1000);
  const { video, canPlayStreaming, failure } = useVideoDetails(scene.videoId);
  // A missing video stays "not_found" and any other failure becomes "network". A video that loaded
  // but cannot be streamed also counts as "not_found". While nothing has loaded the value is
  // falsy, so nothing is reported.
  const blocked = failure ? (failure === 'not_found' ? failure : 'network') : video && !canPlayStreaming && 'not_found';
  useEffect(() => {
    // This runs again when the player remounts after a cover, so the session has to take repeated
    // starts; the test expects one request per scene.
    if (canPlayStreaming) session.start();
    else if (blocked) session.reportBlocked(blocked);
  }, [session, canPlayStreaming, blocked]);
  return (
    <PlayerScreen
      videoId={scene.videoId}
      initialStartSeconds={startSeconds}
      clip={{
        windowMs: { startMs: scene.startMs, endMs: scene.endMs },
        sceneId: scene.sceneId,
        onPlayedMs: session.onPlayedMs,
        onCardSaved: session.onCardSaved,
        onWordOpened: session.onWordOpened,
        onWindowEnded: () => {
          // Without a summary the player stays. With one, the route is replaced, so going back
          // from the completion page does not lead into the finished scene.
          const summary = session.complete();
          if (summary) router.replace(sceneCompleteHref(summary));
        },
      }}
    />
  );
}

/** What stands in the player's place until the scene is known, and where there is none. */
function SceneSearch({ hasNone, hasFailed, retry }: Omit<ReturnType<typeof useActiveScene>, 'scene'>) {
  const { t } = useTranslation();
  const router = useRouter();
  // A failure wins over "none", so a failed load is not presented as a day without a scene.
  return (
    <Screen>
      <ScreenHeader />
      {hasFailed && (
        <Notice
          kind="failed"
          message={t('details.load_error')}
          retryLabel={t('details.retry')}
          onRetry={() => void retry()}
        />
      )}
      {hasNone && !hasFailed && (
        <Notice kind="empty" icon={Clapperboard}>
          <MainButton label={t('daily_scene.next_scene_tomorrow')} onPress={() => router.dismissTo('/(tabs)')} />
        </Notice>
      )}
      {!hasNone && <Notice kind="loading" message={t('daily_scene.loading')} />}
    </Screen>
  );
}

/** The scene players that are open, the oldest first: a notification can open one over another. */
const useOpenScenePlayers = create<{ tokens: symbol[] }>(() => ({ tokens: [] }));

/** Only the latest one plays; when it closes, the one below takes over again. */
function useIsLatestScenePlayer(): boolean {
  // A symbol is unique per mount, so two screens showing the same scene are still told apart.
  const [token] = useState(() => Symbol('scene player'));
  const { tokens } = useOpenScenePlayers();
  useEffect(() => {
    useOpenScenePlayers.setState((open) => ({ tokens: [...open.tokens, token] }));
    // Removes its own token rather than the last one, since an older screen may close before a
    // newer one.
    return () => useOpenScenePlayers.setState((open) => ({ tokens: open.tokens.filter((other) => other !== token) }));
  }, [token]);
  // The token is added in an effect, after the first render. Until then the screen counts as the
  // latest, so it does not begin as a blank cover. With tokens [a, b], b plays and a is covered;
  // once b is gone, a is last again.
  return !tokens.includes(token) || tokens.at(-1) === token;
}
