/*
 * Runs the clip player against a faked video player and faked timers, so that a film of seconds
 * passes at once. The `open` helper renders a clip from 10 s to 14 s, and the tests then press its
 * button, let time pass and read the state of the fake. Clip times are given in milliseconds,
 * while the fake's `currentTime` is in seconds. Between them the tests fix when a play is counted,
 * how pausing differs from holding, and what follows a failed load.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { toasts } from '@/platform/fakes/toast';
import { streams, videoPlayers } from '@/platform/fakes/videoPlayer';
import { PathClipPlayer, type PathClipPlayerHandle } from './PathClipPlayer';

type Props = Partial<Parameters<typeof PathClipPlayer>[0]>;

const CUES = [
  { text: 'First', startMs: 10_000, endMs: 12_000 },
  { text: 'Second', startMs: 12_000, endMs: 14_000 },
];

beforeEach(() => void jest.useFakeTimers());
// A failing stream set by one test would otherwise still be there for the next one.
afterEach(() => {
  jest.useRealTimers();
  streams.clear();
});

/**
 * The async form lets promises settle between timers, and `act` applies the state changes they
 * cause before the test reads anything.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/**
 * The button is named for what a press will do, so the pattern takes both names and one helper can
 * start and pause.
 */
const press = () => fireEvent.press(screen.getByRole('button', { name: /play|pause|پخش|توقف|مکث/i }));

/**
 * The fake player is the last one registered, as rendering without a `player` prop creates one.
 * Each `change` is laid over the first props and not over earlier changes.
 */
async function open(props: Props = {}) {
  const ref = createRef<PathClipPlayerHandle>();
  const counted = jest.fn();
  const element = (change: Props = {}) => (
    <PathClipPlayer
      ref={ref}
      mode="locked"
      hlsUrl="film"
      startMs={10_000}
      endMs={14_000}
      onPlayCounted={counted}
      {...props}
      {...change}
    />
  );
  const { rerender } = render(element());
  const player = videoPlayers.at(-1)!;
  await pass(0);
  return { player, counted, clip: ref.current!, change: (change: Props) => rerender(element(change)) };
}

it('counts a play at the press, begins it once the film is there, and returns to the start at the end', async () => {
  const { player, counted } = await open();
  press();
  // The press counts at once, though the film is not yet playing.
  expect([counted.mock.calls.length, player.playing]).toEqual([1, false]);
  await pass(1000);
  expect([player.playing, player.muted]).toEqual([true, false]);
  await pass(4000);
  // The clip lasts 4 s, so 5 s after the press it has ended: paused, muted and back at 10 s.
  expect([player.playing, player.muted, player.currentTime]).toEqual([false, true, 10]);
  press();
  expect(counted).toHaveBeenCalledTimes(2);
});

// The block is switched on in the middle of a play. Pausing and going on must still work without a
// second count; only after the end does a press reach `onPlayBlocked`.
it('goes on with a clip that was left in the middle although no further play may begin', async () => {
  const blocked = jest.fn();
  const { player, counted, change } = await open({ onPlayBlocked: blocked, blockedLabel: 'No plays left' });
  await pass(200);
  press();
  await pass(1500);
  change({ playDisabled: true });
  press();
  const leftAt = player.currentTime;
  expect([player.playing, leftAt > 11]).toEqual([false, true]);
  press();
  expect([player.playing, player.currentTime, counted.mock.calls.length]).toEqual([true, leftAt, 1]);

  await pass(4000);
  expect(screen.getByText('No plays left')).toBeTruthy();
  press();
  expect([player.playing, blocked.mock.calls.length, counted.mock.calls.length]).toEqual([false, 1, 1]);
});

it('waits under a sheet and goes on after it, but not when the learner had paused', async () => {
  const { player, clip } = await open();
  press();
  act(clip.hold); // before the film is there
  await pass(500);
  expect(player.playing).toBe(false);
  act(clip.release);
  await pass(1000);
  expect(player.playing).toBe(true);

  act(clip.hold);
  // Holds are not added up: after two of them a single release goes on.
  act(clip.hold);
  expect(player.playing).toBe(false);
  act(clip.release);
  expect(player.playing).toBe(true);

  press();
  // The learner's own pause comes first, so this hold finds nothing playing and the release must
  // not start it.
  act(clip.hold);
  act(clip.release);
  expect(player.playing).toBe(false);
});

it('says when the film cannot be had, and offers the same play again, without counting it twice', async () => {
  streams.set('film', { error: 'Response code: 503' });
  const { player, counted } = await open();
  press();
  await pass(5000);
  expect(player.playing).toBe(false);
  expect(toasts).toMatchObject([{ title: 'path.errors.network' }]);
  streams.clear();
  // The failed press was counted already, so this one begins the play without adding to the count.
  press();
  await pass(1000);
  expect([player.playing, counted.mock.calls.length]).toEqual([true, 1]);
  expect(player.currentTime).toBeGreaterThan(10);
});

it('plays a phrase over and over with a pause between, and once together with another sound', async () => {
  const { player, clip } = await open({ phraseWindowMs: { startMs: 11_000, endMs: 12_000 } });
  await pass(200);
  press();
  await pass(1200);
  // The phrase runs from 11 s to 12 s, so after 1.2 s it has ended once and waits at its start.
  expect([player.playing, player.currentTime]).toEqual([false, 11]);
  await pass(900);
  expect(player.playing).toBe(true);

  const audible = jest.fn();
  act(() => clip.playRange(12_500, 13_000, { mix: true, onAudible: audible }));
  expect(player.calls).toContain('setMixesWithOthers true');
  await pass(2000);
  // The range replaces the loop: after its half second nothing plays on.
  expect([player.playing, audible.mock.calls.length]).toEqual([false, 1]);
  expect(player.calls).toContain('setMixesWithOthers false');
});

it('shows the line under the playhead while learning, and keeps lines from a locked clip', async () => {
  const { change } = await open({ mode: 'learn', cues: CUES });
  await pass(200);
  press();
  await pass(500);
  expect(screen.getByText('First')).toBeTruthy();
  await pass(2000);
  expect(screen.getByText('Second')).toBeTruthy();
  // The cues are still passed here, so it is the mode alone that hides them.
  change({ mode: 'locked' });
  expect(screen.queryByText('Second')).toBeNull();
});
