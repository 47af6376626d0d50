/*
 * Checks the rules by which Nok picks a greeting, a reaction to absence, a battery charge and a
 * name for the learner. Small builders give a plain morning with nothing done, and a row of a
 * table overrides just the facts that matter to it. `greet` passes them to `greetingFor` with a
 * fixed chance, so that no result depends on luck. What a greeting asks to remember is fed back
 * into a second call to show that it is not repeated.
 */
import type { ChallengeDay, PathStreak } from '@/api/shapes/paths';
import { firstNameOf } from './firstNameOf';
import { closedDayIndex, todayCharge } from './nokCharge';
import { awayReaction, currentSituation, greetingFor, type NokFacts, type NokMemories } from './nokGreeting';

/**
 * Four countable items at index 3, so `day(1)` is a quarter done and `day(4)` is complete.
 */
const day = (completedItemCount: number, rest: Partial<ChallengeDay> = {}): ChallengeDay => ({
  dayIndex: 3,
  estMinutes: 5,
  items: [],
  status: 'current',
  lockedBy: null,
  itemCount: 4,
  completedItemCount,
  ...rest,
});
/**
 * Seven is a milestone length, but with `advancedToday` false it is not celebrated until a row
 * sets that flag.
 */
const streak = (rest: Partial<PathStreak> = {}): PathStreak => ({
  currentCount: 7,
  longestCount: 9,
  freezesAvailable: 0,
  atRisk: false,
  advancedToday: false,
  freezeConsumed: false,
  ...rest,
});
/**
 * Built from local parts, as the greeting reads local hours; month 0 is January. The time zone of
 * the machine thus changes nothing.
 */
const MORNING = new Date(2027, 0, 10, 9);
const facts = (rest: Partial<NokFacts> = {}): NokFacts => ({
  now: MORNING,
  challengeId: 'cake',
  todayDay: day(0),
  finished: false,
  dayDone: false,
  streak: streak(),
  yesterdayGrammar: null,
  ...rest,
});
const friend: NokMemories = { metNok: true, finishedChallenges: [], milestoneKeys: [], mentionedGrammarDay: {} };
/**
 * A chance of 0.9 lies above the share of 0.4 for greetings by time of day, so the plain situation
 * shows unless a row lowers it.
 */
const greet = (rest: Partial<NokFacts>, { memories = friend, daysAway = 1, chance = 0.9 } = {}) =>
  greetingFor(facts(rest), memories, { daysAway, random: () => chance });

