/*
 * Runs loadFilm on a fake player under a fake clock and checks at which second the film comes to
 * rest. The length of a film is looked up by its uri in the shared streams, so a test sets it
 * before loading, and the map is emptied after each test. Loading is started without being
 * awaited: the tests advance the clock to just before or after the 800 ms that loadFilm waits for
 * a place.
 */
import { FakeVideoPlayer, streams } from '@/platform/fakes/videoPlayer';
import { beginAt } from '../../model/findPlace';
import { CueTracker } from '../cueTracker';
import { loadFilm } from './filmSource';
import { PlaybackBridge } from './playbackBridge';
import { settleWithin } from './waits';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  streams.clear();
});

const later = <Value>(value: Value, ms: number) =>
  new Promise<Value>((resolve) => setTimeout(() => resolve(value), ms));

function load(options: Partial<Parameters<typeof loadFilm>[0]>, isCurrent = () => true) {
  const player = new FakeVideoPlayer();
  const bridge = new PlaybackBridge(player, () => undefined);
  void loadFilm({ player, bridge, source: { uri: 'film' }, ...options }, isCurrent);
  return player;
}

// The last second allowed is the whole length less one: 599 of 600, 99 of 100. A film of 3 seconds
// would leave 2, which is below LEAST_SECOND, so it starts at 0. A given start is floored, 90.7 to
// 90, and even 0 counts as given: the place 125 is then never asked for.
it.each([
  { what: 'where the learner left off', seconds: 600, resume: 125, ends: 125 },
  { what: 'where the learner left off, however long it is', seconds: Infinity, resume: 125, ends: 125 },
  { what: 'at the start after no more than a look', seconds: 600, resume: 2, ends: 0 },
  { what: 'at the start when nothing is known', seconds: 600, resume: null, ends: 0 },
  { what: 'before the end of a film that is shorter than thought', seconds: 100, resume: 599, ends: 99 },
  { what: 'at the start of a film of a few seconds', seconds: 3, resume: 599, ends: 0 },
  { what: 'where it was asked to', seconds: 600, start: 90.7, ends: 90 },
  { what: 'before the end, asked for a place behind it', seconds: 600, start: 900, ends: 599 },
  { what: 'at the very start, asked for it', seconds: 600, start: 0, resume: 125, ends: 0 },
])('waits paused $what', async ({ seconds, resume, start, ends }) => {
  streams.set('film', { seconds });
  const player = load({ startSeconds: start, getResumeSeconds: async () => resume ?? null });
  await jest.advanceTimersByTimeAsync(1000);
  expect([player.currentTime, player.playing]).toEqual([ends, false]);
});

it('loads the film while the place in it is slow to come, and moves there later', async () => {
  const player = load({ getResumeSeconds: () => later(40, 2000) });
  // Still within the 800 ms, so not even the source has been replaced. At 1000 ms the film is
  // loaded and stands at 0; the place arrives at 2000 ms.
  await jest.advanceTimersByTimeAsync(700);
  expect(player.calls).toEqual([]);
  await jest.advanceTimersByTimeAsync(300);
  expect([player.status, player.currentTime]).toEqual(['readyToPlay', 0]);
  await jest.advanceTimersByTimeAsync(1100);
  expect(player.currentTime).toBe(40);
});

type Choice = (film: { player: FakeVideoPlayer; bridge: PlaybackBridge }) => void;
// Pressing play does not raise the bridge's count of choices, so the place 40 still applies. The
// other three raise it, and the film stays where they went: half of 600 seconds is 300.
it.each<[what: string, Choice, ends: number]>([
  ['has only pressed play', ({ player }) => player.play(), 40],
  ['has jumped ahead', ({ bridge }) => bridge.seekBy(10_000), 10],
  ['has let the slider go', ({ bridge }) => bridge.seekToRatio(0.5), 300],
  ['has picked a line', (film) => pickLine(film, 26_000), 26],
])('leaves a learner alone who has chosen a place before theirs is known: one who %s', async (_what, choose, ends) => {
  const getResumeSeconds = async (hasChosen: () => boolean) => {
    await later(null, 2000);
    // Asked after the delay, because an earlier answer would miss a choice made meanwhile.
    // loadFilm seeks to any late place from LEAST_SECOND on without asking hasChosen itself, so
    // the choice has to be weighed here.
    return beginAt({ lastWatchedSecond: 40, isCompleted: false }, hasChosen()).second;
  };
  const player = new FakeVideoPlayer();
  const bridge = new PlaybackBridge(player, () => undefined);
  // This already raises the count, but loadFilm takes its starting count only after the source is
  // replaced. Otherwise the learner who only pressed play would pass for one who has chosen.
  bridge.seekBy(10_000); // there is nothing to see yet
  void loadFilm({ player, bridge, source: { uri: 'film' }, getResumeSeconds }, () => true);
  await jest.advanceTimersByTimeAsync(1500);
  choose({ player, bridge });
  // Stops the film before the clock moves on, or playing time would be added to the expected
  // second.
  player.pause();
  await jest.advanceTimersByTimeAsync(1000);
  expect(player.currentTime).toBe(ends);
});

/**
 * Goes through the real tracker, since picking a line has to count as a choice on the bridge as
 * well as seek.
 */
function pickLine(film: Parameters<Choice>[0], startMs: number): void {
  const line = { index: 7, startMs, endMs: 29_000, text: 'So?', vocabTokenIndices: [] };
  const ignore = () => undefined;
  const tracker = new CueTracker({ ...film, report: ignore, showActive: ignore, showRepeated: ignore });
  tracker.selectCue({ ...line, enrichedData: { collocations: [], idioms: [] } }, 7);
}

it('moves nothing once the screen is closed or shows another film', async () => {
  let isCurrent = true;
  const player = load({ getResumeSeconds: () => later(40, 2000) }, () => isCurrent);
  await jest.advanceTimersByTimeAsync(1000);
  // The film is loaded by now and its place is due at 2000 ms, so only the check after that wait
  // can stop the seek.
  isCurrent = false;
  await jest.advanceTimersByTimeAsync(2000);
  expect(player.currentTime).toBe(0);
});

// loadFilm depends on the difference: undefined means that the place may still come and is awaited
// again, while null means there is none and the film stays at 0.
it('tells a late answer from a failed one', async () => {
  expect(await settleWithin(Promise.resolve(7), 50)).toBe(7);
  expect(await settleWithin(Promise.reject(new Error('no')), 50)).toBeNull();
  const late = settleWithin(new Promise(() => undefined), 5);
  // The clock has to move before the result is awaited, as the promise inside never settles and
  // only the timer can end the wait.
  await jest.advanceTimersByTimeAsync(5);
  expect(await late).toBeUndefined();
});
