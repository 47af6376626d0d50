/*
 * Checks the route choice against two real local HTTP servers, one standing for the direct address
 * and one for the tunnel. The route, the running probe and the time of the last probe live in
 * module variables, so each test loads a new copy of the code and works on it through `app`. The
 * servers have to be up before that, because their addresses go into the build settings of the
 * copy. Advancing `now` makes hours pass for the code, while timers run in real time.
 */
import { startHttpServer, type Answer, type TestServer } from '@tests/httpServer';

jest.mock('../buildSettings', () => ({}));

let direct: TestServer;
let tunnel: TestServer;
let app: ReturnType<typeof startProcess>;
let now = 0;

/** A fresh process of the app: no route decided, no probe sent, nothing listening. */
function startProcess({ hasApiTunnel = true } = {}) {
  jest.resetModules();
  // After the reset this is a new, empty object, and the `apiRoute` loaded below reads the same
  // one. Filled before the reset, it would be lost.
  Object.assign(jest.requireMock('../buildSettings'), {
    DIRECT_API_URL: direct.url,
    TUNNEL_API_URL: hasApiTunnel ? tunnel.url : '',
    hasApiTunnel,
  });
  const routes: typeof import('./apiRoute') = require('./apiRoute');
  // A silent address then costs a test 600 ms and not four seconds.
  Object.assign(routes.PROBE_LIMITS, { fastMs: 300, abortMs: 600 });
  const store: typeof import('@/platform/fakes/keyValueStore') = require('@/platform/keyValueStore');
  const network: typeof import('@/platform/fakes/networkState') = require('@/platform/networkState');
  const appState: typeof import('@/platform/fakes/appState') = require('@/platform/appState');
  const events: unknown[] = [];
  const analytics: typeof import('../analytics/analytics') = require('../analytics/analytics');
  analytics.setAnalyticsClient({
    ...analytics.analytics,
    capture: (event, properties) => void events.push([event, properties]),
  });
  return { ...routes, ...store, ...network, ...appState, events };
}

beforeAll(async () => {
  direct = await startHttpServer();
  tunnel = await startHttpServer();
  // The first request of a process is a slow one.
  await fetch(direct.url);
  jest.spyOn(console, 'info').mockImplementation();
  const started = Date.now();
  // Real time goes on underneath, so probes still get a true duration. `now` is not set back
  // between tests; the code compares differences only.
  jest.spyOn(Date, 'now').mockImplementation(() => started + now + Math.round(performance.now()));
});
afterAll(() => Promise.all([direct.stop(), tunnel.stop()]));
beforeEach(() => {
  for (const server of [direct, tunnel]) {
    server.received = [];
    server.answer = () => ({});
  }
  app = startProcess();
});

const HTML = { 'Content-Type': 'text/html; charset=utf-8' };
const probes = () => [direct.received.length, tunnel.received.length];

// Rows two and three lie on either side of the border: 1,000 * 2 is not above 2,000, so the tunnel
// wins, while 1,001 * 2 = 2,002 is, so direct stays.
it.each([
  [{ ok: true, ms: 1_500 }, { ok: true, ms: 1 }, 'direct'],
  [{ ok: true, ms: 2_000 }, { ok: true, ms: 1_000 }, 'tunnel'],
  [{ ok: true, ms: 2_000 }, { ok: true, ms: 1_001 }, 'direct'],
  [{ ok: false, ms: 10 }, { ok: true, ms: 3_999 }, 'tunnel'],
  [{ ok: false, ms: 10 }, { ok: false, ms: 10 }, 'direct'],
])('direct %j and tunnel %j give %s', (directResult, tunnelResult, route) => {
  // Brings back the limit of 1,500 ms. With the 300 ms from `startProcess`, the first row would
  // give the tunnel.
  jest.resetModules();
  const { pickApiRoute }: typeof import('./apiRoute') = require('./apiRoute');
  expect(pickApiRoute(directResult, tunnelResult)).toBe(route);
});

