import type { Db, Param } from '@/platform/databaseTypes';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { isUsableLeitnerRow } from '../model/serverCard';
import { LEITNER_COLUMNS } from './leitnerTable';

const set = (columns: (keyof LeitnerWordRow)[], value: (column: string) => string) =>
  columns.map((column) => `${column} = ${value(column)}`);

/**
 * The backend's copy wins for what a card says and where its clip is; the device for the place where the word was
 * saved, and for the level while a grade waits for its upload.
 */
const UPDATES = [
  ...set(['word_id', 'word', 'translation', 'word_type'], (column) => `excluded.${column}`),
  ...set(
    ['pos', 'hls_url', 'start_time', 'end_time', 'local_media_key', 'local_media_title'],
    (column) => `COALESCE(excluded.${column}, ${column})`,
  ),
  ...set(['video_id', 'video_timestamp', 'context_sentence'], (column) => `COALESCE(${column}, excluded.${column})`),
  ...set(
    ['level', 'next_review_date'],
    (column) => `CASE needs_review_sync WHEN 0 THEN excluded.${column} ELSE ${column} END`,
  ),
].join(', ');

/** What the device alone knows of a card. */
const OWN_COLUMNS: string[] = ['last_review_quality', 'last_reviewed_at', 'needs_review_sync'];
const COLUMNS = LEITNER_COLUMNS.filter((column) => !OWN_COLUMNS.includes(column));

/**
 * A card is known by its word; where the backend has changed the word, by its id. One that waits for its upload is left
 * alone: what the backend has of that word may be an older card, whose deletion is still on its way from another phone.
 */
const mergeOf = (rowCount: number) => `
  INSERT INTO leitner_words (${COLUMNS.join(', ')})
  VALUES ${Array(rowCount)
    .fill(`(${COLUMNS.map(() => '?').join(', ')})`)
    .join(', ')}
  ON CONFLICT (normalized_word) DO UPDATE SET ${UPDATES} WHERE is_synced = 1
  ON CONFLICT (id) DO UPDATE SET ${UPDATES}, normalized_word = excluded.normalized_word WHERE is_synced = 1`;

/** A phone takes longer to call its database than to write a card. */
const ROWS_AT_ONCE = 100;

/** Writes straight to the connection: the caller holds the queue and the transaction. */
async function upsertLeitnerWordFromRemote(db: Db, row: LeitnerWordRow): Promise<void> {
  if (isUsableLeitnerRow(row)) await db.runAsync(mergeOf(1), valuesOf([row]));
}

/** The same for many cards. One that the table refuses is handed to `onFailure`, and the others are written. */
export async function upsertLeitnerWordsFromRemote(
  db: Db,
  rows: LeitnerWordRow[],
  onFailure: (row: LeitnerWordRow, error: unknown) => void,
): Promise<void> {
  const together = rows.length - (rows.length % ROWS_AT_ONCE);
  if (together > 0) {
    const merge = await db.prepareAsync(mergeOf(ROWS_AT_ONCE));
    try {
      for (let start = 0; start < together; start += ROWS_AT_ONCE) {
        const some = rows.slice(start, start + ROWS_AT_ONCE);
        await merge.executeAsync(valuesOf(some)).catch(() => upsertEach(db, some, onFailure));
      }
    } finally {
      await merge.finalizeAsync();
    }
  }
  await upsertEach(db, rows.slice(together), onFailure);
}

async function upsertEach(
  db: Db,
  rows: LeitnerWordRow[],
  onFailure: (row: LeitnerWordRow, error: unknown) => void,
): Promise<void> {
  for (const row of rows) await upsertLeitnerWordFromRemote(db, row).catch((error) => onFailure(row, error));
}

function valuesOf(rows: LeitnerWordRow[]): Param[] {
  const values: Param[] = [];
  for (const row of rows) for (const column of COLUMNS) values.push(row[column] ?? null);
  return values;
}
