import { MutationCache, QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';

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
