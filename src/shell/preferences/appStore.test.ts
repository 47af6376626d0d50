const printed = jest.spyOn(console, 'error').mockImplementation(() => undefined);
beforeEach(() => {
  jest.resetModules();
  printed.mockClear();
});

/** The app's start with this record on the device. */
async function start(record?: string) {
  const { storedItems } = jest.requireActual<typeof import('@/platform/fakes/keyValueStore')>(
    '@/platform/fakes/keyValueStore',
  );
  if (record !== undefined) storedItems.set('app-preferences', record);
  const { useAppStore } = jest.requireActual<typeof import('./appStore')>('./appStore');
  const hydratedAtOnce = useAppStore.getState().hasHydrated;
  await new Promise(setImmediate);
  const stored = async () => {
    await new Promise(setImmediate);
    return storedItems.get('app-preferences');
  };
  return { useAppStore, hydratedAtOnce, stored };
}

it('begins with the defaults on a new phone and writes nothing by itself', async () => {
  const { useAppStore, hydratedAtOnce, stored } = await start();
  expect(hydratedAtOnce).toBe(false);
  expect(useAppStore.getState()).toMatchObject({ theme: 'dark', language: 'fa', reviewLayout: 'f', hasHydrated: true });
  expect(await stored()).toBeUndefined();
});

it('takes what is stored, and the default for what an older version did not store', async () => {
  const { useAppStore } = await start('{"language":"en","reviewLayout":"c","hasHydrated":false}');
  expect(useAppStore.getState()).toMatchObject({
    language: 'en',
    reviewLayout: 'c',
    reviewMotion: 'glide',
    hasHydrated: true,
  });
});

it('drops stored values that it does not know, and keeps the others', async () => {
  const { useAppStore } = await start('{"theme":"purple","language":7,"reviewLayout":null,"reviewMotion":"quick"}');
  expect(useAppStore.getState()).toMatchObject({
    theme: 'dark',
    language: 'fa',
    reviewLayout: 'f',
    reviewMotion: 'quick',
  });
});

it('goes on with the defaults when the record cannot be read, logs it and leaves the record alone', async () => {
  const { useAppStore, stored } = await start('{"language":');
  expect(useAppStore.getState()).toMatchObject({ language: 'fa', hasHydrated: true });
  expect(printed).toHaveBeenCalledWith('[useAppStore] Failed to rehydrate app preferences', expect.anything());
  useAppStore.getState().setRemotePathTabEnabled(true);
  expect(await stored()).toBe('{"language":');
});

it('writes the preferences on a change, without the switches of the remote configuration', async () => {
  const { useAppStore, stored } = await start('{"theme":"light"}');
  useAppStore.getState().setRemoteOnboardingEnabled(true);
  useAppStore.getState().toggleLanguage();
  const record: unknown = JSON.parse((await stored()) ?? '');
  expect(record).toEqual({
    theme: 'light',
    language: 'en',
    enableEnFaDict: true,
    enableEnEnDict: true,
    defaultDictionaryTab: 'persian',
    isDailyReminderEnabled: true,
    isLeitnerNokEnabled: true,
    reviewMotion: 'glide',
    reviewLayout: 'f',
    hasSeenNotificationPermissionPrompt: false,
  });
});

it('draws a review style once for the installation', async () => {
  const draw = jest.spyOn(Math, 'random').mockReturnValue(0.5);
  const { useAppStore, stored } = await start();
  expect(useAppStore.getState().assignReviewStyle()).toBe('quick');
  draw.mockReturnValue(0.49);
  expect(useAppStore.getState().assignReviewStyle()).toBe('quick');
  const record = await stored();
  jest.resetModules();
  expect((await start(record)).useAppStore.getState().assignReviewStyle()).toBe('quick');
  draw.mockRestore();
});
