/*
 * Runs the preparation, retry, closing and replacement of the dictionaries on top of faked
 * platform files. The fakes `shipped` and `opened` take injected faults and record copies and
 * openings, while the store shows what a screen would be told. Connections and the preparation
 * live in variables of the tested module, so each test ends by closing the databases; otherwise
 * the next one would find them still open.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { logger } from '@/core/logger';
import * as dictionaryFiles from '@/platform/dictionaryFiles';
import { opened, shipped } from '@/platform/fakes/dictionaryFiles';
import { forgetFiles } from '@/platform/fakes/files';
import {
  installedPath,
  installEnglishDictionary,
  shipPersianDictionary,
  writeEnglishDictionary,
} from '@tests/dictionaries';
import {
  closeDictionaryDatabases,
  ensureDictionaryReady,
  refreshEnglishDictionaryStatus,
  replaceEnglishDictionaryFile,
  retryDictionaryInit,
  scheduleDictionaryInit,
  withEnFaDatabase,
} from './dictionaryDatabases';
import { useDictionaryStore } from './dictionaryStore';
import { lookupWordDetails } from './lookupWord';

const status = useDictionaryStore.getState;

beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  shipPersianDictionary([{ word: 'city', fa: 'شهر' }]);
  installEnglishDictionary([]);
});

afterEach(async () => {
  // The faults are lifted here so that the next test does not inherit them.
  shipped.error = null;
  opened.fault = null;
  await closeDictionaryDatabases();
});

afterAll(forgetFiles);

test('lookups on a first start share one copy and one connection', async () => {
  const lookups = Promise.all([lookupWordDetails('cities'), lookupWordDetails('city')]);
  // One turn of the microtask queue lets the preparation begin, so the copying flag can be seen
  // before the copy ends.
  await Promise.resolve();
  expect(status()).toMatchObject({ isDbCopying: true, isDbReady: false });
  expect((await lookups).map((details) => details?.faTranslation)).toEqual(['شهر', 'شهر']);
  expect(status()).toMatchObject({ isDbCopying: false, isDbReady: true, initError: null });
  expect([shipped.copies, opened.names]).toEqual([1, ['words_en_fa.db']]);
});

test('a copy that failed is told and made anew, a finished one is never overwritten', async () => {
  shipped.error = new Error('No space left on device');
  writeFileSync(installedPath('words_en_fa.db'), ''); // the stump of a copy that was cut off
  // The scheduled run swallows its failure after storing the message; the one awaited next hands
  // it on to its caller.
  scheduleDictionaryInit();
  await expect(ensureDictionaryReady()).rejects.toThrow('No space left');
  expect(status()).toMatchObject({ isDbReady: false, isDbCopying: false, initError: 'No space left on device' });

  shipped.error = null;
  await retryDictionaryInit();
  expect(status()).toMatchObject({ isDbReady: true, initError: null });
  // This retry forgets the finished preparation and runs it again, but the file is already there,
  // so the count of copies stays at 1.
  await retryDictionaryInit();
  expect(shipped.copies).toBe(1);
});

test('a preparation that failed, even at once, is not waited for by the next lookup', async () => {
  // This throws at once instead of giving a rejected promise. `prepareEnFaDatabase` is async and
  // turns it into a rejection all the same, so the failed preparation is forgotten.
  jest.spyOn(dictionaryFiles, 'importDatabaseIfMissing').mockImplementationOnce(() => {
    throw new Error('There is no folder to copy to');
  });
  expect(await lookupWordDetails('city')).toBeNull();
  expect(await lookupWordDetails('city')).toMatchObject({ faTranslation: 'شهر' });
});

test('a lost connection is opened anew once, then the failure is the caller’s', async () => {
  await ensureDictionaryReady();
  // `isRecoverableDatabaseError` knows a lost connection by words of the message, here
  // `prepareAsync` and `has been rejected`.
  const lost = new Error('Call to function prepareAsync has been rejected');
  const read = jest.fn(async () => 'row').mockRejectedValueOnce(lost);
  await expect(withEnFaDatabase(read)).resolves.toBe('row');
  // One opening belongs to the preparation, the other follows the failed read.
  expect(opened.names).toHaveLength(2);

  read.mockRejectedValueOnce(lost).mockRejectedValueOnce(lost);
  await expect(withEnFaDatabase(read)).rejects.toBe(lost);
  read.mockRejectedValueOnce(new Error('anything else'));
  await expect(withEnFaDatabase(read)).rejects.toThrow('anything else');
  // Two calls for the read that recovered, two for the one that failed twice, and one for the
  // error that is not retried.
  expect(read).toHaveBeenCalledTimes(5);
});

test('after sign-out the next access prepares the dictionary again', async () => {
  await lookupWordDetails('city');
  await closeDictionaryDatabases();
  expect(status().isDbReady).toBe(false);
  // Closing has dropped the finished preparation, so this lookup goes through it again and sets
  // the flag.
  expect(await lookupWordDetails('city')).toMatchObject({ faTranslation: 'شهر' });
  expect(status().isDbReady).toBe(true);
});

test('an English dictionary that comes or goes is noticed, an empty file is none', async () => {
  writeFileSync(installedPath('words_en_en.db'), '');
  refreshEnglishDictionaryStatus();
  expect(status().englishDictReady).toBe(false);
  expect(await lookupWordDetails('city')).toMatchObject({ definition: null });

  installEnglishDictionary([{ word: 'city', definition: 'a large town' }]);
  // The refresh sees that the file has come and clears the English caches, so the answer without a
  // definition cannot live on.
  refreshEnglishDictionaryStatus();
  expect(status().englishDictReady).toBe(true);
  expect(await lookupWordDetails('city')).toMatchObject({ definition: 'a large town', faTranslation: 'شهر' });
});

test('only a whole dictionary replaces the one in use', async () => {
  installEnglishDictionary([{ word: 'city', definition: 'a large town' }]);
  const candidate = installedPath('candidate.db');
  const install = jest.fn(async () => undefined);
  const replace = (content: string | Buffer) => {
    writeFileSync(candidate, content);
    return replaceEnglishDictionaryFile(pathToFileURL(candidate).href, install);
  };
  // So many rows make the file larger than 8192 bytes, and the slice below cuts off real content.
  writeEnglishDictionary(
    candidate,
    Array.from({ length: 900 }, (_, index) => ({ word: `word ${index}`, definition: 'a word' })),
  );
  const whole = readFileSync(candidate);

  await expect(replace('')).rejects.toThrow('Downloaded English dictionary file is empty or missing.');
  await expect(replace('<html>Sign in to this network</html>')).rejects.toThrow('not a database');
  // The cut file keeps its header, so SQLite takes it for a database and finds it malformed,
  // unlike the web page above.
  await expect(replace(whole.subarray(0, 8192))).rejects.toThrow('malformed');
  expect(await lookupWordDetails('city')).toMatchObject({ definition: 'a large town' });
  // Validation comes before `install`, so none of the three refused files got that far.
  expect(install).not.toHaveBeenCalled();
  await replace(whole);
  expect(install).toHaveBeenCalledTimes(1);
});
