import { readFileSync, writeFileSync } from 'node:fs';
import { basename } from 'node:path';
import { toEnglishEntries } from './englishEntries';
import { pronounce, readPronunciationLicence } from './pronunciation';
import { readWordList } from './wordList';
import { readWordNet, readWordNetLicence } from './wordNet';
import { writeDictionary } from './writeDictionary';
import { zipOneFile } from './zip';

/** The dictionary that learners download, from WordNet 3.1, and its archive beside it. */
export function buildEnglishEnglish(target: string): void {
  const rows = toEnglishEntries(readWordNet(), readWordList()).map(({ headword, pos, definition, example }) => [
    headword,
    pos,
    pronounce(headword, pos),
    definition,
    example,
  ]);
  const licences = [readWordNetLicence(), readPronunciationLicence()];
  writeDictionary(target, ['word', 'pos', 'phonetic', 'definition', 'example'], rows, licences);
  writeFileSync(`${target}.zip`, zipOneFile(basename(target), readFileSync(target)));
}
