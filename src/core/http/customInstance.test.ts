/*
 * Sends real requests through `customInstance` to two local servers, the direct address and the
 * tunnel, and checks what arrives there, what the caller gets back and what happens to the
 * session. Route, session and build settings are shared by all tests here, so they are put back
 * before each one. A failed request can start a probe in the background that no test waits for, so
 * pings are left out when requests are counted. The servers run in the same process as the tests,
 * which lets an answer change the session while a request is under way.
 */
import { setNetworkState } from '@/platform/fakes/networkState';
import { startHttpServer, type Answer, type TestServer } from '@tests/httpServer';
import { phoneFetch } from '@tests/phoneFetch';
import { ensureGuestId } from '../guestId';
import { logger } from '../logger';
import { useAuthStore } from '../session/authStore';
import { sessionEnded } from '../session/logout';
import { setApiLogEnabled } from './apiLog';
import { getApiRoute, refreshApiRoute, setRoute } from './apiRoute';
import { HttpError, customInstance } from './customInstance';

// The addresses are missing here because the ports are known only once the servers have started;
// `beforeEach` fills them in.
jest.mock('../buildSettings', () => ({ APP_CHANNEL: 'myket' }));
// Stands in for the whole sign-out: it clears the held session and counts its calls. The store is
// loaded inside the function because Jest moves this call above the imports.
jest.mock('../session/logout', () => ({
  sessionEnded: jest.fn(() => jest.requireActual('../session/authStore').useAuthStore.getState().clearSession()),
}));

/**
 * The same object that the code under test reads, so a test can switch the tunnel off for the
 * requests that follow.
 */
const settings = jest.requireMock('../buildSettings');

let direct: TestServer;
let tunnel: TestServer;

beforeAll(async () => {
  // The probes in `apiRoute` use the global `fetch` as well, so they take this one too.
  globalThis.fetch = phoneFetch;
  jest.spyOn(logger, 'info').mockImplementation();
  direct = await startHttpServer();
  tunnel = await startHttpServer();
});
afterAll(async () => {
  // Joins a probe that is still running, or runs one to its end, so that none is left open when
  // the servers stop.
  await refreshApiRoute('launch');
  await Promise.all([direct.stop(), tunnel.stop()]);
});

beforeEach(() => {
  // Also undoes `hasApiTunnel = false` from an earlier test.
  Object.assign(settings, { DIRECT_API_URL: direct.url, TUNNEL_API_URL: tunnel.url, hasApiTunnel: true });
  for (const server of [direct, tunnel]) {
    server.received = [];
    server.answer = () => ({ body: { ok: true } });
  }
  setRoute('direct', 'launch');
  signIn('token-a');
  // Forgets the calls that were counted so far but keeps the mock implementations, so
  // `sessionEnded` still clears the session.
  jest.clearAllMocks();
});

const signIn = (token: string) => {
  useAuthStore.getState().setSession({ session: { id: token, token }, user: { id: 'mina' } });
  // Without this, a 401 would never sign anyone out, because the start-up check would count as
  // undecided.
  useAuthStore.getState().setHasBootstrapped(true);
};

const requestsOf = (server: TestServer) => server.received.filter(({ path }) => path !== '/api/v1/ping');
/**
 * Turns a rejection into a value to look at. A request that succeeds rejects instead, so the test
 * cannot pass by accident.
 */
const failureOf = (request: Promise<unknown>): Promise<HttpError> =>
  request.then(
    () => Promise.reject(new Error('The request succeeded')),
    (error) => error,
  );

it('sends query, body and identity, and gives the parsed answer', async () => {
  direct.answer = () => ({ body: { data: ['سلام'] } });
  // Has to come before `ensureGuestId`: a request takes only a guest id that is already cached and
  // does not wait for one.
  await customInstance({ url: '/early' });
  const guestId = await ensureGuestId();
  // Covers the rules for building a request at once: a list gives one pair for each element,
  // values that are undefined vanish from query and body, and the caller's channel header gives
  // way to the real one, whatever its case.
  const answer = await customInstance({
    url: '/api/v1/search',
    method: 'post',
    params: { q: 'کیک & tea', genres: ['a', 'b'], page: 1, none: undefined },
    data: { name: 'Mina', left: undefined },
    headers: { 'x-app-channel': 'forged', 'X-Extra': '1' },
  });
  expect(answer).toEqual({ data: ['سلام'] });
  const [early, request] = requestsOf(direct);
  expect(early!.headers).not.toHaveProperty('x-guest-id');
  expect(new URL(request!.path, direct.url).searchParams.getAll('genres')).toEqual(['a', 'b']);
  expect(new URL(request!.path, direct.url).searchParams.get('q')).toBe('کیک & tea');
  expect(request!.path).not.toContain('none');
  expect(request).toMatchObject({ method: 'POST', body: '{"name":"Mina"}' });
  expect(request!.headers).toMatchObject({
    'x-app-channel': 'myket',
    'x-guest-id': guestId,
    'x-extra': '1',
    authorization: 'Bearer token-a',
    'content-type': 'application/json',
  });
});

