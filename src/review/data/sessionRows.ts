/*
 * Turns the parameters of a review into the rows to go through. The mode picks one read of the
 * local cards, and only the due cards are cut to a limit. For a week's cards the bounds are worked
 * out first, in local time, and handed on as UTC texts. Shuffling stands apart, so the caller has
 * to do it for a random review.
 */
import {
  getDueLeitnerWordsLocal,
  getLeitnerWordsByIds,
  getLeitnerWordsByLevelLocal,
  getLeitnerWordsByVideoIds,
  getLeitnerWordsLocal,
  getWeeklyLeitnerWordsLocal,
} from '@/leitner/data/leitnerReads';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { Db } from '@/platform/databaseTypes';
import type { ReviewSessionParams } from '../model/reviewParams';

/** The cards that a session takes, in its order; a random one is shuffled afterwards. */
export async function fetchReviewSessionRows(
  db: Db,
  { mode, box, ids, videoIds, limit }: ReviewSessionParams,
  now = new Date(),
): Promise<LeitnerWordRow[]> {
  switch (mode) {
    case 'due': {
      const due = await getDueLeitnerWordsLocal(db, now.toISOString());
      // Without a limit, null or 0, all due cards are taken.
      return limit ? due.slice(0, limit) : due;
    }
    case 'random':
      return getLeitnerWordsLocal(db);
    case 'weekly': {
      const { weekStartIso, weekEndIso } = getLocalWeekBounds(now);
      return getWeeklyLeitnerWordsLocal(db, weekStartIso, weekEndIso);
    }
    case 'box':
      // A box review without a known box is empty instead of falling back to other cards.
      return box ? getLeitnerWordsByLevelLocal(db, box) : [];
    case 'scene':
    case 'words':
      return getLeitnerWordsByIds(db, ids ?? []);
    case 'video':
      return getLeitnerWordsByVideoIds(db, videoIds ?? []);
  }
}

/** The week around a day where the learner is, from Monday's first moment to Sunday's last. */
function getLocalWeekBounds(date = new Date()): { weekStartIso: string; weekEndIso: string } {
  // Days since Monday: Wednesday is 3, so (3 + 6) % 7 = 2; Sunday is 0 and gives 6. The result may
  // be 0 or less, which Date carries into the month before.
  const monday = date.getDate() - ((date.getDay() + 6) % 7);
  const at = (day: number, ...time: [number, number, number, number]) =>
    new Date(date.getFullYear(), date.getMonth(), day, ...time).toISOString();
  return { weekStartIso: at(monday, 0, 0, 0, 0), weekEndIso: at(monday + 6, 23, 59, 59, 999) };
}

export function shuffleLeitnerRows<Row>(rows: readonly Row[], random = Math.random): Row[] {
  const shuffled = [...rows];
  for (let i = shuffled.length - 1; i > 0; i--) {
    // From 0 to i inclusive, so a row may also keep its place.
    const j = Math.floor(random() * (i + 1));
    [shuffled[i], shuffled[j]] = [shuffled[j] as Row, shuffled[i] as Row];
  }
  return shuffled;
}
