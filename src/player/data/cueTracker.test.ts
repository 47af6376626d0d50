/*
 * Feeds a `CueTracker` with times by hand, in place of a running film, and looks at which line it
 * shows and what it asks of its surroundings. The tracker reads its lines from the shared store,
 * which is filled anew before each test. `track` builds one with a stub for the player, the bridge
 * and the list, and keeps what the tracker reports. The clock is fake, because a picked line is
 * held by a timer.
 */
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import type { SubtitleCue } from '@/subtitles/model/cue';
import { CueTracker } from './cueTracker';

const line = (index: number, startMs: number, endMs: number): SubtitleCue => ({
  index,
  startMs,
  endMs,
  text: `line ${index}`,
  vocabTokenIndices: [],
  enrichedData: { collocations: [], idioms: [] },
});
/** From 10 to 13, 14 to 17, 20 to 25 seconds. */
const LINES = [line(0, 10_000, 13_000), line(1, 14_000, 17_000), line(2, 20_000, 25_000)] as const;

beforeEach(() => {
  jest.useFakeTimers();
  usePortraitPlayerStore.getState().initSession([...LINES]);
});
afterEach(() => void jest.useRealTimers());

/**
 * Taken from the constructor, as the tracker's module does not export the type.
 */
type Surroundings = ConstructorParameters<typeof CueTracker>[0];

function track(change: Partial<Surroundings> = {}) {
  const player = { currentTime: 0, seekTo: jest.fn(), play: jest.fn() };
  const bridge = { pauseAndFlushSafely: jest.fn(() => true), noteChoice: jest.fn() };
  const list = { seekToCue: jest.fn(), snapToCueIndex: jest.fn(), setVideoSeeking: jest.fn() };
  const watched: number[] = [];
  let active = -1;
  let repeated: number | null = null;
  const tracker = new CueTracker({
    player,
    bridge,
    report: (timeMs) => watched.push(timeMs),
    showActive: (index) => (active = index),
    showRepeated: (index) => (repeated = index),
    ...change,
  });
  // With a list the tracker leaves seeking to a picked line to it; without one it calls the player
  // itself.
  tracker.follow(list);
  // Functions, since both values go on changing after this returns.
  return { tracker, player, bridge, list, watched, active: () => active, repeated: () => repeated };
}

it('follows the film from line to line, and brings the list along when it jumps', () => {
  const { tracker, list, watched, active } = track();
  const at = (timeMs: number) => {
    // Cleared each time, so that the second number counts the jumps of this one step.
    list.snapToCueIndex.mockClear();
    tracker.onTimeMs(timeMs);
    return [active(), list.snapToCueIndex.mock.calls.length];
  };
  expect(at(1000)).toEqual([-1, 0]);
  // 9400 ms ahead is more than the 1500 that still pass as playback.
  expect(at(10_400)).toEqual([0, 1]);
  expect(at(10_200)).toEqual([0, 0]); // the player's own inaccuracy
  expect(at(11_600)).toEqual([0, 0]);
  // Exactly 1500 ms ahead, which is not yet a jump.
  expect(at(13_100)).toEqual([0, 0]); // the gap still belongs to the line before
  expect(at(14_200)).toEqual([1, 0]);
  // 300 ms back is beyond the 250 that are forgiven.
  expect(at(13_900)).toEqual([0, 1]);
  // A jump too, but no line is active there, so the list has nowhere to go.
  expect(at(60_000)).toEqual([-1, 0]);
  expect(watched).toHaveLength(8);
});

it('does not wait for the next tick when a line begins', () => {
  const { tracker, active } = track();
  tracker.onTimeMs(13_800);
  tracker.onNativeTimeMs(13_990);
  expect(active()).toBe(0);
  // Only 210 ms after the last regular time, so it counts as playback and the line changes at
  // once.
  tracker.onNativeTimeMs(14_010);
  expect(active()).toBe(1);
});

