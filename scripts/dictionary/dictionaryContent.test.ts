import Sqlite from 'better-sqlite3';
import { toEnglishEntries } from './englishEntries';
import { toIpa } from './ipa';
import type { Sense } from './wordNet';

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

test('the word list decides what of WordNet explains a word, and irregular forms lead to their base', () => {
  const sense = (definition: string, uses: number, examples: string[] = [], isName = false): Sense => ({
    definition,
    uses,
    examples,
    isName,
  });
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
    { headword: 'aardvark', pos: 'noun' as const, senses: [sense('an animal', 0)] },
    { headword: 'aachen', pos: 'noun' as const, senses: [sense('a town', 0, [], true)] },
  ];
  const wordList = [
    { headword: 'it', pos: 'pronoun', persian: 'آن' },
    { headword: 'gave', pos: 'verb', persian: 'داد (گذشته‌ی give)' },
    { headword: 'give', pos: 'verb', persian: 'دادن' },
  ];
  expect(toEnglishEntries(wordNet, wordList)).toEqual([
    { headword: 'gave', pos: 'verb', definition: 'past form of “give”:\nhand over', example: 'She gave me a pen' },
    { headword: 'give', pos: 'verb', definition: 'hand over', example: 'She gave me a pen' },
    { headword: 'aardvark', pos: 'noun', definition: 'an animal', example: null },
    { headword: 'give', pos: 'verb', definition: 'yield', example: 'The ice gives' },
  ]);
});

test('the shipped dictionary is found through its index', () => {
  const db = new Sqlite('assets/db/words_en_fa.db', { readonly: true });
  const plan = db.prepare("EXPLAIN QUERY PLAN SELECT * FROM dictionary WHERE en_word = 'gave'").all();
  expect(JSON.stringify(plan)).toContain('USING INDEX');
  const row = db.prepare("SELECT pos, phonetic, fa_translation FROM dictionary WHERE en_word = 'gave'").get();
  expect(row).toEqual({ pos: 'verb', phonetic: 'ɡeɪv', fa_translation: 'داد، بخشید (گذشته‌ی give)' });
  db.close();
});
