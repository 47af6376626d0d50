/*
 * Reads the due cards through the app's function and through a bare SELECT, in which a card
 * without a review date counts as due.
 */
import { getDueLeitnerWordsLocal } from '@/leitner/data/leitnerReads';
import { openMergedCards } from './support/mergedCards';

const { db, raw } = await openMergedCards();
/**
 * Taken once, so that both sides ask for the same moment in all rounds.
 */
const now = new Date().toISOString();

export const name = 'reading the due ones of 5,000 cards, against the bare statement';
export const goal = 1.5;
export const rounds = 100;
export const baseline = () =>
  raw
    .prepare(
      `SELECT * FROM leitner_words WHERE next_review_date IS NULL OR next_review_date <= ?
       ORDER BY next_review_date, word`,
    )
    .all(now);
export const subject = () => getDueLeitnerWordsLocal(db, now);
