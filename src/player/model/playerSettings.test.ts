/*
 * Covers what the player settings compute: speeds along the slider, their text, and the choice and
 * labels of subtitle tracks.
 */
import { formatSpeed, speedAt, speedRatio } from './playbackSpeed';
import { chooseTrack, trackLabel } from './subtitleTracks';

// Speeds snap to quarters: 0.16 gives 0.87, nearer to 0.75, while 0.17 gives 0.8775, nearer to 1.
// Ratios outside 0 to 1 are clamped first.
it.each([
  [-1, 0.75],
  [0.16, 0.75],
  [0.17, 1],
  [0.49, 1],
  [0.5, 1.25],
  [0.6, 1.25],
  [0.84, 1.5],
  [2, 1.5],
])('sets the speed at %p of the track to %p', (ratio, speed) => {
  expect(speedAt(ratio)).toBe(speed);
  expect(speedAt(speedRatio(speed))).toBe(speed);
});

it('writes a speed with two digits after the point', () => expect(formatSpeed(1.5)).toBe('1.50x'));

it('begins with the track that was chosen before, then with that of the language, then with the first', () => {
  const en = { id: 'a', language: 'en' };
  const fa = { id: 'b', language: 'fa' };
  expect(chooseTrack([en, fa], null, 'fa')).toBe(fa);
  expect(chooseTrack([en, fa], 'a', 'fa')).toBe(en);
  expect(chooseTrack([en, fa], 'gone', 'de')).toBe(en);
  expect(chooseTrack([], 'a', 'fa')).toBeNull();
  expect([en, { id: '0123456789', language: ' ' }].map(trackLabel)).toEqual(['EN', '01234567']);
});
