/*
 * Fills a card file's table with the backend's cards: they are mapped to rows and upserted in one
 * transaction, which is queued as a single job.
 */
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { upsertLeitnerWordsFromRemote } from '@/leitner/data/mergeServerCards';
import { mapFlashcardToLeitnerRow } from '@/leitner/model/serverCard';
import { inTransaction, type Db } from '@/platform/databaseTypes';
import { openCardFile, serverCards } from './cards';

/** Brings all cards of the backend into the table, as the app does. */
export const mergeCards = (db: Db) =>
  runSerializedDbAccess(() =>
    inTransaction(db, () =>
      upsertLeitnerWordsFromRemote(db, serverCards.map(mapFlashcardToLeitnerRow), (_row, error) => {
        // Thrown on, so that a row that fails is not passed over here.
        throw error;
      }),
    ),
  );

export async function openMergedCards() {
  const file = await openCardFile();
  // Awaited, so that the caller gets the file with its cards already in it.
  await mergeCards(file.db);
  return file;
}
