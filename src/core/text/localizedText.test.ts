/*
 * The table pins the order in which `pickLocalized` falls back from one language to the next, and
 * that blank or non-text entries give way.
 */
import { pickLocalized } from './localizedText';

// A row holds its name, the server value, the language asked for and the expected text.
it.each<[string, unknown, string, string]>([
  ['a plain text is trimmed', ' Dark\u00A0', 'fa', 'Dark'],
  ['the asked language', { en: 'Dark', fa: 'تاریک' }, 'fa', 'تاریک'],
  ['English when the asked one is blank', { fa: ' ', en: 'Dark' }, 'fa', 'Dark'],
  ['English before Persian for any other language', { fa: 'تاریک', en: 'Dark' }, 'de', 'Dark'],
  ['whatever there is', { fa: '', de: 'Dunkel' }, 'en', 'Dunkel'],
  ['the first filled entry of a list', ['', 'Dark'], 'fa', 'Dark'],
  ['nothing of what is no text', { en: 7, fa: null }, 'en', ''],
  ['nothing of a number', 7, 'en', ''],
  ['nothing of nothing', null, 'en', ''],
])('gives %s', (_, value, locale, text) => {
  expect(pickLocalized(value, locale)).toBe(text);
});
