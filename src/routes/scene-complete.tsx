import { useLocalSearchParams } from 'expo-router';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';
import { firstParams } from '@/shell/routing/params';

export default function SceneCompleteRoute() {
  const routeParams = firstParams(useLocalSearchParams(), [
    'sceneId',
    'videoId',
    'phraseCount',
    'savedIds',
    'tappedCount',
  ]);
  return <NotBuiltScreen route="scene-complete" params={routeParams} />;
}
