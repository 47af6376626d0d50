/*
 * Times the `line` task in Node against a fixed 16 ms, about one frame at 60 Hz.
 */
import { inNode } from './support/dictionaries';

const FRAME_MS = 16;
const measure = await inNode();

export const name = 'all ten words of a subtitle line, against one frame, in Node';
export const unit = 'ms';
export const goal = 1;
export const baseline = () => FRAME_MS;
export const subject = () => measure('line');
export const rounds = 100;
