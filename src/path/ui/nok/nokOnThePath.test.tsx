/*
 * Runs useHeroNok and useNokRelationship together, as the path tab does, and steps through their
 * timers with a fake clock. Each test mounts a visit, changes its props to play a finished step or
 * a switch of tabs, and checks charge, mood, speech or gaze. The waits are set just past the
 * delays in the two hooks, so changing a delay there means changing the steps here.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ChallengeDay } from '@/api/shapes/paths';
import { localDateKey } from '@/core/text/dates';
import { useNokMemory } from '@/mascot/data/useNokMemory';
import { NOK_LINES, type NokSituation } from '@/mascot/model/nokLines';
import type { PathTodayState } from '../../model/pathToday';
import { useHeroNok } from './useHeroNok';
import { useNokRelationship } from './useNokRelationship';

/**
 * Built from local date parts, so it is noon in any time zone and the night mood stays out of the
 * way.
 */
const NOON = new Date(2027, 0, 10, 12).getTime();
const DAY_MS = 86_400_000;

const day = (dayIndex: number, completedItemCount = 0): ChallengeDay => ({
  dayIndex,
  estMinutes: 5,
  items: [],
  status: 'current',
  lockedBy: null,
  itemCount: 2,
  completedItemCount,
});

interface Visit extends Pick<PathTodayState, 'doneToday'> {
  todayDay: ChallengeDay;
  active: boolean;
}

/** Nok as the path tab holds him. */
function useNok({ todayDay, doneToday, active }: Visit) {
  // Must come before useNokRelationship: effects run in the order of the hooks, and the greeting
  // reads the momentRef that this one fills.
  const hero = useHeroNok({
    todayDay,
    doneToday,
    finished: false,
    streakAtRisk: false,
    challengeId: 'cake',
    lastDayIndex: 12,
    ready: true,
    active,
  });
  return useNokRelationship({
    hero,
    ready: true,
    active,
    challengeId: 'cake',
    todayDay,
    doneToday,
    finished: false,
    streak: null,
    firstName: 'امید',
    yesterdayGrammar: null,
  });
}

const begin = async (visit: Partial<Visit> = {}) => {
  const first: Visit = { todayDay: day(3), doneToday: false, active: true, ...visit };
  const nok = renderHook(useNok, { initialProps: first });
  await act(async () => undefined);
  // Changes are laid over the first visit, not over the previous one, so a prop that is left out
  // returns to its first value.
  return { ...nok, visit: (next: Partial<Visit>) => nok.rerender({ ...first, ...next }) };
};
const after = (ms: number) => act(() => jest.advanceTimersByTime(ms));
/**
 * A speech key is the line's id, a colon and the time. The colon in the comparison keeps an id
 * from matching a longer one that begins the same way.
 */
const situationOf = (key: string | undefined) =>
  (Object.keys(NOK_LINES) as NokSituation[]).find((situation) =>
    NOK_LINES[situation].some(({ id }) => key?.startsWith(`${id}:`)),
  );

beforeEach(() => {
  jest.useFakeTimers({ now: NOON });
  useNokMemory.getState().reset();
  // Seen today means 0 days away, so the greeting after an absence does not start unless a test
  // sets an earlier date.
  useNokMemory.setState({ hasHydrated: true, metNok: true, lastSeenDate: localDateKey(new Date(NOON)) });
});
afterEach(() => jest.useRealTimers());

it('is cross after a week alone, starts up empty, and makes up', async () => {
  // Six days away, above the 3 from which useHeroNok treats the learner as returning.
  useNokMemory.setState({ lastSeenDate: localDateKey(new Date(NOON - 6 * DAY_MS)) });
  const { result } = await begin();
  after(10);
  expect(result.current.charge).toBe(0);
  after(1200);
  expect(result.current.charge).toBe(50);
  // Now 3910 ms in, just after the reaction that is due at 3900.
  after(2700);
  expect([result.current.mood, situationOf(result.current.speech?.key)]).toEqual(['sulk', 'awaySulk']);
  // Now 10010 ms in: the first mood ended at 9900 and the making up began at 10000.
  after(6100);
  expect([result.current.mood, situationOf(result.current.speech?.key)]).toEqual(['happy', 'returnAfterAway']);
});

it('is glad of every step that is finished, also of the second one of a day', async () => {
  const { result, visit } = await begin();
  after(1300);
  visit({ todayDay: day(4), doneToday: true });
  // A step of its own: the moment is set by a timer of 0 ms, and only the render after it starts
  // the 2300 ms wait for the speech.
  after(10);
  after(2400);
  expect([result.current.charge, situationOf(result.current.speech?.key)]).toEqual([100, 'firstDayDone']);
  act(() => result.current.onSpeechDone());

  visit({ todayDay: day(5), doneToday: true });
  after(10);
  after(2400);
  expect(situationOf(result.current.speech?.key)).toBe('dayDone');
  act(() => result.current.onSpeechDone());

  // The celebration ends 8050 ms after the step closes; with the 2410 ms already passed, this sees
  // it out.
  after(8000);
  visit({ todayDay: day(5), doneToday: true, active: false });
  visit({ todayDay: day(5), doneToday: true });
  after(100);
  expect(result.current.mood).toBe('happy');
});

it('greets once each time the tab comes to the front', async () => {
  const { result, visit } = await begin();
  after(1300);
  const first = result.current.speech?.key;
  expect(first).toBeDefined();
  act(() => result.current.onSpeechDone());
  // Progress within the same visit must not bring a second greeting.
  visit({ todayDay: day(3, 1) });
  after(1300);
  expect(result.current.speech).toBeNull();
  // Needs a render of its own, since the hook has to see the tab inactive before it will greet
  // again.
  visit({ active: false });
  visit({ todayDay: day(3, 1) });
  after(1300);
  expect(situationOf(result.current.speech?.key)).toBe('partlyDone');
});

it('looks where the learner touches, back, and then down at the cards', async () => {
  const { result } = await begin();
  act(() => result.current.lookAt(3, -0.5));
  expect(result.current.look).toEqual({ x: 1, y: -0.5 });
  // A value that is not a number is ignored and does not restart the wait for the eyes to come
  // back.
  act(() => result.current.lookAt(Number.NaN, 0));
  after(2500);
  expect(result.current.look).toEqual({ x: 0, y: 0 });
  // The 5000 ms until he looks down start only when the eyes are back in the middle.
  after(5000);
  expect(result.current.look).toEqual({ x: 0, y: 1 });
});
