/*
 * Looks a word up in the English–Persian and the English–English dictionary and merges the two
 * entries into one answer. The normalized word is turned into candidate forms, and the first row
 * in their order that has a meaning wins. Each dictionary has its own cache beneath that of the
 * merged answers, so lookups in one dictionary and merged lookups share their reads.
 */
import { perfTimeAsync } from '@/core/perf';
import { EN_EN_COLUMNS, EN_FA_COLUMNS, type EnEnRow, type EnFaRow } from '../model/dictionaryRows';
import { buildCandidatePriorityCase, hasText, placeholders } from '../model/headwordSql';
import { toWordCandidates } from '../model/wordCandidates';
import { mergeWordDetails, type EnEnEntry, type EnFaEntry, type WordDetails } from '../model/wordDetails';
import { withEnEnDatabase, withEnFaDatabase } from './dictionaryDatabases';
import { logDictionaryDebug, logDictionaryLookupFailure } from './dictionaryLog';
import { enEnLookups, enFaLookups, wordDetails, type DetailsAnswer } from './lookupCaches';
import { normalizeWord } from './normalizeWord';

/** What both dictionaries know of a word in any of its forms, null when neither knows it. Never fails. */
export const lookupWordDetails = async (word: string): Promise<WordDetails | null> =>
  (await answerWordDetails(word).catch(() => null))?.details ?? null;

/** The same with the truth about a failed read, for callers that keep the answer. The failure is logged here. */
export async function answerWordDetails(word: string): Promise<DetailsAnswer> {
  const normalized = normalizeWord(word);
  // Blank input is a whole answer, because no later read could add to it.
  if (!normalized) return { details: null, isWhole: true };
  try {
    // Calls for the same word share one promise even while it is pending, so the timing covers
    // only lookups that the cache could not answer.
    return await wordDetails.run(normalized, () => perfTimeAsync('dict_lookup', () => lookUpInBoth(normalized)));
  } catch (error) {
    logDictionaryLookupFailure('lookupWordDetails', error, { word });
    throw error;
  }
}

export const lookupWordEnFa = (word: string): Promise<EnFaEntry | null> =>
  lookUpSafely('lookupWordEnFa', word, lookupEnFaCached);

export const lookupWordEnEn = (word: string): Promise<EnEnEntry | null> =>
  lookUpSafely('lookupWordEnEn', word, lookupEnEnCached);

/**
 * To the caller a failure looks the same as an unknown word: both give null, and only the log
 * tells them apart.
 */
async function lookUpSafely<T>(operation: string, word: string, lookUp: (normalized: string) => Promise<T | null>) {
  const normalized = normalizeWord(word);
  if (!normalized) return null;
  try {
    return await lookUp(normalized);
  } catch (error) {
    logDictionaryLookupFailure(operation, error, { word });
    return null;
  }
}

const lookupEnFaCached = (normalized: string) => enFaLookups.run(normalized, () => lookupWordEnFaUncached(normalized));

const lookupEnEnCached = (normalized: string) => enEnLookups.run(normalized, () => lookupWordEnEnUncached(normalized));

async function lookUpInBoth(normalized: string): Promise<DetailsAnswer> {
  let isWhole = true;
  // Only the English lookup has a `catch`. Its failure leaves the Persian entry usable but sets
  // `isWhole` to false, so the merged answer is not cached and the next call reads again. A
  // failure of the Persian lookup rejects the whole answer. An English null that comes without an
  // error leaves `isWhole` true.
  const [enFa, enEn] = await Promise.all([
    lookupEnFaCached(normalized),
    lookupEnEnCached(normalized).catch(() => {
      isWhole = false;
      return null;
    }),
  ]);
  return { details: mergeWordDetails(normalized, enEn, enFa), isWhole };
}

const lookupWordEnFaUncached = (normalized: string): Promise<EnFaEntry | null> =>
  withEnFaDatabase(async (db) => {
    // The candidates are bound twice, once for `IN` and once for the `CASE` that ranks them. For
    // "running", a row "running" with a blank meaning is passed over and the row "run" answers.
    // Among rows of the same headword the lowest `id` wins.
    const candidates = toWordCandidates(normalized);
    const row = await db.getFirstAsync<EnFaRow>(
      `SELECT ${EN_FA_COLUMNS} FROM dictionary
       WHERE en_word IN (${placeholders(candidates)}) AND ${hasText('fa_translation')}
       ORDER BY ${buildCandidatePriorityCase('en_word', candidates)}, id LIMIT 1`,
      [...candidates, ...candidates],
    );
    const faTranslation = row?.fa_translation?.trim();
    if (!row || !faTranslation) return null;
    return {
      enWord: row.en_word?.trim() || normalized,
      faTranslation,
      pos: row.pos?.trim() ?? null,
      phonetic: row.phonetic?.trim() ?? null,
      definition: null,
    };
  });

const lookupWordEnEnUncached = (normalized: string): Promise<EnEnEntry | null> =>
  withEnEnDatabase(async (db) => {
    const candidates = toWordCandidates(normalized);
    const row = await db.getFirstAsync<EnEnRow>(
      `SELECT ${EN_EN_COLUMNS} FROM dictionary
       WHERE word IN (${placeholders(candidates)}) AND ${hasText('definition')}
       ORDER BY ${buildCandidatePriorityCase('word', candidates)}, id LIMIT 1`,
      [...candidates, ...candidates],
    );
    const enDefinition = row?.definition?.trim();
    if (!row || !enDefinition) {
      const dictKey = row?.word ?? null;
      logDictionaryDebug('lookup_en_en_miss', { table: 'dictionary', normalized, hasRow: row !== null, dictKey });
      return null;
    }
    // `||` replaces an empty headword with the normalized word, whereas `??` lets an empty `pos`
    // through as an empty string and turns only a missing one into null.
    return {
      enWord: row.word?.trim() || normalized,
      pos: row.pos?.trim() ?? null,
      phonetic: row.phonetic?.trim() ?? null,
      enDefinition,
      example: row.example?.trim() ?? null,
    };
  });
