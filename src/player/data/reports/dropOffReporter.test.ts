/*
 * Feeds ticks, seeks and state changes by hand into DropOffReporter and LessonStartReporter under
 * fake timers. It then compares what came out on two sides: the batches given to the write
 * callback, and the calls caught by the spy on analytics.
 */
import type { PlaybackEvent } from '@/api/shapes/watch';
import { analytics } from '@/core/analytics/analytics';
import { DropOffReporter } from './dropOffReporter';
import { LessonStartReporter } from './lessonStarted';

const capture = jest.spyOn(analytics, 'capture').mockImplementation(() => undefined);
// mockClear forgets the recorded calls but keeps the empty implementation, so nothing reaches the
// real capture.
beforeEach(() => {
  jest.useFakeTimers();
  capture.mockClear();
});
afterEach(() => void jest.useRealTimers());

function watch({ durationMs = 600_000 } = {}) {
  const written: PlaybackEvent[][] = [];
  const reporter = new DropOffReporter({ contentId: 'film', getDurationMs: () => durationMs }, (events) =>
    written.push(events),
  );
  const follow = (isPlaying: boolean, isRunning = isPlaying) =>
    reporter.follow({ enabled: true, isPlaying, isRunning });
  // Ticks come 400 ms apart, well below the longest step that still counts as played.
  const play = (fromMs: number, toMs: number) => {
    for (let timeMs = fromMs; timeMs <= toMs; timeMs += 400) reporter.onPlaybackTick(timeMs);
  };
  /** What was written, such as "heartbeat 30". */
  const events = () => {
    // Leaving empties the buffer into the written batches, so a list from here ends with an
    // unmount event.
    reporter.leave('unmount');
    return written.flat().map(({ eventType, positionMs }) => `${eventType} ${Math.round(positionMs / 1000)}`);
  };
  follow(true);
  return { reporter, follow, play, events, written };
}
const toAnalytics = () =>
  capture.mock.calls.map(([, properties]) => [properties?.event_type, properties?.milestone_percent]);

// 20 s and 8 s are counted before the wait for data, which adds nothing. The missing 2 s are
// reached at 142 s, where the heartbeat falls.
it('counts played time alone: no jumps, no waiting for data', () => {
  const { reporter, follow, play, events } = watch();
  play(0, 20_000);
  reporter.onSeek(20_000);
  play(100_000, 108_000);
  follow(true, false);
  play(108_000, 140_000);
  follow(true);
  play(140_000, 144_000);
  follow(false);
  expect(events()).toEqual(['seek 20', 'heartbeat 142', 'pause 144', 'unmount 144']);
});

// The first heartbeat comes after 30 s of play, at 360 of 600 s, which is 60% and gives 50. The
// next ones fall at 390, 420 and 450 s, and only the last reaches 75%. Playing the end a second
// time adds nothing.
it('tells analytics of each quarter once, and of the end', () => {
  const { play } = watch();
  play(330_000, 362_000);
  play(362_000, 450_000);
  play(560_000, 600_000);
  play(500_000, 600_000);
  expect(toAnalytics()).toEqual([
    ['heartbeat', 50],
    ['heartbeat', 75],
    ['ended', null],
  ]);
});

// 250 s of play make eight heartbeats, of which the fourth and the eighth go out.
it('lets one heartbeat in four through while the length is not known', () => {
  const { play } = watch({ durationMs: Number.NaN });
  play(0, 250_000);
  expect(toAnalytics()).toEqual([
    ['heartbeat', null],
    ['heartbeat', null],
  ]);
});

// The twentieth seek writes at once, and the twenty-first starts the timer. The seek 29 s later
// joins that batch without putting it off, so two are written together; the last batch is the
// background event alone.
it('writes at twenty events, after half a minute, and when the learner leaves', () => {
  const { reporter, written } = watch();
  for (let at = 0; at < 21; at++) reporter.onSeek(at);
  expect(written.map(({ length }) => length)).toEqual([20]);
  jest.advanceTimersByTime(29_000);
  reporter.onSeek(30);
  expect(written).toHaveLength(1);
  jest.advanceTimersByTime(1000);
  reporter.leave('background');
  expect(written.map(({ length }) => length)).toEqual([20, 2, 1]);
});

// The first run counts 2000 ms, since its first tick only sets the starting point. The second adds
// nothing, and the third passes 3000 ms at its fourth tick, with 3200.
it('tells that a film was begun after three seconds of it, once', () => {
  const reporter = new LessonStartReporter();
  const run = (isRunning: boolean, ms: number) => {
    reporter.follow({ videoId: 'film', source: 'home', contentType: 'MOVIE' }, isRunning);
    for (let passed = 0; passed <= ms; passed += 400) {
      reporter.onPlaybackTick();
      jest.advanceTimersByTime(400);
    }
  };
  run(true, 2000);
  run(false, 10_000);
  expect(capture).not.toHaveBeenCalled();
  run(true, 6000);
  expect(capture.mock.calls).toEqual([['lesson_started', { video_id: 'film', content_type: 'movie', source: 'home' }]]);
});
