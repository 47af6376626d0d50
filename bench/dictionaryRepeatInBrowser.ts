/*
 * Compares repeated lookups in a browser page with the bare statements, which serve as baseline
 * for first lookups too.
 */
import { inPage } from './support/dictionaries';

const measure = await inPage();

export const name = 'inflected words looked up again, against the bare statements, in the browser';
export const unit = 'ms';
export const goal = 0.1;
export const baseline = () => measure('bareLookups');
export const subject = () => measure('repeatedLookups');
export const rounds = 100;
