/*
 * Compares repeated lookups in Node with the bare statements, which serve as the baseline for
 * first lookups too.
 */
import { inNode } from './support/dictionaries';

const measure = await inNode();

export const name = 'inflected words looked up again, against the bare statements, in Node';
export const unit = 'ms';
export const goal = 0.1;
export const baseline = () => measure('bareLookups');
export const subject = () => measure('repeatedLookups');
export const rounds = 100;
