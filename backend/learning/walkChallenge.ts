/*
 * Writes a learner's progress through a challenge into the database, and deletes such progress
 * again. The steps are those of the challenge's days, or its missions when the days yield none.
 * The challenge is chosen first, and the steps are then finished in order with score, XP and time.
 */
import type { Database } from 'better-sqlite3';
import type { Challenge } from '../content/challenges';
import { questionsAbout } from '../content/questions';
import { chooseChallenge, finishStep, stepsThatCount, XP } from './pathProgress';

const STEP_SECONDS = 240;
const FIRST_SCORE = 33;
const SCORE_GAIN = 11;

/** Goes through the first steps of a challenge as a learner does who gets better; `timeOf` tells when each was done. */
export function walkChallenge(
  db: Database,
  userId: string,
  challenge: Challenge,
  steps: number,
  timeOf: (step: number) => Date,
): void {
  const missions = challenge.missions.map((mission) => ({ doneAs: mission.id, mission, lesson: null }));
  const days = challenge.days.flatMap(stepsThatCount).map((step) => ({
    doneAs: step.doneAs,
    mission: step.type === 'clip_node' ? step.mission : null,
    lesson: step.type === 'grammar_node' ? step.lesson : null,
  }));
  const all = days.length > 0 ? days : missions;
  chooseChallenge(db, userId, challenge, timeOf(0));
  for (const [index, { doneAs, mission, lesson }] of all.slice(0, steps).entries()) {
    // A step without doneAs is left out but keeps its place, so the times of the later steps do
    // not move up.
    if (!doneAs) continue;
    // Order 1 scores 33 + 11 = 44; order 7 would reach 110 and is cut to 100. Lessons carry no
    // score.
    finishStep(db, userId, {
      challenge,
      stepId: doneAs,
      score: mission ? Math.min(100, FIRST_SCORE + SCORE_GAIN * mission.order) : null,
      xp: mission
        ? questionsAbout(mission.scene).after.length * XP.correctAnswer
        : (lesson?.concept.lines.length ?? 0) * XP.correctExercise,
      reason: mission ? 'first_attempt_correct' : 'grammar_first_attempt',
      studiedSeconds: STEP_SECONDS,
      at: timeOf(index),
    });
  }
}

export function forgetPaths(db: Database, userId: string): void {
  for (const table of ['enrollment', 'finished_step', 'xp_entry', 'mission_attempt']) {
    db.prepare(`delete from ${table} where user_id = ?`).run(userId);
  }
}