describe('how he greets', () => {
  const grammar = { dayIndex: 2, title: 'Past simple' };
  const atRisk = streak({ atRisk: true });
  const over = { finished: true, todayDay: null };
  const celebrated = { memories: { ...friend, finishedChallenges: ['cake'] } };
  // Each row must get past the earlier checks in `greetingFor`, which returns at the first match.
  // Hours are tested at their edges: 5 is no longer late night, and 17 is already evening. A
  // chance of 0.39 falls just under 0.4 and gives the morning greeting.
  it.each([
    ['a stranger', {}, { memories: { ...friend, metNok: false } }, 'firstMeet', 'hello'],
    ['who finished a challenge', { finished: true, dayDone: true }, {}, 'challengeFinished', 'victory'],
    ['a week in a row', { streak: streak({ advancedToday: true }) }, {}, 'streakMilestone', 'cool'],
    ['a week in a row that today does not reach yet', {}, {}, 'notStartedToday', undefined],
    ['who missed yesterday', {}, { daysAway: 2 }, 'missedYesterday', 'sad'],
    ['who missed yesterday but is at it', { todayDay: day(1) }, { daysAway: 2 }, 'partlyDone', undefined],
    ['at half past eleven at night', { now: new Date(2027, 0, 10, 23, 30) }, {}, 'lateNight', undefined],
    ['at five in the morning', { now: new Date(2027, 0, 10, 5) }, {}, 'notStartedToday', undefined],
    ['after a grammar lesson', { yesterdayGrammar: grammar }, {}, 'yesterdayGrammar', undefined],
    ['whose streak ends today', { streak: atRisk }, {}, 'streakAtRisk', undefined],
    ['who is done for today', { dayDone: true }, {}, 'dayDone', undefined],
    ['now and then by the time of day', {}, { chance: 0.39 }, 'morning', undefined],
    ['whose path is done, on a later day', over, celebrated, 'morning', undefined],
    ['the same, when their streak ends', { ...over, streak: atRisk }, celebrated, 'streakAtRisk', undefined],
    ['without a challenge', { challengeId: null, now: new Date(2027, 0, 10, 17) }, {}, 'evening', undefined],
  ])('%s', (_who, rest, known, situation, mood) => {
    // An undefined mood adds nothing to the expected object, so those rows compare the situation
    // alone.
    expect(greet(rest, known)).toMatchObject({ situation, ...(mood && { mood }) });
  });

  it.each([
    ['a finished challenge', { finished: true, dayDone: true }, 'dayDone'],
    ['a milestone', { streak: streak({ advancedToday: true }), todayDay: day(1) }, 'partlyDone'],
    ['a lesson', { yesterdayGrammar: grammar }, 'notStartedToday'],
  ])('celebrates or mentions %s once', (_what, rest, next) => {
    const { remember } = greet(rest);
    // The remembered fields replace whole lists, which works because `greetingFor` returns the old
    // entries together with the new one.
    expect(greet(rest, { memories: { ...friend, ...remember } }).situation).toBe(next);
  });

  it('celebrates seven days again in a later streak', () => {
    const week = { streak: streak({ advancedToday: true }) };
    const memories = { ...friend, ...greet(week).remember };
    // The seventh day is 10 January, so the streak began six days earlier, on the 4th. On 20
    // February the key becomes `7@2027-02-14`, which is not remembered yet.
    expect(memories.milestoneKeys).toEqual(['7@2027-01-04']);
    expect(greet({ ...week, now: new Date(2027, 1, 20, 9) }, { memories }).situation).toBe('streakMilestone');
  });
});

// The mood changes at 5 and at 8 days, so 7 is the last day that still gives the sulk.
it.each([
  [3, 'awayLonging'],
  [5, 'awaySulk'],
  [7, 'awaySulk'],
  [8, 'awayAngry'],
])('takes %d days away as %s', (days, situation) => expect(awayReaction(days).situation).toBe(situation));

it('says between taps what fits the moment', () => {
  expect(currentSituation(facts({ todayDay: day(2) }))).toBe('partlyDone');
  // At two in the morning the late hour is checked before `dayDone` and wins.
  expect(currentSituation(facts({ dayDone: true, now: new Date(2027, 0, 10, 2) }))).toBe('lateNight');
});

describe('his battery', () => {
  const today = { todayDay: day(0), doneToday: false, finished: false, streakAtRisk: false };
  // The last two columns are the charge and the closed step. A quarter done gives 50 + 50 × 0.25 =
  // 62.5, rounded to 63, and the risk to the streak no longer counts once something is done.
  it.each([
    ['nothing done', {}, 50, null],
    ['nothing done and the streak in danger', { streakAtRisk: true }, 25, null],
    ['one of four done', { todayDay: day(1), streakAtRisk: true }, 63, null],
    ['all done', { todayDay: day(4) }, 100, 3],
    ['all done, the next step is there', { doneToday: true }, 100, 2],
    ['the first step is not yet done', { doneToday: true, todayDay: day(0, { dayIndex: 0 }) }, 100, null],
    ['the whole challenge done', { finished: true, todayDay: null }, 100, 12],
    ['no steps at all', { todayDay: null }, 50, null],
  ])('%s', (_state, rest, charge, closed) => {
    // 12 stands for the last step of the challenge and comes back only when the whole challenge is
    // finished.
    expect([todayCharge({ ...today, ...rest }), closedDayIndex({ ...today, ...rest }, 12)]).toEqual([charge, closed]);
  });
});

// Sixteen characters are still accepted and seventeen are not; an address, blanks and null give no
// name either.
it('calls the learner by a name that can be said', () => {
  expect(firstNameOf('  سارا احمدی ')).toBe('سارا');
  expect(firstNameOf('abcdefghijklmnop')).toBe('abcdefghijklmnop');
  for (const name of ['abcdefghijklmnopq', 'sara@noka.test', '   ', null]) expect(firstNameOf(name)).toBeNull();
});
