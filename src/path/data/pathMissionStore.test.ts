/*
 * Drives the mission store through its own actions and reads the state that results: naming a try,
 * guesses, hints, practice, completion, staleness and recovery from storage. It also covers the
 * count of today's steps, which a completion feeds, and the stored answers of a grammar lesson.
 * The store is one object for the whole file, so tests that need a clean mission call `begin`
 * first.
 */
import type { MissionAttempt, MissionCompletion, MissionPreResult } from '@/api/shapes/missions';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { uuidSource } from '@/platform/fakes/uuid';
import { clearGrammarProgress, readGrammarProgress, writeGrammarProgress } from './grammarProgress';
import { newClientAttemptId, usePathMissionStore } from './pathMissionStore';
import { useStepsTodayStore } from './stepsTodayStore';

/**
 * Gives the state of this moment. It has to be called again after each action, because an object
 * taken earlier keeps the old values.
 */
const mission = usePathMissionStore.getState;
const attempt = { attemptId: 'a', nodeType: 'mission', maxPlayCount: 2, hints: { max: 3, used: 0 } } as MissionAttempt;
const begin = (rest: object = {}) =>
  mission().beginAttempt({ clientAttemptId: 'c', nodeId: 'n', challengeId: 'path', dayIndex: 0, attempt, ...rest });
/**
 * Has no `results`, `postQuestions` or `hints`, so the store must fall back to empty lists and
 * keep the hint budget it had.
 */
const before = { score: 40, nextStep: 'learn', sceneContext: null, learn: null, completion: null } as MissionPreResult;
const end = { preScore: 40, dayCompleted: true, completedDayIndex: 0, replayed: false } as MissionCompletion;

it('keeps one name for a try until the backend has made it', () => {
  const first = mission().claimDraftAttemptId('n');
  mission().reset();
  expect(mission().claimDraftAttemptId('n')).toBe(first);
  // There is room for one draft only. Naming a try for `m` replaces the one for `n`, which then
  // gets a new name when it is asked for again.
  const other = mission().claimDraftAttemptId('m');
  expect([other === first, mission().claimDraftAttemptId('n') === first]).toEqual([false, false]);
  begin();
  expect(mission().draftAttempt).toBeNull();
  uuidSource.missing = true;
  expect(newClientAttemptId()).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);
});

it('leads from the guesses to the practice, and an assessment to its end', () => {
  begin();
  // Three plays against a limit of 2: the last one must change nothing.
  for (let plays = 0; plays < 3; plays++) mission().incrementPlayCount();
  mission().applyPreSuccess(before);
  expect(mission()).toMatchObject({ playCount: 2, step: 'pre_result', preScore: 40, hintBudget: { max: 3 } });
  mission().applyPreSuccess({ ...before, nextStep: 'done', completion: end });
  expect(mission()).toMatchObject({ step: 'result', completion: end });
  // A completion that does not know the first score must not wipe out the 40 already known. The
  // same holds below for one that arrives by upload.
  mission().applyCompletion({ ...end, preScore: null });
  expect(mission().preScore).toBe(40);
  mission().clearPendingSync({ ...end, preScore: null });
  expect(mission().preScore).toBe(40);
  // An assessment goes to its result even though this reply names `learn` as the next step.
  begin({ attempt: { ...attempt, nodeType: 'assessment' } });
  mission().applyPreSuccess(before);
  expect(mission().step).toBe('result');
});

it('takes hints out of the battery, and fills it again once for each kind of practice', () => {
  begin();
  const hint = { questionId: 'q', hintType: 'eliminate', eliminatedOptionId: 'o', hints: { max: 3, used: 1 } } as const;
  mission().applyHint(hint);
  // A second hint for the same question is merged with the first, so both the struck option and
  // the replay remain. The budget shows 1 used, since it is taken from the reply and not counted
  // here.
  mission().applyHint({ ...hint, hintType: 'replay', replay: { startMs: 1, endMs: 2 } });
  expect(mission()).toMatchObject({ nokCharge: 20, hintBudget: { used: 1 } });
  expect(mission().hints.q).toEqual({ eliminatedOptionId: 'o', replay: { startMs: 1, endMs: 2 } });
  // From 20 the charge grows by 30, 0, 30 and 20 to 100. The second `word` gains nothing because
  // that kind has already been counted.
  const gains = (['word', 'word', 'sentence', 'shadowing'] as const).map((kind) => mission().chargeFromPractice(kind));
  expect([gains, mission().nokCharge]).toEqual([[30, 0, 30, 20], 100]);
});

