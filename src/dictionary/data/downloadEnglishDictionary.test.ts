/*
 * Takes the download of the English–English dictionary through its good and bad endings, with
 * faked files, network and extractor. The map `downloads` says what an address answers, and
 * `requestedDownloads` records what was asked for. One small database is built once and served
 * zipped, plain, cut short or under a wrong name. The outcome is read from the store and by a
 * lookup, since a failed download resolves and leaves its message in the store.
 */
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath, pathToFileURL } from 'node:url';
import {
  createFolder,
  documents,
  downloads,
  forgetFiles,
  getDocumentsFolder,
  requestedDownloads,
  writeFile,
} from '@/platform/fakes/files';
import { extractor } from '@/platform/fakes/zip';
import { installedPath, installEnglishDictionary, writeEnglishDictionary } from '@tests/dictionaries';
import { TestBackend } from '../../../backend/testing';
import { zipOneFile } from '../../../scripts/dictionary/zip';
import { closeDictionaryDatabases, refreshEnglishDictionaryStatus } from './dictionaryDatabases';
import { useDictionaryStore } from './dictionaryStore';
import { downloadEnglishDictionary } from './downloadEnglishDictionary';
import { ENGLISH_DICT_DIRECT_DB_URL, ENGLISH_DICT_ZIP_URL } from './englishDictionaryFile';
import { lookupWordEnEn } from './lookupWord';

const status = useDictionaryStore.getState;
const workFolder = () => fileURLToPath(`${getDocumentsFolder()}english-dict-download`);
let database: Buffer;

beforeAll(() => {
  const path = installedPath('served.db');
  writeEnglishDictionary(path, [{ word: 'cat', definition: 'a small animal' }]);
  database = readFileSync(path);
});

beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  installEnglishDictionary([]);
  // Both belong to the fake and would carry over from one test to the next.
  downloads.clear();
  requestedDownloads.length = 0;
});

afterEach(async () => {
  extractor.isBuiltIn = true;
  // Given back before the closing, which looks for the English file again through
  // `refreshEnglishDictionaryStatus`.
  documents.areAvailable = true;
  await closeDictionaryDatabases();
});

afterAll(forgetFiles);

test('two taps fetch the archive once, and its dictionary answers at once', async () => {
  // The database lies in a subfolder and ends in capitals; neither may keep it from being found.
  downloads.set(ENGLISH_DICT_ZIP_URL, { body: zipOneFile('inner/Words.DB', database) });
  const progress: number[] = [];
  const stop = useDictionaryStore.subscribe(({ englishDictProgress }) => {
    // The store reports each write, also those of the refresh below. This drops repeated values
    // and keeps the listener from calling itself without end, which is why the value is pushed
    // before the refresh.
    if (progress.at(-1) === englishDictProgress) return;
    progress.push(englishDictProgress);
    // The refresh must spare the work folder, as `englishDictDownloading` is set.
    refreshEnglishDictionaryStatus(); // another screen opens meanwhile
  });
  // Asked while there is no dictionary, so that an absence wrongly remembered would show in the
  // lookup after the download.
  expect(await lookupWordEnEn('cat')).toBeNull();
  await Promise.all([downloadEnglishDictionary(), downloadEnglishDictionary()]);
  stop();

  expect(requestedDownloads).toEqual([ENGLISH_DICT_ZIP_URL]);
  // Equal to its own sorted copy, so the progress never went back.
  expect(progress).toEqual([...progress].sort((a, b) => a - b));
  expect(status()).toMatchObject({ englishDictReady: true, englishDictDownloading: false, englishDictProgress: 1 });
  expect(await lookupWordEnEn('cats')).toMatchObject({ enDefinition: 'a small animal' });
  expect(existsSync(workFolder())).toBe(false);
});

test('the next start clears away what a download has left that the app’s end cut off', () => {
  createFolder(pathToFileURL(workFolder()).href);
  writeFile(pathToFileURL(`${workFolder()}/english_dict.zip`).href, 'half a dictionary');
  refreshEnglishDictionaryStatus();
  // The refresh calls `deleteFile` before it returns, so the folder is gone without any waiting
  // here.
  expect(existsSync(workFolder())).toBe(false);
});

test('both files lie among the uploads, where the development backend has them, too', async () => {
  const backend = new TestBackend();
  await backend.start();
  // Only the path of each address is used, so the requests go to the backend started above.
  const paths = [ENGLISH_DICT_ZIP_URL, ENGLISH_DICT_DIRECT_DB_URL].map((address) => new URL(address).pathname);
  const answers = await Promise.all(paths.map((path) => fetch(backend.address + path, { method: 'HEAD' })));
  await backend.dispose();
  // The endings give `words_en_en.db.zip` for the archive, then `words_en_en.db` for the plain
  // file.
  expect(paths).toEqual(['.zip', ''].map((ending) => `/noka-production-uploads/words_en_en.db${ending}`));
  expect(answers.map(({ status }) => status)).toEqual([200, 200]);
});

test('without the extractor the plain file is fetched', async () => {
  extractor.isBuiltIn = false;
  // The archive has no entry here, so the lookup below can succeed only by way of the plain file.
  downloads.set(ENGLISH_DICT_DIRECT_DB_URL, { body: database, hidesSize: true });
  await downloadEnglishDictionary();
  expect(await lookupWordEnEn('cat')).not.toBeNull();
});

// A row holds the message expected in the store and what the archive's address answers. The
// answers are functions because the table is built before `beforeAll` has filled `database`.
test.each([
  ['English dictionary zip download failed.', () => ({ status: 404 })],
  ['Network request failed', () => ({ body: database, error: new Error('Network request failed') })],
  ['The archive is damaged or incomplete.', () => ({ body: zipOneFile('words.db', database).subarray(0, 300) })],
  ['The archive names unsafe places.', () => ({ body: zipOneFile('../words.db', database) })],
  ['No .db file found in downloaded archive.', () => ({ body: zipOneFile('readme.txt', database) })],
  ['SQLITE_NOTADB: file is not a database', () => ({ body: zipOneFile('words.db', Buffer.from('<html>')) })],
  ['FileSystem document directory is unavailable.', () => ({})],
])('"%s" is told and leaves the dictionary in use as it was', async (message, answer) => {
  // The served database defines the same word as 'a small animal', so the definition tells which
  // of the two is in use.
  installEnglishDictionary([{ word: 'cat', definition: 'the one in use' }]);
  downloads.set(ENGLISH_DICT_ZIP_URL, answer());
  // Only the last row, known by the start of its message, goes without a documents folder.
  documents.areAvailable = !message.startsWith('FileSystem');
  await downloadEnglishDictionary();
  expect(status()).toMatchObject({ englishDictReady: true, englishDictDownloading: false, englishDictError: message });
  expect(await lookupWordEnEn('cat')).toMatchObject({ enDefinition: 'the one in use' });
});