it("leaves a caller's authorization alone, and tells strangers nothing about the learner", async () => {
  await customInstance({ url: '/a', headers: { Authorization: 'Bearer own' } });
  expect(requestsOf(direct)[0]!.headers.authorization).toBe('Bearer own');

  // Neither request below carries the held token, so the 401 of this server does not touch the
  // session.
  const stranger = await startHttpServer(() => ({ status: 401 }));
  await failureOf(customInstance({ url: `${stranger.url}/a` }));
  await failureOf(customInstance({ url: '/a', baseURL: stranger.url, headers: { Authorization: 'Bearer theirs' } }));
  await stranger.stop();
  expect(stranger.received[0]!.headers).not.toHaveProperty('authorization');
  expect(stranger.received[1]!.headers).not.toHaveProperty('x-app-channel');
  expect(useAuthStore.getState().isAuthenticated).toBe(true);
});

it('writes a form with its boundary', async () => {
  const form = new FormData();
  form.append('file', 'the picture');
  // The type given here has no boundary. It must be dropped, or the server could not tell the
  // parts of the body from each other.
  await customInstance({
    url: '/api/v1/uploads',
    method: 'POST',
    data: form,
    headers: { 'Content-Type': 'multipart/form-data' },
  });
  const [{ headers, body }] = requestsOf(direct) as [ReturnType<typeof requestsOf>[0]];
  const boundary = /boundary=(.+)$/.exec(headers['content-type'] ?? '')?.[1];
  expect(body).toContain(`${boundary}\r\n`);
  expect(body).toContain('the picture');
});

// A page that is not the backend's never shows up as `response`; when it is a refusal, it is kept
// under `page`. In the half text, four letters of two bytes each in UTF-8 make up the 8 that
// `Content-Length` promises.
it.each<[string, Answer, Partial<HttpError>]>([
  ['a refusal', { status: 404, body: { message: 'gone' } }, { response: { status: 404, data: { message: 'gone' } } }],
  ['a refusal without words', { status: 404, body: '' }, { response: { status: 404, data: null } }],
  ["somebody else's page", { body: '<html>' }, { code: 'ERR_BAD_RESPONSE', response: undefined }],
  [
    "somebody else's refusal",
    { status: 403, body: '<html>' },
    { message: 'Network Error', response: undefined, page: { status: 403, data: '<html>' } },
  ],
  ['far too much', { headers: { 'Content-Length': '99999999' } }, { code: 'ERR_BAD_RESPONSE' }],
  ['half an answer', { fault: 'breakOff' }, { code: 'ERR_NETWORK', message: 'Network Error', response: undefined }],
  [
    'half a text',
    { fault: 'breakOff', body: 'سلام', headers: { 'Content-Type': 'text/plain', 'Content-Length': '8' } },
    { code: 'ERR_NETWORK' },
  ],
  ['silence', { fault: 'hang' }, { code: 'ECONNABORTED', message: 'Network Error', response: undefined }],
])('turns %s into a typed error', async (_, answer, expected) => {
  // Without a tunnel there is no second attempt, so the error is that of the one request counted
  // below.
  settings.hasApiTunnel = false;
  direct.answer = () => answer;
  const error = await failureOf(customInstance({ url: '/a', timeout: 500 }));
  expect(error).toBeInstanceOf(HttpError);
  expect(error).toMatchObject(expected);
  expect(requestsOf(direct)).toHaveLength(1);
});

it('gives raw bytes when asked, and null for an empty answer', async () => {
  direct.answer = () => ({ body: 'PK' });
  const bytes = await customInstance<ArrayBuffer>({ url: '/a', responseType: 'arraybuffer' });
  // 80 and 75 are the character codes of P and K: the bytes come through without being parsed.
  expect([...new Uint8Array(bytes)]).toEqual([80, 75]);
  for (const answer of [{ status: 204, body: '' }, { body: '' }, { body: 'null' }]) {
    direct.answer = () => answer;
    expect(await customInstance({ url: '/a', method: 'DELETE' })).toBeNull();
  }
});

