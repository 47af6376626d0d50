/*
 * Holds one connection to each dictionary and runs the reads on it through that dictionary's
 * queue, so that closing or replacing a file does not cut into a read. The English–Persian file is
 * copied into place if missing and then opened; the promise of this preparation is kept for later
 * callers, and the store is told how it goes. The English–English file is optional, and reads on
 * it give null while it is absent. Closing a connection also empties the lookup caches filled from
 * it, and the next read opens the file anew.
 */
import { logger } from '@/core/logger';
import type { RunInQueue } from '@/core/queue';
import { createSqliteQueue } from '@/core/sqliteQueue';
import type { Db } from '@/platform/databaseTypes';
import { importDatabaseIfMissing, openDictionaryFile } from '@/platform/dictionaryFiles';
import { deleteFile, getFileSize } from '@/platform/files';
import { isRecoverableDatabaseError } from './dictionaryLog';
import { useDictionaryStore } from './dictionaryStore';
import {
  ENGLISH_DICT_DB_NAME,
  getEnglishDictSqliteDirUri,
  getEnglishDictWorkFolder,
  isEnglishDictFilePresent,
} from './englishDictionaryFile';
import { clearEnEnLookupCaches, clearEnFaLookupCaches } from './lookupCaches';

export const EN_FA_DB_NAME = 'words_en_fa.db';
const EN_FA_MEMORY_MAP = 32 * 1024 * 1024;
const EN_EN_MEMORY_MAP = 256 * 1024 * 1024;

// Each dictionary has one connection and one queue. What runs inside a task must not queue on the same queue again.
const enFaQueue = createSqliteQueue('English–Persian dictionary');
const enEnQueue = createSqliteQueue('English–English dictionary');
/**
 * Promises rather than open databases are kept, so a caller that comes during an opening waits for
 * that one.
 */
let enFaConnection: Promise<Db> | null = null;
let enEnConnection: Promise<Db> | null = null;
let preparation: Promise<void> | null = null;
/**
 * Only a yes spares the look at the disk: while this is false, each read checks for the file
 * again.
 */
let isEnEnKnownPresent = false;

/** Starts the preparation and lets nobody wait for it. */
export function scheduleDictionaryInit(): void {
  // Nobody holds this promise, so without the handler a failure would be an unhandled rejection.
  initDatabasesInBackground().catch((error: unknown) => {
    useDictionaryStore.getState().setInitError(toInitErrorMessage(error));
    logger.warn('Dictionary', 'scheduleDictionaryInit failed', error);
  });
}

/**
 * This takes a place in the queue, so a task on the English–Persian dictionary must call
 * `initializeEnFaDatabase` instead, or it would wait for itself.
 */
const initDatabasesInBackground = (): Promise<void> => enFaQueue(initializeEnFaDatabase);
export const ensureDictionaryReady = initDatabasesInBackground;
export const preloadDatabases = initDatabasesInBackground;

export const retryDictionaryInit = (): Promise<void> =>
  enFaQueue(async () => {
    await closeEnFaConnection();
    // If the old promise stayed, it would be returned below and nothing would be prepared anew.
    preparation = null;
    const store = useDictionaryStore.getState();
    store.setInitError(null);
    store.setDbReady(false);
    await initializeEnFaDatabase();
  });

/** Runs a read on the English–Persian dictionary, which is prepared first. */
export const withEnFaDatabase = <T>(task: (db: Db) => Promise<T>): Promise<T> =>
  runWithRetry(enFaQueue, closeEnFaConnection, async () => task(await openEnFaDatabase()));

/** Runs a read on the English–English dictionary; null when the learner has not downloaded it. */
export const withEnEnDatabase = <T>(task: (db: Db) => Promise<T>): Promise<T | null> =>
  runWithRetry(enEnQueue, closeEnEnConnection, async () => {
    const db = await openEnEnDatabase();
    return db && task(db);
  });

export function refreshEnglishDictionaryStatus(): void {
  const isPresent = isEnglishDictFilePresent();
  // Answers remembered from before the file came or went would otherwise still be given.
  if (isPresent !== isEnEnKnownPresent) clearEnEnLookupCaches();
  isEnEnKnownPresent = isPresent;
  const store = useDictionaryStore.getState();
  store.setEnglishDictReady(isPresent);
  if (isPresent) store.setEnglishDictError(null);
  // A running download still needs its folder, so only a leftover one is deleted.
  if (!store.englishDictDownloading) void deleteCutOffDownload();
}

/** The end of the app leaves half a download behind, which may be large. */
async function deleteCutOffDownload(): Promise<void> {
  try {
    await deleteFile(getEnglishDictWorkFolder());
  } catch {
    // The next download begins with an empty folder in any case.
  }
}

export const invalidateEnEnDatabase = (): Promise<void> => enEnQueue(closeEnEnConnection);

export async function closeDictionaryDatabases(): Promise<void> {
  await Promise.all([
    enFaQueue(async () => {
      await closeEnFaConnection();
      preparation = null;
      const store = useDictionaryStore.getState();
      store.setDbReady(false);
      store.setDbCopying(false);
      store.setInitError(null);
    }),
    enEnQueue(async () => {
      await closeEnEnConnection();
      // The closing has reset the known presence to false, so the disk is looked at again and the
      // store set by it.
      refreshEnglishDictionaryStatus();
    }),
  ]);
}

