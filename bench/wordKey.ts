/*
 * Compares two ways of turning the same words into keys; the list is built once, outside what is
 * measured.
 */
import { normalizeWordKey } from '@/core/text/wordKey';
import { subtitleWords } from './support/subtitleWords';

const words = subtitleWords(100_000);

export const name = 'normalizeWordKey on 100,000 subtitle words, against trimming and lower case';
export const baseline = () => words.map((word) => word.trim().toLowerCase());
export const subject = () => words.map(normalizeWordKey);
