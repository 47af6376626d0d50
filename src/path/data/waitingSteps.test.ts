/*
 * Checks the model's forecasts against a running test backend. Each round reads the path, sends a
 * step, applies the same step to the copy read earlier, and expects it to equal the backend's new
 * answer. The order matters: a copy read after the sending would already hold the step. Both tests
 * use one learner and first set their challenge back to zero steps, then go on until the backend
 * names nothing more to do.
 */
import { randomUUID } from 'node:crypto';
import type {
  ChallengeDay,
  ChallengeDayList,
  ChallengeDayReply,
  ChallengeRoadmap,
  PathsHome,
} from '@/api/shapes/paths';
import { tehranDay } from '@/core/text/dates';
import { learners } from '../../../backend/seed/learners';
import { TestBackend } from '../../../backend/testing';
import { playableItems } from '../model/dayRules';
import { dayWithSteps, daysWithSteps, homeWithSteps, roadmapWithSteps, type WaitingStep } from '../model/waitingSteps';

const backend = new TestBackend();
const { email } = learners.midway;
let token: string;

beforeAll(async () => {
  await backend.start();
  token = await backend.signIn(email);
});
afterAll(() => backend.dispose());

/**
 * A body makes it a POST, even one with an empty list of answers. Needs the token from beforeAll,
 * and unwraps the reply's data.
 */
async function ask<Reply>(path: string, body?: object): Promise<Reply> {
  const method = body ? 'POST' : 'GET';
  return (await backend.ask<{ data: Reply }>(method, `/api/v1/${path}`, body, token)).body.data;
}
const readHome = () => ask<PathsHome>('paths/home');
/**
 * Each call makes a new attempt id, so no two missions of a run share one.
 */
const sendMission = (nodeId: string, challengeId: string) => {
  const at = new Date().toISOString();
  const answers = { preAnswers: [], postAnswers: [], playCount: 1, shadowingRecorded: false };
  const item = { clientAttemptId: randomUUID(), nodeId, challengeId, startedAt: at, completedAt: at, ...answers };
  return ask('attempts/sync', { items: [item] });
};

/**
 * Taken once, so the day on which a step was done and the day given to homeWithSteps are the same
 * throughout.
 */
const today = tehranDay(Date.now());
/** What stays the backend's own word, and what only its next answer can tell. */
const foretold = ({ activeChallenge, missionDoneToday, todayDay }: PathsHome) => ({
  activeChallenge,
  missionDoneToday,
  todayDay: todayDay && { ...todayDay, estMinutes: 0, items: [], itemCount: 0 },
});

/** Nobody sees whether a review of cards, which the path skips, is ticked. */
const opened = (day: ChallengeDay) => ({ ...day, items: playableItems(day) });
const allOpened = (list: ChallengeDayList) => ({ ...list, days: list.days.map(opened) });

it('foretells of each day what the backend says once it has the steps, to the end of a path', async () => {
  await backend.control('PUT', 'path', { email, challenge: 'cake-delivery-30', steps: 0 });
  let dayCount = 0;
  for (;;) {
    const home = await readHome();
    const { activeChallenge, todayDay } = home;
    if (!activeChallenge || !todayDay) break;
    const path = `challenges/${activeChallenge.id}/days`;
    const days = await ask<ChallengeDayList>(path);
    // Grows over the day while home and days stay as first read: after the second item, two
    // waiting steps are laid over the untouched copies and must match a backend that has both.
    const waiting: WaitingStep[] = [];
    for (const { id, nodeId } of playableItems(todayDay)) {
      // A mission waits under its node's id and a lesson under its item's id, as stepOfMission and
      // stepOfLesson do it.
      waiting.push({ id: nodeId ?? id, doneOn: today });
      if (nodeId) await sendMission(nodeId, activeChallenge.id);
      else await ask(`${path}/${todayDay.dayIndex}/items/${id}/complete`, { answers: [] });
      expect(foretold(homeWithSteps(home, waiting, today))).toEqual(foretold(await readHome()));
      expect(allOpened(daysWithSteps(days, waiting))).toEqual(allOpened(await ask(path)));
      const { day } = await ask<ChallengeDayReply>(`${path}/${todayDay.dayIndex}`);
      expect(opened(dayWithSteps(todayDay, waiting))).toEqual(opened(day));
    }
    dayCount += 1;
  }
  // Without this, a loop that broke off in its first round would pass with nothing compared.
  expect(dayCount).toBeGreaterThan(1);
});

it('foretells the same of a trail of missions', async () => {
  await backend.control('PUT', 'path', { email, challenge: 'manners-in-the-rain', steps: 0 });
  let missionCount = 0;
  for (;;) {
    const home = await readHome();
    const { activeChallenge, todayNode } = home;
    if (!activeChallenge || !todayNode) break;
    const path = `challenges/${activeChallenge.id}/roadmap`;
    const roadmap = await ask<ChallengeRoadmap>(path);
    // One step is enough here, as home and roadmap are read anew for each mission.
    const waiting = [{ id: todayNode.id, doneOn: today }];
    await sendMission(todayNode.id, activeChallenge.id);
    expect(foretold(homeWithSteps(home, waiting, today))).toEqual(foretold(await readHome()));
    expect(withoutScores(roadmapWithSteps(roadmap, waiting))).toEqual(withoutScores(await ask(path)));
    missionCount += 1;
  }
  expect(missionCount).toBeGreaterThan(2);
});

/**
 * Sets the score to null on both sides, so that the forecast is held to everything in the roadmap
 * except that.
 */
const withoutScores = ({ nodes, ...rest }: ChallengeRoadmap) => ({
  ...rest,
  nodes: nodes.map((node) => ({ ...node, firstAttemptPreScore: null })),
});
