/*
 * Runs the backend over real HTTP and checks what a client sees: files, refusals, forced faults,
 * logs, resets and restarts. One backend serves most tests, so its database, log and faults carry
 * over from one test to the next, and a test that counts entries has to empty the log first. Tests
 * that need other settings, a damaged database or a restart make their own `TestBackend` and
 * dispose of it. Two of them start scripts as separate processes, to see exit messages or to reset
 * the data from outside.
 */
import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { gzipSync } from 'node:zlib';
import type { FlashcardPage } from '@/api/shapes/flashcards';
import { LEARNER_PASSWORD, learners } from './seed/learners';
import { TestBackend } from './testing';

const backend = new TestBackend();
const FILM = '/noka/films/blue-shoes-slow-bus/s000.m4s';

beforeAll(() => backend.start());
afterAll(() => backend.dispose());

test('serves films in ranges to any origin, and nothing outside their folder', async () => {
  const whole = await fetch(backend.address + FILM);
  const size = Number(whole.headers.get('content-length'));
  const bytes = new Uint8Array(await whole.arrayBuffer());
  expect(bytes.length).toBe(size);

  // The header for other origins is checked in here, so that the refused range at the end is
  // covered too.
  const read = async (range: string) => {
    const answer = await fetch(backend.address + FILM, { headers: { range, origin: 'https://elsewhere.example' } });
    expect(answer.headers.get('access-control-allow-origin')).toBe('*');
    return { status: answer.status, part: new Uint8Array(await answer.arrayBuffer()) };
  };
  // Both ends of a range count: 10-19 are ten bytes, while `slice` leaves out its end and needs
  // 20.
  expect(await read('bytes=10-19')).toEqual({ status: 206, part: bytes.slice(10, 20) });
  expect(await read('bytes=-5')).toEqual({ status: 206, part: bytes.slice(-5) });
  // An end beyond the file is cut to its size, so three bytes come. A start at the size has
  // nothing to give and is refused with 416.
  expect(await read(`bytes=${size - 3}-${size + 100}`)).toEqual({ status: 206, part: bytes.slice(-3) });
  expect((await read(`bytes=${size}-`)).status).toBe(416);

  // `fetch` resolves a plain `../` itself before it sends anything. An encoded slash or backslash
  // gets through to the backend and is decoded there. `%2e%2e` counts as two dots for `fetch` as
  // well, so that request arrives as `/main.ts`, outside the store.
  for (const path of ['..%2fmain.ts', '..%2f..%2fpackage.json', '%2e%2e/main.ts', 'films', '%00', '..%5cmain.ts']) {
    expect((await fetch(`${backend.address}/noka/${path}`)).status).toBe(404);
  }
});

test('opens the app at any address of a page', async () => {
  const appFolder = mkdtempSync(join(tmpdir(), 'noka-app-'));
  writeFileSync(join(appFolder, 'index.html'), 'not compressed');
  writeFileSync(join(appFolder, 'index.html.gz'), gzipSync('the app'));
  const served = new TestBackend();
  await served.start({ APP_DIR: appFolder });
  // `fetch` asks for gzip and unpacks it. The two files differ in their text, so "the app" proves
  // that the compressed one was sent.
  const open = async (path: string, accept: string) =>
    (await fetch(served.address + path, { headers: { accept } })).text();
  // `/learn` has no dot and would be a page for any client. The names with a dot are pages only
  // because the client accepts HTML. The last name is longer than common file systems allow, and
  // looking for such a file must not end in a failure.
  for (const path of ['/learn', '/word/Mr.', '/word/node.js', `/word/${'a'.repeat(300)}`]) {
    expect(await open(path, 'text/html,*/*')).toBe('the app');
  }
  expect(await open('/assets/missing.png', 'image/*')).toContain('NOT_FOUND');
  await served.dispose();
  rmSync(appFolder, { recursive: true });
});