it('shows a line that was picked at once, until the film is there or a moment has passed', () => {
  const { tracker, list, active } = track();
  tracker.onTimeMs(10_500);
  tracker.selectCue(LINES[2], 2);
  expect(list.seekToCue).toHaveBeenCalledWith(LINES[2], 2);
  tracker.onTimeMs(10_700);
  expect(active()).toBe(2);
  jest.advanceTimersByTime(1200);
  expect(active()).toBe(0);

  tracker.selectCue(LINES[1], 1);
  tracker.onTimeMs(14_000);
  tracker.onTimeMs(20_500);
  expect(active()).toBe(2);
});

it('steps through the lines, and stays at the first and the last', () => {
  const { tracker, player, active } = track();
  tracker.follow(null); // the film fills the screen
  const step = (steps: number) => {
    tracker.stepCues(steps);
    return active();
  };
  // Stepping back does nothing before the first line has been active. Later steps are clamped to
  // the first and last line, and one that ends where it began seeks nowhere, which leaves three
  // seeks for six steps.
  expect([step(-1), step(1), step(-1), step(1), step(1), step(1)]).toEqual([-1, 0, 0, 1, 2, 2]);
  expect(player.seekTo.mock.calls).toEqual([[10], [14], [20]]);

  jest.advanceTimersByTime(1200);
  tracker.onTimeMs(26_000); // nobody speaks any more
  // Past the end of the last line, a step ahead must not start again from the first.
  expect(step(1)).toBe(-1);
  expect(player.seekTo).toHaveBeenCalledTimes(3);
});

it('repeats a line until the learner turns to another', () => {
  const { tracker, player, repeated } = track();
  tracker.toggleRepeat(LINES[1], 1);
  expect([player.play.mock.calls.length, repeated()]).toEqual([1, 1]);
  tracker.onNativeTimeMs(16_900);
  tracker.onNativeTimeMs(17_050);
  // At 16,900 the line is not over yet; 17,050 is past its end at 17,000. The list took the seek
  // of the pick itself, so this is the only one on the player.
  expect(player.seekTo.mock.calls).toEqual([[14]]);
  tracker.selectCue(LINES[2], 2);
  expect(repeated()).toBeNull();

  tracker.toggleRepeat(LINES[0], 0);
  // The same line a second time turns the repeating off.
  tracker.toggleRepeat(LINES[0], 0);
  expect(repeated()).toBeNull();
});

it('ends a clip once, and counts nothing beyond it', () => {
  const clip = { windowMs: { startMs: 10_000, endMs: 14_000 }, onPlayedMs: jest.fn(), onWindowEnded: jest.fn() };
  const { tracker, bridge, watched, active } = track({ clip });
  // 14,000 ends the clip, and 14,400 and 14,100 find it already ended. Going back to 13,000 counts
  // as watched again, but does not arm the end anew.
  for (const timeMs of [13_500, 14_000, 14_400, 13_000, 14_100]) tracker.onTimeMs(timeMs);
  expect(clip.onPlayedMs).toHaveBeenCalledTimes(5);
  expect(clip.onWindowEnded).toHaveBeenCalledTimes(1);
  expect(bridge.pauseAndFlushSafely).toHaveBeenCalledTimes(1);
  expect([watched, active()]).toEqual([[13_500, 13_000], 0]);
});

it('waits at the line of the first lesson, unless the learner was quicker', () => {
  const onHintCueReached = jest.fn();
  const { tracker, bridge } = track({ hintCueIndex: 1, onHintCueReached });
  for (const timeMs of [10_500, 14_500, 10_500, 14_500]) tracker.onTimeMs(timeMs);
  expect([onHintCueReached.mock.calls.length, bridge.pauseAndFlushSafely.mock.calls.length]).toEqual([1, 1]);

  const quick = track({ hintCueIndex: 1, onHintCueReached });
  quick.tracker.skipHint();
  quick.tracker.onTimeMs(14_500);
  // Still the one call from the first tracker, as both share this mock.
  expect(onHintCueReached).toHaveBeenCalledTimes(1);
});

it('finds its line again in another track', () => {
  const { tracker, player, active } = track();
  player.currentTime = 14.5;
  tracker.takeLines();
  expect(active()).toBe(1);
  // The new track holds only the line being spoken, now at position 0. The tracker goes by
  // position, not by the line's own `index`, which is still 1.
  usePortraitPlayerStore.getState().initSession([LINES[1]]);
  tracker.takeLines();
  expect(active()).toBe(0);
});
