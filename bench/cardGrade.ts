/*
 * Compares grading 200 cards through the app's write function with a bare UPDATE for each. The
 * cards are opened once, so grades from earlier rounds stay in place. The baseline prepares its
 * statement anew for each card, and that time counts too.
 */
import { applyLeitnerReviewLocal } from '@/leitner/data/leitnerWrites';
import { openMergedCards } from './support/mergedCards';

const { db, raw } = await openMergedCards();
const IDS = Array.from({ length: 200 }, (_, index) => `card-${index}`);
const at = () => new Date().toISOString();

export const name = '200 grades of cards, against the bare statements';
export const goal = 1.5;
export const rounds = 50;
export const baseline = () => {
  for (const id of IDS) {
    raw
      .prepare(
        `UPDATE leitner_words SET level = ?, next_review_date = ?, last_review_quality = ?, last_reviewed_at = ?,
         needs_review_sync = 1 WHERE id = ?`,
      )
      .run('review', at(), 4, at(), id);
  }
};
export const subject = async () => {
  for (const id of IDS) await applyLeitnerReviewLocal(db, { id, level: 'learning' }, 4, at());
};
