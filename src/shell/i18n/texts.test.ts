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
  const ONE_FORM_IN_PERSIAN = ['library.minutesLeft', 'library.watchlistCount', 'review.header.left'];
  const inBoth = (key: string) => !ONE_FORM_IN_PERSIAN.some((name) => key.startsWith(name));
  const shape = (texts: Map<string, string>) =>
    Object.fromEntries([...texts].filter(([key]) => inBoth(key)).map(([key, text]) => [key, placeholders(text)]));
  expect(shape(persian)).toEqual(shape(english));
  expect([...english, ...persian].filter(([, text]) => !text.trim())).toEqual([]);
});

describe('lookups', () => {
  it('answer in Persian until another language is chosen', () => {
    expect(appI18n.t('navigation.home')).toBe('خانه');
  });

  it.each([
    ['en', 1, '1 title'],
    ['en', 0, '0 titles'],
    ['fa', 1, '1 عنوان'],
    ['fa', 25, '25 عنوان'],
  ])('in %s choose the form for %i', async (language, count, text) => {
    await appI18n.changeLanguage(language);
    expect(appI18n.t('library.watchlistCount', { count, value: count })).toBe(text);
  });

  it('fall back to Persian, then to the given text', async () => {
    await appI18n.changeLanguage('en');
    expect(appI18n.t('library.minutesLeft', { value: 5 })).toBe('5 دقیقه مونده');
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
