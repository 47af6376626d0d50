/*
 * Feeds silences and answers in by hand and counts the calls to try again that come out, under a
 * fake clock and with the backend check mocked. The module's state is shared and outlasts each
 * test.
 */
import { setAppState } from '@/platform/fakes/appState';
import { setNetworkState } from '@/platform/fakes/networkState';
import { isBackendThere } from '../http/apiRoute';
import { noteAnswer, noteSilence, onNetworkReturn, uploadOnReturn } from './online';

jest.mock('../http/apiRoute', () => ({ isBackendThere: jest.fn(async () => false) }));

const ask = jest.mocked(isBackendThere);
const MINUTE = 60_000;
const tryAgain = jest.fn();
const upload = jest.fn();
let stops: (() => void)[] = [];

beforeEach(async () => {
  jest.useFakeTimers({ now: Date.now() + 1_000 * MINUTE });
  noteAnswer(); // whatever the last test has left behind
  stops = [onNetworkReturn(tryAgain), uploadOnReturn(() => true, upload)];
  jest.clearAllMocks();
});
afterEach(() => {
  for (const stop of stops) stop();
  jest.useRealTimers();
});

it('takes the first answer after a silence for news of the network', () => {
  noteAnswer();
  expect([tryAgain, upload].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  // A train's stations: half a minute with a network, two without.
  for (let station = 1; station <= 8; station += 1) {
    noteSilence();
    noteSilence();
    // This moves the clock but fires no timer, so the news comes from noteAnswer alone. Of the ten
    // answers that follow, the first ends the silence and the rest find none.
    jest.setSystemTime(Date.now() + 2 * MINUTE);
    for (let second = 0; second < 30; second += 3) {
      noteAnswer();
      jest.setSystemTime(Date.now() + 3_000);
    }
    expect([tryAgain, upload].map(({ mock }) => mock.calls.length)).toEqual([station, station]);
  }
});

it('asks by itself while nobody answers, ever more seldom, and never while all is well', async () => {
  const askedWithin = async (minutes: number) => {
    ask.mockClear();
    await jest.advanceTimersByTimeAsync(minutes * MINUTE);
    return ask.mock.calls.length;
  };
  expect(await askedWithin(60)).toBe(0);

  noteSilence();
  // The pause grows from 5 seconds to an eighth of the silence, so about 11 questions fall in the
  // first minute.
  const counts = [await askedWithin(1), await askedWithin(9), await askedWithin(50)];
  expect(counts[0]).toBeGreaterThan(7);
  expect(counts[1]).toBeLessThan(30);
  expect(counts[2]).toBeLessThan(20);

  setAppState('background');
  // Longer than the longest pause of 5 minutes: the timer still pending fires in the background,
  // asks nothing and sets no other.
  await askedWithin(10);
  expect(await askedWithin(60)).toBe(0);
  setAppState('active');
  setNetworkState({ isConnected: false });
  noteSilence();
  expect(await askedWithin(60)).toBe(0);
  setNetworkState({ isConnected: true });

  ask.mockResolvedValueOnce(true);
  jest.clearAllMocks();
  noteSilence();
  // The failure is 190 minutes old by now, and an eighth of that is cut to 5 minutes, so the
  // question falls within six.
  await askedWithin(6);
  expect(tryAgain).toHaveBeenCalledTimes(1);
  expect(await askedWithin(60)).toBe(0);
});

it('has what one address alone keeps failing tried again ever more seldom', async () => {
  ask.mockResolvedValue(true);
  // It runs inside noteAnswer, after the failure is cleared, and so begins a new one. Without
  // quiet times, each of 200 answers in ten minutes would call again.
  stops.push(onNetworkReturn(noteSilence)); // it fails anew at once
  noteSilence();
  const count = async (minutes: number) => {
    tryAgain.mockClear();
    for (let ms = 0; ms < minutes * MINUTE; ms += 3_000) {
      await jest.advanceTimersByTimeAsync(3_000);
      noteAnswer(); // of all others
    }
    return tryAgain.mock.calls.length;
  };
  expect(await count(10)).toBeLessThan(9);
  expect(await count(60)).toBeLessThan(15);
});
