import { PhonePlayer } from './videoPlayer';

jest.mock('expo-video', () => ({}));

/** The phone's own player: what it reports, and when, is up to the test. */
function phone() {
  const listeners: Record<string, ((payload: object) => void)[]> = {};
  const native = {
    status: 'idle',
    playing: false,
    duration: 60,
    currentTime: 0,
    addListener: (event: string, listener: () => void) => void (listeners[event] ??= []).push(listener),
    play: jest.fn(),
    pause: jest.fn(),
    replay: jest.fn(),
    replaceAsync: jest.fn(async () => undefined),
  };
  const player = new PhonePlayer(native as never);
  const report = (status: string, playing: boolean) => {
    // The state changes before any listener hears of it, since the player reads the native fields
    // and not the payload.
    Object.assign(native, { status, playing });
    for (const event of ['statusChange', 'playingChange'])
      for (const listener of listeners[event] ?? []) listener({ status });
    // Longer than the 100 ms that the player waits before it believes a stop.
    jest.advanceTimersByTime(200);
  };
  // The first listener is the one that the constructor adds.
  return { native, player, report, end: () => listeners.playToEnd?.[0]?.({}) };
}

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

it('goes on playing while it waits for data, until it is paused by the learner or by the phone', async () => {
  const { player, report } = phone();
  const changes = jest.fn();
  player.onPlayingChange(changes);
  player.play();
  expect(player.playing).toBe(false); // there is no video yet
  await player.replaceAsync({ uri: 'film' });
  player.play();
  report('loading', false);
  report('readyToPlay', true);
  report('loading', false);
  report('readyToPlay', true);
  expect(player.playing).toBe(true);
  // One change, from the second play: waiting for data leaves `playing` as it was.
  expect(changes).toHaveBeenCalledTimes(1);

  report('readyToPlay', false); // a call comes in
  expect(player.playing).toBe(false);
  player.play();
  player.pause();
  expect(player.playing).toBe(false);
});

it('starts over after the end, and stays paused when the learner goes back instead', async () => {
  const { native, player, report, end } = phone();
  await player.replaceAsync({ uri: 'film' });
  player.play();
  report('readyToPlay', true);
  // Putting in the film has already called pause, which would satisfy the check below.
  native.pause.mockClear();
  end();
  report('idle', false);
  expect(player.playing).toBe(false);
  expect(native.pause).toHaveBeenCalled();

  player.play();
  expect(native.replay).toHaveBeenCalledTimes(1);
  end();
  // A seek clears the end, so the next play goes on from 5 instead of replaying.
  player.seekTo(5);
  player.play();
  expect(native.replay).toHaveBeenCalledTimes(1);
});

it('loads the video again at the same second when it is played after a failure', async () => {
  const { native, player, report } = phone();
  await player.replaceAsync({ uri: 'film' });
  player.play();
  native.currentTime = 42;
  report('error', false);
  expect(player.playing).toBe(false);
  // Loading puts the position back to 0, so 42 can only come from the player, which has to read it
  // before it loads.
  native.replaceAsync.mockImplementationOnce(async () => void (native.currentTime = 0));
  native.play.mockClear();
  player.play();
  // The new load runs unawaited inside play: this lets it and the seek after it finish.
  await Promise.resolve().then(() => undefined);
  expect(native.replaceAsync).toHaveBeenLastCalledWith({ uri: 'film' });
  expect([native.currentTime, native.play.mock.calls.length]).toEqual([42, 1]);
});

it('keeps still once it was released, also when that happens while it loads', async () => {
  const { native, player } = phone();
  const release = player.hold(native as never);
  await player.replaceAsync({ uri: 'film' });
  player.play();
  // The release comes in the middle of the load, so the error that follows is swallowed; without a
  // release it would reach the caller.
  native.replaceAsync.mockImplementationOnce(async () => {
    release();
    throw new Error('already released');
  });
  await player.replaceAsync({ uri: 'next film' });
  const get = () => {
    throw new Error('already released');
  };
  // From here on, reading anything of the native player throws, so each call below passes only if
  // it leaves it alone.
  for (const call of Object.keys(native)) Object.defineProperty(native, call, { get });
  player.play();
  player.seekTo(5);
  player.pause();
  await player.replaceAsync(null);
  expect([player.isReleased, player.playing, player.status, player.currentTime]).toEqual([true, false, 'idle', NaN]);
});
