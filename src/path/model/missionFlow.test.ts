/*
 * Checks the decisions around a mission: reading its link, finding the sentence to practise, and
 * choosing what Nok says. It also covers the phase bars, and that lines are picked by seed in a
 * repeatable way. Tables pair each situation with its outcome, and several rows exist to fix which
 * rule wins when more than one applies.
 */
import type { MissionLearn } from '@/api/shapes/missions';
import { hintBeat, readMissionPlace, resolveSentenceWindow, resultNote } from './missionFlow';
import { MISSION_NOK_LINES, pickMissionLine, type MissionBeat } from './missionLines';
import { missionPhaseProgress, type MissionStep } from './missionRules';

it.each([
  ['2.5', null],
  ['-1', null],
  ['x', null],
  ['', null],
  ['0', 0],
  ['3', 3],
])('reads the step %j of a link as %j', (dayIndex, expected) => {
  // An id given as a list and one that is absent both read as empty text.
  expect(readMissionPlace({ nodeId: ['a', 'b'], dayIndex })).toEqual({
    nodeId: '',
    challengeId: '',
    dayIndex: expected,
  });
});

describe('the sentence to practise', () => {
  const clip = { startMs: 0, endMs: 10_000 };
  const lines = ['Hello there', 'WELL, let the cat out, again', 'I will keep my', 'fingers crossed for you', 'Bye'];
  // One cue starts each second and lasts 900 ms, so cue 1 runs from 1000 to 1900.
  const cues = lines.map((text, place) => ({ text, startMs: 1000 * place, endMs: 1000 * place + 900 }));
  const learn = (target: Partial<MissionLearn>): MissionLearn => ({ cues, vocab: [], targetPhrase: '', ...target });

  // A window opens 200 ms early and closes 450 ms late, within the clip. Cues 2 and 3 span 2000 to
  // 3900, which gives 1800 to 4350; 5100 to 8800 would become 4900 to 9250 and is cut to 5000 and
  // 9000.
  it.each<[string, Partial<MissionLearn>, typeof clip, number, number]>([
    ['its own place', { targetPhraseStartMs: 1000, targetPhraseEndMs: 2000 }, clip, 800, 2450],
    [
      'a place at the edges of the clip',
      { targetPhraseStartMs: 5100, targetPhraseEndMs: 8800 },
      { startMs: 5000, endMs: 9000 },
      5000,
      9000,
    ],
    ['the line that holds it', { targetPhrase: 'Let the cat out' }, clip, 800, 2350],
    ['the two lines that hold it', { targetPhrase: 'keep my fingers crossed' }, clip, 1800, 4350],
    ['the first line where it is not said', { targetPhrase: 'no such words' }, clip, 0, 1350],
    [
      'the line that holds it, when its place makes no sense',
      { targetPhrase: 'bye', targetPhraseStartMs: 9, targetPhraseEndMs: 9 },
      clip,
      3800,
      5350,
    ],
  ])('is %s', (_name, target, bounds, startMs, endMs) => {
    expect(resolveSentenceWindow(learn(target), bounds)).toEqual({ startMs, endMs });
  });
});

// A hint costs 40: from 100 another can follow, from 60 only 20 would remain, so that offer is the
// last. Being tired is told before being out of hints, and a hint just given before both.
it.each<[Parameters<typeof hintBeat>[0], MissionBeat]>([
  [{ left: 2, charge: 100, phase: 'pre', justGave: null }, 'hintOffer'],
  [{ left: 2, charge: 60, phase: 'pre', justGave: null }, 'hintOfferLast'],
  [{ left: 1, charge: 100, phase: 'pre', justGave: null }, 'hintOfferLast'],
  [{ left: 0, charge: 20, phase: 'pre', justGave: null }, 'hintTired'],
  [{ left: 0, charge: 20, phase: 'post', justGave: null }, 'hintTiredPost'],
  [{ left: 0, charge: 100, phase: 'pre', justGave: null }, 'hintOut'],
  [{ left: 0, charge: 20, phase: 'pre', justGave: 'replay' }, 'hintReplay'],
])('has Nok say of %j: %s', (situation, beat) => {
  expect(hintBeat(situation)).toBe(beat);
});

it('shows a step that another version of the app has stored as one not begun', () => {
  // Each plain object inherits this name, so a lookup that did not ask for own keys would find a
  // function instead of a row.
  const step: string = 'constructor';
  expect(missionPhaseProgress('learn')).toEqual({ pre: 1, learn: 0.5, post: 0 });
  expect(missionPhaseProgress(step as MissionStep)).toEqual({ pre: 0, learn: 0, post: 0 });
});

// The second row is also a tie, yet perfect wins over same.
it.each([
  [[1, 4], [3, 4], 'resultJump', 'victory'],
  [[4, 4], [4, 4], 'resultPerfect', 'cool'],
  [[2, 4], [2, 4], 'resultSame', 'happy'],
  [[2, 4], [1, 4], 'resultHarder', 'happy'],
  [[2, 4], null, 'resultPending', 'happy'],
] as const)('compares %j before practice with %j after it', (before, after, line, mood) => {
  const counts = ([correct, total]: readonly [number, number]) => ({ correct, total });
  const note = { textKey: `path.noka.${line}`, mood };
  expect(resultNote(false, counts(before), after && counts(after))).toEqual(note);
});

it('has a line for every seed, always the same, and reaches all lines', () => {
  for (const beat of Object.keys(MISSION_NOK_LINES) as MissionBeat[]) {
    const picked = new Set(Array.from({ length: 200 }, (_, seed) => pickMissionLine(beat, seed).text));
    // Holds only while the lines of a beat differ from each other and 200 seeds reach them all.
    expect(picked.size).toBe(MISSION_NOK_LINES[beat].length);
    expect(picked).not.toContain('');
  }
  expect(pickMissionLine('streakLong', 'a', { count: '۱۲' }).text).toContain('۱۲');
  // A number that is not given leaves an empty place, not the raw placeholder.
  expect(pickMissionLine('streakLong', 'a').text).not.toContain('{');
});
