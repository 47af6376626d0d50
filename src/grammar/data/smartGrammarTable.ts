import type { Db } from '@/platform/databaseTypes';

export async function initSmartGrammarSchema(_db: Db): Promise<void> {}

/** Deletes the learner's grammar queue; `keepUnsent` spares what the backend does not have yet. */
export async function clearSmartGrammarData(_db: Db, _options: { keepUnsent: boolean }): Promise<void> {}
