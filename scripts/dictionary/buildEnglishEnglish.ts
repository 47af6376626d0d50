/*
 * Joins WordNet, the word list and the app's own senses into rows with their sound, writes them as
 * a database, then reads that finished file back to zip it.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { toEnglishEntries } from './englishEntries';
import { pronounce, readPronunciationLicence } from './pronunciation';
import { readEnglishSenses, readWordList } from './wordList';
import { readWordNet, readWordNetLicence } from './wordNet';
import { writeDictionary } from './writeDictionary';
import { zipOneFile } from './zip';

/** The dictionary that learners download, from the app's own senses and WordNet 3.1, and its archive beside it. */
export function buildEnglishEnglish(target: string): void {
  const entries = toEnglishEntries([...readWordNet()], readWordList(), readEnglishSenses());
  const parts = new Map<string, string[]>();
  for (const { headword, pos } of entries) parts.set(headword, [...(parts.get(headword) ?? []), pos]);
  // The row's own part of speech leads because pronounce speaks a word as the first one; the
  // others follow since it tells noun from verb only where both are given.
  const rows = entries.map(({ headword, pos, definition, example }) => [
    headword,
    pos,
    pronounce(headword, [pos, ...(parts.get(headword) ?? [])]),
    definition,
    example,
  ]);
  const licences = [readWordNetLicence(), readPronunciationLicence()];
  writeDictionary(target, ['word', 'pos', 'phonetic', 'definition', 'example'], rows, licences);
  writeFileSync(`${target}.zip`, zipOneFile(basename(target), readFileSync(target)));
}
