/*
 * Collects example sentences for a single word from the English–English dictionary and caches the
 * list by word and count. Rows whose headword is a form of the word are read first, and rows that
 * merely mention it fill up what is still missing. Both steps feed one map, whose insertion order
 * keeps the two groups apart until the end.
 */
import type { Db } from '@/platform/databaseTypes';
import {
  exampleContainsWord,
  isReadableExample,
  sortExamplesByLength,
  splitExampleField,
} from '../model/exampleSentences';
import { buildCandidatePriorityCase, contains, hasText, placeholders } from '../model/headwordSql';
import { toWordCandidates } from '../model/wordCandidates';
import { withEnEnDatabase } from './dictionaryDatabases';
import { logDictionaryLookupFailure } from './dictionaryLog';
import { exampleLists } from './lookupCaches';
import { normalizeWord } from './normalizeWord';

const DEFAULT_LIMIT = 12;
const MAX_LIMIT = 25;

interface Options {
  limit?: number;
}

/** Short English sentences with the word, the best first; none for a phrase. Never fails. */
export const lookupDictionaryExampleSentences = (word: string, options?: Options): Promise<string[]> =>
  readExampleSentences(word, options).catch(() => []);

/** The same, but a failed read fails, for callers that keep the answer. The failure is logged here. */
export async function readExampleSentences(word: string, { limit = DEFAULT_LIMIT }: Options = {}): Promise<string[]> {
  const headword = normalizeWord(word);
  if (!headword || headword.includes(' ')) return [];
  // A limit of 0 becomes 1 and one of 100 becomes 25. The cache key uses the clamped number, so
  // limits of 25 and 100 share one list.
  const count = Math.min(Math.max(limit, 1), MAX_LIMIT);
  try {
    return await exampleLists.run(`${headword}|${count}`, async () => {
      const found = await withEnEnDatabase((db) => findSentences(db, headword, count));
      return found ?? [];
    });
  } catch (error) {
    logDictionaryLookupFailure('lookupDictionaryExampleSentencesUncached', error, { headword });
    throw error;
  }
}

interface ExampleRow {
  example: string;
}

async function findSentences(db: Db, headword: string, count: number): Promise<string[]> {
  const candidates = toWordCandidates(headword);
  const taken = new Map<string, string>();
  // The lower-cased line is the key, so "We run home." and "we run home." count once, in the
  // spelling that came first.
  const takeField = (field: string) => {
    for (const line of splitExampleField(field)) {
      const key = line.toLowerCase();
      if (isReadableExample(line) && !taken.has(key)) taken.set(key, line);
    }
  };

  const ownEntries = await db.getAllAsync<ExampleRow>(
    `SELECT example FROM dictionary WHERE word IN (${placeholders(candidates)}) AND ${hasText('example')}
     ORDER BY ${buildCandidatePriorityCase('word', candidates)}, id LIMIT ?`,
    [...candidates, ...candidates, 2 * count],
  );
  // The count is checked before a field, not before each of its lines, so one field may overshoot
  // it. The last `slice` cuts the surplus.
  for (const { example } of ownEntries) if (taken.size < count) takeField(example);
  const ownCount = taken.size;

  for (const candidate of candidates) {
    if (taken.size >= count) break;
    const mention = contains('example', candidate);
    const rows = await db.getAllAsync<ExampleRow>(
      `SELECT example FROM dictionary WHERE ${hasText('example')} AND ${mention.sql} LIMIT ?`,
      [...mention.params, 5 * count],
    );
    // The SQL condition looks for the letters anywhere, so "The trunk is old." comes back for
    // "run". `exampleContainsWord` then turns it down.
    for (const { example } of rows)
      if (taken.size < count && candidates.some((word) => exampleContainsWord(example, word))) takeField(example);
  }

  const sentences = [...taken.values()];
  return [...sentences.slice(0, ownCount), ...sortExamplesByLength(sentences.slice(ownCount))].slice(0, count);
}
