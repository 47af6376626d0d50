import appI18n from './appI18n';
import { formatPartOfSpeechLabel } from './partOfSpeech';

it.each([
  ['n.', 'Noun'],
  ['V.T.', 'Verb'],
  ['PROPN', 'Noun'],
  ['adj/adv', 'Adjective, Adverb'],
  ['n,/ , v', 'Noun, Verb'],
  ['n, noun, NOUN, v', 'Noun, Verb'],
  ['n, v, adj, adv', 'Noun, Verb, Adjective'],
  ['punct, n, x, v, sym, adj', 'Noun, Verb, Adjective'],
  ['punct, x, sym', null],
  [' ', null],
  [undefined, null],
  ['Phrasal_Verb', 'Phrasal verb'],
  ['prep. phrase', 'Prepositional phrase'],
  ['participial phrase', 'Phrase'],
  ['gerund., Gerund', 'GERUND.'],
  ['noun verb', 'NOUN VERB'],
])('%p reads %p', (pos, label) => {
  expect(formatPartOfSpeechLabel(pos, appI18n.getFixedT('en'))).toBe(label);
});

it('names them in the interface language', () => {
  expect(formatPartOfSpeechLabel('n, v', appI18n.getFixedT('fa'))).toBe('اسم، فعل');
});
