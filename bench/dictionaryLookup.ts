/*
 * Compares first lookups with bare statements in Node; a single `measure` runs either task by its
 * name.
 */
import { inNode } from './support/dictionaries';

const measure = await inNode();

export const name = 'inflected words looked up for the first time, against the bare statements, in Node';
export const unit = 'ms';
export const goal = 1.5;
export const baseline = () => measure('bareLookups');
export const subject = () => measure('lookups');
export const rounds = 100;