describe('the other address', () => {
  const hang: Answer = { fault: 'hang' };
  const drop: Answer = { fault: 'drop' };

  // The last column says whether the second address is tried. After a timeout or a filter's page
  // only reads are, since a write may have arrived; a lost connection lets a write go as well. A
  // parsed answer ends the matter, except for statuses such as 502, 503 or 530 from the tunnel,
  // which allow any method.
  it.each<[string, string | undefined, 'direct' | 'tunnel', Answer, boolean]>([
    ['a read that times out', undefined, 'direct', hang, true],
    ['a write that times out', 'POST', 'direct', hang, false],
    ['a write that loses its connection', 'POST', 'direct', drop, true],
    ['a failing server', 'GET', 'direct', { status: 503 }, false],
    ["a read that a filter's page answers", 'GET', 'direct', { status: 403, body: '<html>' }, true],
    ["a write that a filter's page answers", 'POST', 'direct', { status: 403, body: '<html>' }, false],
    ['a page of a tunnel without a server behind it', 'POST', 'tunnel', { status: 502, body: '<html>' }, true],
    ['a tunnel without a server behind it', 'POST', 'tunnel', { status: 503 }, true],
    ['a tunnel without a server behind it, told by its own status', 'POST', 'tunnel', { status: 530 }, true],
    ['a failure that the tunnel passes on', 'GET', 'tunnel', { status: 500 }, false],
  ])('%s (%s, %s)', async (_, method, route, answer, triesOther) => {
    setRoute(route, 'launch');
    const [first, second] = route === 'direct' ? [direct, tunnel] : [tunnel, direct];
    first.answer = () => answer;
    const request = customInstance({ url: '/a', method, timeout: 500 });
    if (triesOther) {
      await expect(request).resolves.toEqual({ ok: true });
      // The address that has answered becomes the route for the requests that follow.
      expect(getApiRoute()).toBe(route === 'direct' ? 'tunnel' : 'direct');
    } else {
      await expect(request).rejects.toBeInstanceOf(HttpError);
    }
    expect(requestsOf(first)).toHaveLength(1);
    expect(requestsOf(second)).toHaveLength(triesOther ? 1 : 0);
  });

  it('gets no toggle that may have acted at the first', async () => {
    setRoute('direct', 'launch');
    direct.answer = () => drop;
    // The same dropped POST without this flag would go to the tunnel, as in the table above.
    await failureOf(customInstance({ url: '/toggle', method: 'POST', mayBeSentAgain: false }));
    expect(requestsOf(tunnel)).toEqual([]);
  });

  it('is never tried a second time, after a cancellation, or against a fixed address', async () => {
    direct.answer = tunnel.answer = ({ path }) => (path === '/slow' ? hang : { fault: 'drop' });
    // Both addresses drop the request, so the caller gets the second failure and each server has
    // seen it once.
    expect(await failureOf(customInstance({ url: '/a' }))).toMatchObject({ code: 'ERR_NETWORK' });
    expect([requestsOf(direct).length, requestsOf(tunnel).length]).toEqual([1, 1]);

    await failureOf(customInstance({ url: '/a', baseURL: direct.url }));
    // An undefined base address counts as none, so this request could move to the tunnel. Only the
    // cancellation keeps it from doing so.
    const slow = customInstance({ url: '/slow', baseURL: undefined });
    setTimeout(slow.cancel, 50);
    expect(await failureOf(slow)).toMatchObject({ code: 'ERR_CANCELED' });
    expect(requestsOf(tunnel)).toHaveLength(1);
  });
});

it("is stopped by cancel only, not by the caller's signal", async () => {
  const controller = new AbortController();
  const request = customInstance({ url: '/a', signal: controller.signal });
  controller.abort();
  await expect(request).resolves.toEqual({ ok: true });
});

it.each<[string, Answer]>([
  ['an answer', { body: { ok: true } }],
  ['a failure', { fault: 'drop' }],
  ['a refusal', { status: 401 }],
])('%s that comes after the learner has left says nothing to the next one', async (_, answer) => {
  // Otherwise the dropped request would go on to the tunnel and not end as a failure of the first
  // address.
  settings.hasApiTunnel = false;
  // Another learner signs in after the request has arrived and before its answer is back.
  direct.answer = () => {
    useAuthStore.getState().setSession({ session: { id: 'b', token: 'token-b' }, user: { id: 'reza' } });
    return answer;
  };
  expect(await failureOf(customInstance({ url: '/a' }))).toMatchObject({ code: 'ERR_CANCELED', response: undefined });
  expect(useAuthStore.getState().accessToken).toBe('token-b');
});

