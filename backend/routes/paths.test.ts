/*
 * Plays paths and missions over HTTP against one test backend, as a fresh learner and as one
 * midway on a path. Setup signs both in and plays a mission once to learn its right options, which
 * answersTo then uses to answer rightly or wrongly at will. The fresh learner's path is put back
 * before each test. The backend's clock is shared, so a test that moves it returns it to zero.
 */
import { randomUUID } from 'node:crypto';
import type { LibraryFeedResponse } from '@/api/shapes/feeds';
import type {
  AttemptSyncResult,
  MissionAttempt,
  MissionCompletion,
  MissionHint,
  MissionPreResult,
  MissionQuestion,
  MissionQuestionResult,
} from '@/api/shapes/missions';
import type {
  ChallengeDayReply,
  ChallengeDetail,
  ChallengeRoadmap,
  ChallengeSummary,
  DayItemCompletion,
  PathCatalogEntry,
  PathsHome,
  XpLedgerPage,
} from '@/api/shapes/paths';
import { learners } from '../seed/learners';
import { TestBackend } from '../testing';

const backend = new TestBackend();
/**
 * Session tokens, set by the first beforeAll; nothing may be asked before that.
 */
let sara: string;
let omid: string;

beforeAll(async () => {
  await backend.start();
  // The server must be up before anyone signs in; the two sign-ins do not depend on each other.
  [sara, omid] = await Promise.all([backend.signIn(learners.fresh.email), backend.signIn(learners.midway.email)]);
});
afterAll(() => backend.dispose());

/**
 * For requests that must succeed: unpacks data and throws with the body on another status, so a
 * test stops at the step that failed. The default token is read at each call, not at definition,
 * and so sees what beforeAll has set.
 */
async function call<Reply>(method: string, path: string, body?: unknown, token = sara): Promise<Reply> {
  const answer = await backend.ask<{ data: Reply }>(method, path, body, token);
  if (answer.status !== 200) throw new Error(`${path} answers ${answer.status}: ${JSON.stringify(answer.body)}`);
  return answer.body.data;
}

/**
 * For requests that must fail: returns status and code for comparison. If the server accepts after
 * all, the code reads 'accepted' and the mismatch shows it.
 */
async function refusal(method: string, path: string, body?: unknown, token = sara): Promise<[number, string]> {
  const { status, body: answer } = await backend.ask<{ error?: { data: { code: string } } }>(method, path, body, token);
  return [status, answer.error?.data.code ?? 'accepted'];
}

/** The right options of the mission that the tests play, learned by playing it once. */
const rightOptions = new Map<string, string>();
/**
 * Results name the correct option whatever was answered, so one play with poor guesses teaches
 * enough. A missing list counts as empty.
 */
const learnFrom = (results: MissionQuestionResult[] = []) => {
  for (const { questionId, correctOptionId } of results) rightOptions.set(questionId, correctOptionId);
};

/**
 * Takes for each question the first option whose rightness equals isRight. If b is right among a,
 * b and c, the answer is b, or a when isRight is false.
 */
const answersTo = (questions: MissionQuestion[], isRight = true) =>
  questions.map(({ id, options }) => {
    // For a question not yet learned no option counts as right, so a right answer finds none; the
    // setup can send such guesses because it only needs the results.
    const option = options.find((one) => (one.id === rightOptions.get(id)) === isRight);
    return { questionId: id, optionId: option?.id ?? '', answeredMs: 900 };
  });

/**
 * An isRight left out reaches answersTo as undefined, and the default there makes the answers
 * right.
 */
const complete = (questions: MissionQuestion[], isRight?: boolean) => ({
  answers: answersTo(questions, isRight),
  shadowingRecorded: true,
  clientCompletedAt: new Date().toISOString(),
});

const enroll = (trackMinutes = 10) =>
  call<ChallengeDetail>('POST', '/api/v1/paths/enroll', { pathKey: 'crooked-spoon', trackMinutes });
