/**
 * Plays through how Android hands links to the app, with a fake that keeps the window's own link
 * apart from the latest one. Clearing removes the latest alone, as the window holds on to its
 * link.
 */
const mockIntents = { window: null as string | null, latest: null as string | null };
jest.mock('expo-linking', () => ({
  getInitialURL: async () => mockIntents.window,
  getLinkingURL: () => mockIntents.latest,
  clearInitialURL: () => void (mockIntents.latest = null),
}));

const WIDGET = 'vuzozez://review?src=widget';
const FILM = 'vuzozez://media/details/1';

type App = typeof import('./startingLink');
/**
 * Fresh modules forget the link that was remembered, as when the scripts are loaded again while
 * the window stays.
 */
const runScripts = (): App => {
  jest.resetModules();
  return require('./startingLink');
};
/** Android builds the app's window: for a link or for none. `latest` reaches one that was there before. */
const openWindow = (window: string | null, latest = window, app = runScripts()) => {
  Object.assign(mockIntents, { window, latest });
  return app.takeStartingLink();
};

it('opens each link that is tapped, also the same one again', async () => {
  expect(await openWindow(WIDGET)).toBe(WIDGET);
  expect(await openWindow(WIDGET)).toBe(WIDGET);
  expect(await openWindow(null)).toBeNull();
  // The window has no link of its own, so the answer comes from the latest one.
  expect(await openWindow(null, WIDGET)).toBe(WIDGET);
});

it('gives everybody the same answer until the window or the scripts are built anew', async () => {
  const app = runScripts();
  expect(await openWindow(FILM, FILM, app)).toBe(FILM);
  expect([await app.takeStartingLink(), await app.getStartingLink()]).toEqual([FILM, FILM]);
  // The window still names the film, but new scripts remember no link, so it isn't opened twice.
  expect(await runScripts().takeStartingLink()).toBeNull();
  // The same scripts do remember the film; a window without a link makes them drop it.
  expect(await openWindow(null, null, app)).toBeNull();
  expect(await app.getStartingLink()).toBeNull();
  expect(await openWindow(FILM, FILM, app)).toBe(FILM);

  mockIntents.latest = WIDGET; // reaches the running app
  app.forgetLatestLink();
  expect(await runScripts().takeStartingLink()).toBeNull();
});
