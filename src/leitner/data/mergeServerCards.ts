import type { Db } from '@/platform/databaseTypes';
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
  'is_synced = 1',
  ...set(['word_id', 'word', 'translation', 'word_type'], (column) => `excluded.${column}`),
  ...set(
    ['pos', 'hls_url', 'start_time', 'end_time', 'local_media_key', 'local_media_title'],
    (column) => `COALESCE(excluded.${column}, ${column})`,
  ),
  ...set(['video_id', 'video_timestamp', 'context_sentence'], (column) => `COALESCE(${column}, excluded.${column})`),
  ...set(
    ['level', 'next_review_date'],
    (column) => `CASE needs_review_sync WHEN 1 THEN ${column} ELSE excluded.${column} END`,
  ),
].join(', ');

/** A card is known by its word; where the backend has changed the word, by its id. */
const MERGE = `
  INSERT INTO leitner_words (${LEITNER_COLUMNS.join(', ')})
  SELECT ${LEITNER_COLUMNS.map((_, index) => `value ->> ${index}`).join(', ')} FROM json_each(?) WHERE true
  ON CONFLICT (normalized_word) DO UPDATE SET ${UPDATES}
  ON CONFLICT (id) DO UPDATE SET ${UPDATES}, normalized_word = excluded.normalized_word`;

/** Writes straight to the connection: the caller holds the queue and the transaction. */
export async function upsertLeitnerWordFromRemote(db: Db, row: LeitnerWordRow): Promise<void> {
  if (isUsableLeitnerRow(row)) await upsertAll(db, [row]);
}

/** One statement for many cards. A card that the table refuses is handed to `onFailure`, and the others are written. */
export async function upsertLeitnerWordsFromRemote(
  db: Db,
  rows: LeitnerWordRow[],
  onFailure: (row: LeitnerWordRow, error: unknown) => void,
): Promise<void> {
  try {
    await upsertAll(db, rows);
  } catch {
    for (const row of rows) await upsertLeitnerWordFromRemote(db, row).catch((error) => onFailure(row, error));
  }
}

async function upsertAll(db: Db, rows: LeitnerWordRow[]): Promise<void> {
  await db.runAsync(MERGE, [JSON.stringify(rows.map((row) => LEITNER_COLUMNS.map((column) => row[column] ?? null)))]);
}