/**
 * Enrols on each call, so no test depends on another having joined the path. In day 0 the first
 * item is the mission, which has a node, and the second is the lesson.
 */
const firstDay = async () => {
  const { challenge } = await enroll();
  const { day } = await call<ChallengeDayReply>('GET', `/api/v1/challenges/${challenge.id}/days/0`);
  return { challengeId: challenge.id, day, nodeId: day.items[0]?.nodeId ?? '', lesson: day.items[1] };
};

/**
 * A challenge that is not divided into days, used as the contrast to the path.
 */
const trail = async () => {
  const all = await call<ChallengeSummary[]>('GET', '/api/v1/challenges?category=teen');
  return all.find(({ slug }) => slug === 'manners-in-the-rain');
};

// Needs the token from the setup above, so it must stay below it. The first reply teaches the
// right options of the questions before and brings the questions after; the second teaches those.
// Later tests count on meeting the same question ids.
beforeAll(async () => {
  const { nodeId } = await firstDay();
  const begin = { clientAttemptId: randomUUID() };
  const { attemptId, preQuestions } = await call<MissionAttempt>('POST', `/api/v1/nodes/${nodeId}/attempts`, begin);
  const guesses = { answers: answersTo(preQuestions), playCount: 1 };
  const before = await call<MissionPreResult>('POST', `/api/v1/attempts/${attemptId}/pre`, guesses);
  const result = complete(before.postQuestions ?? []);
  learnFrom(before.results);
  learnFrom((await call<MissionCompletion>('POST', `/api/v1/attempts/${attemptId}/complete`, result)).postResults);
});
// Removes the points and finished steps left by the setup and by earlier tests. With a challenge
// and a number of steps, the same control places the learner that far along, as two tests below
// do.
beforeEach(() => backend.control('PUT', 'path', { email: learners.fresh.email }));

