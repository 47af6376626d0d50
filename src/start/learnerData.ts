import { initActiveWordsSchema } from '@/active-words/data/activeWordsTable';
import { logger } from '@/core/logger';
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { initFetchedOnce } from '@/core/sync/fetchedOnce';
import { aloneWithText, keptTexts } from '@/core/sync/keptList';
import { initSmartGrammarSchema } from '@/grammar/data/smartGrammarTable';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { joinWithNewerCard } from '@/leitner/data/leitnerWrites';
import { forgetGrades, hasUnwrittenGrades, recoverGrades } from '@/leitner/data/recordGrade';
import { lookForWaitingGrades } from '@/leitner/data/waitingGrades';
import { inTransaction, setUpInOneTransaction, type Db, type Param } from '@/platform/databaseTypes';
import { initPlaybackEventsSchema } from '@/player/data/playbackEventsTable';
import { initSubtitleCacheSchema } from '@/subtitles/data/subtitleCache';

// What a learner leaves on this device, and what becomes of it when they go and when they come back. `data_owner` names
// the one whose data stands in the places below; nobody's is what was made without an account. What waits for somebody's
// return lies in `put_aside`, with their name beside it: nobody else sees it, sends it or deletes it.

/**
 * The places in the user database. `unsent` are the rows that the backend does not have, `waits` those that wait for the
 * learner's return. The others can be fetched again. A row that comes back may meet one that was made meanwhile: then one
 * is made of both (`join`), or it takes the place of the newer if it `wins`.
 */
const TABLES: Record<string, { unsent?: string; waits?: string; join?: typeof joinWithNewerCard; wins?: string }> = {
  leitner_words: {
    unsent: 'is_synced = 0 OR needs_review_sync = 1',
    waits: 'is_synced = 0 OR needs_review_sync > 0',
    join: joinWithNewerCard,
  },
  leitner_earlier_grades: { waits: 'TRUE' },
  leitner_deleted_cards: { unsent: 'TRUE', waits: 'TRUE' },
  leitner_written_grades: {},
  // The backend knows neither when a grammar concept is due nor the active words.
  smart_grammar_queue: {
    unsent: 'pending_sync = 1',
    waits: 'TRUE',
    wins: 'excluded.interval_days >= interval_days',
  },
  active_words: { waits: 'TRUE', wins: 'excluded.stage >= stage' },
  playback_event_queue: { unsent: 'pending_sync = 1', waits: 'TRUE' },
  video_subtitle_cache: {},
  // Without the data it would be untrue.
  fetched_once: {},
};

/** What has to be fetched once to a new device: rows that only the backend can have confirmed. */
const CONFIRMED = {
  cards: 'leitner_words WHERE is_synced = 1',
  'grammar concepts': 'smart_grammar_queue WHERE pending_sync = 0',
};

type Fate = 'unsent' | 'waits' | 'fetched again';

/**
 * The texts under keys. What is "unsent" is so as soon as it holds something; it waits for the learner's return like what
 * only "waits". A key that ends with a colon stands for all that begin with it.
 */
const TEXTS: Record<string, Fate> = {
  'noka-path-attempt-sync-queue': 'unsent',
  'noka-path-grammar-complete-queue': 'unsent',
  'noka-finished-scenes': 'unsent',
  'noka-watchlist-changes': 'unsent',
  'noka-profile-changes': 'unsent',
  'noka-card-changes': 'unsent',
  'noka-places-in-films': 'unsent',
  'noka.bubble.waitingWords': 'unsent',
  pendingNotifPrefsSync: 'unsent',
  'noka-path-mission': 'waits',
  'noka-path-steps-today': 'waits',
  'noka-path-grammar-progress:': 'waits',
  'smart-grammar:recent-quiz-items:v1': 'waits',
  'noka-path-home': 'fetched again',
};

/** Creates or brings up to date every table of the user database; the first one that fails ends it. */
export async function initializeAppDatabase(db: Db): Promise<void> {
  try {
    await setUpInOneTransaction(db, async () => {
      await initLeitnerSchema(db);
      await initSmartGrammarSchema(db);
      await initActiveWordsSchema(db);
      await initSubtitleCacheSchema(db);
      await initPlaybackEventsSchema(db);
      await initFetchedOnce(db, CONFIRMED);
      await runSerializedDbAccess(() => initOwnership(db));
    });
    await recoverGrades(db);
    await lookForWaitingGrades(db);
  } catch (error) {
    logger.error('SQLite', 'schema init failed', error, { source: 'sqlite', operation: 'onInit' });
    throw error;
  }
}

