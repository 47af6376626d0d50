beforeEach(() => {
  jest.resetModules();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
});

/** The app's start with this record on the device. */
async function start(record?: string) {
  const { storedItems } = jest.requireActual<typeof import('@/platform/fakes/keyValueStore')>(
    '@/platform/fakes/keyValueStore',
  );
  if (record !== undefined) storedItems.set('player-settings', record);
  const { usePlayerSettingsStore } =
    jest.requireActual<typeof import('./playerSettingsStore')>('./playerSettingsStore');
  await new Promise(setImmediate);
  return { settings: usePlayerSettingsStore.getState, stored: () => storedItems.get('player-settings') };
}

it.each([
  [0.25, 0.25],
  [4, 4],
  [0.2, 1],
  [4.5, 1],
  [null, 1],
  ['1.25', 1],
])('plays at the stored speed %p with %p', async (playbackSpeed, expected) => {
  const { settings } = await start(JSON.stringify({ playbackSpeed }));
  expect(settings().playbackSpeed).toBe(expected);
});

it.each([
  ['script', 'script'],
  ['classic', 'classic'],
  [undefined, 'classic'],
  [null, 'classic'],
  ['Classic', 'script'],
  ['', 'script'],
])('takes the stored list layout %p for %p', async (subtitleListLayout, expected) => {
  const { settings } = await start(JSON.stringify({ subtitleListLayout }));
  expect(settings().subtitleListLayout).toBe(expected);
});

it('keeps every setting for the next start, and the defaults after a damaged record', async () => {
  const first = await start();
  first.settings().setPlaybackSpeed(9);
  first.settings().setDualSubtitles(true);
  await new Promise(setImmediate);
  const record = first.stored();
  jest.resetModules();
  expect((await start(record)).settings()).toMatchObject({ playbackSpeed: 1, dualSubtitles: true });
  jest.resetModules();
  expect((await start('{"dualSubtitles":')).settings()).toMatchObject({ dualSubtitles: false, subtitleSize: 'normal' });
});
