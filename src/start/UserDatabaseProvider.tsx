import type { QueryClient } from '@tanstack/react-query';
import { useEffect, useState, type ReactNode } from 'react';
import { logger } from '@/core/logger';
import { setLogoutLocalDeps } from '@/core/session/logoutDeps';
import { settleDataOwner } from '@/core/session/openSession';
import { USER_DATABASE_NAME, UserDatabaseContext } from '@/core/userDatabase';
import { openDb } from '@/platform/database';
import type { Db } from '@/platform/databaseTypes';
import { initializeAppDatabase } from './learnerData';
import { DatabaseFailedNotice, OtherTabNotice } from './notices';
import { sessionSteps } from './sessionSteps';

interface Opening {
  /** Null when it failed. */
  db: Promise<Db | null>;
  /** Resolves if another tab of the browser has the database, and this one waits for it. */
  isElsewhere: Promise<void>;
}

interface Props {
  started: Opening;
  queryClient: QueryClient;
  children: ReactNode;
}

/**
 * Gives the user database to what is below; nothing there mounts before it is open and holds nobody else's data. A
 * suspense boundary would do the same, but React holds back what follows its fallback for up to 300 ms.
 */
export function UserDatabaseProvider({ started, queryClient, children }: Props) {
  const [opening, setOpening] = useState(started);
  const [state, setState] = useState<Db | 'opening' | 'elsewhere' | 'failed'>('opening');
  useEffect(() => {
    let isCurrent = true;
    const show = (next: typeof state) => isCurrent && setState(next);
    void opening.isElsewhere.then(() => show('elsewhere'));
    void opening.db.then(async (db) => {
      if (db && isCurrent) await settleDataOwner(sessionSteps(db, queryClient));
      show(db ?? 'failed');
    });
    return () => {
      isCurrent = false;
      setLogoutLocalDeps(null);
    };
  }, [opening, queryClient]);

  const retry = () => {
    setState('opening');
    setOpening(openUserDatabase());
  };
  if (state === 'opening') return null;
  if (state === 'elsewhere') return <OtherTabNotice />;
  if (state === 'failed') return <DatabaseFailedNotice onRetry={retry} />;
  return <UserDatabaseContext value={state}>{children}</UserDatabaseContext>;
}

let underWay: Opening | null = null;

/**
 * Opens the user database and brings its tables up to date. At start React may draw the root twice before it keeps it:
 * the second call shares the work of the first.
 */
export function openUserDatabase(): Opening {
  if (underWay) return underWay;
  let tellElsewhere = () => {};
  const isElsewhere = new Promise<void>((resolve) => {
    tellElsewhere = resolve;
  });
  const db = open(tellElsewhere).finally(() => {
    underWay = null;
  });
  underWay = { db, isElsewhere };
  return underWay;
}

async function open(onElsewhere: () => void): Promise<Db | null> {
  let db: Db;
  try {
    db = await openDb(USER_DATABASE_NAME, onElsewhere);
  } catch (error) {
    logger.error('SQLite', 'the user database could not be opened', error, { source: 'sqlite', operation: 'open' });
    return null;
  }
  // A failed schema step has logged itself.
  return initializeAppDatabase(db).then(
    () => db,
    () => null,
  );
}