test('a day is played through to its points, once', async () => {
  const { challengeId, nodeId, lesson } = await firstDay();
  const begin = { clientAttemptId: randomUUID(), challengeId, dayIndex: 0 };
  const attempt = await call<MissionAttempt>('POST', `/api/v1/nodes/${nodeId}/attempts`, begin);
  // The same clientAttemptId returns the first attempt instead of opening a second. The repeats of
  // pre and complete below likewise return the first reply.
  expect(await call('POST', `/api/v1/nodes/${nodeId}/attempts`, begin)).toEqual(attempt);
  expect((await fetch(attempt.clip.hlsUrl)).status).toBe(200);

  const path = `/api/v1/attempts/${attempt.attemptId}`;
  // Wrong on purpose, so that the score climbs from 0 before to 100 after.
  const guesses = { answers: answersTo(attempt.preQuestions, false), playCount: 1 };
  const before = await call<MissionPreResult>('POST', `${path}/pre`, guesses);
  expect(before).toMatchObject({ score: 0, nextStep: 'learn', completion: null });
  expect(await call('POST', `${path}/pre`, guesses)).toEqual(before);

  // What is heard of a recording is the line to repeat, as far as the recording is long enough for it.
  const heard = (seconds: number) =>
    call<{ text: string }>('POST', '/api/v1/ai/speech/transcribe', {
      audio_base64: Buffer.alloc(seconds * 12_000).toString('base64'),
      format: 'webm',
      hint_words: [],
    });
  expect(await heard(10)).toEqual({ text: before.learn?.targetPhrase });
  // One second yields only the beginning of the phrase; the space in the pattern shows that the
  // text stops at the end of a word and that more follows.
  expect(before.learn?.targetPhrase).toMatch(new RegExp(`^${(await heard(1)).text} `));

  const result = complete(before.postQuestions ?? []);
  // Ten points for each answer, all of them right: three questions would give 30.
  const points = result.answers.length * 10;
  const completion = await call<MissionCompletion>('POST', `${path}/complete`, result);
  // The mission alone moves the streak, but the lesson is still open, so the day is not complete.
  expect(completion).toMatchObject({
    preScore: 0,
    postScore: 100,
    xpAwarded: points,
    xpTotal: points,
    dayCompleted: false,
    trend: [{ orderIndex: 0, preScore: 0 }],
    streak: { currentCount: 1, advancedToday: true },
  });
  expect(await call('POST', `${path}/complete`, result)).toEqual(completion);

  const exercises = lesson?.lesson?.exercises ?? [];
  // Lesson exercises carry the index of the right option, so these need no learning beforehand.
  const answers = exercises.map(({ id, options, correctIndex }) => ({ exerciseId: id, answer: options[correctIndex] }));
  const lessonPath = `/api/v1/challenges/${challengeId}/days/0/items/${lesson?.id}/complete`;
  const learned = await call<DayItemCompletion>('POST', lessonPath, { answers });
  // Five points for each exercise and 20 besides: four exercises would give 40. With the mission
  // done, this item completes the day.
  expect(learned).toMatchObject({ dayCompleted: true, xpAwarded: exercises.length * 5 + 20 });
  // Uses ask because the library feed has no data wrapper for call to unpack.
  const studied = async () =>
    (await backend.ask<LibraryFeedResponse>('GET', '/api/v1/feed/library', undefined, sara)).body.user_stats;
  const studiedOnce = await studied();
  // Unlike a mission, a repeated lesson does not return its first reply but says that it was
  // completed before. The study minutes must not grow either.
  expect(await call('POST', lessonPath, { answers })).toMatchObject({ alreadyCompleted: true, xpAwarded: 0 });
  expect(await studied()).toEqual(studiedOnce);

  // Another attempt at the same mission is practice without points.
  const again = { ...begin, clientAttemptId: randomUUID() };
  const replay = await call<MissionAttempt>('POST', `/api/v1/nodes/${nodeId}/attempts`, again);
  await call('POST', `/api/v1/attempts/${replay.attemptId}/pre`, guesses);
  expect(await call('POST', `/api/v1/attempts/${replay.attemptId}/complete`, result)).toMatchObject({
    replayed: true,
    xpAwarded: 0,
  });

  const home = await call<PathsHome>('GET', '/api/v1/paths/home');
  // Day 0 is finished, so home already shows the next day, untouched.
  expect(home).toMatchObject({ missionDoneToday: true, todayDay: { dayIndex: 1, completedItemCount: 0 } });
  const ledger = await call<XpLedgerPage>('GET', '/api/v1/me/xp?page=1&limit=2');
  // Three entries at two a page make two pages; xpTotal covers the whole ledger, not just the page
  // asked for.
  expect(ledger).toMatchObject({ xpTotal: home.xpTotal, totalCount: 3, totalPages: 2 });
  // The sum leaves no room for points from the repeats or the practice attempt.
  expect(home.xpTotal).toBe(points + learned.xpAwarded);
});

