/*
 * Checks how failures are sorted into text keys, and how long the connection check waits before it
 * gives up. The table runs each error through the mapping, the network test and the code
 * extraction, so that the three cannot drift apart.
 */
import { HttpError, isNetworkError } from '@/core/http/httpError';
import * as network from '@/platform/networkState';
import { extractPathErrorCode, hasConnection, mapPathErrorToKey } from './pathErrors';

/**
 * The code sits at `error.data.code` inside the response body, which is the path that
 * `extractPathErrorCode` walks.
 */
const refused = (code?: string) =>
  new HttpError('Refused', 'ERR_BAD_REQUEST', { status: 400, data: { error: { data: { code } } } });

it.each([
  ['a known refusal', refused('PATH_DAY_MISMATCH'), 'day_mismatch', false],
  ['the refusal of another feature', refused('FEED_EMPTY'), 'unknown', false],
  [
    'a page of somebody in between',
    new HttpError('Refused', 'ERR_BAD_RESPONSE', { status: 502, data: '<html>' }),
    'unknown',
    false,
  ],
  ['no answer', new HttpError('Network Error', 'ERR_NETWORK'), 'network', true],
  ['a time-out', new HttpError('Network Error', 'ECONNABORTED'), 'network', true],
  ['an answer that lacks something', new HttpError('', 'ERR_INCOMPLETE'), 'unknown', false],
  ['a mistake of our own', new Error('Network Error'), 'unknown', false],
])('tells %s', (_case, error, key, isNetwork) => {
  expect([mapPathErrorToKey(error), isNetworkError(error)]).toEqual([key, isNetwork]);
  expect(extractPathErrorCode(error)).toBe(key === 'day_mismatch' ? 'PATH_DAY_MISMATCH' : null);
});

it('gives a device that has just woken a moment to find its network, and asks it anew', async () => {
  jest.useFakeTimers();
  const answer = (isConnected: boolean) => ({ type: 'wifi', isConnected, isInternetReachable: null });
  jest.spyOn(network, 'getNetworkState').mockResolvedValue(answer(false)); // what was known last
  const refresh = jest.spyOn(network, 'refreshNetworkState').mockResolvedValue(answer(false));
  const offline = hasConnection();
  // The waits of 400 and 800 ms add up to 1200, after which both fresh looks have failed and the
  // answer is false.
  await jest.advanceTimersByTimeAsync(1_200);
  expect(await offline).toBe(false);
  // Only the fresh look changes. The last known state still says offline, so the answer turns true
  // after the first wait of 400 ms.
  refresh.mockResolvedValue(answer(true));
  const online = hasConnection();
  await jest.advanceTimersByTimeAsync(400);
  expect(await online).toBe(true);
  jest.useRealTimers();
});
