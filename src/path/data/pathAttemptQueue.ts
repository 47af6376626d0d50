import type { QueryClient } from '@tanstack/react-query';

export const createPathAttemptSyncListeners = (_queryClient: QueryClient, _isAuthenticated: () => boolean) => () =>
  undefined;

export async function flushPathAttemptQueue(): Promise<void> {}
