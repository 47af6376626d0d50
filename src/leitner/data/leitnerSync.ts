import type { QueryClient } from '@tanstack/react-query';
import type { Db } from '@/platform/databaseTypes';

interface SyncContext {
  db: Db;
  queryClient: QueryClient;
  /** Asked at each trigger, so that work rests while nobody is signed in. */
  isAuthenticated: () => boolean;
}

export const createSyncListeners = (_context: SyncContext) => () => undefined;

export function scheduleLeitnerFullSync(_db: Db, _queryClient: QueryClient, _delayMs?: number): void {}

export async function awaitLeitnerSyncIdle(): Promise<void> {}

export async function flushPendingLeitnerSync(_db: Db): Promise<void> {}
