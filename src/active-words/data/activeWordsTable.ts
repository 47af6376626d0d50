import type { Db } from '@/platform/databaseTypes';

export async function initActiveWordsSchema(_db: Db): Promise<void> {}

export async function clearActiveWordsData(_db: Db): Promise<void> {}