test('hints are counted, and close with their questions', async () => {
  const { nodeId } = await firstDay();
  const begin = { clientAttemptId: randomUUID() };
  const { attemptId, preQuestions } = await call<MissionAttempt>('POST', `/api/v1/nodes/${nodeId}/attempts`, begin);
  const path = `/api/v1/attempts/${attemptId}`;
  const ask = (index: number, hintType: string) => ({ questionId: preQuestions[index]?.id, hintType });

  const hint = await call<MissionHint>('POST', `${path}/hints`, ask(0, 'eliminate'));
  // The option struck out must never be the right one, which is known from the setup.
  expect(hint.eliminatedOptionId).not.toBe(answersTo(preQuestions)[0]?.optionId);
  expect(await call('POST', `${path}/hints`, ask(0, 'eliminate'))).toEqual(hint);
  await call('POST', `${path}/hints`, ask(0, 'replay'));
  // Three are used: the elimination, asked twice but counted once, and a replay on each of two
  // questions. The next hint goes over the limit.
  expect(await call('POST', `${path}/hints`, ask(1, 'replay'))).toMatchObject({ hints: { max: 3, used: 3 } });
  expect(await refusal('POST', `${path}/hints`, ask(1, 'eliminate'))).toEqual([409, 'PATH_HINT_LIMIT_REACHED']);
  // Answers after are refused while those before are missing.
  expect(await refusal('POST', `${path}/complete`, complete([]))).toEqual([409, 'PATH_PRE_NOT_SUBMITTED']);

  await call('POST', `${path}/pre`, { answers: answersTo(preQuestions), playCount: 1 });
  // The limit is used up as well, so this code shows that the closed phase is tested first.
  expect(await refusal('POST', `${path}/hints`, ask(2, 'replay'))).toEqual([409, 'PATH_HINT_PHASE_CLOSED']);
  // Other answers than the first are refused, whereas the same ones sent again return the first
  // reply, as the test above shows.
  expect(await refusal('POST', `${path}/pre`, { answers: [], playCount: 1 })).toEqual([
    409,
    'PATH_PRE_ALREADY_SUBMITTED',
  ]);
  // Another learner's attempt looks just like one that does not exist.
  expect(await refusal('POST', `${path}/complete`, complete([]), omid)).toEqual([404, 'PATH_ATTEMPT_NOT_FOUND']);
  // Twenty-five hours is past the life of an attempt. Only the backend's clock moves.
  await backend.control('POST', 'clock', { offsetMs: 25 * 3_600_000 });
  expect(await refusal('POST', `${path}/complete`, complete([]))).toEqual([410, 'PATH_ATTEMPT_EXPIRED']);
  await backend.control('POST', 'clock', { offsetMs: 0 });
});

test('what cannot be opened is refused with its reason', async () => {
  const { challengeId, nodeId, day } = await firstDay();
  const { challenge } = await call<ChallengeDetail>('GET', `/api/v1/challenges/${challengeId}`);
  const days = `/api/v1/challenges/${challengeId}/days`;
  // A locked day can still be read; only beginning its mission or finishing its items is refused.
  const next = (await call<ChallengeDayReply>('GET', `${days}/1`)).day;
  expect(next).toMatchObject({ status: 'locked', lockedBy: 'progress' });
  const other = await trail();
  const { nodes } = await call<ChallengeRoadmap>('GET', `/api/v1/challenges/${other?.id}/roadmap`);
  // Each try has a new attempt id, so none passes for a repeat. The spread comes last so that a
  // case can put in a malformed id.
  const begin = (body: object, node = nodeId) =>
    refusal('POST', `/api/v1/nodes/${node}/attempts`, { clientAttemptId: randomUUID(), ...body });
  const finish = (path: string) => refusal('POST', `${days}/${path}/complete`, { answers: [] });
  const enrollIn = (pathKey: string, trackMinutes: number) =>
    refusal('POST', '/api/v1/paths/enroll', { pathKey, trackMinutes });

  expect(await begin({}, 'no-such-node')).toEqual([404, 'PATH_NODE_NOT_FOUND']);
  expect(await begin({ challengeId: 'none' })).toEqual([404, 'PATH_CHALLENGE_NOT_FOUND']);
  expect(await begin({ challengeId: other?.id })).toEqual([409, 'PATH_NODE_NOT_IN_CHALLENGE']);
  // A node of the trail needs its challenge named, while the mission of the enrolled path can
  // begin without, as in the setup.
  expect(await begin({}, nodes[0]?.id)).toEqual([409, 'PATH_CHALLENGE_REQUIRED']);
  // The node belongs to day 0, so naming day 1 contradicts it.
  expect(await begin({ challengeId, dayIndex: 1 })).toEqual([409, 'PATH_DAY_MISMATCH']);
  expect(await begin({ challengeId }, next.items[0]?.nodeId ?? '')).toEqual([403, 'PATH_NODE_LOCKED']);
  expect(await begin({ clientAttemptId: 'not-a-uuid' })).toEqual([400, 'VALIDATION_FAILED']);
  expect(await finish(`1/items/${next.items[1]?.id}`)).toEqual([403, 'PATH_NODE_LOCKED']);
  // The first item is the mission, which is finished through its attempt and not through this
  // route.
  expect(await finish(`0/items/${day.items[0]?.id}`)).toEqual([409, 'CHALLENGE_DAY_WRONG_ITEM_TYPE']);
  expect(await finish('0/items/none')).toEqual([404, 'CHALLENGE_DAY_ITEM_NOT_FOUND']);
  // Days count from 0, so nodeCount is one past the last: of 30 days the last is 29.
  expect(await refusal('GET', `${days}/${challenge.nodeCount}`)).toEqual([404, 'CHALLENGE_DAY_NOT_FOUND']);
  expect(await refusal('GET', `/api/v1/challenges/${other?.id}/days`)).toEqual([409, 'CHALLENGE_NOT_DAY_MODEL']);
  // A pace of 45 minutes is known but not open, while 11 does not exist, hence the different
  // codes.
  expect(await enrollIn('crooked-spoon', 45)).toEqual([409, 'PATH_TRACK_INACTIVE']);
  expect(await enrollIn('crooked-spoon', 11)).toEqual([404, 'PATH_TRACK_NOT_FOUND']);
});

