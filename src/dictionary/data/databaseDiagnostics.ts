/*
 * Logs the table names, the row count and one sample row of the English–Persian database. The
 * reads share one task of `withEnFaDatabase`, which prepares the dictionary first and runs the
 * task again after a lost connection, so the same lines can appear twice. A failure ends in the
 * log and does not reach the caller.
 */
import { logger } from '@/core/logger';
import { EN_FA_DB_NAME, withEnFaDatabase } from './dictionaryDatabases';
import { logDictionaryDebug } from './dictionaryLog';

const SAMPLE_WORD = 'apple';

/** For a developer's console: logs what the English–Persian database holds. */
export async function runDatabaseDiagnostics(): Promise<void> {
  try {
    await withEnFaDatabase(async (db) => {
      logDictionaryDebug('Starting EN-FA SQLite diagnostics', { databaseName: EN_FA_DB_NAME, sampleWord: SAMPLE_WORD });
      logDictionaryDebug('EN-FA database opened', {});
      const tables = await db.getAllAsync<{ name: string }>("SELECT name FROM sqlite_master WHERE type='table';", []);
      const names = tables.map((table) => table.name);
      logDictionaryDebug('Table inventory', { count: names.length, names });
      // Without this table both queries below would throw, so the run ends here and logs the names
      // that were found.
      if (!names.includes('dictionary')) {
        logger.error('Dictionary', 'Missing expected dictionary table', undefined, undefined, {
          expected: 'dictionary',
          available: names,
        });
        return;
      }
      const rows = await db.getFirstAsync<{ count: number }>('SELECT COUNT(*) as count FROM dictionary', []);
      logDictionaryDebug('Row count', { count: rows?.count ?? null });
      const sample = await db.getFirstAsync('SELECT * FROM dictionary WHERE en_word = ? LIMIT 1', [SAMPLE_WORD]);
      logDictionaryDebug('Sample row', { row: sample });
    });
  } catch (error) {
    const context = { source: 'sqlite', operation: 'runDiagnostics', databaseName: EN_FA_DB_NAME };
    logger.error('Dictionary', 'Failed to run diagnostics', error, context);
  }
}