test('refuses what is no request of the app with a reason', async () => {
  const token = await backend.signIn(learners.fresh.email);
  const refused = async (method: string, path: string, body?: unknown, session?: string) => {
    const answer = await backend.ask<{ error: { data: { code: string } } }>(method, path, body, session);
    return [answer.status, answer.body.error.data.code];
  };
  // Nobody is signed in here either, yet the answer is 404: an unknown endpoint is refused before
  // the session is looked at.
  expect(await refused('GET', '/api/v1/no-such-thing')).toEqual([404, 'NOT_FOUND']);
  // The session is checked before the body, so a guest gets 401 whatever he sends.
  expect(await refused('PUT', '/api/v1/me/profile', { fullName: 'X' })).toEqual([401, 'UNAUTHORIZED']);
  // A guest gets 200 from this endpoint. A token that opens no session is worse than none.
  expect(await refused('GET', '/api/v1/ping', undefined, 'made-up')).toEqual([401, 'UNAUTHORIZED']);
  expect(await refused('PUT', '/api/v1/me/profile', { fullName: 7 }, token)).toEqual([400, 'VALIDATION_FAILED']);
  expect(await refused('PUT', '/api/v1/me/profile', undefined, token)).toEqual([400, 'VALIDATION_FAILED']);
  expect(await refused('PUT', '/api/v1/me/profile', { fullName: 'x'.repeat(2e6) }, token)).toEqual([
    413,
    'BODY_TOO_LARGE',
  ]);
  // Written by hand because the text must stop in the middle of an object, which no value turned
  // into JSON would do.
  const broken = await fetch(`${backend.address}/api/v1/me/profile`, {
    method: 'PUT',
    headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
    body: '{"fullName":',
  });
  expect(broken.status).toBe(400);
});

test('controls force failures for as many requests as asked', async () => {
  // The time limit ends the wait for a request that is left without an answer. Without it the
  // silent fault would hang the test.
  const ping = () => fetch(`${backend.address}/api/v1/ping`, { signal: AbortSignal.timeout(300) });
  const fail = (fault: object) => backend.control('POST', 'faults', { path: '/api/v1/ping', times: 1, ...fault });

  await fail({ status: 503, body: { message: 'Busy' } });
  const busy = await ping();
  expect([busy.status, await busy.json()]).toEqual([503, { message: 'Busy' }]);
  // The fault was ordered for one request and is used up, so the next one gets through.
  expect((await ping()).status).toBe(200);

  await fail({ silent: true });
  await expect(ping()).rejects.toThrow('timeout');

  await fail({ breakAfter: 0 });
  // The connection may break before the head or while the text is read. Both belong to the one
  // promise that has to fail.
  await expect(ping().then((answer) => answer.text())).rejects.toThrow();

  // A fault for POST leaves a GET alone and stays in wait. After the reset a POST finds no such
  // endpoint, 404, where the fault would have given 500.
  await fail({ method: 'POST', status: 500 });
  expect((await ping()).status).toBe(200);
  await backend.control('POST', 'reset');
  expect((await fetch(`${backend.address}/api/v1/ping`, { method: 'POST' })).status).toBe(404);
});

test('logs what was sent without passwords and tokens, and keeps events apart', async () => {
  // Earlier tests have left requests in the log, and the comparison below wants exactly five.
  // Calls to the controls are not logged, so this one adds nothing.
  await backend.control('DELETE', 'requests');
  const token = await backend.signIn(learners.fresh.email);
  await backend.ask('GET', '/api/v1/ping', undefined, token);
  await backend.ask('GET', '/api/auth/reset-password/from-the-mail?callbackURL=/&token=from-the-mail');
  const send = (body: string) =>
    fetch(`${backend.address}/api/auth/sign-in/email`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body,
    });
  await send('{"user":{"password":"from-the-mail"},"list":[{"idToken":"from-the-mail"}]}');
  // The object is not closed. Text that cannot be parsed cannot be searched for passwords, so the
  // log shows only its length, 27 bytes.
  await send('{"password":"from-the-mail"');
  const requests = await backend.control('GET', 'requests');
  expect(requests).toMatchObject([
    { path: '/api/auth/sign-in/email', body: { email: learners.fresh.email, password: 'hidden' }, status: 200 },
    { path: '/api/v1/ping', headers: { authorization: 'given' }, status: 200 },
    { path: '/api/auth/reset-password/hidden' },
    { body: { user: { password: 'hidden' }, list: [{ idToken: 'hidden' }] } },
    { body: '27 bytes' },
  ]);
  // The whole log is searched as text, to find a secret also in a field that the comparison does
  // not name.
  expect(JSON.stringify(requests)).not.toContain(token);
  expect(JSON.stringify(requests)).not.toContain('from-the-mail');

  // The body is compressed without a header that says so, and still has to be read. The second
  // request holds two lines of JSON, which become two entries of the payload.
  await fetch(`${backend.address}/ingest/batch/`, { method: 'POST', body: gzipSync('{"batch":[{"event":"opened"}]}') });
  await fetch(`${backend.address}/api/1/envelope/`, { method: 'POST', body: '{"event_id":"a"}\n{"type":"event"}\n' });
  expect(await backend.control('GET', 'events')).toEqual([
    { kind: 'analytics', path: '/ingest/batch/', payload: [{ batch: [{ event: 'opened' }] }] },
    { kind: 'crash', path: '/api/1/envelope/', payload: [{ event_id: 'a' }, { type: 'event' }] },
  ]);
});

