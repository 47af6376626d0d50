const mockIntents = { first: null as string | null, latest: null as string | null };
const mockStored = new Map<string, string>();
jest.mock('./keyValueStore', () => ({
  keyValueStore: {
    getItem: async (key: string) => mockStored.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockStored.set(key, value),
    removeItem: async (key: string) => void mockStored.delete(key),
  },
}));
jest.mock('expo-linking', () => ({
  getInitialURL: async () => mockIntents.first,
  getLinkingURL: () => mockIntents.latest,
  clearInitialURL: () => void (mockIntents.latest = null),
}));

const WIDGET = 'vuzozez://review?src=widget';
const FILM = 'vuzozez://media/details/1';

type App = typeof import('./startingLink');
const runScripts = (): App => {
  jest.resetModules();
  return require('./startingLink');
};
/** Android builds the app's window: it was opened by `first`, and since then by `latest`. */
const openWindow = (first: string | null, latest = first, app = runScripts()) => {
  Object.assign(mockIntents, { first, latest });
  return app.takeStartingLink();
};

it('tells each start only of a link that was not opened before', async () => {
  expect(await openWindow(WIDGET)).toBe(WIDGET);
  expect(await openWindow(WIDGET)).toBeNull();
  expect(await openWindow(WIDGET, FILM)).toBe(FILM);
  expect(await openWindow(WIDGET)).toBeNull();
  // Another task began meanwhile: a link that comes now was followed anew.
  expect(await openWindow(null)).toBeNull();
  expect(await openWindow(WIDGET)).toBe(WIDGET);
  expect(await openWindow(FILM)).toBe(FILM);
  expect(await openWindow(null, WIDGET)).toBe(WIDGET);
});

it('gives everybody the same answer until the window or the scripts are built anew', async () => {
  mockStored.clear();
  const app = runScripts();
  expect(await openWindow(FILM, FILM, app)).toBe(FILM);
  expect([await app.takeStartingLink(), await app.getStartingLink()]).toEqual([FILM, FILM]);
  expect(await openWindow(FILM, FILM, app)).toBeNull();
  expect(await app.getStartingLink()).toBeNull();

  mockIntents.latest = WIDGET; // reaches the running app
  app.forgetLatestLink();
  expect(await runScripts().takeStartingLink()).toBeNull();
});
