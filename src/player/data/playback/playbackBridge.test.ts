/*
 * Drives a PlaybackBridge with a fake player and compares its separate outlets: the readings for
 * slider and clocks, the throttled and unthrottled times, and the state changes that would redraw
 * a screen. Each test opens a loaded film of 600 seconds, acts on the player or the bridge, and
 * moves the fake clock. The 50 ms steps give a seek time to settle, after which the bridge reads
 * the player anew.
 */
import { FakeVideoPlayer } from '@/platform/fakes/videoPlayer';
import { PlaybackBridge } from './playbackBridge';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

async function open() {
  const player = new FakeVideoPlayer({ timeUpdateSeconds: 0.2 });
  const shown = jest.fn();
  const ticks: number[] = [];
  const nativeTicks: number[] = [];
  const redraws = jest.fn();
  const bridge = new PlaybackBridge(player, shown);
  bridge.subscribe(redraws);
  const stop = bridge.start({ onTimeMs: (ms) => ticks.push(ms), onNativeTimeMs: (ms) => nativeTicks.push(ms) });
  await player.replaceAsync({ uri: 'film' });
  await jest.advanceTimersByTimeAsync(100);
  // Starting and loading have told times already. The array is emptied in place because the
  // handler goes on pushing into this same one.
  ticks.length = 0;
  return { player, bridge, stop, shown, ticks, nativeTicks, redraws };
}

it('hands on every second update of the time, and redraws nothing for it', async () => {
  const { player, ticks, nativeTicks, redraws } = await open();
  player.play();
  // Pressing play makes the bridge read the player at once, which tells a time and changes
  // isPlaying. Both are cleared here, so that only the regular updates are counted.
  ticks.length = nativeTicks.length = 0;
  redraws.mockClear();
  await jest.advanceTimersByTimeAsync(2000);
  expect(nativeTicks).toHaveLength(10);
  // Updates come 200 ms apart and the bridge tells at most one per 280 ms: 200 is too early after
  // the time told at 0, 400 is not, and so on.
  expect(ticks).toEqual([400, 800, 1200, 1600, 2000]);
  expect(redraws).not.toHaveBeenCalled();
});

it('leaves slider and clocks alone while nobody sees them, and brings them up to date when they come back', async () => {
  const { player, bridge, shown, nativeTicks } = await open();
  bridge.setTimeSeen(false);
  shown.mockClear();
  player.play();
  await jest.advanceTimersByTimeAsync(2000);
  bridge.seekToMs(20_000);
  await jest.advanceTimersByTimeAsync(50);
  expect(shown).not.toHaveBeenCalled();
  expect(nativeTicks).toContain(2000); // the lines follow the film all the same

  bridge.setTimeSeen(true);
  // A single call, with a fresh reading instead of the last one kept: the film has played on for
  // 50 ms since the seek to 20 000.
  expect(shown.mock.calls).toEqual([[{ timeMs: 20_050, durationMs: 600_000, isPlaying: true }]]);
});

it('tells the paused position at once, also when it has not changed', async () => {
  const { player, bridge, ticks } = await open();
  player.play();
  await jest.advanceTimersByTimeAsync(200);
  ticks.length = 0;
  expect(bridge.pauseAndFlushSafely()).toBe(true);
  // The update at 200 ms fell within the 280 ms and was held back. Pausing reads the player and
  // tells the time regardless of that interval.
  expect(ticks.at(-1)).toBe(200);
  const pauses = player.calls.length;
  // With the flag, a player that already stands still is not touched. Without it, pause is called
  // again, though the result is false both times.
  expect(bridge.pauseAndFlushSafely(true)).toBe(false);
  expect(player.calls).toHaveLength(pauses);
  expect(bridge.pauseAndFlushSafely()).toBe(false);
  expect(player.calls).toHaveLength(pauses + 1);
});

it('seeks within the video, shows a new place at once, and what the player says two frames later', async () => {
  const { player, bridge, shown } = await open();
  // Reads the position right after the move, before any timer runs: the player itself is moved at
  // once, and only the reading back waits.
  const seek = (move: () => void) => {
    move();
    return player.currentTime;
  };
  expect(seek(() => bridge.seekToRatio(1.7))).toBe(600);
  expect(seek(() => bridge.seekToRatio(-0.2))).toBe(0);
  expect(seek(() => bridge.seekToMs(-5))).toBe(0);
  expect(seek(() => bridge.seekToMs(90_500))).toBe(90.5);
  // A time that is not finite is dropped before it reaches the player, so the position stays at
  // 90.5.
  expect(seek(() => bridge.seekToMs(Number.NaN))).toBe(90.5);
  expect(seek(() => bridge.seekBy(-10_000))).toBe(80.5);
  // seekBy shows nothing of its own and leaves it to the reading after the seek has settled,
  // whereas seekToMs shows its target immediately.
  expect(shown).not.toHaveBeenLastCalledWith(expect.objectContaining({ timeMs: 80_500 }));
  await jest.advanceTimersByTimeAsync(50);
  expect(shown).toHaveBeenLastCalledWith({ timeMs: 80_500, durationMs: 600_000, isPlaying: false });

  bridge.seekToMs(20_000);
  expect(shown).toHaveBeenLastCalledWith(expect.objectContaining({ timeMs: 20_000 }));
  // The target was shown but not kept as the last reading, which is still 80.5 seconds. The larger
  // of the two whole seconds wins until the player is read again.
  expect(bridge.getCurrentPlaybackSeconds()).toBe(80); // not behind what is still shown
  await jest.advanceTimersByTimeAsync(50);
  expect(bridge.getCurrentPlaybackSeconds()).toBe(20);
});

it('keeps an error as long as the status is one, and forgets the length of no video', async () => {
  const { player, bridge } = await open();
  player.fail('Response code: 404');
  expect(bridge.getState()).toMatchObject({
    videoStatus: 'error',
    playbackError: { message: 'Response code: 404' },
    lastStatusChange: { oldStatus: 'readyToPlay' },
  });
  await player.replaceAsync(null);
  expect(bridge.getState()).toMatchObject({ videoStatus: 'idle', playbackError: null });
  // The last known length is still given for the empty player. seekToRatio asks the player itself
  // instead, finds no length and does not move.
  expect(bridge.getDurationSecondsSafely()).toBe(600);
  bridge.seekToRatio(0.5);
  expect(player.currentTime).toBe(0);
});

it('answers with what it knew last once the player is released', async () => {
  const { player, bridge, stop } = await open();
  bridge.seekToMs(42_000);
  // Without this wait the 42 seconds would not be remembered, as only the reading after the seek
  // stores them.
  await jest.advanceTimersByTimeAsync(50);
  stop();
  player.release();
  expect([
    bridge.getCurrentPlaybackSeconds(),
    bridge.getDurationSecondsSafely(),
    bridge.getIsPlayerPlayingSafely(),
    bridge.pauseAndFlushSafely(),
  ]).toEqual([42, 600, false, false]);
  // The seek is followed by a reading as usual, but a released player yields none, so the
  // remembered 42 stays.
  bridge.seekBy(1000);
  await jest.advanceTimersByTimeAsync(50);
  expect(bridge.getCurrentPlaybackSeconds()).toBe(42);
});
