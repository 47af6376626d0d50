import type { Page } from '@playwright/test';
import en from '@/shell/i18n/en.json';
import { expect, journey } from './support/journey';

// What a screen reader finds: browsers hand it the same tree of roles and names that Playwright reads.

const ENGLISH = { language: 'en' } as const;

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

journey('a sheet speaks for itself, and is seen whole on a small phone', async ({ page, open }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await open('/profile-manager', { learner: 'midway', preferences: ENGLISH });
  await button(page, en.profile.actions.logout).click();
  const cancel = button(page, en.profile.actions.logout_cancel);
  await expect(cancel).toBeInViewport({ ratio: 1 });
  await expect(page.locator('body')).toMatchAriaSnapshot(`
    - button "${en.path.close}"
    - heading "${en.profile.actions.logout_confirm_title}"
    - text: ${en.profile.actions.logout_confirm_message}
    - button "${en.profile.actions.logout}"
    - button "${en.profile.actions.logout_cancel}"
  `);
  await expect(page.getByLabel('Bottom Sheet')).toHaveCount(0);
  await cancel.click();
  await expect(page.getByText(en.profile.settings.language)).toBeVisible();
});
