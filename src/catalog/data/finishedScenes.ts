import type { QueryClient } from '@tanstack/react-query';
import { create } from 'zustand';
import { getGetApiV1MeDailySceneQueryKey, useGetApiV1MeDailyScene } from '@/api/scenes';
import { sendRequest } from '@/api/sendRequest';
import { ageHeader, secondsSince } from '@/core/sync/actionAge';
import { createKeptList } from '@/core/sync/keptList';
import { createOfflineQueue } from '@/core/sync/offlineQueue';
import { streakKeys } from './feedQueries';

interface FinishedScene {
  sceneId: string;
  finishedAt: string;
}

/** What the backend does not know to be finished yet, and what it is just being told. */
const useFinishedScenes = create<{ waiting: string[]; sending: string | null }>()(() => ({
  waiting: [],
  sending: null,
}));

const list = createKeptList<FinishedScene>('noka-finished-scenes', ({ sceneId }) => sceneId, {
  onChange: (scenes) => useFinishedScenes.setState({ waiting: scenes.map(({ sceneId }) => sceneId) }),
});
export const readFinishedScenes = list.read;
export const hasWaitingScenes = (): boolean => useFinishedScenes.getState().waiting.length > 0;

const queue = createOfflineQueue({
  list,
  tag: 'DailyScene',
  async upload([scene], send) {
    await send(() => complete(scene));
    return [scene.sceneId];
  },
});
export const flushFinishedScenes = queue.flush;

let cache: QueryClient | null = null;

export function createSceneListeners(queryClient: QueryClient, isAuthenticated: () => boolean): () => void {
  cache = queryClient;
  void list.read();
  return queue.listen(isAuthenticated);
}

/** Tells the backend that a scene was played to its end. Without an answer that waits for its upload. */
export async function handInScene(sceneId: string): Promise<void> {
  const scene = { sceneId, finishedAt: new Date().toISOString() };
  useFinishedScenes.setState({ sending: sceneId });
  try {
    await queue.handIn(scene, () => complete(scene));
  } finally {
    useFinishedScenes.setState(({ sending }) => ({ sending: sending === sceneId ? null : sending }));
  }
}

/** While the backend is being told of a scene, it cannot say which one comes next. */
export const useIsSceneSending = (): boolean => useFinishedScenes(({ sending }) => sending !== null);

/** The scene that comes next: never one that the learner has seen to its end. */
export function useDailyScene(settings: { enabled?: boolean; staleTime?: number } = {}) {
  const waiting = useFinishedScenes((state) => state.waiting);
  return useGetApiV1MeDailyScene({
    query: { ...settings, select: ({ data: { scene } }) => (scene && waiting.includes(scene.id) ? null : scene) },
  });
}

async function complete({ sceneId, finishedAt }: FinishedScene): Promise<void> {
  const headers = ageHeader(await secondsSince(finishedAt));
  await sendRequest('POST /api/v1/me/scenes/{id}/complete', { id: sceneId }, { headers, mayBeSentAgain: true });
  const key = getGetApiV1MeDailySceneQueryKey();
  if (cache?.getQueryData(key)?.data.scene?.id === sceneId) cache.setQueryData(key, { data: { scene: null } });
  // It counts for the streak.
  for (const queryKey of [key, ...streakKeys()]) void cache?.invalidateQueries({ queryKey });
}
