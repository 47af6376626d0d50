import { renderHook, waitFor } from '@testing-library/react-native';
import { resolveSceneClip } from '@/leitner/data/resolveSceneClip';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { SceneClip } from '@/leitner/model/sceneClip';
import { useSceneClips } from './useSceneClips';

jest.mock('@/core/userDatabase', () => ({ useUserDatabase: () => null }));
jest.mock('@/leitner/data/resolveSceneClip', () => ({ resolveSceneClip: jest.fn() }));

it('looks again for a clip that was out of reach, but never changes the card on screen', async () => {
  let isOnline = false;
  jest
    .mocked(resolveSceneClip)
    .mockImplementation(async (_, { id }) =>
      isOnline ? ({ cardId: id, hlsUrl: 'film', clipStart: 1 } as SceneClip) : null,
    );
  const [a, b, c] = ['a', 'b', 'c'].map((id) => ({ id, video_id: 'film' }) as LeitnerWordRow) as [
    LeitnerWordRow,
    LeitnerWordRow,
    LeitnerWordRow,
  ];
  const { result, rerender } = renderHook(
    (queue: LeitnerWordRow[]) => useSceneClips({ queue, isEnabled: true, hasStarted: true }),
    { initialProps: [a, b, c] },
  );
  await waitFor(() => expect([a, b, c].map(result.current.hasScene)).toEqual([false, false, false]));
  isOnline = true;
  rerender([b, c]);
  await waitFor(() => expect([b, c].map(result.current.hasScene)).toEqual([false, true]));
});
