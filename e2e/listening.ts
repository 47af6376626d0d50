/*
 * Checks that an open sheet is the only thing a screen reader is given, with nothing of the page
 * beneath it. One journey opens the sign-out question on a small screen, the other taps a word in
 * the subtitles of a playing film. Both first wait until the sheet can be seen, because the counts
 * of zero that follow would also hold before it has opened.
 */
import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { videoNamed } from '../backend/content/catalog';
import { expect, journey } from './support/journey';

// What a screen reader finds: browsers hand it the same tree of roles and names that Playwright reads.

const FILM = videoNamed('a-cake-for-number-nine');
const ENGLISH = { language: 'en' } as const;

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

journey('a sheet speaks for itself, while what lies under it is silent', async ({ page, open }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await open('/profile-manager', { learner: 'midway', preferences: ENGLISH });
  await button(page, en.profile.actions.logout).click();
  const cancel = button(page, en.profile.actions.logout_cancel);
  // The whole button has to fit on the 360 by 640 screen without scrolling.
  await expect(cancel).toBeInViewport({ ratio: 1 });
  // The snapshot asks for these nodes in this order but tolerates others among them. The two
  // counts below therefore rule out a bare 'Bottom Sheet' label and the sign-out button of the
  // page underneath.
  await expect(page.locator('body')).toMatchAriaSnapshot(`
    - button "${en.path.close}"
    - heading "${en.profile.actions.logout_confirm_title}"
    - text: ${en.profile.actions.logout_confirm_message}
    - button "${en.profile.actions.logout}"
    - button "${en.profile.actions.logout_cancel}"
  `);
  await expect(page.getByLabel('Bottom Sheet')).toHaveCount(0);
  await expect(button(page, en.profile.actions.logout)).toHaveCount(1);
  await cancel.click();
  await expect(page.getByText(en.profile.settings.language)).toBeVisible();
});

journey('words of a film are buttons, and their sheet is all that can be heard', async ({ page, open }) => {
  // startAt is in seconds: 35 puts the slider at 00:35, where the line with 'deliver' can be
  // tapped.
  await open(`/media/player/${FILM.id}?startAt=35`, { learner: 'midway', preferences: ENGLISH });
  await expect(page.getByRole('slider')).toHaveAttribute('aria-valuetext', /^00:35/);
  await button(page, 'deliver').click();
  await expect(page.getByRole('heading', { name: 'deliver' })).toBeInViewport();
  await expect(page.getByLabel('Bottom Sheet')).toHaveCount(0);
  // The player's own back button is still under the sheet, but it must be gone from the tree of
  // roles.
  await expect(button(page, en.player.accessibility.back)).toHaveCount(0);
});
