/*
 * Takes a learner through a mission as a stored attempt: it is begun, the first questions are
 * answered, the material is studied and the last questions are answered, with hints on the way.
 * The columns pre_result and completion tell which phase is open. Replies are kept as JSON in the
 * row, so a repeated request gets the stored reply and is not graded again. The mission itself is
 * not stored but looked up in the content by its ids. Closing an attempt goes through finishStep,
 * which records the progress and gives the points.
 */
import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import type {
  AttemptHintRequest,
  HintBudget,
  MissionAnswer,
  MissionAttempt,
  MissionCompletion,
  MissionHint,
  MissionLearn,
  MissionPreResult,
  MissionQuestion,
  MissionQuestionResult,
  NodeAttemptRequest,
} from '@/api/shapes/missions';
import { type Challenge, challenges, findChallenge, type Mission } from '../content/challenges';
import { type Question, questionsAbout } from '../content/questions';
import { phrasesOf, type Scene } from '../content/scenes';
import { Refusal } from '../contract';
import { currentDayIndex, finishStep, nextMission, readEnrollments, readFinished, XP, xpTotal } from './pathProgress';
import { readStreak } from './studyDays';

export const attemptTable = `
  create table if not exists mission_attempt (
    id text primary key,
    user_id text not null,
    client_attempt_id text not null,
    node_id text not null,
    challenge_id text not null,
    started_at text not null,
    /** JSON: the hints given, the first answers and the reply to them, the result. */
    hints text not null default '[]',
    pre_answers text,
    pre_result text,
    completion text,
    unique (user_id, client_attempt_id)
  );
`;

const CONTENT_VERSION = 1;
const MOST_PLAYS = 2;
const MOST_HINTS = 3;
const LIFETIME_MS = 24 * 60 * 60 * 1000;
/**
 * Caps the study time of one attempt: one left open for three hours adds 900 seconds.
 */
const LONGEST_STUDY_SECONDS = 15 * 60;

/**
 * While pre_result is null the first questions are open. Once it is set and completion is still
 * null, the last questions are open. An assessment fills both in one call and has no second phase.
 */
interface AttemptRow {
  id: string;
  client_attempt_id: string;
  node_id: string;
  challenge_id: string;
  started_at: string;
  hints: string;
  pre_answers: string | null;
  pre_result: string | null;
  completion: string | null;
}

/**
 * A row together with the content that its ids point to. The row object is also working state:
 * giveHint changes its hints in place.
 */
interface Attempt {
  row: AttemptRow;
  challenge: Challenge;
  mission: Mission;
}

/** The attempts of one learner at the missions of their challenges. */
export class MissionAttempts {
  constructor(
    private readonly db: Database,
    private readonly userId: string,
  ) {}

  /** Begins an attempt; the same client id gives the same attempt again. */
  begin(nodeId: string, request: NodeAttemptRequest, at: Date): Attempt {
    const { clientAttemptId } = request;
    const known = this.findByClientId(clientAttemptId);
    if (known) {
      // Only the mission is compared. A repeated request with another challenge or day still gets
      // the attempt as it was first begun.
      if (known.mission.id === nodeId) return known;
      throw new Refusal(409, 'IDEMPOTENCY_KEY_REUSED', 'The key belongs to an attempt at another mission');
    }
    // This throws for a mission that is unknown or locked, so no row is written for an attempt
    // that may not start.
    const { challenge, mission } = this.missionToPlay(nodeId, request);
    const id = randomUUID();
    this.db
      .prepare(
        `insert into mission_attempt (id, user_id, client_attempt_id, node_id, challenge_id, started_at)
         values (?, ?, ?, ?, ?, ?)`,
      )
      .run(id, this.userId, clientAttemptId, mission.id, challenge.id, at.toISOString());
    // The row is read back so that it carries the column defaults, such as the empty list of
    // hints.
    return this.find(id);
  }

