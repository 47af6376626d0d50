import { FakeVideoPlayer } from '@/platform/fakes/videoPlayer';
import { ClipPlayback } from './clipPlayback';

const CUES = [10, 12, 15].map((second) => ({ text: `from ${second}`, startMs: second * 1000, endMs: 0 }));

it('goes from line to line, and begins a line again that is well under way', async () => {
  jest.useFakeTimers();
  const player = new FakeVideoPlayer({ muted: true });
  const setup = { hlsUrl: 'film', isShared: true, clip: { startMs: 10_000, endMs: 18_000 }, phrase: null, cues: CUES };
  const playback = new ClipPlayback(player, setup);
  const end = playback.attach();
  playback.update(setup);
  /** Swipes after a while; gives the line that it leads to, and where the film goes on. */
  const swipe = async (direction: 1 | -1, afterMs: number) => {
    await jest.advanceTimersByTimeAsync(afterMs);
    const isTaken = playback.seekRelativeCue(direction);
    await jest.advanceTimersByTimeAsync(200);
    return [isTaken, playback.getState().activeCueIndex, Math.floor(player.currentTime)];
  };

  // Before a line has been said, either way leads to the first.
  expect(await swipe(-1, 200)).toEqual([true, 0, 10]);
  expect(await swipe(1, 500)).toEqual([true, 1, 12]);
  expect(await swipe(-1, 1000)).toEqual([true, 0, 10]);
  expect(await swipe(1, 0)).toEqual([true, 1, 12]);
  expect(await swipe(-1, 1800)).toEqual([true, 1, 12]);
  expect(await swipe(1, 0)).toEqual([true, 2, 15]);
  expect(await swipe(1, 1000)).toEqual([true, 2, 15]);
  await jest.advanceTimersByTimeAsync(4000);
  expect(player.playing).toBe(false); // it plays on to the end of the clip

  playback.playLoop(12_000, 13_000);
  expect((await swipe(1, 500))[0]).toBe(false);
  end();
  jest.useRealTimers();
});
