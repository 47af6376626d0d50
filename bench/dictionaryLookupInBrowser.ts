/*
 * Compares first lookups with bare statements in a browser page; a single `measure` runs either
 * task by name.
 */
import { inPage } from './support/dictionaries';

const measure = await inPage();

export const name = 'inflected words looked up for the first time, against the bare statements, in the browser';
export const unit = 'ms';
export const goal = 1.5;
export const baseline = () => measure('bareLookups');
export const subject = () => measure('lookups');
export const rounds = 100;
