import type { Db } from '@/platform/databaseTypes';

export async function initLeitnerSchema(_db: Db): Promise<void> {}

/** Deletes the learner's cards; `keepUnsent` spares what the backend does not have yet. */
export async function clearUserLeitnerData(_db: Db, _options: { keepUnsent: boolean }): Promise<void> {}
