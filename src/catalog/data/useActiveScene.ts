import { useState } from 'react';
import { useGetApiV1MeScenesId } from '@/api/scenes';
import type { DailyScene } from '@/api/shapes/scenes';
import { type ActiveScene, paramsToScene, type ScenePlayerRouteParams } from '../model/sceneLinks';
import { useDailyScene } from './finishedScenes';

/** The scene that an address describes or names, else today's. Once found it stays, whatever the backend answers later. */
export function useActiveScene(params: Partial<ScenePlayerRouteParams>) {
  const [scene, setScene] = useState(() => paramsToScene(params));
  const id = params.sceneId?.trim() ?? '';
  const named = useGetApiV1MeScenesId(id, { query: { enabled: !scene && id !== '', staleTime: 0 } });
  const isNameUseless = id === '' || (named.isFetchedAfterMount && !named.isFetching && !named.data?.data.scene);
  const today = useDailyScene({ enabled: !scene && isNameUseless, staleTime: 0 });

  // What is cached may be the scene that the learner has just finished.
  const found =
    (named.isFetchedAfterMount && named.data?.data.scene) || (isNameUseless && today.isFetchedAfterMount && today.data);
  if (!scene && found) setScene(activeSceneOf(found));
  const hasNone = !scene && !found && isNameUseless && today.isFetchedAfterMount && !today.isFetching;
  return { scene, hasNone, hasFailed: hasNone && today.isError, retry: today.refetch };
}

const activeSceneOf = ({ id, seriesId, ...scene }: DailyScene): ActiveScene => ({
  ...scene,
  sceneId: id,
  seriesId: seriesId ?? null,
  source: 'deeplink',
});
