import type { QueryClient } from '@tanstack/react-query';
import type { Db } from '@/platform/databaseTypes';

export function useSmartGrammarSyncBootstrap(_db: Db, _queryClient: QueryClient, _isAuthenticated: boolean): void {}

export async function awaitSmartGrammarSyncIdle(): Promise<void> {}

export async function flushPendingSmartGrammarProgress(_db: Db): Promise<void> {}
