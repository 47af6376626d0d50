import en from '@/shell/i18n/en.json';
import type { Page } from '@playwright/test';
import { expect, journey } from './support/journey';

const CAKE = '1ddd8301-9155-42d6-94cb-abf2abe8bb78';
const english = { preferences: { language: 'en' } } as const;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

journey('a learner hears, watches and saves what a film teaches, and finds it on its page', async ({ page, open }) => {
  const { learning, my_words } = en.details;
  await open(`/media/movie/${CAKE}`, { learner: 'fresh', ...english });
  await button(page, /^Phrasal verbs, \d+ items/).click();
  await button(page, learning.watch_scene).first().click();
  await expect(page.getByText(learning.scene_playing)).toBeVisible();
  await expect(button(page, en.common.pause)).toBeVisible();

  await button(page, learning.add_to_leitner).first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click();
  await expect(button(page, learning.remove_from_leitner)).toBeVisible();
  const besideSheet = page.getByRole('button', { name: en.path.close, exact: true });
  await besideSheet.last().click({ position: { x: 195, y: 20 } });
  await expect(button(page, learning.remove_from_leitner)).toBeHidden();
  await expect(page.getByText(my_words.title_movie)).toBeVisible();
  await expect(page.getByText('1 word in Leitner')).toBeVisible();
});
