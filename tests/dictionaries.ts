/*
 * Writes small SQLite dictionaries for tests. Both kinds go through write, which builds one table
 * from a list of words and a function that turns a word into a row. Shipping also points the
 * shared file fakes at the new database, resets what they recorded and removes the installed copy,
 * whereas the English dictionary is written straight to its installed place.
 */
import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import Sqlite from 'better-sqlite3';
import { getEnglishDictSqliteDirectory } from '@/dictionary/data/englishDictionaryFile';
import { opened, shipped } from '@/platform/fakes/dictionaryFiles';
import { getDocumentsFolder } from '@/platform/fakes/files';

interface PersianWord {
  word: string;
  fa: string | null;
  pos?: string;
  phonetic?: string;
}

interface EnglishWord {
  word: string;
  definition: string;
  pos?: string;
  phonetic?: string;
  example?: string;
}

/** The dictionary that the app package holds from now on. */
export function shipPersianDictionary(words: PersianWord[]): void {
  shipped.path = join(fileURLToPath(getDocumentsFolder() ?? ''), 'shipped.db');
  shipped.copies = 0;
  // Emptied in place, so that whoever holds this array sees it cleared too.
  opened.names.length = 0;
  removeInstalled('words_en_fa.db');
  write(shipped.path, ['en_word', 'pos', 'phonetic', 'fa_translation'], words, ({ word, pos, phonetic, fa }) => [
    word,
    pos ?? null,
    phonetic ?? null,
    fa,
  ]);
}

/** The English–English dictionary on the device; none without words. */
export function installEnglishDictionary(words: EnglishWord[]): void {
  removeInstalled('words_en_en.db');
  if (words.length > 0) writeEnglishDictionary(installedPath('words_en_en.db'), words);
}

export const writeEnglishDictionary = (path: string, words: EnglishWord[]) =>
  write(path, ['word', 'pos', 'phonetic', 'definition', 'example'], words, ({ word, pos, phonetic, ...rest }) => [
    word,
    pos ?? null,
    phonetic ?? null,
    rest.definition,
    rest.example ?? null,
  ]);

export const installedPath = (name: string) => fileURLToPath(getEnglishDictSqliteDirectory() + name);

const removeInstalled = (name: string) => rmSync(installedPath(name), { force: true });

function write<T>(path: string, columns: string[], words: T[], toRow: (word: T) => (string | null)[]): void {
  // An old file would still have its table, and CREATE TABLE would fail on it.
  rmSync(path, { force: true });
  const db = new Sqlite(path);
  db.exec(`CREATE TABLE dictionary (id INTEGER PRIMARY KEY, ${columns.join(', ')})`);
  // An array in a template joins with commas, so four columns give (?,?,?,?). toRow must return
  // its values in the order of columns.
  const insert = db.prepare(`INSERT INTO dictionary (${columns}) VALUES (${columns.map(() => '?')})`);
  db.transaction(() => words.forEach((word) => insert.run(toRow(word))))();
  db.close();
}