  find(id: string): Attempt {
    const row = this.db.prepare('select * from mission_attempt where id = ? and user_id = ?').get(id, this.userId);
    // The learner's id is part of the query, so another learner's attempt looks the same as none.
    // An attempt whose challenge or mission is gone from the content is refused in the same way.
    const attempt = row ? withContent(row as AttemptRow) : null;
    if (!attempt) throw new Refusal(404, 'PATH_ATTEMPT_NOT_FOUND', 'There is no such attempt');
    return attempt;
  }

  private findByClientId(clientAttemptId: string): Attempt | null {
    const row = this.db
      .prepare('select * from mission_attempt where client_attempt_id = ? and user_id = ?')
      .get(clientAttemptId, this.userId);
    return row ? withContent(row as AttemptRow) : null;
  }

  /** `addressOf` gives the public address of a file: the app plays the clip as it comes. */
  show({ row, mission }: Attempt, addressOf: (key: string) => string): MissionAttempt {
    const { scene, type } = mission;
    const { hlsUrl } = scene.video;
    if (!hlsUrl) throw new Refusal(409, 'PATH_NODE_NOT_PLAYABLE', 'The clip is not ready yet');
    // Only the first questions go out here; the last ones come with the reply to answerBefore.
    // showQuestion leaves out the correct option, so the app learns it only from the graded
    // results.
    return {
      attemptId: row.id,
      nodeType: type,
      contentVersion: CONTENT_VERSION,
      maxPlayCount: MOST_PLAYS,
      hints: type === 'mission' ? budgetOf(row) : null,
      clip: { hlsUrl: addressOf(hlsUrl), startMs: scene.startMs, endMs: scene.endMs, videoId: scene.video.id },
      preQuestions: questionsAbout(scene).before.map(showQuestion),
      sceneIntroFa: scene.hook.fa,
      replayed: readFinished(this.db, this.userId).has(mission.id),
    };
  }

  /** Grades the guesses. An assessment ends here. */
  answerBefore(attempt: Attempt, answers: MissionAnswer[], at: Date): MissionPreResult {
    const { row, mission } = attempt;
    // Pairs in arrays make the text independent of the property order in the request. The order of
    // the answers still counts: the same answers in another order are taken as different ones and
    // refused.
    const given = JSON.stringify(answers.map(({ questionId, optionId }) => [questionId, optionId]));
    // This stands before the check of the age, so that a reply lost on the way can be fetched
    // again even after a day.
    if (row.pre_result) {
      if (row.pre_answers === given) return JSON.parse(row.pre_result) as MissionPreResult;
      throw new Refusal(409, 'PATH_PRE_ALREADY_SUBMITTED', 'The first answers are in already');
    }
    refuseExpired(row, at);
    const questions = questionsAbout(mission.scene);
    // An answer to a question of another step throws here, before anything is stored.
    const results = grade(questions.before, answers);
    const score = scoreOf(results);
    const isOver = mission.type === 'assessment';
    // For an assessment finish runs while this object is built, so that the stored reply holds the
    // completion and a repeated request returns it too. A mission gets the learning material and
    // the last questions instead, and its completion stays null.
    const result: MissionPreResult = {
      score,
      results,
      sceneContext: mission.scene.storyFa,
      learn: isOver ? null : learnMaterial(mission.scene),
      postQuestions: isOver ? [] : questions.after.map(showQuestion),
      nextStep: isOver ? 'done' : 'learn',
      completion: isOver ? this.finish(attempt, { preScore: score, results, postScore: null }, at) : null,
      ...(!isOver && { hints: budgetOf(row) }),
    };
    this.db
      .prepare('update mission_attempt set pre_answers = ?, pre_result = ? where id = ?')
      .run(given, JSON.stringify(result), row.id);
    return result;
  }

