/*
 * Runs the petting and level-up hooks on fake time against a handle that only writes down what it
 * is told. The log holds the milliseconds since the start, so each expected entry checks both the
 * reaction and its delay.
 */
import { act, renderHook } from '@testing-library/react-native';
import { setAnalyticsClient } from '@/core/analytics/analytics';
import { useNokLevel } from '../data/useNokLevel';
import { NOK_LINES, type NokSituation } from '../model/nokLines';
import type { NokHandle } from '../model/nokMood';
import { useNokLevelUpMoment } from './useNokLevelUpMoment';
import { useNokPetting } from './useNokPetting';

// Date.now moves with the fake timers too, and both the log and the tap times depend on that.
jest.useFakeTimers();
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

/** Notes what he does and says, with the ms since the start. */
function observed() {
  const start = Date.now();
  const log: string[] = [];
  const note = (event: string) => void log.push(`${Date.now() - start} ${event}`);
  const handle: NokHandle = { fire: note, pet: (variant) => note(`pet ${variant}`) };
  // Finds the situation a text belongs to, because the line itself may be any of several.
  const situationOf = (text: string) =>
    (Object.keys(NOK_LINES) as NokSituation[]).find((key) => NOK_LINES[key].some((line) => line.text === text));
  return { log, ref: { current: handle }, speak: (text: string) => note(`says ${situationOf(text)}`) };
}

/**
 * Taps at the given times, counted from the start and in rising order; each wait is the difference
 * from the tap before.
 */
function petted(...taps: number[]) {
  const { log, ref, speak } = observed();
  const { result, unmount } = renderHook(() => useNokPetting(ref, speak));
  let now = 0;
  for (const time of taps) {
    pass(time - now);
    now = time;
    act(() => result.current.onPet());
  }
  return { log, result, unmount };
}

it('spins on five quick taps, gets dizzy, and complains when he is left in peace', () => {
  const { log, result } = petted(0, 100, 200, 300);
  expect(result.current.tickled).toBe(true);
  // The fifth tap also falls at 300 ms, since no time passes in between: dizzy follows at 300 +
  // 1900 = 2200 and the complaint at 300 + 6900 = 7200.
  act(() => result.current.onPet());
  expect(result.current.tickled).toBe(false);
  log.length = 0;
  pass(10_000);
  expect(log).toEqual(['2200 dizzy', '7200 says tooManyTaps']);
});

it('pouts when he is pestered while dizzy, and complains once', () => {
  const { log } = petted(0, 100, 200, 300, 400, 3000, 3100, 3200);
  pass(10_000);
  // The pout at 3200 brings its complaint at 4400; the one the spin had planned for 7300 must then
  // stay away.
  expect(log.slice(log.indexOf('400 spin'))).toEqual(['400 spin', '2300 dizzy', '3200 pout', '4400 says tooManyTaps']);
});

it('does nothing more when his screen has gone', () => {
  const { log, unmount } = petted(0, 100, 200, 300, 400);
  unmount();
  log.length = 0;
  pass(10_000);
  expect(log).toEqual([]);
});

it('celebrates a new level once the screen has been in front for a moment', () => {
  const events: unknown[] = [];
  setAnalyticsClient({ capture: (...event: unknown[]) => events.push(event) } as never);
  const { log, ref } = observed();
  const { rerender } = renderHook(
    ({ active }: { active: boolean }) => useNokLevelUpMoment({ ref, busy: false, active }),
    {
      initialProps: { active: false },
    },
  );
  act(() => {
    useNokLevel.setState({ hasHydrated: true });
    useNokLevel.getState().reportXp(700);
    useNokLevel.getState().reportXp(1600);
  });
  pass(5000);
  rerender({ active: true });
  pass(1100);
  // Leaving the front cancels the 1100 ms already waited, so the full delay starts again: 5000 +
  // 1100 + 1200 = 7300.
  rerender({ active: false });
  rerender({ active: true });
  pass(1199);
  expect(log).toEqual([]);
  pass(1);
  // A long wait afterwards shows that the celebration does not repeat.
  pass(10_000);
  expect(log).toEqual(['7300 levelUp']);
  expect(events).toEqual([['nok_level_up', { level: 4, xp_total: 1600 }]]);
  expect(useNokLevel.getState().celebratedLevel).toBe(4);
});
