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
  // Only English has forms of its own for one thing.
  const inPersian = (key: string) => key.replace(/_(one|other)$/, '');
  expect(new Set([...english.keys()].map(inPersian))).toEqual(new Set(persian.keys()));
  const differing = [...english].filter(
    ([key, text]) => String(placeholders(text)) !== String(placeholders(persian.get(inPersian(key)))),
  );
  expect(differing).toEqual([]);
  expect([...english, ...persian].filter(([, text]) => !text.trim())).toEqual([]);
});

describe('lookups', () => {
  it('answer in Persian until another language is chosen', () => {
    expect(appI18n.t('navigation.home')).toBe('خانه');
  });

  it('speak of one thing as one in English, and write each number for its language', async () => {
    const { t } = appI18n;
    const titles = () => [0, 1, 1234].map((count) => t('library.watchlistCount', { count, value: count }));
    expect(titles()).toEqual(['۰ عنوان', '۱ عنوان', '۱٬۲۳۴ عنوان']);
    expect(t('path.playRemaining', { count: 2, latinDigits: true })).toMatch(/^2 /);
    expect(t('details.season_label', { n: '2' })).toMatch(/ 2$/);

    await appI18n.changeLanguage('en');
    expect(titles()).toEqual(['0 titles', '1 title', '1234 titles']);
    expect(t('notifications.smart.reviewBody', { count: 1 })).toMatch(
      /^1 word is waiting .* review it before it fades!$/,
    );
    expect(t('library.continueCta', { title: 'Team 1 cards' })).toBe('Continue Team 1 cards');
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