  /** Grades the answers after the practice and closes the attempt; asked again, it gives the same result. */
  answerAfter(attempt: Attempt, answers: MissionAnswer[], at: Date): MissionCompletion {
    const { row, mission } = attempt;
    // The new answers are not compared with the earlier ones: once the attempt is closed, the
    // stored result comes back whatever is sent.
    if (row.completion) return JSON.parse(row.completion) as MissionCompletion;
    if (!row.pre_result) throw new Refusal(409, 'PATH_PRE_NOT_SUBMITTED', 'The first answers are missing');
    refuseExpired(row, at);
    const { score } = JSON.parse(row.pre_result) as MissionPreResult;
    const results = grade(questionsAbout(mission.scene).after, answers);
    // The two phases are used for different things: the first answers give the score that is kept,
    // the last answers give the points.
    return this.finish(attempt, { preScore: score, results, postScore: scoreOf(results) }, at);
  }

  /** What the learner repeats in the mission under way. */
  lineToRepeat(): string | null {
    // The sort puts the attempt begun last in front, and get takes only the first row. Attempts
    // still at their first questions have no pre_result and are passed over.
    const result = this.db
      .prepare(
        `select pre_result from mission_attempt
         where user_id = ? and pre_result is not null and completion is null order by started_at desc`,
      )
      .pluck()
      .get(this.userId);
    return typeof result === 'string' ? ((JSON.parse(result) as MissionPreResult).learn?.targetPhrase ?? null) : null;
  }

  /** Strikes a wrong option out, or gives the stretch of the clip that holds the answer. */
  giveHint({ row, mission }: Attempt, { questionId, hintType }: AttemptHintRequest, at: Date): MissionHint {
    refuseExpired(row, at);
    const { before, after } = questionsAbout(mission.scene);
    const isBefore = before.some(({ id }) => id === questionId);
    const question = [...before, ...after].find(({ id }) => id === questionId);
    if (!question) throw new Refusal(404, 'PATH_QUESTION_NOT_FOUND', 'The mission has no such question');
    // A first question is open only while pre_result is missing, a last question only once it is
    // there. With pre_result set, a first question gives true !== false and is refused, while a
    // last one gives false !== false and passes.
    if (row.completion || isBefore !== !row.pre_result) {
      throw new Refusal(409, 'PATH_HINT_PHASE_CLOSED', 'The question is not open now');
    }
    if (mission.type === 'assessment') throw new Refusal(409, 'PATH_HINT_UNAVAILABLE', 'A test gives no hints');

    const given = JSON.parse(row.hints) as string[];
    const hint = `${questionId}/${hintType}`;
    // A hint asked for again costs nothing and works even when the budget is used up. Replay and
    // elimination for the same question count as two hints.
    if (!given.includes(hint)) {
      if (given.length >= MOST_HINTS) throw new Refusal(409, 'PATH_HINT_LIMIT_REACHED', 'No hints are left');
      given.push(hint);
      // The row in memory is changed along with the table, because budgetOf reads it for the reply
      // below.
      row.hints = JSON.stringify(given);
      this.db.prepare('update mission_attempt set hints = ? where id = ?').run(row.hints, row.id);
    }
    const { options, correctOptionId, cue } = question;
    // The struck option is the first wrong one in the list, so asking again gives the same option
    // and never narrows the choice further.
    const help =
      hintType === 'replay'
        ? { replay: { startMs: cue.startMs, endMs: cue.endMs } }
        : { eliminatedOptionId: options.find(({ id }) => id !== correctOptionId)?.id };
    return { questionId, hintType, ...help, hints: budgetOf(row) };
  }