async function initOwnership(db: Db): Promise<void> {
  await db.execAsync(`
    CREATE TABLE IF NOT EXISTS data_owner (id INTEGER PRIMARY KEY CHECK (id = 1), user_id TEXT);
    CREATE TABLE IF NOT EXISTS put_aside (place TEXT NOT NULL, rows TEXT, owner TEXT);
  `);
  owner = (await db.getFirstAsync<{ user_id: string | null }>('SELECT user_id FROM data_owner', []))?.user_id ?? null;
  const columns = await db.getAllAsync<{ name: string }>('PRAGMA table_info(put_aside)', []);
  if (columns.some(({ name }) => name === 'owner')) return;
  // Earlier versions went by the one name for both.
  await db.execAsync(`
    ALTER TABLE put_aside ADD COLUMN owner TEXT;
    UPDATE put_aside SET owner = (SELECT user_id FROM data_owner);
  `);
}

/** As it is noted; a full device could not note it when its learner came. */
let owner: string | null = null;
export const ownerOfData = async (): Promise<string | null> => owner;

async function nameOwner(db: Db, learner: string | null): Promise<void> {
  owner = learner ?? owner;
  await runSerializedDbAccess(() =>
    db.runAsync(
      `INSERT INTO data_owner VALUES (1, ?)
       ON CONFLICT DO UPDATE SET user_id = excluded.user_id WHERE user_id IS NOT excluded.user_id`,
      [learner],
    ),
  );
  owner = learner;
}

/** Whether there is something in the places that the backend does not have. Only reads. */
export async function hasUnsentData(db: Db): Promise<boolean> {
  if (hasUnwrittenGrades()) return true;
  const isAnyUnsent = Object.entries(TABLES)
    .filter(([, { unsent }]) => unsent)
    .map(([table, { unsent }]) => `EXISTS (SELECT 1 FROM ${table} WHERE ${unsent})`)
    .join(' OR ');
  const found = await runSerializedDbAccess(() =>
    db.getFirstAsync<{ isUnsent: number }>(`SELECT ${isAnyUnsent} AS isUnsent`, []),
  );
  if (found?.isUnsent) return true;
  for (const key of Object.keys(TEXTS)) {
    if (TEXTS[key] === 'unsent' && holdsSomething(parse(await keptTexts.getItem(key)))) return true;
  }
  return false;
}

/**
 * Puts aside what waits for the learner's return, and deletes the rest. `learner` is who goes, in case that the device
 * could not note whose data it has. False when it is nobody's: that stays in its place.
 */
export async function leaveForReturn(db: Db, learner: string | null): Promise<boolean> {
  const leaving = owner ?? learner;
  if (leaving === null) return false;
  // Where the app is closed before the end, the next start knows whose the rest is.
  await nameOwner(db, leaving);
  // A card whose latest grade is not written yet would count as sent.
  if (!(await recoverGrades(db))) throw new Error('Some grades cannot be written');
  await emptyPlaces(db, leaving);
  await nameOwner(db, null);
  return true;
}

/** Deletes everything in the places. What was saved there in the last moment, unknown to the backend, is put aside. */
export async function deleteData(db: Db): Promise<void> {
  await emptyPlaces(db, owner, 'unsent');
  await forgetGrades();
  await nameOwner(db, null);
}

/**
 * What a full phone has no room to put aside is in nobody's sight all the same, and nothing is added to it: empty views of
 * the same names lie over the tables. They take no room, and end with the app at the latest.
 */
export async function hideTables(db: Db, areHidden: boolean): Promise<void> {
  const views = Object.keys(TABLES).map((table) => {
    const view = `CREATE TEMP VIEW ${table} AS SELECT * FROM main.${table} WHERE FALSE`;
    return `DROP VIEW IF EXISTS temp.${table}; ${areHidden ? view : ''}`;
  });
  await runSerializedDbAccess(() => db.execAsync(views.join(';'))).catch(() => undefined);
}

/** Goes past a place that fails, and then fails in the end. Where it is for somebody's return, nothing that waits is lost. */
async function emptyPlaces(db: Db, learner: string | null, kept: 'waits' | 'unsent' = 'waits'): Promise<void> {
  const putAside = (place: string, content: string) =>
    db.runAsync('INSERT INTO put_aside (place, rows, owner) VALUES (?, ?, ?)', [place, content, learner]);

  const emptyTables = () =>
    inDatabase(db, async () => {
      for (const [table, { [kept]: isKept }] of Object.entries(TABLES)) {
        const rows = learner && isKept ? await db.getAllAsync(`SELECT * FROM ${table} WHERE ${isKept}`, []) : [];
        if (rows.length > 0) await putAside(table, JSON.stringify(rows));
        await db.execAsync(`DELETE FROM ${table}`);
      }
    });
  const emptyText = ([key, fate]: [string, Fate]) =>
    aloneWithText(key, async () => {
      const text = learner && fate !== 'fetched again' ? await keptTexts.getItem(key) : null;
      const isUnsent = fate === 'unsent' && holdsSomething(parse(text));
      // It goes once it is kept: the app can be closed in between. What then stands in both places becomes one again.
      if (text !== null && (isUnsent || kept === 'waits')) await runSerializedDbAccess(() => putAside(key, text));
      await keptTexts.removeItem(key);
    });

  const parts = await Promise.allSettled([
    emptyTables(),
    storedTexts().then((texts) => Promise.all(texts.map(emptyText))),
  ]);
  for (const part of parts) if (part.status === 'rejected') throw part.reason;
}

