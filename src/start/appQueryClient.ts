import { QueryClient, type Query } from '@tanstack/react-query';
import { refusalOf } from '@/core/http/httpError';
import { onNetworkReturn } from '@/core/sync/online';

/** The one cache of server data. Requests run also while the device says it is offline: each has its own offline path. */
export const createAppQueryClient = (): QueryClient =>
  new QueryClient({
    defaultOptions: {
      queries: { retry: 1, staleTime: 60_000, networkMode: 'always', refetchOnWindowFocus: false },
      mutations: { networkMode: 'always' },
    },
  });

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
