/*
 * Tests word details, example sentences and suggestions together on two small dictionaries. The
 * Persian one is written once, the English one anew before each test, and the databases are closed
 * after each test. A function in `opened.fault` lets a test make one database fail by its name.
 */
import { QueryClient } from '@tanstack/react-query';
import { logger } from '@/core/logger';
import { opened } from '@/platform/fakes/dictionaryFiles';
import { forgetFiles } from '@/platform/fakes/files';
import { installEnglishDictionary, shipPersianDictionary } from '@tests/dictionaries';
import {
  closeDictionaryDatabases,
  invalidateEnEnDatabase,
  refreshEnglishDictionaryStatus,
} from './dictionaryDatabases';
import { lookupDictionaryExampleSentences } from './exampleSentences';
import { lookupWordDetails } from './lookupWord';
import { searchDictionarySuggestions } from './suggestions';
import { wordDetailsQuery, wordExamplesQuery } from './wordQueries';

beforeAll(() => {
  // The rows are chosen for their neighbours: "running" has only white space for a meaning,
  // "building" stands beside "build", and "place" has the word for "home" within its meaning.
  shipPersianDictionary([
    { word: 'running', fa: '\t\n' },
    { word: 'home', fa: 'خانه، وطن', pos: 'noun', phonetic: 'hoʊm' },
    { word: 'place', fa: 'جا، خانه' },
    { word: 'library', fa: 'کتابخانه' },
    { word: 'city', fa: ' شهر ' },
    { word: 'stop', fa: 'ایستادن' },
    { word: 'run', fa: 'دویدن', pos: 'verb', phonetic: 'rʌn' },
    { word: 'build', fa: 'ساختن' },
    { word: 'building', fa: 'ساختمان' },
    { word: 'runner', fa: 'دونده' },
    { word: 'look up', fa: 'دنبال چیزی گشتن' },
    { word: 'look', fa: 'نگاه کردن' },
    { word: '100%', fa: 'صد درصد' },
    { word: 'Paris', fa: 'پاریس' },
  ]);
});

beforeEach(() => {
  jest.spyOn(logger, 'debug').mockImplementation(() => undefined);
  jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  // The first row repeats a sentence in another case and holds an old verb form. "trunk" has the
  // letters of "run" only inside a longer word, and the first line of "bus" is 147 characters
  // long.
  installEnglishDictionary([
    { word: 'run', definition: 'move fast', pos: '', example: 'We run home.\nThou runnest.\nwe run home.' },
    { word: 'run', definition: 'a race', pos: 'noun', example: 'She ran a good run.' },
    { word: 'runt', definition: 'a small animal', example: 'He had to run for the bus every single morning.' },
    { word: 'trunk', definition: 'a part of a tree', example: 'The trunk is old.' },
    { word: 'bus', definition: 'a vehicle', example: `I run. ${'x'.repeat(140)}\nRun!` },
  ]);
});

afterEach(async () => {
  // Reset here rather than in the test, so that a failed expectation cannot carry the fault into
  // the next test.
  opened.fault = null;
  await closeDictionaryDatabases();
});

afterAll(forgetFiles);

// "building" has its own row and is therefore not cut down to "build". "looking up" finds nothing
// although "look up" is there, so phrases are found only as they stand. "paris" misses "Paris"
// because headwords are compared with regard to case. Quotes, wildcards and very long input simply
// find nothing.
test.each([
  [' Cities ', 'city', 'شهر'],
  ['stopped', 'stop', 'ایستادن'],
  ["city's", 'city', 'شهر'],
  ["cities'", 'city', 'شهر'],
  ['building', 'building', 'ساختمان'],
  ['look up', 'look up', 'دنبال چیزی گشتن'],
  ['looking up', undefined, undefined],
  ['paris', undefined, undefined],
  ['   ', undefined, undefined],
  [`'; DROP TABLE dictionary; -- "%_\\`, undefined, undefined],
  ['😀'.repeat(5000), undefined, undefined],
])('%.40j is found under %j', async (word, headword, meaning) => {
  const details = await lookupWordDetails(word);
  expect([details?.word, details?.faTranslation]).toEqual([headword, meaning]);
});

