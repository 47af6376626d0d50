import type { Db } from '@/platform/databaseTypes';
import { logger } from '../logger';
import { runSerializedDbAccess } from '../sqliteQueue';

const SOMEBODY_ELSE = 'somebody else';
const TABLE = 'create table if not exists data_owner (id integer primary key check (id = 1), user_id text)';

/**
 * The user whose learner data is on this device; nobody's is what was made before any sign-in. The name stands beside
 * that data: where the one can be written, so can the other. When it cannot be read, the data is somebody else's.
 */
export function getDataOwner(db: Db): Promise<string | null> {
  return runSerializedDbAccess(async () => {
    try {
      await db.execAsync(TABLE);
      const row = await db.getFirstAsync<{ user_id: string | null }>('select user_id from data_owner', []);
      return row?.user_id ?? null;
    } catch (error) {
      logger.warn('session', 'the owner of the data on this device could not be read', error);
      return SOMEBODY_ELSE;
    }
  });
}

export function setDataOwner(db: Db, userId: string | null): Promise<void> {
  return runSerializedDbAccess(async () => {
    try {
      await db.execAsync(TABLE);
      await db.runAsync('insert or replace into data_owner (id, user_id) values (1, ?)', [userId]);
    } catch (error) {
      logger.warn('session', 'the owner of the data on this device could not be stored', error);
    }
  });
}
