/*
 * Compares suggestions with their bare statements in a browser page; a single `measure` runs
 * either task by name.
 */
import { inPage } from './support/dictionaries';

const measure = await inPage();

export const name = 'suggestions for two letters, against the bare statements, in the browser';
export const unit = 'ms';
export const goal = 1.5;
export const baseline = () => measure('bareSuggestions');
export const subject = () => measure('suggestions');
export const rounds = 100;
