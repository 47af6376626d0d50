/*
 * Journeys about starting the app and moving around in it: the tabs, the stored preferences, the
 * browser's own buttons, a second tab and addresses that lead nowhere. The open tab is recognised
 * by aria-current, and the direction of the layout by comparing the left edges of two tabs.
 * Without preferences the app speaks Persian, so those journeys take their texts from fa.json and
 * the others from en.json.
 */
import en from '@/shell/i18n/en.json';
import fa from '@/shell/i18n/fa.json';
import type { Page } from '@playwright/test';
import { expect, journey } from './support/journey';

const tab = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const isOpen = (page: Page, name: string) => expect(tab(page, name)).toHaveAttribute('aria-current', 'page');
/**
 * boundingBox() gives null for a tab that is not visible. NaN then makes both comparisons fail,
 * greater as well as less, so a missing tab cannot pass as being on either side.
 */
const leftEdge = async (page: Page, name: string) => (await tab(page, name).boundingBox())?.x ?? Number.NaN;

journey('the app opens on the home tab in Persian, and the four tabs switch', async ({ page, open }) => {
  await open('/');
  await isOpen(page, fa.navigation.home);
  // Persian runs from right to left, so home, the first tab, lies further right than the library.
  // In English the order is the reverse.
  expect(await leftEdge(page, fa.navigation.home)).toBeGreaterThan(await leftEdge(page, fa.navigation.library));

  // Home is open at the start and therefore comes last, so that each click really switches.
  for (const [name, address] of [
    [fa.navigation.path, '/path'],
    [fa.navigation.learn, '/learn'],
    [fa.navigation.library, '/library'],
    [fa.navigation.home, '/'],
  ] as const) {
    await tab(page, name).click();
    await isOpen(page, name);
    await expect(page).toHaveURL(address);
  }
});

journey('the chosen language and theme are there again after a reload', async ({ page, open }) => {
  const looksAsChosen = async () => {
    await isOpen(page, en.navigation.home);
    expect(await leftEdge(page, en.navigation.home)).toBeLessThan(await leftEdge(page, en.navigation.library));
    await expect(page.locator('html')).toHaveClass('light');
  };
  await open('/', { preferences: { language: 'en', theme: 'light' } });
  await looksAsChosen();
  // The reload hands over no preferences again, so the app has to find them in its storage.
  await page.reload();
  await looksAsChosen();
});

journey('a preference that this version does not know is left out', async ({ page, open }) => {
  // Only the unknown theme is dropped and falls back to dark. The valid language in the same
  // record is still used.
  await open('/', { stored: { 'app-preferences': '{"theme":"purple","language":"en"}' } });
  await isOpen(page, en.navigation.home);
  await expect(page.locator('html')).toHaveClass('dark');
});

journey('Back and Forward leave the app running', async ({ page, backend, open }) => {
  // The app fetches its configuration when it starts, so the number of these requests is the
  // number of starts.
  const starts = async () => {
    const requests = await backend.control<{ path: string }[]>('GET', 'requests');
    return requests.filter(({ path }) => path === '/noka/app-config.json').length;
  };
  await open('/');
  await tab(page, fa.navigation.library).click();
  await expect(page).toHaveURL('/library');
  // The reload stands in the middle on purpose: Back and Forward have to work after it too, with
  // history entries that were made before it.
  for (const [move, address] of [
    ['goBack', '/'],
    ['goForward', '/library'],
    ['reload', '/library'],
    ['goBack', '/'],
    ['goForward', '/library'],
  ] as const) {
    await page[move]();
    await expect(page).toHaveURL(address);
    await isOpen(page, address === '/' ? fa.navigation.home : fa.navigation.library);
  }
  // One start from open and one from the reload. A Back or Forward that loaded the page anew would
  // make it more.
  expect(await starts()).toBe(2); // with the reload
});

journey('after Back in the browser, a tab does not lead out of the app', async ({ page, open }) => {
  await open('/learn');
  await page.getByRole('button', { name: fa.learn.tiles.grammar_roadmap }).click();
  await expect(page).toHaveURL('/grammar-roadmap');
  await page.goBack();
  // The roadmap still lies ahead in the browser's history at this point, and the tab has to lead
  // to the home address all the same.
  await tab(page, fa.navigation.home).click();
  await isOpen(page, fa.navigation.home);
  await expect(page).toHaveURL('/');
});

journey('a second tab says why it waits, and goes on when the first is closed', async ({ page, context, open }) => {
  await open('/');
  await isOpen(page, fa.navigation.home);
  // A page of the same context shares its storage with the first, as two tabs of one browser do.
  const second = await context.newPage();
  await second.goto('/');
  await expect(second.getByText(fa.web.otherTab)).toBeVisible();
  // Nothing is clicked or reloaded in the second tab: closing the first must be enough for it to
  // go on.
  await page.close();
  await isOpen(second, fa.navigation.home);
});

journey(
  'an unknown address leads home, an unknown kind of film nowhere, and the bubble to the Android app',
  async ({ page, open }) => {
    await open('/nowhere/at/all');
    await isOpen(page, fa.navigation.home);
    await expect(page).toHaveURL('/');

    await page.goto('/media/song/a-cake');
    await expect(page.getByTestId('empty-screen')).toBeVisible();
    // The same name under a known kind must not end on the empty screen, so it is the kind that
    // decided above.
    await page.goto('/media/movie/a-cake');
    await expect(page.getByTestId('empty-screen')).toBeHidden();

    await page.goto('/bubble');
    await expect(page.getByText(fa.web.androidOnlyTitle)).toBeVisible();
    await page.getByRole('button', { name: fa.web.androidOnlyBack }).click();
    await isOpen(page, fa.navigation.home);
  },
);
