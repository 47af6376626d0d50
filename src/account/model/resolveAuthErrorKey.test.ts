/*
 * Feeds refusals and thrown errors of many shapes to resolveAuthErrorKey, one for each way in
 * which a rule is met or missed.
 */
import { resolveAuthErrorKey } from './resolveAuthErrorKey';

// The order of the rules decides where two fit: status 401 with "Too many tries" reads as invalid
// credentials. A status may be text, as "429", or sit one level down under error.
it.each([
  [undefined, 'auth.request_failed'],
  [{}, 'auth.request_failed'],
  ['some text', 'auth.request_failed'],
  [{ status: 'unknown', message: 'No idea' }, 'auth.request_failed'],
  [{ status: 401, message: 'Too many tries' }, 'auth.invalid_credentials'],
  [{ status: 400, message: 'Invalid Email' }, 'auth.invalid_credentials'],
  [{ code: 'INVALID_PASSWORD' }, 'auth.request_failed'],
  [{ statusCode: '429', message: 'Network busy' }, 'auth.too_many_attempts'],
  [{ error: { status: 429 } }, 'auth.too_many_attempts'],
  [{ message: null, error: { message: 'Rate limit reached' } }, 'auth.too_many_attempts'],
  [{ code: 'CONNECTION_LOST' }, 'auth.network_error'],
  [new Error('Network timeout'), 'auth.network_error'],
  [new TypeError('Failed to fetch'), 'auth.network_error'],
])('%p reads as %s', (failure, key) => {
  expect(resolveAuthErrorKey(failure)).toBe(key);
});