test('has no controls in production', async () => {
  const production = new TestBackend();
  await production.start({ NODE_ENV: 'production' });
  // With the controls closed, the path counts as an unknown endpoint, not as a page of the app.
  const answer = await production.ask('GET', '/dev/requests');
  await production.dispose();
  expect(answer.status).toBe(404);
});

test('says in a line that its port is taken or its database damaged, and a reset helps', async () => {
  const damaged = new TestBackend();
  const env = { ...process.env, DATA_DIR: damaged.dataFolder };
  // `execFile` rejects when the script ends with a failure, and the error carries what was written
  // to `stderr`.
  const run = (script: string, port: string) =>
    promisify(execFile)(process.execPath, ['--import', 'tsx', script], { env: { ...env, PORT: port } });
  // The folder is filled before any backend has opened it, so the script meets the damage at its
  // very start.
  writeFileSync(join(damaged.dataFolder, 'noka.db'), 'no database '.repeat(1000));
  // The dot matches no line break, so the pattern allows a single line and no stack trace after
  // it.
  await expect(run('backend/main.ts', '0')).rejects.toMatchObject({
    stderr: expect.stringMatching(/^The database .* is damaged.*\n$/),
  });
  await run('backend/reset.ts', '0');
  // The reset has made the database usable again, so the script gets as far as its port, which the
  // shared backend holds.
  await expect(run('backend/main.ts', new URL(backend.address).port)).rejects.toMatchObject({
    stderr: expect.stringMatching(/^Port \d+ is taken.*\n$/),
  });
  await damaged.start();
  await damaged.signIn(learners.fresh.email);
  await damaged.dispose();
});

test.each([
  [
    'the command',
    () => {
      // The command runs in another process on the folder that the shared backend has open. That
      // backend has to notice the change by itself.
      const env = { ...process.env, DATA_DIR: backend.dataFolder };
      return promisify(execFile)(process.execPath, ['--import', 'tsx', 'backend/reset.ts'], { env });
    },
  ],
  ['the control', () => backend.control('POST', 'reset')],
])('a reset by %s brings the ready learners back under a running backend', async (_, reset) => {
  const token = await backend.signIn(learners.fresh.email);
  const card = { word: 'forget me', aiBaseTranslation: '' };
  expect((await backend.ask('POST', '/api/v1/me/flashcards', card, token)).status).toBe(201);

  // Not in one breath: the connection may close meanwhile, and the client has to notice.
  await reset();

  // The sessions went with the old data, so the token from before the reset no longer opens
  // anything.
  expect((await backend.ask('GET', '/api/v1/me/flashcards', undefined, token)).status).toBe(401);
  const fresh = await backend.signIn(learners.fresh.email);
  const answer = await backend.ask('GET', '/api/v1/me/flashcards', undefined, fresh);
  expect(answer.body).toMatchObject({ data: [], totalPages: 0 });
});

test('keeps what it has confirmed when it is ended while learners sign up', async () => {
  const ended = new TestBackend();
  await ended.start();
  const token = await ended.signIn(learners.fresh.email);
  let isOver = false;
  const signUps = ['ava', 'dina', 'kian'].map(async (name) => {
    // Each learner signs up again and again beside the cards being saved, so that the stop falls
    // into work that is under way. Requests cut off by it are expected to fail and are ignored.
    for (let number = 0; !isOver; number += 1) {
      const body = { name, email: `${name}-${number}@noka.example`, password: LEARNER_PASSWORD };
      await ended.ask('POST', '/api/auth/sign-up/email', body).catch(() => undefined);
    }
  });
  const words = ['one', 'two', 'three', 'four', 'five', 'six', 'seven', 'eight'];
  // One after the other, so that the order of the cards is known.
  for (const word of words) {
    expect((await ended.ask('POST', '/api/v1/me/flashcards', { word }, token)).status).toBe(201);
  }
  // Each loop ends after the request it is waiting for. Waiting for the loops before the stop
  // would take away the very overlap that is tested.
  isOver = true;
  await ended.stop();
  await Promise.all(signUps);

  await ended.start();
  // The token from before the restart is used again, so the session has to outlive it as well as
  // the cards.
  const { body } = await ended.ask<FlashcardPage>('GET', '/api/v1/me/flashcards', undefined, token);
  await ended.dispose();
  // The newest card comes first: "eight" leads and "one" is last.
  expect(body.data?.map(({ vocabulary }) => vocabulary?.word)).toEqual(words.reverse());
});
