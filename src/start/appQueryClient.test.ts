/*
 * A query that failed without a network is asked again when the network returns, and so is one
 * that was still under way then and fails afterwards, while queries that succeeded or were refused
 * stay as they are.
 */
import { QueryObserver } from '@tanstack/react-query';
import { HttpError } from '@/core/http/httpError';
import { setNetworkState } from '@/platform/fakes/networkState';
import { createAppQueryClient, refetchOnNetworkReturn } from './appQueryClient';

it('asks again for what failed as soon as there is a network, and for nothing else', async () => {
  const settled = () => new Promise(setImmediate);
  const client = createAppQueryClient();
  let giveUp = (_error: Error) => undefined as void;
  const answers: Record<string, () => unknown> = {
    read: () => 'read',
    refused: () => Promise.reject(new HttpError('gone', 'ERR_BAD_REQUEST', { status: 404, data: null })),
    failed: () => Promise.reject(new HttpError('Network Error', 'ERR_NETWORK')),
    underWay: () => new Promise((_, reject) => (giveUp = reject)),
  };
  let asked: string[] = [];
  const ask = (name: string) => {
    asked.push(name);
    return answers[name]?.();
  };
  setNetworkState({ isConnected: false });
  // A subscribed observer makes its query active, which the refetch looks for, and without retries
  // one rejection is enough for the error status.
  const stops = Object.keys(answers).map((name) =>
    new QueryObserver(client, { queryKey: [name], queryFn: () => ask(name), retry: false }).subscribe(() => undefined),
  );
  stops.push(refetchOnNetworkReturn(client));
  await settled();

  asked = [];
  answers.failed = answers.underWay = () => 'here';
  // The device is still offline: another connection type alone must not count as a return.
  setNetworkState({ type: 'cellular' });
  await settled();
  expect(asked).toEqual([]);
  setNetworkState({ isConnected: true });
  // The request fails after the network is back; since its promise is awaited first, it is asked
  // again after 'failed'.
  giveUp(new HttpError('Network Error', 'ECONNABORTED'));
  await settled();
  expect(asked).toEqual(['failed', 'underWay']);
  expect([client.getQueryData(['failed']), client.getQueryData(['underWay'])]).toEqual(['here', 'here']);
  stops.forEach((stop) => stop());
  client.clear();
});
