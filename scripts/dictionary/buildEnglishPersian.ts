import { pronounce, readPronunciationLicence } from './pronunciation';
import { readWordList } from './wordList';
import { writeDictionary } from './writeDictionary';

/** The dictionary that ships with the app, from its own word list. */
export function buildEnglishPersian(target: string): void {
  const rows = readWordList().map(({ headword, pos, persian }) => [
    headword,
    pos,
    pronounce(headword, pos.split(', ')),
    persian,
  ]);
  writeDictionary(target, ['en_word', 'pos', 'phonetic', 'fa_translation'], rows, [readPronunciationLicence()]);
}
