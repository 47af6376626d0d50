/*
 * Suggests headwords from both dictionaries for what has been typed so far. The two are searched
 * at the same time and their rows merged and cut to the count. A failure of the Persian search
 * empties the answer, while one of the English search only costs that dictionary's rows.
 */
import type { Db } from '@/platform/databaseTypes';
import { EN_EN_COLUMNS, EN_FA_COLUMNS, type EnEnRow, type EnFaRow } from '../model/dictionaryRows';
import { buildPrefixWhere, contains, type Condition } from '../model/headwordSql';
import { mergeSuggestions, type DictionarySuggestion } from '../model/suggestions';
import { withEnEnDatabase, withEnFaDatabase } from './dictionaryDatabases';
import { logDictionaryLookupFailure } from './dictionaryLog';
import { normalizeWord } from './normalizeWord';

const DEFAULT_LIMIT = 12;
const MAX_LIMIT = 30;

/** The headwords that begin with the query, then those that hold it. Never fails. */
export async function searchDictionarySuggestions(
  text: string,
  { limit = DEFAULT_LIMIT }: { limit?: number } = {},
): Promise<DictionarySuggestion[]> {
  const query = normalizeWord(text);
  if (!query) return [];
  const count = Math.min(Math.max(limit, 1), MAX_LIMIT);
  const logFailure = (error: unknown) => logDictionaryLookupFailure('searchDictionarySuggestions', error, { query });
  try {
    const [enFaRows, enEnRows] = await Promise.all([
      withEnFaDatabase((db) => findHeadwords<EnFaRow>(db, 'en_word', EN_FA_COLUMNS, query, count)),
      // The dictionary that ships with the app answers also when the downloaded one is damaged.
      withEnEnDatabase((db) => findHeadwords<EnEnRow>(db, 'word', EN_EN_COLUMNS, query, 2 * count)).catch(logFailure),
    ]);
    // After a failed English search `enEnRows` is undefined, because `logFailure` returns nothing.
    return mergeSuggestions(enEnRows ?? [], enFaRows, count);
  } catch (error) {
    logFailure(error);
    return [];
  }
}

async function findHeadwords<Row>(db: Db, headword: string, columns: string, query: string, limit: number) {
  // The parameters must follow the order of the question marks: condition, ordering, limit.
  const select = ({ sql, params }: Condition, order: string, orderParams: string[]) =>
    db.getAllAsync<Row>(`SELECT ${columns} FROM dictionary WHERE ${sql} ORDER BY ${order}, id LIMIT ?`, [
      ...params,
      ...orderParams,
      limit,
    ]);
  // The comparison is 1 for the exact headword and 0 otherwise, so "run" precedes "runt"; after
  // that the shorter headword wins.
  const beginning = await select(buildPrefixWhere(headword, query), `${headword} = ? DESC, LENGTH(${headword})`, [
    query,
  ]);
  if (beginning.length >= limit) return beginning;
  // This search also matches headwords that begin with the query, so rows can come twice.
  // `mergeSuggestions` has to reduce them to one suggestion per word.
  return [...beginning, ...(await select(contains(headword, query), `LENGTH(${headword})`, []))];
}
