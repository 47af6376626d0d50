import { createContext, use } from 'react';
import type { Db } from '@/platform/databaseTypes';

export const USER_DATABASE_NAME = 'noka-app.db';

export const UserDatabaseContext = createContext<Db | null>(null);

/** The open user database. Read and write it through `runSerializedDbAccess`. */
export function useUserDatabase(): Db {
  const db = use(UserDatabaseContext);
  if (!db) throw new Error('No user database above this component');
  return db;
}
