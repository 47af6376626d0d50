import { MutationObserver } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { getPostApiV1WatchlistToggleMutationOptions } from '@/api/watchlist';
import { customInstance } from '@/core/http/customInstance';
import { createAppQueryClient } from './appQueryClient';

jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn(async () => ({})) }));

it.each([true, false])('makes the library feed stale after a watchlist toggle that succeeded: %p', async (succeeds) => {
  const client = createAppQueryClient();
  client.setQueryData<unknown>(getGetApiV1FeedLibraryQueryKey(), {});
  if (!succeeds)
    jest.mocked(customInstance).mockImplementationOnce(() => Promise.reject(new Error('offline')) as never);
  // The caller's own handler must not replace the rule.
  const options = getPostApiV1WatchlistToggleMutationOptions({ mutation: { onSuccess: () => undefined } });
  const toggle = new MutationObserver(client, options);
  await toggle.mutate({ data: {} as never }).catch(() => undefined);
  expect(client.getQueryState(getGetApiV1FeedLibraryQueryKey())?.isInvalidated).toBe(succeeds);
  client.clear();
});
