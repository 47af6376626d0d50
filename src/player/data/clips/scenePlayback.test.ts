/*
 * Runs the clip hooks with fake video players and a fake clock, so that loading, looping and
 * seeking happen only as time is advanced. `open` renders the review hook and hands out its two
 * players; the tests then press through the hook's handlers or render it with other options. What
 * came of it is read from the hook's result, the players' state and their log of calls. The table
 * of streams is shared, so it is cleared after each test.
 */
import { act, renderHook } from '@testing-library/react-native';
import { streams, videoPlayers, type FakeVideoPlayer } from '@/platform/fakes/videoPlayer';
import { type ScenePlaybackOptions, useLearningScenePlayback, useReviewScenePlayback } from './scenePlayback';

const CARD: ScenePlaybackOptions = {
  cardId: 'c1',
  hasVideoContext: true,
  canPlayStreaming: true,
  effectiveHlsUrl: 'film',
  sceneClipStart: 100,
  sceneClipEnd: 104,
  isSurfaceVisible: true,
  nextPrefetch: null,
};

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  streams.clear();
});

/**
 * Also lets promises settle between the timers, which a load needs, as it awaits one step after
 * another.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

async function open(options: Partial<ScenePlaybackOptions> = {}) {
  const hook = renderHook((change: Partial<ScenePlaybackOptions>) => useReviewScenePlayback({ ...CARD, ...change }), {
    initialProps: options,
  });
  const player = hook.result.current.scenePlayer as FakeVideoPlayer;
  // The hook makes the player for the next clip after the main one, so it is the newest in the
  // list.
  const prefetched = videoPlayers.at(-1)!;
  await pass(200);
  // `scene` is a function because each render makes new handlers; an old one would still judge by
  // the loading state of its own render.
  return { ...hook, player, prefetched, scene: () => hook.result.current };
}

it('waits paused at the start of the clip, plays it over and over, and begins again after a pause', async () => {
  const { player, scene } = await open();
  expect([player.currentTime, player.playing, scene().isSceneLoading]).toEqual([100, false, false]);

  act(() => scene().handleSceneOverlayPlay());
  // The end at 104 is tested every 250 ms, so the jump back may come up to that much late. After
  // 400 ms more it must have happened, and the film is still within its first second.
  await pass(4000);
  expect(player.currentTime).toBeGreaterThan(103.5);
  await pass(400);
  expect([player.playing, player.currentTime < 101]).toEqual([true, true]);

  await pass(1000);
  act(() => scene().handleScenePauseFromVideoTap());
  expect([player.playing, scene().isScenePlaying]).toEqual([false, false]);
  act(() => scene().handleSceneOverlayPlay());
  // Exactly 100, not where it was paused: every start seeks to the beginning of the clip.
  expect([player.playing, player.currentTime]).toEqual([true, 100]);
});

it('does not start while it loads, and says so while the network is slow', async () => {
  streams.set('film', { readyAfterMs: 1000 });
  const { player, scene } = await open();
  expect(scene().isSceneLoading).toBe(true);
  // Dropped, not kept for later: this handler does nothing while the clip loads.
  act(() => scene().handleSceneOverlayPlay());
  expect(scene().isScenePlaying).toBe(false);
  await pass(1000);
  act(() => scene().handleSceneOverlayPlay());
  // Waiting for data changes the status, but not the wish to play, so both are true afterwards.
  act(() => player.stall());
  expect([scene().isScenePlaying, scene().isSceneLoading]).toEqual([true, true]);
});

it('takes a press as soon as it can keep to it', async () => {
  streams.set('film', { readyAfterMs: 130 });
  const wasLoading: boolean[] = [];
  const { result } = renderHook(() => {
    const scene = useReviewScenePlayback(CARD);
    wasLoading.push(scene.isSceneLoading);
    return scene;
  });
  // Loading has to show from the very first render, before any load has had time to report.
  expect(new Set(wasLoading)).toEqual(new Set([true]));
  // Presses every 5 ms, to hit the moment between the stream being ready and the clip waiting at
  // its start. Getting there ends with a pause, so a press taken too early would show as playing
  // while the player stands still.
  for (let waited = 0; waited < 500 && !result.current.isScenePlaying; waited += 5) {
    act(() => result.current.handleSceneOverlayPlay());
    await pass(5);
  }
  await pass(500);
  expect([result.current.isScenePlaying, result.current.scenePlayer.playing]).toEqual([true, true]);
});

it('plays a clip that was asked for while it was still loading, and so the next one', async () => {
  streams.set('film', { readyAfterMs: 400 });
  const { player, scene, rerender } = await open();
  // Unlike the overlay's handler this sets the wish even during a load, and it is kept until the
  // clip is prepared.
  act(() => scene().setIsScenePlaying(true));
  await pass(500);
  await pass(1000);
  expect([player.playing, player.currentTime > 100]).toEqual([true, true]);

  // The wish outlasts the change of card, so the second clip starts without another press.
  rerender({ cardId: 'c2', sceneClipStart: 300, sceneClipEnd: 304 });
  await pass(500);
  await pass(1000);
  expect([player.playing, player.currentTime > 300]).toEqual([true, true]);
});

it('shows the newest of cards that change quickly, and loads again for a new card with the same clip', async () => {
  streams.set('slow', { readyAfterMs: 500 });
  const { player, rerender } = await open();
  rerender({ cardId: 'c2', effectiveHlsUrl: 'slow', sceneClipStart: 300 });
  await pass(100);
  // Empties the log in place, since the player goes on writing to the same array.
  player.calls.length = 0;
  rerender({ cardId: 'c3', effectiveHlsUrl: 'other', sceneClipStart: 20 });
  await pass(1000);
  // A set, because how often it seeks does not matter. A 'seekTo 300' here would mean that the
  // overtaken load of c2 still moved the player.
  expect(new Set(player.calls.filter((call) => call.startsWith('seekTo')))).toEqual(new Set(['seekTo 20']));

  player.calls.length = 0;
  // Only the card differs; its id is part of what identifies a clip, so that is enough to load
  // again.
  rerender({ cardId: 'c4', effectiveHlsUrl: 'other', sceneClipStart: 20 });
  await pass(200);
  expect(player.calls).toContain('replaceAsync other');
  expect(player.currentTime).toBe(20);
});

it('empties the player and stops when there is no clip any more', async () => {
  const { player, scene, rerender } = await open();
  act(() => scene().handleSceneOverlayPlay());
  rerender({ hasVideoContext: false });
  await pass(100);
  expect([player.source, player.playing, scene().isScenePlaying, scene().isSceneLoading]).toEqual([
    null,
    false,
    false,
    false,
  ]);
});

it('loads the next clip ahead, muted, once for each', async () => {
  // One record for both renders: the hook compares it by identity, and an equal copy would load
  // again.
  const next = { hlsUrl: 'next', clipStart: 7 };
  const { prefetched, rerender } = await open({ nextPrefetch: next });
  expect([prefetched.source, prefetched.currentTime, prefetched.muted]).toEqual([
    { uri: 'next', contentType: 'hls', useCaching: true },
    7,
    true,
  ]);
  const calls = prefetched.calls.length;
  // Moving the main clip must leave the other player alone.
  rerender({ nextPrefetch: next, sceneClipStart: 50 });
  expect(prefetched.calls).toHaveLength(calls);
  rerender({ nextPrefetch: null });
  await pass(10);
  expect(prefetched.source).toBeNull();
});

// The end of 0 lies before the start, so the clip runs to max(10 + 3, 0) = 13. After 2.9 seconds
// it is still short of that, and 0.4 seconds later it has gone back to about 10.
it('gives an example three seconds at least', async () => {
  const { result } = renderHook(() =>
    useLearningScenePlayback({
      sceneKey: 'k',
      enabled: true,
      canPlayStreaming: true,
      hlsUrl: 'film',
      clipStartSec: 10,
      clipEndSec: 0,
      isSurfaceVisible: true,
    }),
  );
  await pass(200);
  act(() => result.current.handleSceneOverlayPlay());
  await pass(2900);
  expect(result.current.scenePlayer.currentTime).toBeGreaterThan(12.5);
  await pass(400);
  expect(result.current.scenePlayer.currentTime).toBeLessThan(11);
});
