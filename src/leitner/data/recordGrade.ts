import { logger } from '@/core/logger';
import { runSerializedWrite } from '@/core/sqliteQueue';
import { createKeptList } from '@/core/sync/keptList';
import type { Db } from '@/platform/databaseTypes';
import { keyValueStore } from '@/platform/keyValueStore';
import type { LeitnerBucket } from '../model/leitnerWord';
import { applyLeitnerReviewLocal, writeGrade } from './leitnerWrites';
import { noteWaitingGrade } from './waitingGrades';

/**
 * Grades that are not in the database yet. It may be busy for a while, with all the cards of the backend for instance,
 * and the app can be killed in the meantime: so they are noted down first.
 */
const KEY = 'noka.leitner.newGrades';

interface GivenGrade {
  id: string;
  /** Before the grade. */
  level: LeitnerBucket;
  quality: number;
  reviewedAt: string;
}

const noteOfLastRun = createKeptList<GivenGrade>(KEY, ({ id, reviewedAt }) => `${id} ${reviewedAt}`);

/** What is not written yet. Null until the list of the last run was read. */
let noted: GivenGrade[] | null = null;

/** Grades that found no card: each may be written along with another, whose caller it does not concern. */
const lost = new WeakSet<GivenGrade>();

/**
 * Fails when the database does; the grade is then tried again with the next one, or at the next start. Fails for good when
 * the card is gone: the learner's session may have ended, and put it aside.
 */
export async function recordGrade(db: Db, card: { id: string; level: LeitnerBucket }, quality: number, at: string) {
  if (noted === null) await recoverGrades(db);
  if (noted === null) return applyLeitnerReviewLocal(db, card, quality, at); // nothing can be noted down
  const grade: GivenGrade = { id: card.id, level: card.level, quality, reviewedAt: at };
  note([...noted, grade]).catch(() => undefined);
  await runSerializedWrite(() => writeNoted(db));
  noteWaitingGrade();
  if (lost.has(grade)) throw new Error('The card is gone');
}

/** Writes what an earlier run of the app did not come to, or what the database refused. Tells whether nothing is left. */
export const recoverGrades = (db: Db): Promise<boolean> =>
  runSerializedWrite(async () => {
    if (noted?.length === 0) return true;
    try {
      noted ??= await readUnwritten(db);
      await writeNoted(db);
      await note(noted);
      await db.runAsync('DELETE FROM leitner_written_grades', []);
      return true;
    } catch (error) {
      logger.warn('leitner', 'grades of the last run could not be recovered', error);
      return false;
    }
  });

/** The last run may have been killed after it wrote a grade, and before it crossed it out. */
async function readUnwritten(db: Db): Promise<GivenGrade[]> {
  const isWritten = 'SELECT 1 FROM leitner_written_grades WHERE card_id = ? AND reviewed_at = ?';
  const unwritten: GivenGrade[] = [];
  for (const grade of await noteOfLastRun.read()) {
    if (!(await db.getFirstAsync(isWritten, [grade.id, grade.reviewedAt]))) unwritten.push(grade);
  }
  return unwritten;
}

/** Null: nobody knows what the last run has noted down. */
export const hasUnwrittenGrades = () => noted?.length !== 0;

/** In the order in which they were given, also one that failed before. */
async function writeNoted(db: Db): Promise<void> {
  for (const grade of noted ?? []) {
    if (!(await writeGrade(db, grade, grade.quality, grade.reviewedAt))) lost.add(grade);
    note((noted ?? []).filter((other) => other !== grade)).catch(() => undefined);
  }
}

function note(grades: GivenGrade[]): Promise<void> {
  noted = grades;
  return grades.length > 0 ? keyValueStore.setItem(KEY, JSON.stringify(grades)) : keyValueStore.removeItem(KEY);
}

/** For the next learner. */
export const forgetGrades = () => note([]);