test('both dictionaries are merged, and a row without a meaning gives way to the next form', async () => {
  // The empty `pos` of the English row stands although the Persian row says "verb". The phonetic,
  // which the English row lacks, comes from the Persian one.
  expect(await lookupWordDetails('running')).toMatchObject({
    word: 'run',
    pos: '',
    phonetic: 'rʌn',
    definition: 'move fast',
    faTranslation: 'دویدن',
  });
});

test('answers without the English dictionary are whole again once it can be read', async () => {
  // No cache is cleared between the two halves, so the second half holds only if nothing from the
  // failed reads was kept: neither the merged answer nor the empty list of sentences.
  opened.fault = (name) => {
    if (name === 'words_en_en.db') throw new Error('disk I/O error');
  };
  expect(await lookupWordDetails('run')).toMatchObject({ definition: null, faTranslation: 'دویدن' });
  expect(await lookupDictionaryExampleSentences('run')).toEqual([]);
  expect((await searchDictionarySuggestions('runn')).map(({ word }) => word)).toEqual(['runner', 'running']);

  opened.fault = null;
  expect(await lookupWordDetails('run')).toMatchObject({ definition: 'move fast' });
  expect(await lookupDictionaryExampleSentences('run')).not.toEqual([]);
});

test('a word that was opened before the English dictionary came is explained in English afterwards', async () => {
  // With an infinite `gcTime` the client does not drop unused answers, so those of the first round
  // are still held when `open` asks for the same word again.
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const open = () =>
    Promise.all([client.fetchQuery(wordDetailsQuery('run')), client.fetchQuery(wordExamplesQuery('run', 1))]);
  installEnglishDictionary([]);
  refreshEnglishDictionaryStatus();
  expect(await open()).toMatchObject([{ definition: null, faTranslation: 'دویدن' }, []]);

  installEnglishDictionary([{ word: 'run', definition: 'move fast', example: 'We run home.' }]);
  refreshEnglishDictionaryStatus();
  expect(await open()).toMatchObject([{ definition: 'move fast' }, ['We run home.']]);
});

test('examples: the word’s own first, then others by length, without old or long ones', async () => {
  // The two rows of "run" give the first two sentences. "Run!" then precedes the sentence about
  // the bus because it is shorter, whichever row was read first.
  expect(await lookupDictionaryExampleSentences('run')).toEqual([
    'We run home.',
    'She ran a good run.',
    'Run!',
    'He had to run for the bus every single morning.',
  ]);
  // A limit of 0 is raised to 1.
  expect(await lookupDictionaryExampleSentences('run', { limit: 0 })).toEqual(['We run home.']);
  expect(await lookupDictionaryExampleSentences('look up')).toEqual([]);
});

// "%" and "_" are searched as plain characters, so "%" finds only "100%". The Persian query stays
// empty because meanings are not searched. Unlike a lookup, the search does find "Paris" for
// "paris".
test.each([
  ['run', ['run', 'runt', 'trunk', 'runner', 'running']],
  ['RUNN', ['runner', 'running']],
  ['%', ['100%']],
  ['_', []],
  ["o'", []],
  ['paris', ['Paris']],
  ['خانه', []],
  ['  ', []],
  ['é'.repeat(10_000), []],
])('searching for %.20j suggests %j', async (query, words) => {
  expect((await searchDictionarySuggestions(query)).map(({ word }) => word)).toEqual(words);
});

test('a suggestion carries what both dictionaries know, and the limit holds', async () => {
  expect(await searchDictionarySuggestions('run', { limit: 1 })).toEqual([
    {
      word: 'run',
      pos: '',
      phonetic: 'rʌn',
      definition: 'move fast',
      example: 'We run home.\nThou runnest.\nwe run home.',
      faTranslation: 'دویدن',
    },
  ]);
  // The seven are "running", "library", "run", "runner" and "Paris" from the Persian dictionary
  // and "runt" and "trunk" from the English one, which must therefore be readable again after
  // being invalidated. "run" is in both and counts once.
  await invalidateEnEnDatabase();
  expect(await searchDictionarySuggestions('r', { limit: 100 })).toHaveLength(7);
});
