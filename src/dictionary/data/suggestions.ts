import { isPersianScript } from '@/core/text/script';
import type { Db } from '@/platform/databaseTypes';
import { EN_EN_COLUMNS, EN_FA_COLUMNS, type EnEnRow, type EnFaRow } from '../model/dictionaryRows';
import { buildPrefixWhere, contains, type Condition } from '../model/headwordSql';
import { mergeSuggestions, type DictionarySuggestion } from '../model/suggestions';
import { withEnEnDatabase, withEnFaDatabase } from './dictionaryDatabases';
import { logDictionaryLookupFailure } from './dictionaryLog';
import { normalizeWord } from './normalizeWord';

const DEFAULT_LIMIT = 12;
const MAX_LIMIT = 30;

/** The headwords that begin with the query, then those that hold it; for a Persian query those that mean it. Never fails. */
export async function searchDictionarySuggestions(
  text: string,
  { limit = DEFAULT_LIMIT }: { limit?: number } = {},
): Promise<DictionarySuggestion[]> {
  const query = normalizeWord(text);
  if (!query) return [];
  const count = Math.min(Math.max(limit, 1), MAX_LIMIT);
  const logFailure = (error: unknown) => logDictionaryLookupFailure('searchDictionarySuggestions', error, { query });
  try {
    if (isPersianScript(query)) {
      return mergeSuggestions([], await withEnFaDatabase((db) => findByMeaning(db, query, count)), count);
    }
    const [enFaRows, enEnRows] = await Promise.all([
      withEnFaDatabase((db) => findHeadwords<EnFaRow>(db, 'en_word', EN_FA_COLUMNS, query, count)),
      // The dictionary that ships with the app answers also when the downloaded one is damaged.
      withEnEnDatabase((db) => findHeadwords<EnEnRow>(db, 'word', EN_EN_COLUMNS, query, 2 * count)).catch(logFailure),
    ]);
    return mergeSuggestions(enEnRows ?? [], enFaRows, count);
  } catch (error) {
    logFailure(error);
    return [];
  }
}

async function findHeadwords<Row>(db: Db, headword: string, columns: string, query: string, limit: number) {
  const select = ({ sql, params }: Condition, order: string, orderParams: string[]) =>
    db.getAllAsync<Row>(`SELECT ${columns} FROM dictionary WHERE ${sql} ORDER BY ${order}, id LIMIT ?`, [
      ...params,
      ...orderParams,
      limit,
    ]);
  const beginning = await select(buildPrefixWhere(headword, query), `${headword} = ? DESC, LENGTH(${headword})`, [
    query,
  ]);
  if (beginning.length >= limit) return beginning;
  return [...beginning, ...(await select(contains(headword, query), `LENGTH(${headword})`, []))];
}

/** Meanings without half-spaces, and with "|" around each, so that a whole meaning can be told from a part of one. */
const PLAIN_MEANING = "replace(fa_translation, char(0x200c), '')";
const MEANINGS = `'|' || replace(replace(replace(${PLAIN_MEANING}, '، ', '|'), '؛ ', '|'), ' (', '|') || '|'`;

/** Words that first of all mean this, those that also do, those with a meaning that begins so; each the commonest first. */
function findByMeaning(db: Db, query: string, limit: number): Promise<EnFaRow[]> {
  // Arabic keyboards write two letters of their own.
  const meaning = query.replaceAll('ي', 'ی').replaceAll('ك', 'ک').replaceAll('\u200c', '');
  return db.getAllAsync<EnFaRow>(
    `SELECT ${EN_FA_COLUMNS} FROM dictionary WHERE instr(${PLAIN_MEANING}, ?) > 0
     ORDER BY CASE instr(${MEANINGS}, ?) WHEN 1 THEN 0 WHEN 0 THEN 2 ELSE 1 END, instr(${MEANINGS}, ?) = 0, id LIMIT ?`,
    [meaning, `|${meaning}|`, `|${meaning}`, limit],
  );
}
