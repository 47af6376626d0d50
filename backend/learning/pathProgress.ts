/*
 * Keeps what a learner has chosen, finished and earned on the challenges. Finished steps are
 * stored per learner and not per challenge, so a step shared by two challenges counts in both.
 * Whether a day or a challenge is done is not stored for days but worked out from the Finished map
 * and the content. finishStep is the way in for a completed step: it records study time, marks the
 * step, and then closes the day and the challenge if nothing is left in them.
 */
import { randomUUID } from 'node:crypto';
import type { Database } from 'better-sqlite3';
import { type Challenge, type Day, findChallenge, type Step } from '../content/challenges';
import { recordStudy, tehranDayStart } from './studyDays';

export const pathTables = `
  create table if not exists enrollment (
    user_id text not null,
    challenge_id text not null,
    started_at text not null,
    /** The challenge chosen last is the active one. */
    chosen_at text not null,
    last_activity_at text not null,
    completed_at text,
    primary key (user_id, challenge_id)
  ) without rowid;

  /** Missions and lessons that a learner has finished, under their "doneAs". */
  create table if not exists finished_step (
    user_id text not null,
    step_id text not null,
    finished_at text not null,
    score integer,
    primary key (user_id, step_id)
  ) without rowid;

  create table if not exists xp_entry (
    id text primary key,
    user_id text not null,
    amount integer not null,
    reason text not null,
    source_id text not null,
    created_at text not null
  );
  create index if not exists xp_by_age on xp_entry (user_id, created_at desc);
`;

export const XP = { correctAnswer: 10, correctExercise: 5, day: 20 };

export interface Enrollment {
  challenge: Challenge;
  startedAt: string;
  lastActivityAt: string;
  completedAt: string | null;
}

/** What is finished, with the score of the first listening where there was one. */
export type Finished = Map<string, { at: string; score: number | null }>;

export function readFinished(db: Database, userId: string): Finished {
  const rows = db.prepare('select step_id, finished_at, score from finished_step where user_id = ?').raw().all(userId);
  return new Map((rows as [string, string, number | null][]).map(([id, at, score]) => [id, { at, score }]));
}

/** The learner's challenges, the active one first. */
export function readEnrollments(db: Database, userId: string): Enrollment[] {
  const rows = db
    .prepare(
      `select challenge_id, started_at, last_activity_at, completed_at from enrollment
       where user_id = ? order by chosen_at desc`,
    )
    .raw()
    .all(userId) as [string, string, string, string | null][];
  // Enrollments in challenges that the content no longer has are dropped without an error; their
  // rows stay in the table.
  return rows.flatMap(([id, startedAt, lastActivityAt, completedAt]) => {
    const challenge = findChallenge(id);
    return challenge ? [{ challenge, startedAt, lastActivityAt, completedAt }] : [];
  });
}

/** Enrols, or comes back to a challenge; either way it becomes the active one. */
export function chooseChallenge(db: Database, userId: string, challenge: Challenge, now: Date): void {
  // On a return only chosen_at and last_activity_at change, so the first start and an earlier
  // completion are kept.
  const at = now.toISOString();
  db.prepare(
    `insert into enrollment values (?, ?, ?, ?, ?, null)
     on conflict do update set chosen_at = excluded.chosen_at, last_activity_at = excluded.last_activity_at`,
  ).run(userId, challenge.id, at, at, at);
  // Another pace of the same path may have brought the learner to the end already.
  if (isFinished(challenge, readFinished(db, userId))) closeChallenge(db, userId, challenge, now);
}

/**
 * The condition on completed_at makes this harmless to repeat: the first completion date stays.
 */
const closeChallenge = (db: Database, userId: string, { id }: Challenge, now: Date) =>
  db
    .prepare('update enrollment set completed_at = ? where user_id = ? and challenge_id = ? and completed_at is null')
    .run(now.toISOString(), userId, id);

/**
 * Steps whose doneAs is null can't be recorded as finished, so they must not hold a day open.
 */
export const stepsThatCount = ({ steps }: Day) => steps.filter((step) => step.doneAs !== null);

export const isDone = (step: Step, finished: Finished) => step.doneAs !== null && finished.has(step.doneAs);

/**
 * A day without any step that counts is done from the start, since every is true for an empty
 * list.
 */
export const isDayDone = (day: Day, finished: Finished) => stepsThatCount(day).every((step) => isDone(step, finished));