describe('a refused session', () => {
  beforeEach(() => {
    direct.answer = () => ({ status: 401 });
  });

  it('signs out once for many requests', async () => {
    // All ten carry the same token. The first 401 clears the session, and after that the store
    // holds no token that the others could match.
    await Promise.all(Array.from({ length: 10 }, () => failureOf(customInstance({ url: '/a' }))));
    expect(sessionEnded).toHaveBeenCalledTimes(1);
  });

  it("is none when the page is somebody else's", async () => {
    // Both servers need the page, because a read that meets one at the direct address is tried at
    // the tunnel.
    direct.answer = tunnel.answer = () => ({ status: 401, body: '<html>' });
    await failureOf(customInstance({ url: '/a' }));
    expect(useAuthStore.getState().accessToken).toBe('token-a');
  });

  it('changes nothing when it is not the present one, or before the start-up check has decided', async () => {
    // The token is read during this call, so the request carries the old one although the next
    // line replaces it.
    const late = failureOf(customInstance({ url: '/a' }));
    signIn('token-b');
    await late;
    await failureOf(customInstance({ url: '/a', headers: { Authorization: 'Bearer token-a' } }));
    useAuthStore.getState().setHasBootstrapped(false);
    // This request does carry the present token; the undecided start-up check alone prevents the
    // sign-out.
    await failureOf(customInstance({ url: '/a' }));
    expect(useAuthStore.getState().accessToken).toBe('token-b');
  });
});

it('begins anew what hangs from before the network was back, where that does no harm', async () => {
  direct.answer = () => ({ fault: 'hang' });
  // Three of these may begin anew: the GET, the POST with an idempotency key and the POST that
  // says so itself. The plain POST and the PUT may not.
  const [home, grade, word, name, lesson] = [
    customInstance({ url: '/home' }),
    customInstance({ url: '/grade', method: 'POST', headers: { 'Idempotency-Key': 'a' } }),
    customInstance({ url: '/word', method: 'POST' }),
    customInstance({ url: '/name', method: 'PUT' }),
    customInstance({ url: '/lesson', method: 'POST', mayBeSentAgain: true }),
  ] as const;
  // All five have to hang at the server before its answer changes, or a first attempt could
  // already get the new one.
  while (requestsOf(direct).length < 5) await new Promise((resolve) => setTimeout(resolve, 5));
  direct.answer = () => ({ body: 'true' });
  setNetworkState({ type: 'cellular' }); // what has just begun goes on
  // Makes the requests look more than 6 seconds old, above the limit of 5. The clock goes back
  // right after the network event, so the new attempts start on real time.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 6_000);
  setNetworkState({ type: 'wifi' });
  clock.mockRestore();

  expect(await Promise.all([home, grade, lesson])).toEqual([true, true, true]);
  const paths = requestsOf(direct).map(({ path }) => path);
  // Three requests sent twice and two sent once make eight.
  expect(paths.sort()).toEqual(['/grade', '/grade', '/home', '/home', '/lesson', '/lesson', '/name', '/word']);
  for (const request of [word, name]) {
    // These two still hang on their first attempt and would otherwise last until their timeout.
    request.cancel();
    expect(await failureOf(request)).toMatchObject({ code: 'ERR_CANCELED' });
  }
});

it('logs requests without their secrets', async () => {
  const lines: string[] = [];
  jest.spyOn(logger, 'debug').mockImplementation((_, line) => void lines.push(line));
  setApiLogEnabled(true);
  // The password sits in an object inside a list, so hiding it at the top level alone would not be
  // enough.
  const data = { learner: [{ name: 'Mina', password: 'hidden-1' }] };
  await customInstance({ url: '/a', method: 'POST', data, headers: { 'X-My-TOKEN': 'hidden-2' } });
  setApiLogEnabled(false);
  const log = lines.join('\n');
  expect(log).toContain(`REQUEST POST ${direct.url}/a`);
  expect(log).toContain('{"learner":[{"name":"Mina","password":"[REDACTED]"}]}');
  // `token-a` was never passed in here: it comes from the `Authorization` header that
  // `customInstance` adds itself.
  expect(log).not.toMatch(/hidden|token-a/);
});