  /**
   * Shared end of both kinds of attempt; a null postScore marks an assessment. finishStep has to
   * run first, because the finished steps, the total of points and the streak read below must
   * include what it writes.
   */
  private finish(
    { row, challenge, mission }: Attempt,
    graded: { preScore: number; postScore: number | null; results: MissionQuestionResult[] },
    at: Date,
  ): MissionCompletion {
    const correctAnswers = graded.results.filter(({ isCorrect }) => isCorrect).length;
    // Runs from the start of the attempt to now. The clamp below also turns a negative span, from
    // a clock set back, into 0.
    const seconds = Math.round((at.getTime() - Date.parse(row.started_at)) / 1000);
    // Four right answers offer 40 points, but finishStep gives them only when the mission is
    // finished for the first time. The score is that of the first answers, also when a second
    // phase was graded.
    const outcome = finishStep(this.db, this.userId, {
      challenge,
      stepId: mission.id,
      score: graded.preScore,
      xp: correctAnswers * XP.correctAnswer,
      reason: 'first_attempt_correct',
      studiedSeconds: Math.min(Math.max(seconds, 0), LONGEST_STUDY_SECONDS),
      at,
    });
    const finished = readFinished(this.db, this.userId);
    const completion: MissionCompletion = {
      preScore: graded.preScore,
      postScore: graded.postScore,
      postResults: graded.postScore === null ? [] : graded.results,
      correctAnswers,
      questionCount: graded.results.length,
      xpAwarded: outcome.xpAwarded,
      xpTotal: xpTotal(this.db, this.userId),
      isFirstAttempt: outcome.isFirstAttempt,
      replayed: !outcome.isFirstAttempt,
      dayCompleted: outcome.completedDayIndex !== null,
      completedDayIndex: outcome.completedDayIndex,
      challengeCompleted: outcome.challengeCompleted,
      trend: challenge.missions.flatMap(({ id, order, type }) => {
        // Assessments are left out of the trend. A replay does not change its mission's point in
        // it, since the score of the first attempt is the one that stays stored.
        const preScore = type === 'mission' ? finished.get(id)?.score : null;
        return typeof preScore === 'number' ? [{ orderIndex: order, preScore }] : [];
      }),
      streak: readStreak(this.db, this.userId, at),
    };
    // From here on answerAfter returns this stored text, and lineToRepeat passes the attempt over.
    this.db.prepare('update mission_attempt set completion = ? where id = ?').run(JSON.stringify(completion), row.id);
    return completion;
  }

  /** The mission in the challenge from which it was opened, or else in the latest one that has it. */
  private missionToPlay(nodeId: string, { challengeId, dayIndex }: NodeAttemptRequest): Omit<Attempt, 'row'> {
    // The checks go from general to particular, so that the code tells the app what is wrong: no
    // such mission, no such challenge, mission not in it, not enrolled, wrong day, locked.
    const places = challenges().filter(({ missions }) => missions.some(({ id }) => id === nodeId));
    if (places.length === 0) throw new Refusal(404, 'PATH_NODE_NOT_FOUND', 'There is no such mission');
    if (challengeId !== undefined && !findChallenge(challengeId)) {
      throw new Refusal(404, 'PATH_CHALLENGE_NOT_FOUND', 'There is no such challenge');
    }
    const isWanted = ({ id }: Challenge) => challengeId === undefined || id === challengeId;
    if (!places.some(isWanted)) {
      throw new Refusal(409, 'PATH_NODE_NOT_IN_CHALLENGE', 'The mission is not part of this challenge');
    }
    // Enrollments come with the latest chosen first, so find takes the most recent one that fits.
    // The includes test compares objects, so challenges() and findChallenge have to hand out the
    // same ones.
    const challenge = readEnrollments(this.db, this.userId).find(
      (own) => isWanted(own.challenge) && places.includes(own.challenge),
    )?.challenge;
    const mission = challenge?.missions.find(({ id }) => id === nodeId);
    if (!challenge || !mission) {
      throw new Refusal(409, 'PATH_CHALLENGE_REQUIRED', 'The learner is not enrolled in a challenge with this mission');
    }

    const finished = readFinished(this.db, this.userId);
    const day = challenge.days.find(({ steps }) => steps.some(({ doneAs }) => doneAs === nodeId));
    // A day given for a mission that stands in no day is refused too, as undefined differs from
    // any number.
    if (dayIndex !== undefined && day?.index !== dayIndex) {
      throw new Refusal(409, 'PATH_DAY_MISMATCH', 'The mission belongs to another day');
    }
    // With days, the missions of the current day and of earlier ones are open, in any order: if
    // days 0 and 1 are done, day 2 can be played and day 3 is locked. This needs each day's index
    // to equal its place in the list. Outside the days, only finished missions and the next one
    // are open.
    const isLocked = day
      ? day.index > currentDayIndex(challenge, finished)
      : !finished.has(nodeId) && nextMission(challenge, finished) !== mission;
    if (isLocked) throw new Refusal(403, 'PATH_NODE_LOCKED', 'An earlier mission is still open');
    return { challenge, mission };
  }
}

