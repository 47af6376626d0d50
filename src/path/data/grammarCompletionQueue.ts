import type { QueryClient } from '@tanstack/react-query';

export const createGrammarQueueListeners = (_queryClient: QueryClient, _isAuthenticated: () => boolean) => () =>
  undefined;

export async function flushGrammarQueue(): Promise<void> {}
