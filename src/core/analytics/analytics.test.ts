/**
 * Runs the analytics module against the fake client, each time with its own build settings.
 * startApp loads everything afresh and hands back the module's functions together with the fake's
 * records, which the tests compare as whole lists, so an extra call or a changed order fails too.
 */
const BUILD = { APP_CHANNEL: 'myket', BUILD_COMMIT: 'c0ffee', DIRECT_API_URL: 'https://api.example' };
jest.mock('../buildSettings', () => ({}));

function startApp({ key }: { key: string }) {
  // The client and the enabled flag live at module level; without a reset the second test would
  // inherit them from the first.
  jest.resetModules();
  // Must come before the require below, because the module works out its host and whether it is
  // enabled while it loads.
  Object.assign(jest.requireMock('../buildSettings'), { ...BUILD, POSTHOG_API_KEY: key });
  const app: typeof import('./analytics') = require('./analytics');
  // Required after the reset as well, so that it is the same fake instance that the analytics
  // module writes to.
  const service: typeof import('@/platform/fakes/analyticsClient') = require('@/platform/analyticsClient');
  return { ...app, ...service };
}

it('makes one client on demand, and says in every event which build sent it, also after a reset', () => {
  const { analytics, reports, createdClients, createPostHogClient, getPostHogClient } = startApp({ key: 'phc_1' });
  // Asking for the client does not make one; the capture below does.
  expect(getPostHogClient()).toBeNull();
  analytics.capture('api_route_changed', { to: 'tunnel' });
  expect(createPostHogClient()).toBe(getPostHogClient());
  analytics.reset();

  expect(createdClients).toEqual([
    {
      key: 'phc_1',
      options: expect.objectContaining({ host: 'https://api.example/ingest', enableSessionReplay: false }),
    },
  ]);
  const registered = [
    'register',
    {
      platform: 'android',
      app_channel: 'myket',
      is_test_build: true,
      ota_enabled: false,
      ota_is_embedded_launch: true,
      build_commit: 'c0ffee',
      app_version: '1.0.0',
      build: '1',
    },
  ];
  // The build's properties are registered before the first event, and again after the reset, which
  // would otherwise leave later events without them.
  expect(reports).toEqual([registered, ['capture', 'api_route_changed', { to: 'tunnel' }], ['reset'], registered]);
});

it('is silent in a build without a key', () => {
  const { analytics, reports, createdClients } = startApp({ key: '' });
  analytics.capture('word_tapped');
  analytics.reset();
  expect([reports, createdClients]).toEqual([[], []]);
});