/** Runs `install` once the file at `uri` has proved to be a dictionary; until then the present one stays in use. */
export const replaceEnglishDictionaryFile = (uri: string, install: () => Promise<void>): Promise<void> =>
  enEnQueue(async () => {
    // A bad file throws here, before the connection in use is touched. That connection is closed
    // before `install` runs, so it does not outlive the file it was opened on.
    await validateEnglishDictionary(uri);
    await closeEnEnConnection();
    await install();
  });

/** One at a time: a preparation that runs or has succeeded serves every caller, a failed one is forgotten. */
function initializeEnFaDatabase(): Promise<void> {
  if (preparation) return preparation;
  const started = prepareEnFaDatabase();
  preparation = started;
  started.catch(() => {
    // Only its own promise is cleared; a newer preparation stays.
    if (preparation === started) preparation = null;
  });
  return started;
}

async function prepareEnFaDatabase(): Promise<void> {
  const store = useDictionaryStore.getState();
  store.setDbCopying(true);
  try {
    await importDatabaseIfMissing(getEnglishDictSqliteDirUri() + EN_FA_DB_NAME);
    await connectEnFaDatabase();
    store.setInitError(null);
    store.setDbReady(true);
  } catch (error) {
    enFaConnection = null;
    store.setDbReady(false);
    store.setInitError(toInitErrorMessage(error));
    const operation = 'initDatabasesInBackground';
    logger.error('Dictionary', `${operation} failed`, error, { source: 'sqlite', operation });
    // Thrown on so that `initializeEnFaDatabase` forgets this preparation and the waiting callers
    // learn of the failure.
    throw error;
  } finally {
    store.setDbCopying(false);
  }
}

async function openEnFaDatabase(): Promise<Db> {
  await initializeEnFaDatabase();
  // After a lost connection the preparation still counts as done while the connection is null;
  // this opens the file again without another copy.
  return connectEnFaDatabase();
}

function connectEnFaDatabase(): Promise<Db> {
  // No await stands between the test and the assignment, so two callers cannot both open the file.
  // A failed opening empties the field, or each later call would get the same rejection.
  enFaConnection ??= openForReading(EN_FA_DB_NAME, EN_FA_MEMORY_MAP).catch((error: unknown) => {
    enFaConnection = null;
    throw error;
  });
  return enFaConnection;
}

async function openEnEnDatabase(): Promise<Db | null> {
  isEnEnKnownPresent ||= isEnglishDictFilePresent();
  if (!isEnEnKnownPresent) return null;
  enEnConnection ??= openForReading(ENGLISH_DICT_DB_NAME, EN_EN_MEMORY_MAP).catch((error: unknown) => {
    enEnConnection = null;
    throw error;
  });
  return enEnConnection;
}

async function openForReading(name: string, memoryMapBytes: number): Promise<Db> {
  const db = await openDictionaryFile(getEnglishDictSqliteDirUri(), name);
  try {
    // A negative `cache_size` counts in KiB, so -8192 allows 8 MiB of pages. Reading works without
    // these settings, so their failure is only logged.
    await db.execAsync(`PRAGMA temp_store = MEMORY; PRAGMA cache_size = -8192; PRAGMA mmap_size = ${memoryMapBytes};`);
  } catch (error) {
    logger.warn('Dictionary', 'applyReadPragmas failed', error);
  }
  return db;
}

function closeEnFaConnection(): Promise<void> {
  clearEnFaLookupCaches();
  // The field is emptied before the wait, so a caller that comes meanwhile does not get the
  // connection that is going away.
  const connection = enFaConnection;
  enFaConnection = null;
  return closeQuietly(connection);
}

function closeEnEnConnection(): Promise<void> {
  clearEnEnLookupCaches();
  isEnEnKnownPresent = false;
  const connection = enEnConnection;
  enEnConnection = null;
  return closeQuietly(connection);
}

async function closeQuietly(connection: Promise<Db> | null): Promise<void> {
  try {
    await (await connection)?.closeAsync();
  } catch {
    // It never opened, or is closed already.
  }
}

/** A lost connection is opened anew once. */
const runWithRetry = <T>(queue: RunInQueue, close: () => Promise<void>, attempt: () => Promise<T>): Promise<T> =>
  queue(async () => {
    try {
      // The `await` is needed: with a bare return a rejection would pass by the `catch`.
      return await attempt();
    } catch (error) {
      if (!isRecoverableDatabaseError(error)) throw error;
      await close();
      return attempt();
    }
  });

async function validateEnglishDictionary(uri: string): Promise<void> {
  if (!getFileSize(uri)) throw new Error('Downloaded English dictionary file is empty or missing.');
  // Folder and name are handed over apart: `/work/new.db` gives `/work/` and `new.db`.
  const nameStart = uri.lastIndexOf('/') + 1;
  const db = await openDictionaryFile(uri.slice(0, nameStart), uri.slice(nameStart));
  try {
    const row = await db.getFirstAsync<{ tableCount: number }>(
      "SELECT COUNT(*) AS tableCount FROM sqlite_master WHERE type='table' AND name='dictionary'",
      [],
    );
    if (!row?.tableCount) throw new Error('Downloaded English dictionary is invalid.');
  } finally {
    // Closed after success and failure alike, so the checked file is not held open when `install`
    // runs.
    await db.closeAsync();
  }
}

const toInitErrorMessage = (error: unknown): string =>
  error instanceof Error ? error.message : 'Dictionary initialization failed';
