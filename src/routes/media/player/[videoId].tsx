import { Redirect, useLocalSearchParams } from 'expo-router';
import { useAuthStore } from '@/core/authStore';
import { GoBackBoundary } from '@/shell/errors/GoBackBoundary';
import { EmptyDarkScreen } from '@/shell/kit/EmptyDarkScreen';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';
import { firstParam } from '@/shell/routing/params';

export default function PlayerRoute() {
  const params = useLocalSearchParams();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const videoId = firstParam(params.videoId);
  if (!isAuthenticated) return <Redirect href="/auth" />;
  if (!videoId) return <EmptyDarkScreen />;
  return (
    <GoBackBoundary>
      <NotBuiltScreen
        route="media/player/[videoId]"
        params={{ videoId, source: firstParam(params.source), startAt: firstParam(params.startAt) }}
      />
    </GoBackBoundary>
  );
}
