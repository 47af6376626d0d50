/*
 * Runs contacts, as people write them, through buildContactUrl and through toSupportTelegram,
 * which builds its url with the former.
 */
import { buildContactUrl } from './contactUrl';
import { toSupportTelegram } from './supportTelegram';

it.each([
  ['email', ' hello@noka.example ', 'mailto:hello@noka.example'],
  ['email', 'mailto:hello@noka.example', 'mailto:hello@noka.example'],
  ['telegram', '@noka', 'https://t.me/noka'],
  ['telegram', '@@noka', 'https://t.me/@noka'],
  ['telegram', 't.me/noka', 'https://t.me/noka'],
  ['telegram', 'Telegram.me/noka', 'https://t.me/noka'],
  ['telegram', 'tg:resolve?domain=noka', 'tg:resolve?domain=noka'],
  ['instagram', '@noka', 'https://instagram.com/noka'],
  ['instagram', 'Instagram.com/noka', 'https://instagram.com/noka'],
  ['instagram', 'http://instagram.com/noka', 'http://instagram.com/noka'],
  ['website', 'noka.example', 'https://noka.example'],
  ['website', 'HTTPS://noka.example', 'https://HTTPS://noka.example'],
  ['website', '  ', null],
] as const)('links the %s "%s" to %s', (kind, text, url) => {
  expect(buildContactUrl(kind, text)).toBe(url);
});

// Null and blanks fall back to the built-in account. A full link stays the url as written, while
// the handle loses the host; a "tg:" link has no host to lose, so it is its own handle.
it.each([
  [null, 'noka_support', 'https://t.me/noka_support'],
  ['  ', 'noka_support', 'https://t.me/noka_support'],
  ['@noka', 'noka', 'https://t.me/noka'],
  ['https://Telegram.me/noka', 'noka', 'https://Telegram.me/noka'],
  ['tg:resolve?domain=noka', 'tg:resolve?domain=noka', 'tg:resolve?domain=noka'],
])('takes support from %p', (configured, handle, url) => {
  expect(toSupportTelegram(configured)).toEqual({ handle, url });
});
