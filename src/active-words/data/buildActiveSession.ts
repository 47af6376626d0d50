import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { normalizeWordKey } from '@/core/text/wordKey';
import type { Db } from '@/platform/databaseTypes';
import { toSessionWord, type ActiveSessionWord, type PracticeCard } from '../model/activeWord';
import { ACTIVE_SESSION_SIZE, ACTIVE_STAGE_DONE } from '../model/practiceRules';
import { NEVER_PRACTISED, PRACTISABLE } from './overview';

const CARD_COLUMNS = 'id, word, translation, context_sentence, video_id, start_time, end_time, hls_url';
/** Some candidates are the same word. */
const CANDIDATES_PER_PLACE = 3;

interface PractisedRow {
  word: string;
  leitner_id: string | null;
  stage: number;
  attempts: number;
}

/** The words of one session: what is due, then words that were never practised. */
export function buildActiveSession(db: Db, size = ACTIVE_SESSION_SIZE): Promise<ActiveSessionWord[]> {
  const now = new Date().toISOString();
  return runSerializedDbAccess(async () => {
    const session = new Map<string, ActiveSessionWord>();
    const add = (word: ActiveSessionWord) => {
      if (word.wordKey !== '' && !session.has(word.wordKey)) session.set(word.wordKey, word);
    };
    for (const row of await getDueRows(db, now)) {
      if (session.size >= size) break;
      const card = await findCard(db, row);
      if (card) add(toSessionWord(card, row));
    }
    if (session.size < size) {
      for (const card of await getFreshCards(db, size * CANDIDATES_PER_PLACE)) {
        if (session.size < size) add(toSessionWord(card));
      }
    }
    return [...session.values()];
  });
}

/** All of them: rows whose flashcard is gone stay due, and must not keep the others out. */
const getDueRows = (db: Db, now: string) =>
  db.getAllAsync<PractisedRow>(
    `SELECT word, leitner_id, stage, attempts FROM active_words
     WHERE next_due <= ? ORDER BY stage >= ?, next_due`,
    [now, ACTIVE_STAGE_DONE],
  );

/** The flashcard of a practised word: by its id, as its text may have changed, or by its text. */
export const findCard = (db: Db, { word, leitner_id }: Pick<PractisedRow, 'word' | 'leitner_id'>) =>
  db.getFirstAsync<PracticeCard>(
    `SELECT ${CARD_COLUMNS} FROM leitner_words WHERE id = ? OR normalized_word = ?
     ORDER BY COALESCE(context_sentence, '') = '' LIMIT 1`,
    [leitner_id ?? '', normalizeWordKey(word)],
  );

const getFreshCards = (db: Db, limit: number) =>
  db.getAllAsync<PracticeCard>(
    `SELECT ${CARD_COLUMNS} FROM leitner_words WHERE ${PRACTISABLE} AND ${NEVER_PRACTISED}
     ORDER BY TRIM(COALESCE(context_sentence, ''), ' ' || CHAR(9, 10, 13)) = '', last_reviewed_at DESC LIMIT ?`,
    [limit],
  );

/** Words that were practised lately, to be used beside the one that is asked for. */
export async function getActiveCompanionWords(db: Db, excludedKeys: string[], count = 1): Promise<string[]> {
  const rows = await runSerializedDbAccess(() =>
    db.getAllAsync<{ word: string; word_key: string }>(
      'SELECT word, word_key FROM active_words WHERE stage >= 1 ORDER BY updated_at DESC LIMIT ?',
      [count + excludedKeys.length + 2],
    ),
  );
  return rows
    .filter(({ word_key }) => !excludedKeys.includes(word_key))
    .slice(0, count)
    .map(({ word }) => word);
}