/** The day to work on now; the number of days when all are done. */
export function currentDayIndex({ days }: Challenge, finished: Finished): number {
  // The first open day wins, even when later ones are done: of three days with 0 and 2 done, the
  // current one is 1. With all three done the result is 3, one past the last index.
  const index = days.findIndex((day) => !isDayDone(day, finished));
  return index < 0 ? days.length : index;
}

/** The mission to play next, in a trail. */
export const nextMission = ({ missions }: Challenge, finished: Finished) =>
  missions.find(({ id }) => !finished.has(id));

/**
 * A challenge with days is judged by its days alone, one without them by its missions. With
 * neither it counts as finished.
 */
export function isFinished(challenge: Challenge, finished: Finished): boolean {
  if (challenge.days.length > 0) return currentDayIndex(challenge, finished) === challenge.days.length;
  return !nextMission(challenge, finished);
}

interface FinishedStep {
  challenge: Challenge;
  /** The step's "doneAs". */
  stepId: string;
  score: number | null;
  /** What a first attempt earns. */
  xp: number;
  reason: 'first_attempt_correct' | 'grammar_first_attempt';
  studiedSeconds: number;
  at: Date;
}

interface StepOutcome {
  isFirstAttempt: boolean;
  xpAwarded: number;
  /** The day that this step has closed. */
  completedDayIndex: number | null;
  challengeCompleted: boolean;
}

export const NOTHING_NEW: StepOutcome = {
  isFirstAttempt: false,
  xpAwarded: 0,
  completedDayIndex: null,
  challengeCompleted: false,
};

/** Writes a finished mission or lesson down. Points are given once, and once for the day that it closes. */
export function finishStep(db: Database, userId: string, step: FinishedStep): StepOutcome {
  const { challenge, stepId, at } = step;
  // Time and activity are recorded before the check for a first attempt, so a repeated step still
  // counts for the streak although it earns nothing.
  recordStudy(db, userId, at, step.studiedSeconds);
  db.prepare('update enrollment set last_activity_at = ? where user_id = ? and challenge_id = ?').run(
    at.toISOString(),
    userId,
    challenge.id,
  );
  // The primary key decides whether this is the first time. A step already there is ignored, which
  // keeps its first date and score, and changes is 0.
  const { changes } = db
    .prepare('insert or ignore into finished_step values (?, ?, ?, ?)')
    .run(userId, stepId, at.toISOString(), step.score);
  if (changes === 0) return NOTHING_NEW;
  // Has to be read after the insert, or the step just finished would be missing and its day could
  // not close.
  const finished = readFinished(db, userId);
  const day = challenge.days.find(({ steps }) => steps.some(({ doneAs }) => doneAs === stepId));
  // The step was new, so its day was still open a moment ago; a day that is done now was closed by
  // this very step.
  const closedDay = day && isDayDone(day, finished) ? day : null;
  const challengeCompleted = isFinished(challenge, finished);
  if (challengeCompleted) closeChallenge(db, userId, challenge, at);
  // Two entries are written when a day closes: a step worth 30 points and the 20 for the day give
  // 50 in xpAwarded.
  giveXp(db, userId, step.xp, step.reason, stepId, at);
  if (closedDay) giveXp(db, userId, XP.day, 'day_completed', `${challenge.id}/${closedDay.index}`, at);
  return {
    isFirstAttempt: true,
    xpAwarded: step.xp + (closedDay ? XP.day : 0),
    completedDayIndex: closedDay?.index ?? null,
    challengeCompleted,
  };
}

function giveXp(db: Database, userId: string, amount: number, reason: string, sourceId: string, at: Date): void {
  // A mission without a right answer is finished all the same, but leaves no entry of 0 points.
  if (amount === 0) return;
  db.prepare('insert into xp_entry values (?, ?, ?, ?, ?, ?)').run(
    randomUUID(),
    userId,
    amount,
    reason,
    sourceId,
    at.toISOString(),
  );
}

/**
 * The sum over no rows is null in SQL; coalesce makes it 0 for a learner without points.
 */
export const xpTotal = (db: Database, userId: string) =>
  db.prepare('select coalesce(sum(amount), 0) from xp_entry where user_id = ?').pluck().get(userId) as number;

export function isStepFinishedToday(finished: Finished, now: Date): boolean {
  const today = tehranDayStart(now).toISOString();
  // Both sides come from toISOString and have the same form in UTC, so comparing them as text
  // compares the times.
  return [...finished.values()].some(({ at }) => at >= today);
}
