/*
 * Checks how build settings turn into addresses and a channel. The settings are read from the
 * environment while the module loads, so tests of addresses set the variables first and then
 * require a new copy. The channel rule takes its inputs as arguments and needs no reload.
 */
import { resolveAppChannel } from './buildSettings';

const environment = process.env;
beforeEach(() => {
  // Without this, a later require would return the cached module with the addresses of the test
  // before.
  jest.resetModules();
  process.env = { ...environment };
});
afterAll(() => {
  process.env = environment;
});

it('takes the addresses without their trailing slashes, and knows whether there is a tunnel', () => {
  Object.assign(process.env, { EXPO_PUBLIC_API_URL: ' https://api.test// ', EXPO_PUBLIC_API_TUNNEL_URL: '' });
  expect(jest.requireActual('./buildSettings')).toMatchObject({
    DIRECT_API_URL: 'https://api.test',
    TUNNEL_API_URL: '',
    hasApiTunnel: false,
  });
});

// The configuration wins when it names a known channel. "play" is none, so the build setting
// decides; when neither fits, the result is "bazaar".
it.each([
  [' MyKet ', 'direct_web', 'myket'],
  ['play', 'Direct_Web', 'direct_web'],
  [undefined, '', 'bazaar'],
  [7, 'elsewhere', 'bazaar'],
])('channel: %p in the configuration and %p in the build give %p', (configured, setting, channel) => {
  expect(resolveAppChannel(configured, setting)).toBe(channel);
});

describe('object store addresses', () => {
  // The variable must be set before the require, which loads the settings along with the store's
  // functions.
  const withBase = (setting: string) => {
    process.env.EXPO_PUBLIC_OBJECT_STORE_URL = setting;
    return jest.requireActual<typeof import('./objectStorage')>('./objectStorage');
  };

  // One leading slash is dropped from a key, so "//a.jpg" keeps its second one.
  it('puts keys below the base address and leaves full addresses alone', () => {
    const { toObjectStorageUrl } = withBase(' https://store.test/noka ');
    expect(
      ['posters/a.jpg', ' /posters/a.jpg', '//a.jpg', ' HTTPS://else.test/b.jpg ', '  ', '', null].map(
        toObjectStorageUrl,
      ),
    ).toEqual([
      'https://store.test/noka/posters/a.jpg',
      'https://store.test/noka/posters/a.jpg',
      'https://store.test/noka//a.jpg',
      'HTTPS://else.test/b.jpg',
      undefined,
      undefined,
      undefined,
    ]);
  });

  it.each([
    ['', 'http://127.0.0.1:8080/noka/'],
    ['https://api.test', 'https://api.test/noka/'],
  ])('are those of the backend %p unless the build names others', (backend, expected) => {
    process.env.EXPO_PUBLIC_API_URL = backend;
    expect(withBase('  ').getObjectStorageBaseUrl()).toBe(expected);
  });

  // A missing backdrop falls back to the poster. An empty `posterUrl` still counts as given, so
  // the other spelling is not consulted.
  it('finds the pictures of a record in either spelling', () => {
    const { pickCatalogBackdropUrl, pickCatalogPosterUrl } = withBase('');
    const snake = { poster_url: 'p' };
    expect([pickCatalogPosterUrl(snake), pickCatalogBackdropUrl(snake)]).toEqual(['p', 'p']);
    expect(pickCatalogPosterUrl({ posterUrl: '', poster_url: 'p' })).toBe('');
    expect(pickCatalogBackdropUrl({ posterUrl: 'p', backdrop_url: 'b' })).toBe('b');
    expect(pickCatalogBackdropUrl(null)).toBeNull();
  });
});
