/*
 * Makes the cards of a learner with a large collection and opens a temporary database file for
 * them. The cards are built once, when the module loads; each opened file is a new one and is
 * removed at the end.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Sqlite from 'better-sqlite3';
import type { ServerFlashcard } from '@/api/shapes/flashcards';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { wrapSqlite } from '@/platform/fakes/database';
import { atEnd } from './atEnd';

Object.assign(globalThis, { __DEV__: false });

/**
 * Has no common factor with the 7919 that mixes the words, so no word comes twice: card 1 gets
 * number 2919, card 2 gets 838.
 */
const COUNT = 5_000;
/**
 * Cards fall due a hundredth of a day apart: card 0 was due ten days ago, card 1,000 is due now,
 * and card 4,999 in almost forty days.
 */
const DAY_MS = 86_400_000;

/** The cards of a heavy learner, as the backend sends them. */
export const serverCards = Array.from(
  { length: COUNT },
  (_, index): ServerFlashcard => ({
    id: `card-${index}`,
    vocabulary: { word: `word number ${(index * 7919) % COUNT}`, aiBaseTranslation: `معنی ${index}`, pos: 'noun' },
    boxNumber: 1 + (index % 5),
    nextReviewDate: new Date(Date.now() + (index - COUNT / 5) * (DAY_MS / 100)).toISOString(),
    videoId: `film-${index % 40}`,
    videoTimestamp: index % 3_000,
    contextSentence: 'Nobody came in. I sat here alone and nearly gave up.',
    video: { hlsUrl: `films/${index % 40}/index.m3u8`, startTime: index % 3_000, endTime: (index % 3_000) + 4 },
    type: 'word',
  }),
);

/** A database file with the table of the cards: as the app sees it, and bare. */
export async function openCardFile() {
  const folder = mkdtempSync(join(tmpdir(), 'noka-cards-'));
  const raw = new Sqlite(join(folder, 'noka-app.db'));
  raw.pragma('journal_mode = WAL');
  raw.pragma('synchronous = NORMAL');
  // Closed first, then removed together with the files that SQLite keeps beside it.
  atEnd(() => {
    raw.close();
    rmSync(folder, { recursive: true });
  });
  const db = wrapSqlite(raw, () => undefined);
  await initLeitnerSchema(db);
  return { db, raw };
}
