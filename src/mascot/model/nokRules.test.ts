/*
 * Pins the fixed numbers and texts of the model: level thresholds, the lines with their ids and
 * places, and the geometry of a peek. A changed threshold, line or constant has to be matched
 * here.
 */
import { nokLevelForXp, nokXpToNextLevel } from './nokLevel';
import { NOK_LINES, NOK_SITUATIONS } from './nokLines';
import { peekGeometry } from './peekGeometry';

it('gives a level for experience points', () => {
  const levels = { '-50': 1, 0: 1, 199: 1, 200: 2, 599: 2, 600: 3, 1499: 3, 1500: 4, 2999: 4, 3000: 5, 10000: 5 };
  for (const [xp, level] of Object.entries(levels)) expect([xp, nokLevelForXp(Number(xp))]).toEqual([xp, level]);
  // NaN fails every comparison, so no threshold is counted and the lower limit of 1 applies.
  expect(nokLevelForXp(NaN)).toBe(1);
  expect([0, 150, 600, 2999, 3000].map(nokXpToNextLevel)).toEqual([200, 50, 900, 1, null]);
});

it('has 122 lines with their own ids, each with the values that its situation can fill', () => {
  const lines = NOK_SITUATIONS.flatMap((situation) => NOK_LINES[situation]);
  expect(NOK_SITUATIONS).toHaveLength(33);
  expect(new Set(lines.map(({ id }) => id)).size).toBe(122);
  // Ids count from 1 and may use a shorter prefix than the situation's name, so index 2 is
  // "partly.3".
  expect(NOK_LINES.partlyDone[2]?.id).toBe('partly.3');
  const named = lines.filter(({ text }) => text.includes('{name}')).map(({ id }) => id);
  expect(named).toEqual(
    (
      'firstMeet.2 morning.2 afternoon.2 evening.2 notStarted.4 partly.3 dayDone.3 awayLonging.2 awayAngry.1 return.3 ' +
      'milestone.3 finished.3 grammarCorrect.4 xpToday.3 xpQuiet.3 levelUp.4 firstDay.3'
    ).split(' '),
  );
  for (const situation of ['streakMilestone', 'xpToday'] as const) {
    for (const { text } of NOK_LINES[situation]) expect(text).toContain('{count}');
  }
  for (const { text } of NOK_LINES.yesterdayGrammar) expect(text).toContain('{title}');
});

it('leaves a peek its places for each size', () => {
  // One unit is 160 / 500 = 0.32, so settled is 40 * 0.32 = 12.8 and nudge is 6 less. The inset is
  // 387 * 0.32 + 14 = 137.84.
  const { hidden, firstStop, settled, nudge, mascotInset } = peekGeometry(160);
  expect([hidden, firstStop, settled, nudge]).toEqual([160, 85.52, 12.8, 6.8].map((value) => expect.closeTo(value)));
  expect(mascotInset).toBeCloseTo(137.84);
});
