import { Suspense, use, useState, type ReactNode } from 'react';
import { logger } from '@/core/logger';
import { openDb } from '@/platform/database';
import { USER_DATABASE_NAME, UserDatabaseContext } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { DatabaseFailedScreen } from './DatabaseFailedScreen';
import { initializeAppDatabase } from './initializeAppDatabase';

type Opened = { db: Db } | { failed: true };

/** Gives the user database to what is below; nothing there mounts before it is open. */
export function UserDatabaseProvider({ started, children }: { started: Promise<Opened>; children: ReactNode }) {
  const [opening, setOpening] = useState(started);
  return (
    <Suspense fallback={null}>
      <OpenedDatabase opening={opening} onRetry={() => setOpening(openUserDatabase())}>
        {children}
      </OpenedDatabase>
    </Suspense>
  );
}

function OpenedDatabase({
  opening,
  onRetry,
  children,
}: {
  opening: Promise<Opened>;
  onRetry: () => void;
  children: ReactNode;
}) {
  const opened = use(opening);
  if ('failed' in opened) return <DatabaseFailedScreen onRetry={onRetry} />;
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
