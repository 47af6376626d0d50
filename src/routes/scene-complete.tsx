import { useLocalSearchParams } from 'expo-router';
import { SCENE_COMPLETE_PARAMS } from '@/catalog/model/sceneLinks';
import { SceneCompleteScreen } from '@/catalog/ui/scene/SceneCompleteScreen';
import { firstParams } from '@/shell/routing/params';

export default function SceneCompleteRoute() {
  return <SceneCompleteScreen routeParams={firstParams(useLocalSearchParams(), SCENE_COMPLETE_PARAMS)} />;
}
