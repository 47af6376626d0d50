/*
 * Runs the hook with a real cue store, and with a list and a player that merely write down what
 * they are told. Each test moves the playing line or a finger, lets fake time pass and compares
 * the whole log of scrolls, so one scroll too many fails as surely as a missing one. The list is
 * handed over after the hook has mounted, while no line plays yet, which is why the logs start
 * with the first played line.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createActiveCueStore, getActiveCueBand } from '../../data/activeCueStore';
import type { SubtitleCue } from '../../model/cue';
import { useSubtitleAutoFollow } from './useSubtitleAutoFollow';

const ROW = 100;
const CUE: SubtitleCue = {
  index: 7,
  startMs: 70_500,
  endMs: 72_000,
  text: '',
  vocabTokenIndices: [],
  enrichedData: { collocations: [], idioms: [] },
};

/** A list of 1,000 rows in which row n is in the middle at offset 100 n. */
function followFilm() {
  const store = createActiveCueStore();
  const seeks: number[] = [];
  /** "12" for a jump to row 12, "~12" for a smooth way there. */
  const scrolls: string[] = [];
  const list = {
    scrollToOffset: ({ offset, animated }: { offset: number; animated: boolean }) =>
      void scrolls.push(`${animated ? '~' : ''}${offset / ROW}`),
  };
  // The middle of row n lies at 200 + 100n + 50; less half the viewport, 250, that leaves an
  // offset of 100n, so dividing by `ROW` gives back the row.
  const props = {
    activeCueStore: store,
    player: { seekTo: (seconds: number) => void seeks.push(seconds) },
    isFullscreen: false,
    nativeFollow: false,
    cueCount: 1_000,
    rowHeightPx: ROW,
    contentTopPadding: 200,
    listViewportHeight: 500,
    isPlaying: true,
  };
  const { result, rerender, unmount } = renderHook(useSubtitleAutoFollow, { initialProps: props });
  act(() => result.current.listRef(list));
  return {
    store,
    seeks,
    scrolls,
    list,
    follow: result,
    unmount,
    // Starts from the first props each time, so a second change undoes the one before it.
    change: (changed: Partial<typeof props>) => rerender({ ...props, ...changed }),
    play: (index: number, ms = 100) =>
      act(() => {
        store.setPlayback(index);
        jest.advanceTimersByTime(ms);
      }),
    wait: (ms: number) => act(() => jest.advanceTimersByTime(ms)),
  };
}

beforeEach(() => jest.useFakeTimers());

it('follows the film: smoothly over a few lines, at once over many', () => {
  const { play, scrolls, change } = followFilm();
  // From 5 to 10 is five lines and still smooth, from 10 to 16 is six and a jump. With 1,000 cues
  // the last index is 999, so 1,000 is ignored, as is -1.
  for (const index of [3, 4, 5, 10, 16, 1_000, -1]) play(index);
  change({ isPlaying: false });
  // One line away, but a paused film makes it a jump.
  play(17);
  expect(scrolls).toEqual(['3', '~4', '~5', '~10', '16', '17']);
});

it('leaves the list to the finger, and comes back some time after the last scroll', () => {
  const { play, wait, scrolls, follow } = followFilm();
  play(10);
  follow.current.handleScrollBeginDrag();
  play(11, 400);
  follow.current.handleScrollEndDrag();
  play(12, 1_000);
  follow.current.handleMomentumScrollEnd();
  // At 1,400 ms after the momentum ended the list still rests; 100 ms later it goes to 13, the
  // line that plays by then, and never shows 11 or 12.
  play(13, 1_400);
  expect(scrolls).toEqual(['10']);
  wait(100);
  expect(scrolls).toEqual(['10', '~13']);
  // The way back is still under way: a smooth step would cut it short.
  play(14);
  expect(scrolls).toEqual(['10', '~13', '14']);
});

it('does not wait for ever for a finger whose end was never told', () => {
  const { play, scrolls, follow } = followFilm();
  play(10);
  follow.current.setGestureActive(true);
  play(11, 2_900);
  expect(scrolls).toEqual(['10']);
  play(12, 200);
  play(13, 200);
  expect(scrolls).toEqual(['10', '~13']);
});

it('goes to a tapped line, and holds it while the film still plays the old one', () => {
  const { play, wait, scrolls, seeks, follow } = followFilm();
  play(40);
  act(() => follow.current.seekToCue(CUE, 7));
  // Leaves room for the two nested animation frames that `seekToCue` waits for before it jumps.
  wait(50);
  play(41, 200);
  expect([seeks, scrolls]).toEqual([[70.5], ['40', '7']]);
  wait(400);
  play(8);
  expect(scrolls).toEqual(['40', '7', '~8']);
});

it('brings the playing line back to the middle when the list changes its size, comes back or leaves fullscreen', () => {
  const { play, wait, scrolls, follow, list, change } = followFilm();
  play(10);
  // The new sizes give row 10 the same offset, 100 + 1,000 + 50 - 150 = 1,000, so the log shows a
  // second '10'.
  change({ listViewportHeight: 300, contentTopPadding: 100 });
  wait(100);
  expect(scrolls).toEqual(['10', '10']);

  act(() => follow.current.listRef(null));
  change({ isFullscreen: true });
  play(20);
  expect(scrolls).toHaveLength(2);
  change({ isFullscreen: false });
  act(() => follow.current.listRef(list));
  // Outlasts the 350 ms after which the hook centres the line once more. How many jumps that makes
  // is left open, as long as each goes to row 20.
  wait(400);
  expect(scrolls.slice(2).every((scroll) => scroll === '20')).toBe(true);
  // `every` also holds for an empty array, so this makes sure that the list moved at all.
  expect(scrolls.length).toBeGreaterThan(2);
});

it('does nothing after the player has closed, nor without lines', () => {
  const { play, wait, scrolls, follow, change, unmount } = followFilm();
  change({ cueCount: 0 });
  play(3);
  follow.current.snapToCueIndex(0);
  act(() => follow.current.seekToCue(CUE, 7));
  // The frames that `seekToCue` asked for are still pending here and run during the wait, but must
  // scroll nothing.
  unmount();
  wait(5_000);
  expect(scrolls).toEqual([]);
});

test('a row is told only when its distance to the active line changes its look', () => {
  expect([0, 1, 2, 6, 7, 50].map((row) => getActiveCueBand(row, 0))).toEqual([0, 1, 2, 2, 7, 7]);
  // With -1 as the active line, row 0 is at distance 1 and row 6 at distance 7, where the last
  // band begins.
  expect([0, 1, 5, 6].map((row) => getActiveCueBand(row, -1))).toEqual([1, 2, 2, 7]);
  const store = createActiveCueStore();
  const seen: number[] = [];
  const stop = store.subscribe(() => seen.push(store.getEffective()));
  store.setPlayback(4);
  store.setPlayback(4);
  store.setManual(9);
  store.setPlayback(5);
  store.setManual(null);
  stop();
  store.setPlayback(6);
  // The repeated 4 is not told. The second 9 comes from `setPlayback(5)`: listeners hear of it,
  // but the manual line still wins until it is cleared, which gives 5.
  expect(seen).toEqual([4, 9, 9, 5]);
});
