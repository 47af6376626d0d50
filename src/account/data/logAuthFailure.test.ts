/*
 * Runs stringifyAuthValue on a nested failure and on two values that JSON cannot hold.
 */
import { stringifyAuthValue } from './logAuthFailure';

it('writes errors out and leaves out what would let a reader in', () => {
  const error = Object.assign(new TypeError('refused'), { status: 403 });
  const url = 'vuzozez://?cookie=abc';
  const written = stringifyAuthValue({ data: { token: 'abc', redirect: true, url }, error });
  expect(JSON.parse(written)).toMatchObject({
    data: { redirect: true, url: 'vuzozez://' },
    error: { name: 'TypeError', message: 'refused', status: 403 },
  });
  // toMatchObject passes over extra keys, so the raw text is searched too: "abc" stood both under
  // token and in the query of the url.
  expect(written).not.toContain('abc');
});

it('says something of values that are no JSON', () => {
  const circle: { self?: unknown } = {};
  circle.self = circle;
  // JSON.stringify gives undefined for the first and throws on the second; both ways end in
  // String(value).
  expect([undefined, circle].map(stringifyAuthValue)).toEqual(['undefined', '[object Object]']);
});
