/*
 * Opens the map with 30 and with 300 steps through the same helper and compares the times it
 * reports.
 */
import { withMap } from './support/mapPages';

const open = (steps: number) => withMap(steps, async (_page, ms) => ms);

export const name = 'time from a tap until the map of a path with 300 steps shows today, against one with 30';
export const unit = 'ms';
export const goal = 1.5;
export const rounds = 5;
export const baseline = () => open(30);
export const subject = () => open(300);