test('a trail ends with its assessment, which has one set of questions and no hints', async () => {
  const { id, slug, nodeCount = 0 } = (await trail()) ?? {};
  // All nodes but the last, which is the assessment, are set as done.
  const steps = nodeCount - 1;
  await backend.control('PUT', 'path', { email: learners.fresh.email, challenge: slug, steps });
  const { todayNode, todayDay, activeChallenge } = await call<PathsHome>('GET', '/api/v1/paths/home');
  // A trail has neither days nor a pace, hence the two nulls.
  expect([todayNode?.nodeType, todayDay, activeChallenge?.trackMinutes]).toEqual(['assessment', null, null]);

  const begin = { clientAttemptId: randomUUID(), challengeId: id };
  const attempt = await call<MissionAttempt>('POST', `/api/v1/nodes/${todayNode?.id}/attempts`, begin);
  expect(attempt.hints).toBeNull();
  const guesses = { answers: answersTo(attempt.preQuestions), playCount: 2 };
  const result = await call<MissionPreResult>('POST', `/api/v1/attempts/${attempt.attemptId}/pre`, guesses);
  // With no questions after, the completion arrives with the first answers and postScore stays
  // null. In a sync, takeFinished would return at this point.
  expect(result).toMatchObject({ nextStep: 'done', completion: { challengeCompleted: true, postScore: null } });
  expect(result.completion?.trend).toHaveLength(steps);
  const { nodes } = await call<ChallengeRoadmap>('GET', `/api/v1/challenges/${id}/roadmap`);
  // A set with one member shows that no node is in another state.
  expect(new Set(nodes.map(({ lockState }) => lockState))).toEqual(new Set(['completed']));
});

