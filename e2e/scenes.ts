import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import { expect, journey } from './support/journey';

const english = { preferences: { language: 'en' } } as const;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

journey('the scene of the day ends with a way on, and is counted once', async ({ page, open, backend }) => {
  await open('/', { learner: 'fresh', ...english });
  await page.getByText(en.daily_scene.play_scene_cta).click();
  await expect(page).toHaveURL(/scene-player/);
  // Two seconds of it will do.
  const address = new URL(page.url());
  address.searchParams.set('endMs', String(Number(address.searchParams.get('startMs')) + 2000));
  await page.goto(address.href);
  await button(page, en.details.actions.play).last().click();
  await expect(page.getByText(en.daily_scene.complete_title)).toBeVisible({ timeout: 30_000 });
  const sent = await backend.control<{ path: string }[]>('GET', 'requests');
  expect(sent.filter(({ path }) => path.endsWith('/complete'))).toHaveLength(1);

  await button(page, en.daily_scene.continue_now).click();
  await expect(page).toHaveURL(/scene-player\?.*source=continue_now/);
});
