import { runSerializedWrite } from '@/core/sqliteQueue';
import { normalizeWordKey } from '@/core/text/wordKey';
import { inTransaction, type Db, type Param } from '@/platform/databaseTypes';
import type { LeitnerBucket, LeitnerWordRow } from '../model/leitnerWord';
import { deriveNextLevelAndDate } from '../model/reviewLadder';
import { LEITNER_COLUMNS } from './leitnerTable';

// A single statement is a transaction of its own.

type NewLeitnerWord = Pick<LeitnerWordRow, 'id' | 'word' | 'level'> & Partial<Omit<LeitnerWordRow, 'normalized_word'>>;

const INSERT = `INSERT OR IGNORE INTO leitner_words (${LEITNER_COLUMNS.join(', ')})
  VALUES (${LEITNER_COLUMNS.map(() => '?').join(', ')})`;

const DEFAULTS: Partial<LeitnerWordRow> = { is_synced: 0, needs_review_sync: 0, word_type: 'word' };

/** Adds a card made on the device. A word that has one already keeps it, and its id is told. */
export async function insertLeitnerWordLocal(
  db: Db,
  card: NewLeitnerWord,
): Promise<{ inserted: boolean; existingId: string | null }> {
  const word = card.word.trim();
  if (word === '') return { inserted: false, existingId: null };
  const key = normalizeWordKey(word);
  const row = { ...card, word, translation: (card.translation ?? '').trim(), normalized_word: key };
  return runSerializedWrite(() =>
    inTransaction(db, async () => {
      const { changes } = await db.runAsync(INSERT, valuesOf(row));
      if (changes > 0) return { inserted: true, existingId: null };
      const existing = await db.getFirstAsync<{ id: string }>(
        'SELECT id FROM leitner_words WHERE normalized_word = ?',
        [key],
      );
      return { inserted: false, existingId: existing?.id ?? null };
    }),
  );
}

const valuesOf = (row: Partial<LeitnerWordRow>): Param[] =>
  LEITNER_COLUMNS.map((column) => row[column] ?? DEFAULTS[column] ?? null);

/** Records a grade from 0 to 5, and takes the card along the ladder. Fails when there is no such card any more. */
export async function applyLeitnerReviewLocal(
  db: Db,
  card: { id: string; level: LeitnerBucket },
  quality: number,
  reviewedAt: string,
): Promise<void> {
  const isWritten = await runSerializedWrite(() => writeGrade(db, card, quality, reviewedAt));
  if (!isWritten) throw new Error('The card is gone');
}

/** The same for a caller that holds the queue. Tells whether there was such a card. */
export async function writeGrade(
  db: Db,
  card: { id: string; level: LeitnerBucket },
  quality: number,
  reviewedAt: string,
): Promise<boolean> {
  const { nextLevel, nextReviewDate } = deriveNextLevelAndDate(card.level, quality, reviewedAt);
  return inTransaction(db, async () => {
    await db.runAsync(
      `INSERT INTO leitner_earlier_grades SELECT id, last_review_quality, last_reviewed_at FROM leitner_words
       WHERE id = ? AND needs_review_sync > 0`,
      [card.id],
    );
    const { changes } = await db.runAsync(
      `UPDATE leitner_words SET level = ?, next_review_date = ?, last_review_quality = ?, last_reviewed_at = ?,
         needs_review_sync = 1 WHERE id = ?`,
      [nextLevel, nextReviewDate, quality, reviewedAt, card.id],
    );
    await db.runAsync('INSERT INTO leitner_written_grades VALUES (?, ?)', [card.id, reviewedAt]);
    return changes > 0;
  });
}

/** Tells how many cards were changed: none means that the card was deleted meanwhile. */
export const updateLeitnerWordSyncState = (
  db: Db,
  id: string,
  { isSynced, wordId }: { isSynced: number; wordId?: string },
): Promise<number> =>
  write(db, 'UPDATE leitner_words SET is_synced = ?, word_id = COALESCE(?, word_id) WHERE id = ?', [
    isSynced,
    wordId ?? null,
    id,
  ]);

/** The backend has this grade now; one given since goes on waiting. */
export async function markLeitnerReviewSynced(db: Db, id: string, reviewedAt: string | null): Promise<void> {
  await runSerializedWrite(() =>
    inTransaction(db, async () => {
      await db.runAsync('DELETE FROM leitner_earlier_grades WHERE card_id = ? AND reviewed_at IS ?', [id, reviewedAt]);
      await db.runAsync('UPDATE leitner_words SET needs_review_sync = 0 WHERE id = ? AND last_reviewed_at IS ?', [
        id,
        reviewedAt,
      ]);
    }),
  );
}

/** They go on waiting, in case that the next merge brings the word's new card, but nobody has to wait for them. */
export const markGradesRefused = (db: Db, id: string) =>
  write(db, 'UPDATE leitner_words SET needs_review_sync = 2 WHERE id = ? AND needs_review_sync = 1', [id]);

