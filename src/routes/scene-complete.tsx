/*
 * Runs the address parameters through firstParams with the SCENE_COMPLETE_PARAMS list and hands
 * the result to the screen as one routeParams object.
 */
import { useLocalSearchParams } from 'expo-router';
import { SCENE_COMPLETE_PARAMS } from '@/catalog/model/sceneLinks';
import { firstParams } from '@/core/routeParams';
import { later } from '@/shell/routing/later';

const SceneCompleteScreen = later(() => import('@/catalog/ui/scene/SceneCompleteScreen'), 'SceneCompleteScreen');

export default function SceneCompleteRoute() {
  return <SceneCompleteScreen routeParams={firstParams(useLocalSearchParams(), SCENE_COMPLETE_PARAMS)} />;
}
