import type { Db } from '@/platform/databaseTypes';

export async function initSubtitleCacheSchema(_db: Db): Promise<void> {}
