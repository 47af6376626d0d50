/*
 * Opens the daily scene player for signed-in users, with the address parameters picked by the
 * SCENE_PLAYER_PARAMS list.
 */
import { Redirect, useLocalSearchParams } from 'expo-router';
import { SCENE_PLAYER_PARAMS } from '@/catalog/model/sceneLinks';
import { firstParams } from '@/core/routeParams';
import { useAuthStore } from '@/core/session/authStore';
import { later } from '@/shell/routing/later';

const DailyScenePlayerScreen = later(
  () => import('@/catalog/ui/scene/DailyScenePlayerScreen'),
  'DailyScenePlayerScreen',
);

export default function ScenePlayerRoute() {
  const params = useLocalSearchParams();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // Both hooks run before this return, so a change of sign-in state does not alter their order.
  if (!isAuthenticated) return <Redirect href="/auth" />;
  return <DailyScenePlayerScreen routeParams={firstParams(params, SCENE_PLAYER_PARAMS)} />;
}