it('repairs what another version of the app has stored, and drops a mission without its clip', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  const load = async (stored: object) => {
    // Modules are loaded afresh for each stored record. The storage fake must be required after
    // the reset, so that it is the same instance the store reads, and filled before the store is
    // required.
    jest.resetModules();
    const device: typeof import('@/platform/fakes/keyValueStore') = require('@/platform/keyValueStore');
    device.storedItems.set('noka-path-mission', JSON.stringify({ step: 'learn', nodeId: 'n', ...stored }));
    const store: typeof import('./pathMissionStore') = require('./pathMissionStore');
    await store.missionRecord.loaded;
    return store.usePathMissionStore.getState();
  };
  const clip = { hlsUrl: 'film', startMs: 0, endMs: 9, videoId: 'v' };
  // Each field is damaged in its own way: a phrase without its lists, a question with only an id,
  // a number for a completion, a budget without `used`.
  const old = {
    learn: { targetPhrase: 'mind the gap' },
    postQuestions: [{ id: 'q' }],
    completion: 7,
    hintBudget: { max: 3 },
  };
  expect(await load({ attempt: { attemptId: 'a', clip }, ...old })).toMatchObject({
    step: 'learn',
    attempt: { clip, preQuestions: [] },
    learn: { cues: [], vocab: [] },
    postQuestions: [],
    completion: null,
    hintBudget: { max: 3, used: 0 },
  });
  expect(await load({ attempt: { attemptId: 'a' }, ...old })).toMatchObject({ step: 'idle', attempt: null });
});

it('counts the steps that a learner takes forward today', async () => {
  const closed = () => useStepsTodayStore.getState().closed;
  // A date long past with a count for `other`. As long as `other` is still there, no step was
  // counted, because counting one starts a new day and clears the old entries.
  useStepsTodayStore.setState({ date: '2020-01-01', closed: { path: [7], other: [1] } });
  // Each case breaks one condition for counting: no challenge, a replayed completion, a day not
  // completed.
  for (const [opened, completion] of [
    [{ challengeId: '' }, end],
    [{}, { ...end, replayed: true }],
    [{}, { ...end, dayCompleted: false }],
  ] as const) {
    begin(opened);
    mission().applyCompletion(completion);
    // The store does not wait for the count, so the test lets pending work finish before it looks.
    await new Promise(setImmediate);
    expect(closed()).toHaveProperty('other');
  }
  begin();
  mission().applyCompletion(end);
  // Completing the same day twice must list day 0 once.
  mission().applyCompletion(end);
  await new Promise(setImmediate);
  expect(closed()).toEqual({ path: [0] });
});

it('gives up a try of more than a day ago', () => {
  begin();
  const leaveFor = (ms: number) => usePathMissionStore.setState({ startedAt: new Date(Date.now() - ms).toISOString() });
  // A day has 86,400,000 ms. The first try is 400 seconds short of that and stays, the second is
  // half a second over and goes.
  leaveFor(86_000_000);
  expect([mission().abandonIfStale(), mission().step]).toEqual([false, 'pre_playing']);
  leaveFor(86_400_500);
  expect([mission().abandonIfStale(), mission().step]).toEqual([true, 'idle']);
});

it('keeps the answers of a lesson, as far as they can be read', async () => {
  const answers = new Map([
    [2, 'was'],
    [1, 'were'],
  ]);
  writeGrammarProgress('lesson', answers);
  expect(await readGrammarProgress('lesson')).toEqual({ answers: [...answers] });
  // Only a pair of a number and a text survives: `["2","b"]` has a text for its number and `[3]`
  // lacks an answer. A record with no readable answer at all counts as none.
  for (const [text, expected] of [
    ['{"answers":[[1,"a"],["2","b"],[3]]}', { answers: [[1, 'a']] }],
    ...['', '{}', '[]', 'null', '{"answers":[]}', '{"answers":{}}', 'nonsense'].map((bad) => [bad, null] as const),
  ] as const) {
    storedItems.set('noka-path-grammar-progress:damaged', text);
    expect(await readGrammarProgress('damaged')).toEqual(expected);
  }
  clearGrammarProgress('lesson');
  expect(await readGrammarProgress('lesson')).toBeNull();
});
