import type { Db } from '@/platform/databaseTypes';

export async function initPlaybackEventsSchema(_db: Db): Promise<void> {}

export const createPlaybackEventSyncListeners = (_context: { db: Db; isAuthenticated: () => boolean }) => () =>
  undefined;

export async function flushPlaybackEvents(_db: Db): Promise<void> {}

export async function clearPlaybackEventQueue(_db: Db): Promise<void> {}
