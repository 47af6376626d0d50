/*
 * Reads the whole card table through the app's function and through a bare SELECT that sorts by
 * review date, then word.
 */
import { getLeitnerWordsLocal } from '@/leitner/data/leitnerReads';
import { openMergedCards } from './support/mergedCards';

const { db, raw } = await openMergedCards();

export const name = 'reading 5,000 cards, against the bare statement';
export const goal = 1.5;
export const rounds = 50;
export const baseline = () => raw.prepare('SELECT * FROM leitner_words ORDER BY next_review_date, word').all();
export const subject = () => getLeitnerWordsLocal(db);
