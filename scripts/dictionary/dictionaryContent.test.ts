/*
 * Checks the dictionaries on two levels. The first tests feed hand-written phones and word lists
 * to toIpa and toEnglishEntries. The others query the finished databases, which have to be built
 * beforehand, since opening a missing file read-only throws. The describe block opens its two
 * while tests are being collected, so a missing one shows before its cases run.
 */
import Sqlite from 'better-sqlite3';
import { toEnglishEntries } from './englishEntries';
import { toIpa } from './ipa';
import type { Sense } from './wordNet';

// K AE1 T has a single vowel and so no mark. In AW1 T S AY1 D the last main stress wins and the
// first is written as a side stress; its mark stands before S, as T S cannot begin a syllable,
// whereas S T in M IH0 S T EY1 K can.
test.each([
  ['M AH1 DH ER0', 'ˈmʌðər'],
  ['W AO1 T ER0', 'ˈwɔːtər'],
  ['K AE1 T', 'kæt'],
  ['M IH0 S T EY1 K', 'mɪˈsteɪk'],
  ['AE2 F T ER0 N UW1 N', 'ˌæftərˈnuːn'],
  ['AW1 T S AY1 D', 'ˌaʊtˈsaɪd'],
  ['EH1 V R IY0 B AA2 D IY0', 'ˈevribɑːdi'],
  ['S IH1 NG ER0', 'ˈsɪŋər'],
  ['F ER0 R G EH1 T', 'fərˈɡet'],
  ['IH1 N F L UW0 AH0 N S', 'ˈɪnfluəns'],
])('%s is written %s', (arpabet, ipa) => {
  expect(toIpa(arpabet)).toBe(ipa);
});

test('the word list decides what of WordNet explains a word, and what is written for learners comes before it', () => {
  const sense = (definition: string, uses: number, examples: string[] = [], isName = false): Sense => ({
    definition,
    uses,
    examples,
    isName,
  });
  // The name sense of "it" passes the filter with its 3 uses, yet yields no entry: the list makes
  // "it" a pronoun, which nothing here explains. "Aachen" is unlisted and unused, so it goes.
  // "Yield" with 2 uses is below 90 / 8 = 11.25 and stays out of the main meaning of "give".
  const wordNet = [
    { headword: 'it', pos: 'noun' as const, senses: [sense('computer engineering', 3, [], true)] },
    { headword: 'give', pos: 'noun' as const, senses: [sense('elasticity', 1)] },
    {
      headword: 'give',
      pos: 'verb' as const,
      senses: [
        sense('hand over', 90, ['She gave me a pen', 'He presented a gift']),
        sense('yield', 2, ['The ice gives']),
      ],
    },
    { headword: 'van', pos: 'noun' as const, senses: [sense('a creative group', 1, ['the van of painting'])] },
    { headword: 'aardvark', pos: 'noun' as const, senses: [sense('an animal', 0)] },
    { headword: 'aachen', pos: 'noun' as const, senses: [sense('a town', 0, [], true)] },
  ];
  const wordList = [
    { headword: 'it', pos: 'pronoun', persian: 'آن' },
    { headword: 'gave', pos: 'verb', persian: 'داد (گذشته‌ی give)' },
    { headword: 'give', pos: 'verb', persian: 'دادن' },
    { headword: 'van', pos: 'noun', persian: 'ون' },
    { headword: 'gimme', pos: 'phrase', persian: 'بده به من (کوتاه‌شده‌ی give me)' },
  ];
  const ownSenses = [{ headword: 'van', pos: 'noun', definition: 'a big car', example: 'The van is full.' }];
  // Listed words come by rank, then the unlisted "aardvark", then the further examples with the
  // meaning they show. "He presented a gift" is dropped for lacking any form of "give"; "gimme"
  // keeps its form alone, as "give me" has no meaning to lend.
  expect(toEnglishEntries(wordNet, wordList, ownSenses)).toEqual([
    { headword: 'gave', pos: 'verb', definition: 'past form of “give”:\nhand over', example: 'She gave me a pen' },
    { headword: 'give', pos: 'verb', definition: 'hand over', example: 'She gave me a pen' },
    { headword: 'van', pos: 'noun', definition: 'a big car', example: 'The van is full.' },
    { headword: 'gimme', pos: 'phrase', definition: 'short for “give me”', example: null },
    { headword: 'aardvark', pos: 'noun', definition: 'an animal', example: null },
    { headword: 'give', pos: 'verb', definition: 'yield', example: 'The ice gives' },
    { headword: 'van', pos: 'noun', definition: 'a creative group', example: 'the van of painting' },
  ]);
});