test('missions finished without a network count once, for the day on which they were done', async () => {
  const { challengeId, nodeId } = await firstDay();
  const clientAttemptId = randomUUID();
  const begin = { clientAttemptId, challengeId, dayIndex: 0 };
  // The attempt is begun and half answered online; the record below then finishes it, and of its
  // answers only postAnswers still count.
  const { preQuestions, attemptId } = await call<MissionAttempt>('POST', `/api/v1/nodes/${nodeId}/attempts`, begin);
  const guesses = { answers: answersTo(preQuestions), playCount: 1 };
  const { postQuestions = [] } = await call<MissionPreResult>('POST', `/api/v1/attempts/${attemptId}/pre`, guesses);
  const finishedAt = new Date().toISOString();
  const record = {
    ...begin,
    nodeId,
    startedAt: finishedAt,
    completedAt: finishedAt,
    preAnswers: guesses.answers,
    postAnswers: answersTo(postQuestions),
    playCount: 1,
    shadowingRecorded: false,
  };

  // The record is now two days old, within the seven that sync allows. The live route would find
  // the attempt expired, but sync judges it by the time of completion.
  await backend.control('POST', 'clock', { offsetMs: 2 * 86_400_000 });
  // One good record, one that lacks most fields, one for an unknown node, and one that uses the
  // first record's id for another node. A bad one must not stop the rest.
  const send = () =>
    call<AttemptSyncResult>('POST', '/api/v1/attempts/sync', {
      items: [
        record,
        { clientAttemptId: 'torn', nodeId },
        { ...record, clientAttemptId: randomUUID(), nodeId: 'gone' },
        { ...record, nodeId: 'another' },
      ],
    });
  const { results } = await send();
  // Home is read while the clock is still two days ahead; on the day itself missionDoneToday could
  // not show which day was credited.
  const { missionDoneToday, xpTotal } = await call<PathsHome>('GET', '/api/v1/paths/home');
  await backend.control('POST', 'clock', { offsetMs: 0 });

  expect(results).toMatchObject([
    { clientAttemptId, status: 'accepted', completion: { postScore: 100, isFirstAttempt: true } },
    { clientAttemptId: 'torn', status: 'rejected', code: 'PATH_SYNC_FAILED' },
    { status: 'rejected', code: 'PATH_NODE_NOT_FOUND' },
    { status: 'rejected', code: 'IDEMPOTENCY_KEY_REUSED' },
  ]);
  expect([missionDoneToday, xpTotal]).toEqual([false, postQuestions.length * 10]);
  // Sent again, the record gets the same completion and not a new one.
  expect((await send()).results[0]).toEqual(results[0]);
});

test('progress on a path stays with the learner at another pace', async () => {
  await backend.control('PUT', 'path', { email: learners.fresh.email, challenge: 'crooked-spoon-10', steps: 2 });
  const { challenge, tracks, enrollment } = await enroll(20);
  // No whole day is complete at the new pace, though the first one already holds items finished at
  // the old pace, as the last check shows.
  expect(challenge).toMatchObject({ trackMinutes: 20, completedNodeCount: 0 });
  expect(enrollment?.status).toBe('active');
  // Joining at 20 minutes leaves the enrolment at 10 in place.
  expect(tracks.filter(({ enrolled }) => enrolled).map(({ trackMinutes }) => trackMinutes)).toEqual([10, 20]);
  const { day } = await call<ChallengeDayReply>('GET', `/api/v1/challenges/${challenge.id}/days/0`);
  expect(day.completedItemCount).toBeGreaterThan(0);
});

test('every challenge that the catalogue names answers', async () => {
  const entries = await call<PathCatalogEntry[]>('GET', '/api/v1/paths/catalog');
  for (const { challengeId } of entries.flatMap(({ tracks }) => tracks)) {
    // Tracks without a challenge are passed over. call throws unless the status is 200, so no
    // expect is needed.
    if (challengeId) await call('GET', `/api/v1/challenges/${challengeId}/days`);
  }
  // Empty objects match any track, but the array must have the same length, so this also fixes the
  // number of tracks at four.
  expect(await call('GET', '/api/v1/paths/catalog?level=B2')).toMatchObject([
    { tracks: [{ available: false }, {}, {}, {}] },
  ]);
});

test('the ready learner is in the middle of a path, with a streak that waits for today', async () => {
  // This state comes from the seed, and the reset before each test names only the fresh learner.
  // The streak of 12 still stands although nothing has advanced it today.
  expect(await call('GET', '/api/v1/paths/home', undefined, omid)).toMatchObject({
    missionDoneToday: false,
    streak: { currentCount: 12, advancedToday: false },
    todayDay: { dayIndex: 5, itemCount: 2, completedItemCount: 1 },
  });
});
