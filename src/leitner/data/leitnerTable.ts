import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { normalizeWordKey } from '@/core/text/wordKey';
import { inTransaction, type Db } from '@/platform/databaseTypes';
import { LEITNER_BUCKETS, type LeitnerBucket, type LeitnerWordRow } from '../model/leitnerWord';

const KEY_INDEX = 'idx_leitner_words_normalized_word_unique';

/** The columns of `leitner_words` in their order. */
const COLUMNS: Record<keyof LeitnerWordRow, string> = {
  id: 'TEXT PRIMARY KEY NOT NULL',
  word_id: 'TEXT',
  word: 'TEXT NOT NULL',
  normalized_word: "TEXT NOT NULL DEFAULT ''",
  translation: "TEXT NOT NULL DEFAULT ''",
  pos: 'TEXT',
  level: "TEXT NOT NULL DEFAULT 'new'",
  next_review_date: 'TEXT',
  is_synced: 'INTEGER NOT NULL DEFAULT 0',
  last_review_quality: 'INTEGER',
  last_reviewed_at: 'TEXT',
  needs_review_sync: 'INTEGER NOT NULL DEFAULT 0',
  video_id: 'TEXT',
  video_timestamp: 'INTEGER',
  context_sentence: 'TEXT',
  hls_url: 'TEXT',
  start_time: 'REAL',
  end_time: 'REAL',
  word_type: "TEXT NOT NULL DEFAULT 'word'",
  local_media_key: 'TEXT',
  local_media_title: 'TEXT',
};

export const LEITNER_COLUMNS = Object.keys(COLUMNS) as (keyof LeitnerWordRow)[];

/** Older versions stored the backend's box numbers as levels. */
export const OLDER_LEVELS: Record<LeitnerBucket, string[]> = {
  new: ['1', '1.0'],
  learning: ['2', '2.0', '3', '3.0'],
  review: ['4', '4.0'],
  mastered: ['5', '5.0', '6', '6.0'],
};

const texts = (values: readonly string[]) => values.map((value) => `'${value}'`).join(', ');

/**
 * A card's row holds its latest grade only. One that still waits for its upload when the next comes is kept here, so
 * that the backend learns of every grade and takes the card up and down the same ladder.
 */
const EARLIER_GRADES =
  'CREATE TABLE IF NOT EXISTS leitner_earlier_grades (card_id TEXT NOT NULL, quality INTEGER, reviewed_at TEXT);';

/**
 * Cards that the learner has deleted and the backend may still have, by the id that it knows them by. Until it has
 * answered, they must not come back from there. `deleted_at` is missing for a card that it had not confirmed yet.
 */
const DELETED_CARDS = `
  CREATE TABLE IF NOT EXISTS leitner_deleted_cards (remote_id TEXT PRIMARY KEY NOT NULL, word_key TEXT NOT NULL);
`;

/** What a start needs to know of a grade that was noted before it was written: whether it was written. */
const WRITTEN_GRADES = 'CREATE TABLE IF NOT EXISTS leitner_written_grades (card_id TEXT NOT NULL, reviewed_at TEXT);';

/** They filled both tables before `writeGrade` did, and would fill them twice. */
const OLDER_TRIGGERS = `
  DROP TRIGGER IF EXISTS leitner_keep_earlier_grade;
  DROP TRIGGER IF EXISTS leitner_tell_written_grade;
`;

/** Creates the table of the learner's flashcards, or brings an older one up to date. */
export function initLeitnerSchema(db: Db): Promise<void> {
  return runSerializedDbAccess(() =>
    inTransaction(db, async () => {
      const declarations = Object.entries(COLUMNS).map(([name, declaration]) => `${name} ${declaration}`);
      await db.execAsync(`CREATE TABLE IF NOT EXISTS leitner_words (${declarations.join(', ')})`);
      await addMissingColumns(db, 'leitner_words', COLUMNS);
      await repairNormalizedWords(db);
      await db.execAsync(`
        DELETE FROM leitner_words
        WHERE rowid NOT IN (SELECT MIN(rowid) FROM leitner_words GROUP BY normalized_word);
        CREATE INDEX IF NOT EXISTS idx_leitner_words_is_synced ON leitner_words (is_synced);
        CREATE INDEX IF NOT EXISTS idx_leitner_words_next_review_date ON leitner_words (next_review_date);
        CREATE INDEX IF NOT EXISTS idx_leitner_words_needs_review_sync ON leitner_words (needs_review_sync);
        CREATE UNIQUE INDEX IF NOT EXISTS ${KEY_INDEX} ON leitner_words (normalized_word);
      `);
      await normalizeLegacyLeitnerLevels(db);
      await db.execAsync(EARLIER_GRADES + DELETED_CARDS + WRITTEN_GRADES + OLDER_TRIGGERS);
      await addMissingColumns(db, 'leitner_deleted_cards', { deleted_at: 'TEXT' });
    }),
  );
}

async function addMissingColumns(db: Db, table: string, columns: Record<string, string>): Promise<void> {
  const present = await db.getAllAsync<{ name: string }>(`PRAGMA table_info(${table})`, []);
  for (const [name, declaration] of Object.entries(columns)) {
    if (!present.some((column) => column.name === name)) {
      await db.execAsync(`ALTER TABLE ${table} ADD COLUMN ${name} ${declaration}`);
    }
  }
}

/** Keys written by an older rule. */
async function repairNormalizedWords(db: Db): Promise<void> {
  const rows = await db.getAllAsync<{ rowid: number; word: string | null; normalized_word: string | null }>(
    'SELECT rowid, word, normalized_word FROM leitner_words',
    [],
  );
  const repairs = rows
    .map((row) => ({ ...row, key: normalizeWordKey(row.word) }))
    .filter((row) => row.key !== '' && row.key !== row.normalized_word);
  if (repairs.length === 0) return;
  // Two cards may get the same key here: one of them goes in the next step, and only then the index holds again.
  await db.execAsync(`DROP INDEX IF EXISTS ${KEY_INDEX}`);
  for (const { key, rowid } of repairs) {
    await db.runAsync('UPDATE leitner_words SET normalized_word = ? WHERE rowid = ?', [key, rowid]);
  }
}

function normalizeLegacyLeitnerLevels(db: Db): Promise<void> {
  const cases = LEITNER_BUCKETS.map((bucket) => `WHEN level IN (${texts(OLDER_LEVELS[bucket])}) THEN '${bucket}'`);
  return db.execAsync(
    `UPDATE leitner_words SET level = CASE ${cases.join(' ')} ELSE 'new' END
     WHERE level IS NULL OR level NOT IN (${texts(LEITNER_BUCKETS)})`,
  );
}