describe('a learner who taps a word of a film', () => {
  const open = (path: string) => new Sqlite(path, { readonly: true });
  const persian = open('assets/db/words_en_fa.db');
  const english = open('backend/media/words_en_en.db');
  afterAll(() => {
    persian.close();
    english.close();
  });

  test.each([
    ['found', /^پیدا کرد/, 'verb', /^past form of “find”:\nto see or get/, 'faʊnd'],
    ['saw', /^دید/, 'verb', /^past form of “see”:\n1. to notice with your eyes/, 'sɔː'],
    ['left', /^رفت/, 'verb', /^past form of “leave”:\n1. to go away/, 'left'],
    ['lying', /^دروغ گفتن/, 'verb', /^form of “lie”:\n1. to say something/, 'ˈlaɪɪŋ'],
    ['minutes', /^دقیقه/, 'noun', /^plural of “minute”:\n60 seconds/, 'ˈmɪnəts'],
    ['can', /^توانستن/, 'auxiliary', /^to be able/, 'kæn'],
    ['close', /^بستن/, 'verb', /^to shut/, 'kloʊz'],
    ['van', /^ون/, 'noun', /^a big car/, 'væn'],
    ['lead', /^هدایت/, 'verb', /^1. to go in front/, 'liːd'],
    ['caught', /^گرفت/, 'verb', /^past form of “catch”/, 'kɔːt'],
  ])('reads of “%s” what it means in everyday English', (word, meaning, pos, definition, phonetic) => {
    const inPersian = persian.prepare('SELECT phonetic, fa_translation AS meaning FROM dictionary WHERE en_word = ?');
    expect(inPersian.get(word)).toEqual({ phonetic, meaning: expect.stringMatching(meaning) });
    // The lowest id stands for what is read first, so a rarer part of speech stored ahead of the
    // expected one fails the case.
    const inEnglish = english.prepare(
      'SELECT pos, phonetic, definition FROM dictionary WHERE word = ? ORDER BY id LIMIT 1',
    );
    expect(inEnglish.get(word)).toEqual({ pos, phonetic, definition: expect.stringMatching(definition) });
  });

  test('hears the near “close” otherwise than the one that shuts', () => {
    // Entries for further examples repeat a part of speech and its sound, hence DISTINCT;
    // arrayContaining leaves room for other parts, such as the noun.
    const sounds = english.prepare("SELECT DISTINCT pos, phonetic FROM dictionary WHERE word = 'close' ORDER BY id");
    expect(sounds.all()).toEqual(
      expect.arrayContaining([
        { pos: 'verb', phonetic: 'kloʊz' },
        { pos: 'adjective', phonetic: 'kloʊs' },
      ]),
    );
  });
});

test('the shipped dictionary is found through its index', () => {
  const db = new Sqlite('assets/db/words_en_fa.db', { readonly: true });
  // A full scan would read SCAN without an index, and the lookup would slow down as the table
  // grows.
  const plan = db.prepare("EXPLAIN QUERY PLAN SELECT * FROM dictionary WHERE en_word = 'gave'").all();
  expect(JSON.stringify(plan)).toContain('USING INDEX');
  const row = db.prepare("SELECT pos, phonetic, fa_translation FROM dictionary WHERE en_word = 'gave'").get();
  expect(row).toEqual({ pos: 'verb', phonetic: 'ɡeɪv', fa_translation: 'داد، بخشید (گذشته‌ی give)' });
  db.close();
});