it.each<[string, Answer, Answer, string, number]>([
  ['a fast direct address, whatever it says below 500', { status: 404 }, {}, 'direct', 0],
  ['a failing direct address', { status: 500 }, { status: 401 }, 'tunnel', 1],
  ["a direct address behind a filter's page", { status: 403, headers: HTML }, {}, 'tunnel', 1],
  ['a silent direct address', { fault: 'hang' }, {}, 'tunnel', 1],
  ['two dead addresses', { fault: 'drop' }, { fault: 'drop' }, 'direct', 1],
])('measures %s', async (_, directAnswer, tunnelAnswer, route, tunnelProbes) => {
  direct.answer = () => directAnswer;
  tunnel.answer = () => tunnelAnswer;
  // The second call joins the probe of the first, so the direct address sees one request.
  await Promise.all([app.refreshApiRoute('launch'), app.refreshApiRoute('network')]);
  expect(app.getApiRoute()).toBe(route);
  expect(probes()).toEqual([1, tunnelProbes]);
  expect(direct.received[0]).toMatchObject({ path: '/api/v1/ping', headers: { 'cache-control': 'no-cache' } });
});

it('tells a change to listeners and analytics, and stores every decision', async () => {
  const heard: string[] = [];
  const stop = app.subscribeApiRoute((route) => heard.push(route));
  app.setRoute('tunnel', 'failover');
  // Sets the second decision apart from the first, so that the stored time tells which of them was
  // written last.
  now += 1_000;
  const decidedAt = Date.now();
  app.setRoute('tunnel', 'network', { tunnel: 80 });
  await Promise.resolve();
  expect(JSON.parse(app.storedItems.get('noka.apiRoute.v1')!).at).toBeGreaterThanOrEqual(decidedAt);
  stop();
  app.setRoute('direct', 'resume', { direct: 90 });
  expect(heard).toEqual(['tunnel']);
  expect(app.events).toEqual([
    ['api_route_changed', { route: 'tunnel', reason: 'failover' }],
    ['api_route_changed', { route: 'direct', reason: 'resume', direct_ms: 90 }],
  ]);
});

it('does nothing at all in a build without a tunnel', async () => {
  app = startProcess({ hasApiTunnel: false });
  app.startApiRouting();
  app.setRoute('tunnel', 'restored');
  await app.refreshApiRoute('launch');
  expect(app.getApiBaseUrl()).toBe(direct.url);
  expect(probes()).toEqual([0, 0]);
});

// A stored tunnel counts for six hours. The last row stores JSON that breaks off, and the parse
// error counts as no tunnel.
it.each([
  ['a tunnel of five hours ago', { route: 'tunnel', hours: 5 }, 'tunnel'],
  ['a tunnel of seven hours ago', { route: 'tunnel', hours: 7 }, 'direct'],
  ['a direct address', { route: 'direct', hours: 1 }, 'direct'],
  ['nonsense', null, 'direct'],
])('starts with %s: %j', async (_, stored, route) => {
  const text = stored && JSON.stringify({ route: stored.route, at: Date.now() - stored.hours * 3_600_000 });
  app.storedItems.set('noka.apiRoute.v1', text ?? '{"route":');
  // Keeps the launch probe undecided for 60 ms, so the look after 20 ms finds the restored guess.
  direct.answer = () => ({ delayMs: 60 });
  app.startApiRouting();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(app.getApiRoute()).toBe(route);
  await app.refreshApiRoute('launch');
  expect(app.getApiRoute()).toBe('direct');
});

it('measures again when the network changes, after a long absence, and after failures that are not too close', async () => {
  app.startApiRouting();
  app.startApiRouting();
  const settled = async () => {
    await new Promise((resolve) => setTimeout(resolve, 30));
    return probes()[0];
  };
  expect(await settled()).toBe(1);
  app.setNetworkState({ type: 'none', isConnected: false });
  expect(await settled()).toBe(1);
  app.setNetworkState({ type: 'cellular', isConnected: true });
  app.setNetworkState({ isInternetReachable: false });
  expect(await settled()).toBe(2);

  now += 9 * 60_000;
  app.setAppState('background');
  app.setAppState('active');
  expect(await settled()).toBe(2);
  now += 2 * 60_000;
  // 11 minutes since the last probe, above the limit of 10. The time spent in the background plays
  // no part.
  app.setAppState('active');
  expect(await settled()).toBe(3);

  app.reportApiRouteFailure('direct');
  expect(await settled()).toBe(3);
  now += 21_000;
  app.reportApiRouteFailure('direct');
  // The first report has already set the probe time when it returns, so the second one is within
  // the 20 seconds.
  app.reportApiRouteFailure('direct');
  expect(await settled()).toBe(4);
});
