import { Redirect, useLocalSearchParams } from 'expo-router';
import { useAuthStore } from '@/core/authStore';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';
import { firstParams } from '@/shell/routing/params';

export default function ScenePlayerRoute() {
  const params = useLocalSearchParams();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  if (!isAuthenticated) return <Redirect href="/auth" />;
  const routeParams = firstParams(params, [
    'sceneId',
    'videoId',
    'seriesId',
    'startMs',
    'endMs',
    'level',
    'phraseCount',
    'sceneNumber',
    'sceneTotal',
    'source',
  ]);
  return <NotBuiltScreen route="scene-player" params={routeParams} />;
}
