/*
 * Opens the player for the video in the address, with the source and start time parsed from its
 * query. Signed-out users are sent to /auth instead.
 */
import { Redirect, useLocalSearchParams } from 'expo-router';
import { firstParam } from '@/core/routeParams';
import { useAuthStore } from '@/core/session/authStore';
import { parsePlayerStartAtSeconds, parseWatchSessionSource } from '@/player/model/playerHref';
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { EmptyDarkScreen } from '@/shell/kit/EmptyDarkScreen';
import { later } from '@/shell/routing/later';

const PlayerScreen = later(() => import('@/player/ui/PlayerScreen'), 'PlayerScreen');

export default function PlayerRoute() {
  const params = useLocalSearchParams<{ videoId: string; source?: string; startAt?: string }>();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const videoId = firstParam(params.videoId);
  // Stands before the check of the id, so a signed-out user goes to /auth even without one. The
  // hooks stay above both returns, as React needs them in the same order in each render.
  if (!isAuthenticated) return <Redirect href="/auth" />;
  if (!videoId) return <EmptyDarkScreen />;
  return (
    <GoBackBoundary>
      <PlayerScreen
        videoId={videoId}
        watchSource={parseWatchSessionSource(firstParam(params.source))}
        initialStartSeconds={parsePlayerStartAtSeconds(firstParam(params.startAt))}
      />
    </GoBackBoundary>
  );
}
