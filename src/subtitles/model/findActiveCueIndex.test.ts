/*
 * Checks the search at the edges of three lines with gaps between them: both ends of a line belong
 * to it, 2500 and 4999 still give the line before the gap, and 6001 gives -1.
 */
import type { SubtitleCue } from './cue';
import { findActiveCueIndex } from './findActiveCueIndex';

const cues = (...times: [number, number][]): SubtitleCue[] =>
  times.map(([startMs, endMs], index) => ({
    index,
    startMs,
    endMs,
    text: '',
    vocabTokenIndices: [],
    enrichedData: { collocations: [], idioms: [] },
  }));

it.each([
  [999, -1],
  [1000, 0],
  [2000, 0],
  [2500, 0],
  [3000, 1],
  [4000, 1],
  [4999, 1],
  [6000, 2],
  [6001, -1],
])('at %i ms the line is %i', (position, index) => {
  expect(findActiveCueIndex(cues([1000, 2000], [3000, 4000], [5000, 6000]), position)).toBe(index);
});

it('knows no line of a film without lines', () => {
  expect(findActiveCueIndex([], 0)).toBe(-1);
});
