/*
 * Plays the scene of the day and checks that the learner is led on and that the backend hears of
 * its end once, even when the request is slow or fails. Both journeys spoil the completion request
 * before the app opens, then go through `seeScene` and read the backend's request log.
 */
import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import type { TestBackend } from '../backend/testing';
import { expect, journey } from './support/journey';

const english = { preferences: { language: 'en' } } as const;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Opens the scene of the day, and plays two seconds of it, which will do. */
async function seeScene(page: Page): Promise<string | null> {
  await page.getByText(en.daily_scene.play_scene_cta).click();
  await expect(page).toHaveURL(/scene-player/);
  // Only the end is moved: a `startMs` of 5000 gives an `endMs` of 7000. The page is then loaded
  // again with it, as the player reads its range from the address.
  const address = new URL(page.url());
  address.searchParams.set('endMs', String(Number(address.searchParams.get('startMs')) + 2000));
  await page.goto(address.href);
  await button(page, en.details.actions.play).last().click();
  await expect(page.getByText(en.daily_scene.complete_title)).toBeVisible({ timeout: 30_000 });
  return address.searchParams.get('sceneId');
}

const completions = async (backend: TestBackend) =>
  (await backend.control<{ path: string }[]>('GET', 'requests')).filter(({ path }) => path.endsWith('/complete'))
    .length;

journey('the scene of the day ends with a way on, and is counted once', async ({ page, open, backend }) => {
  // The late answer lets the learner press on while the completion is still pending. The next
  // scene must differ from the one just seen even then.
  await backend.control('POST', 'faults', { path: '/api/v1/me/scenes/:id/complete', delayMs: 2_500 });
  await open('/', { learner: 'fresh', ...english });
  const seen = await seeScene(page);
  await button(page, en.daily_scene.continue_now).click();
  await expect(page).toHaveURL(/scene-player\?.*source=continue_now/);
  expect(new URL(page.url()).searchParams.get('sceneId')).not.toBe(seen);
  expect(await completions(backend)).toBe(1);
});

journey(
  'a scene whose end could not be told is not offered again, and counted later',
  async ({ page, open, backend }) => {
    const complete = '**/scenes/*/complete';
    // Aborted requests never leave the browser, so they are missing from the backend's log. The
    // single completion at the end therefore comes from a later attempt.
    await page.route(complete, (route) => route.abort());
    await open('/', { learner: 'fresh', ...english });
    await seeScene(page);
    await button(page, en.daily_scene.next_scene_tomorrow).click();
    await expect(button(page, en.home.playNow)).toBeVisible();
    await expect(page.getByText(en.daily_scene.badge)).toBeHidden();

    // The way has to be free before the reload, or the new attempt would be aborted too.
    await page.unroute(complete);
    await page.reload();
    await expect(page.getByText(en.daily_scene.badge)).toBeVisible();
    expect(await completions(backend)).toBe(1);
  },
);