/** Changes what is given; a word that is blank changes nothing at all. */
export async function updateLeitnerWordLocal(
  db: Db,
  id: string,
  changes: { word?: string; translation?: string; wordType?: string },
): Promise<void> {
  const word = changes.word?.trim();
  if (word === '') return;
  const values: [column: keyof LeitnerWordRow, value: string | undefined][] = [
    ['word', word],
    ['normalized_word', word && normalizeWordKey(word)],
    ['translation', changes.translation?.trim()],
    ['word_type', changes.wordType],
  ];
  const given = values.filter((entry): entry is [keyof LeitnerWordRow, string] => entry[1] !== undefined);
  if (given.length === 0) return;
  await write(db, `UPDATE leitner_words SET ${given.map(([column]) => `${column} = ?`).join(', ')} WHERE id = ?`, [
    ...given.map(([, value]) => value),
    id,
  ]);
}

/** Fills in a part of speech that was missing. */
export async function updateLeitnerWordPosLocal(db: Db, id: string, pos: string): Promise<void> {
  if (pos.trim() === '') return;
  await write(db, 'UPDATE leitner_words SET pos = ? WHERE id = ? AND pos IS NULL', [pos.trim(), id]);
}

/** Gives the card as it stood, for a change of mind. The deletion is remembered until the backend has answered it. */
export const deleteLeitnerWordLocal = (db: Db, id: string): Promise<LeitnerWordRow | null> =>
  runSerializedWrite(() =>
    inTransaction(db, async () => {
      const row = await db.getFirstAsync<LeitnerWordRow>('DELETE FROM leitner_words WHERE id = ? RETURNING *', [id]);
      // Before its upload is answered, the backend knows a card by the id that the device gave it.
      const serverId = row?.word_id?.trim();
      const deletedAt = serverId ? new Date().toISOString() : null;
      if (row) await db.runAsync(REMEMBER_DELETION, [serverId || row.id, row.normalized_word, deletedAt]);
      return row;
    }),
  );

const REMEMBER_DELETION =
  'INSERT OR IGNORE INTO leitner_deleted_cards (remote_id, word_key, deleted_at) VALUES (?, ?, ?)';
const FORGET_DELETION = 'DELETE FROM leitner_deleted_cards WHERE remote_id = ?';

export const forgetDeletion = (db: Db, remoteId: string) => write(db, FORGET_DELETION, [remoteId]);

/** Puts a card back that the backend refused to delete. */
export const reinsertLeitnerRow = (db: Db, row: LeitnerWordRow): Promise<void> =>
  runSerializedWrite(() =>
    inTransaction(db, async () => {
      await db.runAsync(INSERT, valuesOf(row));
      await db.runAsync(FORGET_DELETION, [row.word_id?.trim() || row.id]);
    }),
  );

/**
 * Makes one card of one that has waited for its learner and the one that its word has got here meanwhile, which makes
 * room. What the backend does not have yet comes first, and no grade that waits for its upload is lost. The caller holds
 * the queue, and writes the card.
 */
export async function joinWithNewerCard(db: Db, card: LeitnerWordRow): Promise<LeitnerWordRow> {
  const newer = await db.getFirstAsync<LeitnerWordRow>(
    `DELETE FROM leitner_words
     WHERE id = (SELECT id FROM leitner_words WHERE id = ? OR normalized_word = ? ORDER BY id = ? DESC) RETURNING *`,
    [card.id, card.normalized_word, card.id],
  );
  if (!newer) return card;
  await db.runAsync('UPDATE leitner_earlier_grades SET card_id = ? WHERE card_id = ?', [newer.id, card.id]);
  const isNewerGraded = newer.needs_review_sync > 0;
  if (isNewerGraded && card.needs_review_sync > 0) {
    const { last_review_quality: quality, last_reviewed_at: at } = card;
    await db.runAsync('INSERT INTO leitner_earlier_grades VALUES (?, ?, ?)', [newer.id, quality, at]);
  }
  const { level, next_review_date, last_review_quality, last_reviewed_at, needs_review_sync } =
    isNewerGraded || card.needs_review_sync === 0 ? newer : card;
  // One newer card can have its id, and another its word.
  return joinWithNewerCard(db, {
    ...(card.is_synced < newer.is_synced ? card : newer),
    id: newer.id,
    word_id: newer.word_id ?? card.word_id,
    ...{ level, next_review_date, last_review_quality, last_reviewed_at, needs_review_sync },
  });
}

/** The backend has named a card that was deleted here while it was on its way. For the backend it is deleted from now. */
export const nameDeletedCard = (db: Db, cardId: string, serverId: string) =>
  write(db, 'UPDATE OR REPLACE leitner_deleted_cards SET remote_id = ?, deleted_at = ? WHERE remote_id = ?', [
    serverId,
    new Date().toISOString(),
    cardId,
  ]);

const write = (db: Db, sql: string, params: Param[]): Promise<number> =>
  runSerializedWrite(async () => (await db.runAsync(sql, params)).changes);
