/*
 * Compares suggestions with their bare statements in Node; a single `measure` runs either task by
 * name.
 */
import { inNode } from './support/dictionaries';

const measure = await inNode();

export const name = 'suggestions for two letters, against the bare statements, in Node';
export const unit = 'ms';
export const goal = 1.5;
export const baseline = () => measure('bareSuggestions');
export const subject = () => measure('suggestions');
export const rounds = 100;
