import { useEffect, useState, type ReactNode } from 'react';
import { logger } from '@/core/logger';
import { openDb } from '@/platform/database';
import { USER_DATABASE_NAME, UserDatabaseContext } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { DatabaseFailedScreen } from './DatabaseFailedScreen';
import { initializeAppDatabase } from './learnerData';

type Opened = { db: Db } | { failed: true };

/**
 * Gives the user database to what is below; nothing there mounts before it is open. A suspense boundary would do the
 * same, but React holds back what follows its fallback for up to 300 ms.
 */
export function UserDatabaseProvider({ started, children }: { started: Promise<Opened>; children: ReactNode }) {
  const [opening, setOpening] = useState(started);
  const [opened, setOpened] = useState<Opened | null>(null);
  useEffect(() => {
    let isCurrent = true;
    void opening.then((result) => {
      if (isCurrent) setOpened(result);
    });
    return () => {
      isCurrent = false;
    };
  }, [opening]);

  const retry = () => {
    setOpened(null);
    setOpening(openUserDatabase());
  };
  if (!opened) return null;
  if ('failed' in opened) return <DatabaseFailedScreen onRetry={retry} />;
  return <UserDatabaseContext value={opened.db}>{children}</UserDatabaseContext>;
}

/** Opens the user database and brings its tables up to date. */
export async function openUserDatabase(): Promise<Opened> {
  let db: Db;
  try {
    db = await openDb(USER_DATABASE_NAME);
  } catch (error) {
    logger.error('SQLite', 'the user database could not be opened', error, { source: 'sqlite', operation: 'open' });
    return { failed: true };
  }
  // A failed schema step has logged itself.
  return initializeAppDatabase(db).then(
    () => ({ db }),
    () => ({ failed: true }),
  );
}
