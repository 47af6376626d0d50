/*
 * Checks both directions of the player's address: what a link is built from, and how its text
 * parameters are read back.
 */
import { parsePlayerStartAtSeconds, parseWatchSessionSource, playerHref } from './playerHref';

it.each([
  [undefined, undefined],
  [12.9, '12'],
  [0, '0'],
  [-1, undefined],
  [Number.NaN, undefined],
])('starts at second %p with the parameter %p', (startAtSeconds, startAt) => {
  // toEqual takes a missing key for undefined, so the rows with -1 and NaN pass although startAt
  // is left out.
  expect(playerHref(' v1 ', 'home', { startAtSeconds }).params).toEqual({ videoId: 'v1', source: 'home', startAt });
});

it('reads what a link says, and takes what it does not understand as not said', () => {
  // Every object inherits toString, so this holds only while sources are looked up as own keys.
  expect(['search', 'HOME', '', undefined, 'toString'].map(parseWatchSessionSource)).toEqual([
    'search',
    'other',
    'other',
    'other',
    'other',
  ]);
  expect(['0', '15s', ' 7', '12.7', '-5', 'soon', '', undefined].map(parsePlayerStartAtSeconds)).toEqual([
    0,
    15,
    7,
    12,
    undefined,
    undefined,
    undefined,
    undefined,
  ]);
});
