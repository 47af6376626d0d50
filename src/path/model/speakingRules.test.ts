/*
 * Covers two independent helpers for repeating a line aloud: which of its words were heard, and
 * how a recording's loudness and length become numbers for a picture.
 */
import { matchShadowing } from './matchShadowing';
import { compareAxisMs, compareLength, downsampleEnvelope, meteringToLevel } from './takeLevels';

// Each digit stands for one word of the printed line, 1 if it was heard. Order counts, so "no yes"
// yields just one word of "yes no".
it.each([
  ["I'm gonna go.", 'I am going to go', '111'],
  ["It's twenty dollars", 'it is 20 dollars', '111'],
  ["Let's go", 'let us go', '11'],
  ["He's got 21 cats", 'he has got twenty one cats', '1101'],
  ["Don't", 'do', '0'],
  ["I'd go", 'I had go', '01'],
  ['yes no', 'no yes', '01'],
  ['the the', 'the', '10'],
  ['the the', 'uh the', '01'],
  ['Don’t stop', "don't stop", '11'],
  ['OK, fine', 'okay fine', '11'],
  ["It's well-known", "it's well known", '11'],
  ["rock 'n' roll", 'rock and roll', '101'],
  ["o'clock", 'oclock', '1'],
  ['I really like it', 'I like it a lot', '1011'],
  ['say سلام now', '', '010'],
])('hears in %j, said as %j, the words %s', (line, said, expected) => {
  const { heard, matched, total } = matchShadowing(line, said);
  expect(heard.map(Number).join('')).toBe(expected);
  expect([matched, total]).toEqual([expected.replaceAll('0', '').length, expected.length]);
});

it('draws how loud and how long a take is', () => {
  expect([undefined, NaN, -160, -50, -6, 0].map(meteringToLevel)).toEqual([0, 0, 0, 0, 1, 1]);
  expect(meteringToLevel(-28)).toBeCloseTo(0.595, 3);
  // Seven samples in three bars are cut at 0, 2 and 4, so the last bar takes three samples.
  expect(downsampleEnvelope([0.1, 0.9, 0.2, 0.3, 0.8, 0.4, 0.5], 3)).toEqual([0.9, 0.3, 0.8]);
  for (const length of [49, 60, 98, 109]) {
    const samples = new Array<number>(length).fill(0);
    samples[length - 1] = 1;
    expect(downsampleEnvelope(samples).at(-1)).toBe(1);
  }
  // The limit of 300 ms is tested before rounding: 2300 and 2301 both differ by 0.3 seconds, yet
  // only the first is close.
  expect(compareLength(2300, 2000)).toEqual({ kind: 'close', deltaSeconds: 0.3 });
  expect(compareLength(2301, 2000)).toEqual({ kind: 'longer', deltaSeconds: 0.3 });
  expect(compareLength(1650, 2000)).toEqual({ kind: 'shorter', deltaSeconds: 0.4 });
  expect(compareLength(1650, 0)).toBeNull();
  expect([compareAxisMs(1000, 2000, true), compareAxisMs(-200, 2000), compareAxisMs(0, 0)]).toEqual([2600, 2000, 1]);
});
