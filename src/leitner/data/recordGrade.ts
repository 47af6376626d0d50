import { logger } from '@/core/logger';
import type { Db } from '@/platform/databaseTypes';
import { keyValueStore } from '@/platform/keyValueStore';
import type { LeitnerBucket } from '../model/leitnerWord';
import { getLeitnerWordsByIds } from './leitnerReads';
import { applyLeitnerReviewLocal } from './leitnerWrites';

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

let unwritten: GivenGrade[] = [];

/** Fails when the database does; the grade is then tried again at the next start. */
export async function recordGrade(db: Db, card: { id: string; level: LeitnerBucket }, quality: number, at: string) {
  const grade = { id: card.id, level: card.level, quality, reviewedAt: at };
  note([...unwritten, grade]);
  await applyLeitnerReviewLocal(db, grade, quality, at);
  note(unwritten.filter((other) => other !== grade));
}

function note(grades: GivenGrade[]): void {
  unwritten = grades;
  const done = grades.length > 0 ? keyValueStore.setItem(KEY, JSON.stringify(grades)) : keyValueStore.removeItem(KEY);
  done.catch(() => undefined);
}

/** Writes what an earlier run of the app did not come to. Never fails. */
export async function recoverGrades(db: Db): Promise<void> {
  try {
    const text = await keyValueStore.getItem(KEY);
    if (text === null) return;
    for (const grade of JSON.parse(text) as GivenGrade[]) {
      const [card] = await getLeitnerWordsByIds(db, [grade.id]);
      const isWritten = !card || (card.last_reviewed_at ?? '') >= grade.reviewedAt;
      if (!isWritten) await applyLeitnerReviewLocal(db, grade, grade.quality, grade.reviewedAt);
    }
    await keyValueStore.removeItem(KEY);
  } catch (error) {
    logger.warn('leitner', 'grades of the last run could not be recovered', error);
  }
}
