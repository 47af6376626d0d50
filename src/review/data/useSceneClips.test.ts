/*
 * Checks that the hook asks for each card's clip a single time, whether the answer was a clip or
 * null. The lookup is mocked: only card "c" has a clip.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { resolveSceneClip } from '@/leitner/data/resolveSceneClip';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { SceneClip } from '@/leitner/model/sceneClip';
import { useSceneClips } from './useSceneClips';

jest.mock('@/core/userDatabase', () => ({ useUserDatabase: () => null }));
jest.mock('@/leitner/data/resolveSceneClip', () => ({ resolveSceneClip: jest.fn() }));

it('looks for the clip of a card once, also when it was out of reach', async () => {
  jest
    .mocked(resolveSceneClip)
    .mockImplementation(async (_, { id }) =>
      id === 'c' ? ({ cardId: id, hlsUrl: 'film', clipStart: 1 } as SceneClip) : null,
    );
  const [a, c] = ['a', 'c'].map((id) => ({ id, video_id: 'film' }) as LeitnerWordRow) as [
    LeitnerWordRow,
    LeitnerWordRow,
  ];
  const { result, rerender } = renderHook(
    (queue: LeitnerWordRow[]) => useSceneClips({ queue, isEnabled: true, hasStarted: true }),
    { initialProps: [a, c] },
  );
  // Until the null for "a" arrives both cards count as having a scene, so this waits for the
  // answer.
  await waitFor(() => expect([a, c].map(result.current.hasScene)).toEqual([false, true]));
  rerender([c, a]);
  // Each rerender brings a new array and runs the effect again; the count must stay at two.
  rerender([a]);
  expect(resolveSceneClip).toHaveBeenCalledTimes(2);
});
