import { logger } from '@/core/logger';
import type { Db } from '@/platform/databaseTypes';
import { features, type StartFeatures } from './features';

/** Creates or migrates every table of the user database; the first step that fails ends it. */
export async function initializeAppDatabase(db: Db, schema: StartFeatures['schema'] = features.schema): Promise<void> {
  try {
    await schema.initLeitnerSchema?.(db);
    await schema.initSmartGrammarSchema?.(db);
    await schema.initActiveWordsSchema?.(db);
    await schema.initSubtitleCacheSchema?.(db);
    await schema.initPlaybackEventsSchema?.(db);
  } catch (error) {
    logger.error('SQLite', 'schema init failed', error, { source: 'sqlite', operation: 'onInit' });
    throw error;
  }
}
