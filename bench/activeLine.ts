/*
 * Times the search for the active cue and gives the mean of 20,000 searches in microseconds.
 */
import { cuesFromBody } from '@/subtitles/model/cuesFromBody';
import { findActiveCueIndex } from '@/subtitles/model/findActiveCueIndex';
import { subtitleTrack } from './support/subtitleTrack';

const cues = cuesFromBody(subtitleTrack(2_000), 'application/json', '');
const length = cues.at(-1)?.endMs ?? 0;
const SEARCHES = 20_000;

export const name = 'finding the line that shows among 2,000, against 5 microseconds';
export const unit = 'µs';
export const goal = 1;
export const baseline = () => 5;
export function subject(): number {
  const started = performance.now();
  // Steps of 7,919 ms, wrapped at the end of the last cue, spread the searches over the whole
  // track.
  for (let search = 0; search < SEARCHES; search++) findActiveCueIndex(cues, (search * 7_919) % length);
  return ((performance.now() - started) * 1000) / SEARCHES;
}
