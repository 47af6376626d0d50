/*
 * Puts both dictionaries in place, opens its own connection to each, and returns the workloads as
 * functions that resolve when their work is done. The bare ones send SQL straight to these
 * connections, while the others go through the lookup and search functions with their caches. Both
 * files must be ready before they are opened, hence the order of the first steps.
 */
import { openDictionaryFile } from '@/platform/dictionaryFiles';
import { EN_EN_COLUMNS, EN_FA_COLUMNS } from '../model/dictionaryRows';
import { buildCandidatePriorityCase, buildPrefixWhere, placeholders } from '../model/headwordSql';
import { toWordCandidates } from '../model/wordCandidates';
import { EN_FA_DB_NAME, ensureDictionaryReady } from './dictionaryDatabases';
import { downloadEnglishDictionary } from './downloadEnglishDictionary';
import { ENGLISH_DICT_DB_NAME, getEnglishDictSqliteDirUri } from './englishDictionaryFile';
import { lookupWordDetails } from './lookupWord';
import { clearEnEnLookupCaches, clearEnFaLookupCaches } from './lookupCaches';
import { searchDictionarySuggestions } from './suggestions';

/**
 * Forms such as "stopped" and "cities" have to be traced back to a headword, so these lookups
 * exercise the candidate forms.
 */
const INFLECTED = 'stopped cities running boxes carried cats making glasses tried walking'.split(' ');
const LINE = "I told you the old kettle never boils twice, didn't".split(' ');
const BEGINNINGS = ['ca', 'st', 'wh', 'be', 'ru'];

/**
 * What `npm run bench` measures, in Node and in a browser alike: the engine against the bare statements on the same
 * two files. No screen imports this.
 */
export async function openForMeasuring(
  installEnglishDictionary: (folder: string) => Promise<void> = downloadEnglishDictionary,
) {
  const folder = getEnglishDictSqliteDirUri();
  await ensureDictionaryReady();
  await installEnglishDictionary(folder);
  // The limits match what `searchDictionarySuggestions` asks for at a limit of 24: 24 Persian rows
  // and twice as many English ones.
  const files = [
    {
      db: await openDictionaryFile(folder, EN_FA_DB_NAME),
      headword: 'en_word',
      columns: EN_FA_COLUMNS,
      limit: 24,
    },
    {
      db: await openDictionaryFile(folder, ENGLISH_DICT_DB_NAME),
      headword: 'word',
      columns: EN_EN_COLUMNS,
      limit: 48,
    },
  ];

  // Leaves out the caches, the merging and the condition that a row must have a meaning.
  const bareLookup = (word: string) => {
    const candidates = toWordCandidates(word);
    return Promise.all(
      files.map(({ db, headword, columns }) =>
        db.getFirstAsync(
          `SELECT ${columns} FROM dictionary WHERE ${headword} IN (${placeholders(candidates)})
           ORDER BY ${buildCandidatePriorityCase(headword, candidates)}, id LIMIT 1`,
          [...candidates, ...candidates],
        ),
      ),
    );
  };
  // Searches beginnings only. The engine adds a second search within headwords when the first
  // brings too few rows, so the two can differ in the number of statements.
  const bareSuggestions = (query: string) =>
    Promise.all(
      files.map(({ db, headword, columns, limit }) => {
        const { sql, params } = buildPrefixWhere(headword, query);
        return db.getAllAsync(
          `SELECT ${columns} FROM dictionary WHERE ${sql} ORDER BY ${headword} = ? DESC, LENGTH(${headword}) LIMIT ?`,
          [...params, query, limit],
        );
      }),
    );
  // Clearing the merged answers alone would not do, since the caches of the single dictionaries
  // would still answer.
  const forget = () => {
    clearEnFaLookupCaches();
    clearEnEnLookupCaches();
  };

  return {
    bareLookups: () => inTurn(INFLECTED, bareLookup),
    lookups: () => {
      forget();
      return inTurn(INFLECTED, lookupWordDetails);
    },
    // Measures the caches only if `lookups` has run before; otherwise this reads the files too.
    repeatedLookups: () => inTurn(INFLECTED, lookupWordDetails),
    bareSuggestions: () => inTurn(BEGINNINGS, bareSuggestions),
    // Nothing is forgotten first, because the search keeps no results.
    suggestions: () => inTurn(BEGINNINGS, (query) => searchDictionarySuggestions(query, { limit: 24 })),
    /** As the player does it: all words of a line at once, none of them looked up before. */
    line: () => {
      forget();
      return Promise.all(LINE.map(lookupWordDetails));
    },
  };
}

/**
 * Follows the keys of the returned object, so a new measurement is added there alone.
 */
export type Measured = keyof Awaited<ReturnType<typeof openForMeasuring>>;

/**
 * Each call waits for the one before, so no two words overlap in a measurement.
 */
async function inTurn(words: string[], look: (word: string) => Promise<unknown>): Promise<void> {
  for (const word of words) await look(word);
}
