/*
 * Covers the ways to a title: searching and filtering on the explore screen, and the watchlist and
 * library where titles are kept. Faults set on the backend make a search or a library read fail,
 * and the journeys check both the message and the recovery. A difference runs through the library
 * cases: with nothing held yet a failure is shown, while a library that was already read stays on
 * screen.
 */
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import { videoNamed } from '../backend/content/catalog';
import { comeBackAfter } from './support/comeBack';
import { expect, journey } from './support/journey';

const english = { preferences: { language: 'en' } } as const;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const search = (page: Page) => page.getByPlaceholder(en.explore.searchPlaceholder);

journey(
  'a learner finds a film by name and puts it on the watchlist, and takes it off in the library',
  async ({ page, open }) => {
    await open('/explore', { learner: 'fresh', ...english });
    await search(page).fill('lighthouse');
    await expect(page.getByText('1 result')).toBeVisible();
    // The search is kept in the address, not just in the field.
    await expect(page).toHaveURL(/\?q=lighthouse/);
    await button(page, 'Add to watchlist').click();
    await expect(button(page, 'Remove from watchlist')).toBeVisible();
    // The mark on the poster only shows that there is something to play.
    const mark = page.getByRole('button', { name: en.details.actions.play, exact: true });
    await expect(mark).toBeDisabled();
    // A forced click skips the wait for an enabled button and presses at that spot anyway, so the
    // poster beneath has to take it.
    await mark.click({ force: true });
    // The details show the title as already listed, so the change made in the search results has
    // carried over.
    await expect(button(page, en.details.actions.in_watchlist)).toBeDisabled();

    await page.goto('/library');
    await expect(page.getByText('1 title', { exact: true })).toBeVisible();
    await button(page, 'Options for The Lighthouse That Snored').click();
    await button(page, en.library.removeSheetConfirm).click();
    await expect(page.getByText(en.library.watchlistEmpty)).toBeVisible();
  },
);

journey(
  'the explore screen narrows, says when nothing is left, and recovers from a failed search',
  async ({ page, open, backend }) => {
    await open('/explore?type=series', english);
    // Waiting for a series first makes sure the results are there; a film missing from an empty
    // screen would prove nothing.
    await expect(button(page, /^The Crooked Spoon/)).toBeVisible();
    await expect(button(page, /^A Cake for Number Nine/)).toBeHidden();
    await button(page, en.explore.filtersTitle).click();
    await button(page, 'C2').click();
    await button(page, en.apply_filters).click();
    await expect(page.getByText(en.explore.empty)).toBeVisible();
    // The type came in as lower-case series and is written back in capitals, next to the chosen
    // level.
    await expect(page).toHaveURL(/type=SERIES&level=C2/);

    // The fault ends by itself after two failed answers, so the retry below gets a real one
    // without the fault being removed.
    await backend.control('POST', 'faults', { path: '/api/v1/search', status: 500, times: 2 });
    await search(page).fill('spoon');
    await expect(page.getByText(en.explore.errorTitle)).toBeVisible();
    await button(page, en.explore.errorRetry).click();
    // The filters outlast the failure: the search works again but still finds nothing among series
    // at C2.
    await expect(page.getByText(en.explore.empty)).toBeVisible();
  },
);

journey('a title that reaches the watchlist only after a new start is seen there', async ({ page, open }) => {
  const { id } = videoNamed('the-lighthouse-that-snored');
  // A wish that was stored on the device but has not reached the backend, in the form the app
  // reads at its start.
  const change = { mediaId: id, mediaType: 'movie', isWanted: true, changedAt: new Date().toISOString() };
  await open('/library', {
    learner: 'fresh',
    ...english,
    stored: { 'noka-watchlist-changes': JSON.stringify([change]) },
  });
  // The order counts: the list is first read without the title, and the title has to appear later
  // without a reload.
  await expect(page.getByText(en.library.watchlistEmpty)).toBeVisible();
  await expect(page.getByText('1 title', { exact: true })).toBeVisible();
});

journey('the library invites a guest to sign in', async ({ page, open }) => {
  // No learner is given, so the app opens for a guest.
  await open('/library', english);
  await expect(page.getByText(en.library.guestTitle)).toBeVisible();
  await button(page, en.library.signInCta).click();
  await expect(page).toHaveURL('/auth');
});

journey('a library that cannot be read says so and is there after another try', async ({ page, open, backend }) => {
  // With no number of times the fault lasts until it is deleted, so the error stays on screen
  // until then.
  await backend.control('POST', 'faults', { path: '/api/v1/feed/library', status: 500 });
  await open('/library', { learner: 'midway', ...english });
  await expect(page.getByText(en.library.loadError)).toBeVisible();
  await backend.control('DELETE', 'faults');
  await button(page, en.details.retry).click();
  await expect(page.getByText(en.library.todayGoal)).toBeVisible();
});

journey('a library that is held stays when it cannot be read anew', async ({ page, open, backend }) => {
  // Counts library requests by the status they were answered with, which keeps good reads and
  // failed ones apart.
  const read = async (status: number) =>
    (await backend.control<{ path: string; status: number }[]>('GET', 'requests')).filter(
      (request) => request.path === '/api/v1/feed/library' && request.status === status,
    ).length;
  await open('/', { learner: 'midway', ...english });
  // The library is already read on the home screen; this copy is the one that has to survive the
  // failures.
  await expect.poll(() => read(200)).toBe(1);
  await backend.control('POST', 'faults', { path: '/api/v1/feed/library', status: 500 });
  await comeBackAfter(page, 0.1);
  await button(page, /^Library/).click();
  // Two failed reads are awaited, so the app has truly tried anew before the screen is judged.
  await expect.poll(() => read(500)).toBe(2);
  // Leaving the tab and returning while the fault is still active shows that the held library is
  // not dropped on the way.
  await button(page, /^Path/).click();
  await button(page, /^Library/).click();
  await expect(page.getByText(en.library.todayGoal)).toBeVisible();
});
