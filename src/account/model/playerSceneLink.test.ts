/*
 * Builds scene links from partial card rows and compares the whole query, so the order of the
 * parameters counts too.
 */
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { raziVidoveSceneUrl } from './playerSceneLink';

const row = (fields: Partial<LeitnerWordRow>) =>
  raziVidoveSceneUrl({ start_time: null, end_time: null, video_timestamp: null, ...fields } as LeitnerWordRow);
/**
 * The outer blanks are trimmed; URLSearchParams writes the inner one as "+" and the slash as
 * "%2F".
 */
const key = { local_media_key: ' Movies/clip one.mp4 ' };

// Only a null start_time gives way to video_timestamp, so -1 is refused although 4 stands beside
// it. An end of 0 is not after a start of 0 and is left out.
it.each([
  [
    { ...key, start_time: 83.5, end_time: 86, local_media_title: 'Clip One!' },
    'key=Movies%2Fclip+one.mp4&t=83.5&end=86&title=Clip+One%21',
  ],
  [{ ...key, video_timestamp: 0, end_time: 0, local_media_title: ' ' }, 'key=Movies%2Fclip+one.mp4&t=0'],
  [{ ...key, start_time: -1, video_timestamp: 4 }, null],
  [{ ...key, start_time: Number.NaN }, null],
  [key, null],
  [{ local_media_key: '  ', start_time: 1 }, null],
  [{ start_time: 1 }, null],
])('links %p to %p', (fields, query) => {
  expect(row(fields)).toBe(query && `razividove://scene?${query}`);
});
