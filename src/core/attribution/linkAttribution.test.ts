/*
 * Runs referral parsing, storing and sending together against a fake store, a fake clipboard and a
 * test HTTP server. A code enters through the clipboard check or a remembered link, waits in the
 * store, and leaves with a flush; the tests watch both ends, the stored items and the received
 * requests. Store, requests and answer are reset before each test, while the clipboard keeps its
 * text.
 */
import { clipboard } from '@/platform/fakes/clipboard';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { startHttpServer, type Answer, type TestServer } from '@tests/httpServer';
import {
  checkClipboardReferralOnce,
  flushLinkAttribution,
  rememberLinkAttribution,
  parseReferralText,
} from './linkAttribution';

// The server's address is known only after it starts, so `beforeAll` adds DIRECT_API_URL to this
// object later. Code that copied the address while loading would miss it.
jest.mock('../buildSettings', () => ({ TUNNEL_API_URL: '', hasApiTunnel: false }));

const PENDING = 'noka:link-attribution-pending';
const SENT = 'noka:link-attribution-sent';
const THIRTY_DAYS = 2_592_000_000;

let server: TestServer;
beforeAll(async () => {
  server = await startHttpServer();
  jest.requireMock('../buildSettings').DIRECT_API_URL = server.url;
});
afterAll(() => server.stop());
beforeEach(() => {
  storedItems.clear();
  server.received = [];
  server.answer = () => ({});
});

/**
 * A missing item is parsed as the text "null", so an empty store reads as null instead of
 * throwing.
 */
const pending = () => JSON.parse(storedItems.get(PENDING) ?? 'null');

it.each([
  ['noka-ref:ab-12', { code: 'AB-12', visitorId: null }],
  ['  noka-ref:ab_12:XyZ\n', { code: 'AB_12', visitorId: 'XyZ' }],
  [`noka-ref:${'a'.repeat(64)}`, { code: 'A'.repeat(64), visitorId: null }],
  [`noka-ref:${'a'.repeat(65)}`, null],
  ['Noka-ref:ab', null],
  ['noka-ref:', null],
  ['noka-ref:ab:', null],
  ['noka-ref:ab:c:d', null],
  ['see noka-ref:ab', null],
  [12, null],
])('reads a referral from the text %j', (text, expected) => {
  expect(parseReferralText(text)).toEqual(expected);
});

// The signed-in call already sets the mark, so the guest call after it returns before it reads the
// clipboard. Clearing the store removes the mark and stands for a new installation.
it('looks at the clipboard once for an installation, and only while nobody is signed in', async () => {
  clipboard.text = 'noka-ref:bahar:V1';
  await checkClipboardReferralOnce(true);
  await checkClipboardReferralOnce(false);
  expect([clipboard.text, pending()]).toEqual(['noka-ref:bahar:V1', null]);

  storedItems.clear();
  await checkClipboardReferralOnce(false);
  expect(clipboard.text).toBe('');
  expect(pending()).toMatchObject({ code: 'BAHAR', source: 'clipboard', visitorId: 'V1' });

  await rememberLinkAttribution('later', 'deep_link');
  expect(pending()).toMatchObject({ code: 'BAHAR' });
});

it('sends the code once, and keeps none after that', async () => {
  await rememberLinkAttribution(' a/b ', 'deep_link', 'V1');
  // The first call stores its promise before anything is awaited, so the second gets the same one
  // and a single request goes out.
  await Promise.all([flushLinkAttribution(), flushLinkAttribution()]);
  expect(server.received.map(({ method, path, body }) => [method, path, JSON.parse(body)])).toEqual([
    ['POST', '/api/v1/institutes/A%2FB/attribute', { source: 'deep_link', visitorId: 'V1' }],
  ]);
  await rememberLinkAttribution('other', 'deep_link');
  expect([pending(), storedItems.get(SENT)]).toEqual([null, '1']);
});

// An answer such as 404 settles the referral: the mark is set and the code deleted. A 401, a
// server error, a page instead of JSON or a lost connection leaves the code for another try.
it.each<[Answer, boolean]>([
  [{ status: 404 }, false],
  [{ status: 409 }, false],
  [{ status: 401 }, true],
  [{ status: 503 }, true],
  [{ body: '<html>' }, true],
  [{ fault: 'drop' }, true],
])('after the answer %j the code is kept: %p', async (answer, isKept) => {
  server.answer = () => answer;
  await rememberLinkAttribution('bahar', 'clipboard');
  await flushLinkAttribution();
  expect([pending() !== null, storedItems.has(SENT)]).toEqual([isKept, !isKept]);
});

// With the clock at 2,592,000,000, a `savedAt` of -1 is one millisecond too old, while 0 is
// exactly at the limit and still goes out. The numeric visitor id is dropped without costing the
// code.
it('sends a code of thirty days, and deletes an older or a senseless one', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(THIRTY_DAYS);
  const stored = { code: 'BAHAR', source: 'clipboard', visitorId: 7 };
  for (const record of [{ ...stored, savedAt: -1 }, { ...stored, source: 'mail', savedAt: 0 }, 7]) {
    storedItems.set(PENDING, JSON.stringify(record));
    await flushLinkAttribution();
    expect([server.received.length, storedItems.size]).toEqual([0, 0]);
  }
  storedItems.set(PENDING, JSON.stringify({ ...stored, savedAt: 0 }));
  await flushLinkAttribution();
  expect(server.received.map(({ body }) => body)).toEqual(['{"source":"clipboard"}']);
  now.mockRestore();
});
