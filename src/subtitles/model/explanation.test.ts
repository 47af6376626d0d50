import { parsePartialExplain } from './explanation';

it.each<[string, string, object]>([
  ['no object yet', '', {}],
  ['a type that is not whole', '{"type":"idio', {}],
  [
    'a type and the beginning of the translation',
    '{"type":"idiom","translation":"به',
    { type: 'idiom', translation: 'به' },
  ],
  ['an unknown type', '{"type":"proverb","translation":"x"', { translation: 'x' }],
  ['half an escape', String.raw`{"translation":"a\n\u06a`, { translation: 'a\n' }],
  ['an escape cut after its backslash', '{"translation":"a\\', { translation: 'a' }],
  ['members that are no texts', '{"score":1.5,"ok":true , "translation":"x"}', { translation: 'x' }],
  ['a nested value', '{"more":{"a":1,"example":"inner"},"translation":"x"}', { example: 'inner' }],
  ['a broken text', '{"translation":"a\nb","example":"x"}', { example: 'x' }],
  ['the same name twice', '{"example":"x","example":"y","example":""}', { example: 'y' }],
])('reads %s', (_what, text, partial) => {
  expect(parsePartialExplain(text)).toEqual(partial);
});

it('only ever adds to what it read before', () => {
  const answer = {
    type: 'phrasal_verb',
    translation: 'کنار آمدن با "آن"',
    explanation_fa: 'یعنی \\ با چیزی کنار بیایی\n\u200Cو 🙂 ادامه بدهی',
    explanation_en: 'To accept it, "as it is".',
    example: 'Get over it!',
  };
  const text = ` ${JSON.stringify(answer).replace('🙂', '\\ud83d\\ude42')}`;
  let before: object = {};
  for (let length = 0; length <= text.length; length++) {
    const partial = parsePartialExplain(text.slice(0, length));
    for (const [name, value] of Object.entries(before)) expect(Reflect.get(partial, name).startsWith(value)).toBe(true);
    before = partial;
  }
  expect(before).toEqual(answer);
});
