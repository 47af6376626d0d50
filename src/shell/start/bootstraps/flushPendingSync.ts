import type { Db } from '@/platform/databaseTypes';
import { engines } from './engines';

/** Uploads everything side by side; when all have ended, it fails with the first of the failures. */
export async function flushPendingSync(db: Db): Promise<void> {
  const uploads = await Promise.allSettled([
    engines.flushPendingLeitnerSync?.(db),
    engines.flushPendingSmartGrammarProgress?.(db),
    engines.flushPlaybackEvents?.(db),
    engines.flushPathAttemptQueue?.(db),
    engines.flushGrammarQueue?.(db),
  ]);
  for (const upload of uploads) {
    if (upload.status === 'rejected') throw upload.reason;
  }
}
