/*
 * Times the `line` task in a browser page against a fixed 16 ms, about one frame at 60 Hz.
 */
import { inPage } from './support/dictionaries';

const FRAME_MS = 16;
const measure = await inPage();

export const name = 'all ten words of a subtitle line, against one frame, in the browser';
export const unit = 'ms';
export const goal = 1;
export const baseline = () => FRAME_MS;
export const subject = () => measure('line');
export const rounds = 100;
