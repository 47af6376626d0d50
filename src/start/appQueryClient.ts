import { MutationCache, QueryClient, type Query } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { refusalOf } from '@/core/http/httpError';
import { onNetworkReturn } from '@/core/sync/online';

const WATCHLIST_TOGGLE_KEY = 'postApiV1WatchlistToggle';

/** The one cache of server data. Requests run also while the device says it is offline: each has its own offline path. */
export function createAppQueryClient(): QueryClient {
  const client: QueryClient = new QueryClient({
    defaultOptions: {
      queries: { retry: 1, staleTime: 60_000, networkMode: 'always', refetchOnWindowFocus: false },
      mutations: { networkMode: 'always' },
    },
    // Here and not in the mutation's defaults: a caller's own success handler would replace those.
    mutationCache: new MutationCache({
      onSuccess: (_data, _variables, _context, mutation) =>
        mutation.options.mutationKey?.[0] === WATCHLIST_TOGGLE_KEY
          ? client.invalidateQueries({ queryKey: getGetApiV1FeedLibraryQueryKey() })
          : undefined,
    }),
  });
  return client;
}

/**
 * Asks again for what could not be had without a network as soon as there is one, on every screen that is open; others ask
 * when they open. The cache would not do so itself, as its requests run without a network, too. Gives the stop function.
 */
export const refetchOnNetworkReturn = (client: QueryClient): (() => void) =>
  onNetworkReturn(() => {
    for (const query of client.getQueryCache().findAll({ type: 'active' })) void refetchIfFailed(query);
  });

async function refetchIfFailed(query: Query): Promise<void> {
  // What is under way may have begun without a network, and fail yet.
  await query.promise?.catch(() => undefined);
  const { status, error } = query.state;
  if (status === 'error' && refusalOf(error) === null && query.isActive()) await query.fetch().catch(() => undefined);
}