/**
 * Makes the device this learner's, by whatever way they came in: what was made without an account becomes theirs, and what
 * they left comes back. Tells whether texts under keys have changed.
 */
export async function moveIn(db: Db, learner: string): Promise<boolean> {
  await hideTables(db, false);
  await nameOwner(db, learner);
  // The latest first, as the newer stays where two meet. So grades also come before their cards.
  const waiting = await runSerializedDbAccess(() =>
    db.getAllAsync<PutAside>('SELECT rowid AS id, place, rows FROM put_aside WHERE owner = ? ORDER BY rowid DESC', [
      learner,
    ]),
  );
  for (const part of waiting) {
    const bringBack = part.place in TABLES ? bringBackRows : bringBackText;
    await bringBack(db, part).catch((error: unknown) => logger.warn('session', `${part.place} goes on waiting`, error));
  }
  return waiting.some(({ place }) => !(place in TABLES));
}

interface PutAside {
  id: number;
  place: string;
  /** As JSON; or the text that stood under the key. */
  rows: string;
}

const crossOut = (db: Db, { id }: PutAside) => db.runAsync('DELETE FROM put_aside WHERE rowid = ?', [id]);

const bringBackRows = (db: Db, part: PutAside) =>
  inDatabase(db, async () => {
    const { place: table, rows } = part;
    const { join, wins } = TABLES[table] ?? {};
    // As the table is today: an earlier version may have put them aside.
    const columns = await db.getAllAsync<{ name: string; ifMissing: Param }>(
      `SELECT name, iif("notnull" AND dflt_value IS NULL, iif(type = 'TEXT', '', 0), NULL) AS ifMissing
       FROM pragma_table_info('${table}')`,
      [],
    );
    for (const row of JSON.parse(rows)) {
      const values: Record<string, Param> = join ? await join(db, row) : row;
      const cells = columns.flatMap(({ name, ifMissing }) => {
        const value = values[name] ?? ifMissing;
        return value === null ? [] : [{ name, value }];
      });
      const names = cells.map(({ name }) => name);
      const replace = `UPDATE SET ${names.map((name) => `${name} = excluded.${name}`).join()} WHERE ${wins}`;
      await db.runAsync(
        `INSERT INTO ${table} (${names.join()}) VALUES (${names.map(() => '?').join()})
         ON CONFLICT DO ${wins ? replace : 'NOTHING'}`,
        cells.map(({ value }) => value),
      );
    }
    await crossOut(db, part);
  });

const bringBackText = (db: Db, part: PutAside) =>
  aloneWithText(part.place, () =>
    inDatabase(db, async () => {
      const { place: key, rows: text } = part;
      await crossOut(db, part);
      const newer = await keptTexts.getItem(key);
      const fate = fateOf(key); // none: the app has no such place any more
      if (fate === 'unsent') await keptTexts.setItem(key, JSON.stringify(union(parse(text), parse(newer))));
      else if (fate && newer === null) await keptTexts.setItem(key, text);
    }),
  );

const inDatabase = (db: Db, task: () => Promise<void>) => runSerializedDbAccess(() => inTransaction(db, task));

const fateOf = (key: string): Fate | undefined => TEXTS[key] ?? TEXTS[key.slice(0, key.indexOf(':') + 1)];

async function storedTexts(): Promise<[string, Fate][]> {
  const keys = await keptTexts.getKeys();
  return keys.flatMap((key) => {
    const fate = fateOf(key);
    return fate ? [[key, fate]] : [];
  });
}

/** Everything that stands in one of them; where they differ, the newer counts. */
const union = (older: unknown, newer: unknown): unknown => {
  if (Array.isArray(older) && Array.isArray(newer)) {
    const known = new Set(newer.map((item) => JSON.stringify(item)));
    return [...older.filter((item) => !known.has(JSON.stringify(item))), ...newer];
  }
  if (!isRecord(older) || !isRecord(newer)) return newer ?? older;
  const both = Object.entries(newer).map(([name, value]) => [name, union(older[name], value)]);
  return { ...older, ...Object.fromEntries(both) };
};

/** An empty list holds nothing, nor does a record of empty lists. */
const holdsSomething = (value: unknown): boolean => {
  if (Array.isArray(value)) return value.length > 0;
  return isRecord(value) ? Object.values(value).some((part) => !Array.isArray(part) || part.length > 0) : false;
};

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function parse(text: string | null): unknown {
  try {
    return JSON.parse(text ?? 'null');
  } catch {
    return null;
  }
}
