/*
 * Damages real subtitle tracks in repeatable ways and checks that the parser still gives
 * well-formed lines. Each film's JSON and VTT file is one test case. Its undamaged text sets the
 * expected number of lines, then every seed yields one damaged copy, which goes through parsing
 * and token enrichment. The lines read from all copies are summed, so a parser that answers damage
 * with empty lists fails too.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { getCueTokens } from '../model/cue';
import { cuesFromBody } from '../model/cuesFromBody';
import { enrichCuesWithTokenVisualCache } from '../model/tokenVisuals';

const FILMS = 'backend/media/films';
const DAMAGED_COPIES = 200;
const PIECES = [
  '\0',
  '\n\n',
  '\r',
  '"',
  '}',
  ']',
  '-->',
  ':',
  ',',
  '1e999',
  '-1',
  'null',
  '\\u12',
  '\uD800',
  '{"cues":[',
];

const VALUES = [
  null,
  '',
  ' ',
  '5',
  -1,
  0.5,
  1e300,
  [],
  [null],
  {},
  { text: 5 },
  ['—'],
  [3, 9999],
  true,
  'TARGET_VOCAB',
];

/** The same numbers for the same seed, each below `limit`. */
function randomOf(seed: number): (limit: number) => number {
  // The whole sequence hangs on this one number, so adding, removing or reordering a draw in
  // `damage` changes what every later draw of a seed gives.
  let state = seed;
  return (limit) => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // The unsigned shift and the division give a fraction from 0 up to but not including 1: with
    // limit 4 the results are 0 to 3.
    return Math.floor((((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32) * limit);
  };
}

function damage(text: string, seed: number): string {
  const random = randomOf(seed);
  if (text.startsWith('{') && random(2)) {
    // About one value in 200 is swapped, and the text stays valid JSON. The reviver also visits
    // the cue itself, so a whole cue can become null or a number.
    const swap = (_key: string, value: unknown) => (random(200) ? value : VALUES[random(VALUES.length)]);
    return JSON.stringify({ cues: JSON.parse(text).cues.map((cue: object) => JSON.parse(JSON.stringify(cue), swap)) });
  }
  let damaged = text;
  // Counts down to 0 inclusive, so a draw of 2 makes three wounds and there is at least one.
  for (let wound = random(4); wound >= 0; wound--) {
    const at = random(damaged.length);
    const end = at + random(random(2) ? 10 : damaged.length / 4);
    const lost = damaged.slice(at, end);
    const put = [PIECES[random(PIECES.length)], lost + lost, '', [...lost].reverse().join('')][random(4)];
    // One time in twelve the text just ends here, like a file that was cut off.
    damaged = random(12) ? damaged.slice(0, at) + put + damaged.slice(end) : damaged.slice(0, at);
  }
  return damaged;
}

const tracks = readdirSync(FILMS).flatMap((film) => [`${film}/subtitles.json`, `${film}/subtitles.vtt`]);

test.each(tracks)('%s reads without a fault however it is damaged', (track) => {
  const text = readFileSync(`${FILMS}/${track}`, 'utf8');
  const whole = cuesFromBody(text, null, track).length;
  expect(whole).toBeGreaterThan(10);
  let read = 0;
  for (let seed = 1; seed <= DAMAGED_COPIES; seed++) {
    const cues = enrichCuesWithTokenVisualCache(cuesFromBody(damage(text, seed), null, track));
    read += cues.length;
    const isSound = cues.every((cue, index) => {
      const tokens = getCueTokens(cue);
      const visuals = cue.tokenVisualsCache ?? [];
      return (
        cue.index === index &&
        Number.isFinite(cue.startMs) &&
        Number.isFinite(cue.endMs) &&
        tokens.every((token) => token.text.trim()) &&
        visuals.length === tokens.length &&
        visuals.every(({ phraseRange: range }, at) => !range || (range.start <= at && range.end >= at))
      );
    });
    // The seed is enough to make the same damaged copy again.
    if (!isSound) throw new Error(`Seed ${seed} gives broken lines`);
  }
  // Most lines are still there, unless the JSON itself no longer parses.
  expect(read).toBeGreaterThan((whole * DAMAGED_COPIES) / 3);
});