/**
 * Gives null when the content no longer has the challenge or the mission, so callers never hold an
 * attempt without its scene.
 */
function withContent(row: AttemptRow): Attempt | null {
  const challenge = findChallenge(row.challenge_id);
  const mission = challenge?.missions.find(({ id }) => id === row.node_id);
  return challenge && mission ? { row, challenge, mission } : null;
}

function refuseExpired(row: AttemptRow, at: Date): void {
  // An attempt of exactly 24 hours is still accepted.
  if (at.getTime() - Date.parse(row.started_at) <= LIFETIME_MS) return;
  throw new Refusal(410, 'PATH_ATTEMPT_EXPIRED', 'The attempt is more than a day old');
}

const budgetOf = ({ hints }: AttemptRow): HintBudget => ({
  max: MOST_HINTS,
  used: (JSON.parse(hints) as string[]).length,
});

const showQuestion = ({ id, prompt, options }: Question): MissionQuestion => ({
  id,
  prompt,
  options,
  replayHint: true,
});

/** A question without an answer counts as answered wrongly. */
function grade(questions: Question[], answers: MissionAnswer[]): MissionQuestionResult[] {
  // Answers to unknown questions are refused as a whole, before any grading.
  if (answers.some(({ questionId }) => !questions.some(({ id }) => id === questionId))) {
    throw new Refusal(400, 'PATH_QUESTION_NOT_FOUND', 'An answer belongs to no question of this step');
  }
  return questions.map(({ id, correctOptionId, explanationFa }) => {
    // When a question is answered twice, the last answer counts. Results follow the order of the
    // questions, not that of the answers.
    const selectedOptionId = answers.findLast(({ questionId }) => questionId === id)?.optionId ?? '';
    const isCorrect = selectedOptionId === correctOptionId;
    return { questionId: id, selectedOptionId, correctOptionId, isCorrect, explanation: explanationFa };
  });
}

/**
 * A whole percentage: 2 right out of 3 give 67. The divisor is at least 1, so an empty list gives
 * 0 and not NaN.
 */
const scoreOf = (results: MissionQuestionResult[]) =>
  Math.round((100 * results.filter(({ isCorrect }) => isCorrect).length) / Math.max(1, results.length));

/**
 * On a tie the earliest cue stays the target, since only a larger number of phrases replaces it.
 * The scene must have at least one cue, because reduce without a start value throws on an empty
 * list.
 */
function learnMaterial(scene: Scene): MissionLearn {
  const phrases = phrasesOf(scene);
  // The line with most to learn is the one to repeat.
  const target = scene.cues.reduce((best, cue) => (cue.phrases.length > best.phrases.length ? cue : best));
  return {
    cues: scene.cues.map(({ text, textFa, startMs, endMs }, index) => ({ index, text, textFa, startMs, endMs })),
    vocab: phrases.map(({ phrase, meaningFa, cue }) => ({
      term: phrase,
      meaningFa,
      example: cue.text,
      startMs: cue.startMs,
    })),
    targetPhrase: target.text,
    targetPhraseStartMs: target.startMs,
    targetPhraseEndMs: target.endMs,
  };
}
