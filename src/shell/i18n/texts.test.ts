import { nativeDirection } from '@/platform/fakes/layoutDirection';
import { reloads } from '@/platform/fakes/updates';
import appI18n from './appI18n';
import en from './en.json';
import fa from './fa.json';

type Texts = { [name: string]: string | string[] | Texts };

/** Every text by its dotted key; the entries of a list by their number. */
function flatten(texts: Texts | string[], path = ''): Map<string, string> {
  return new Map(
    Object.entries(texts).flatMap(([name, entry]) =>
      typeof entry === 'string' ? [[path + name, entry] as const] : [...flatten(entry, `${path}${name}.`)],
    ),
  );
}

const english = flatten(en);
const persian = flatten(fa);
const placeholders = (text = '') => [...new Set(text.match(/{{\w+}}/g))].sort();

it('holds the same texts with the same placeholders in both languages', () => {
  const shape = (texts: Map<string, string>) =>
    Object.fromEntries([...texts].map(([key, text]) => [key, placeholders(text)]));
  expect(shape(persian)).toEqual(shape(english));
  expect([...english, ...persian].filter(([, text]) => !text.trim())).toEqual([]);
});

describe('lookups', () => {
  it('answer in Persian until another language is chosen', () => {
    expect(appI18n.t('navigation.home')).toBe('خانه');
  });

  it('speak of one thing as one', async () => {
    await appI18n.changeLanguage('en');
    const { t } = appI18n;
    expect(t('smart_grammar.cards_left', { count: 1 })).toBe('1 concept left');
    expect(t('homeNok.dueTitle', { value: '1' })).toBe('1 card is waiting!');
    expect(t('path.noka.guessLockedBody', { count: '1' })).toMatch(/^You made 1 guess\./);
    expect(t('leitner_words.result_count', { count: '21' })).toBe('21 words');
    expect([0, 1, 2].map((count) => t('smart_grammar.dashboard.due_unit', { count }))).toEqual([
      'concepts',
      'concept',
      'concepts',
    ]);
  });

  it('fall back to Persian, then to the given text', async () => {
    await appI18n.changeLanguage('en');
    appI18n.removeResourceBundle('en', 'translation');
    expect(appI18n.t('library.minutesLeft', { value: 5 })).toBe('5 دقیقه مونده');
    appI18n.addResourceBundle('en', 'translation', en);
    expect(appI18n.t('details.genres.UNHEARD_OF', { defaultValue: 'Unheard of' })).toBe('Unheard of');
  });

  it('put values in as they are, also into whole lists', async () => {
    await appI18n.changeLanguage('en');
    expect(appI18n.t('header.helloName', { name: '<b> & {{x}}' })).toBe('Hello, <b> & {{x}}!');
    const lines = appI18n.t('leitnerNok.start', { returnObjects: true, value: 12 });
    expect(lines).toHaveLength(7);
    expect(String(lines)).toContain('12');
    expect(String(lines)).not.toContain('{{value}}');
  });
});

it('keeps the phone’s own direction left to right and restarts nothing', async () => {
  nativeDirection.rightToLeft = true;
  await appI18n.changeLanguage('fa');
  expect(nativeDirection.forcedOff).toBeGreaterThan(0);
  expect(reloads.count).toBe(0);
});
