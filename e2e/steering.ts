/*
 * Changes the app's configuration at the backend and checks how the app obeys it: maintenance,
 * optional and forced updates, and a first run that is switched off. Each journey puts its
 * configuration in place before it opens the app, so that the first start already meets it.
 */
import en from '@/shell/i18n/en.json';
import fa from '@/shell/i18n/fa.json';
import type { Page } from '@playwright/test';
import { appConfig } from '../backend/appConfig';
import { expect, journey } from './support/journey';

const texts = fa.appConfig;
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Replaces only the versions given and keeps the rest of the configuration. `{ minVersion:
 * '99.0.0' }` leaves `latestVersion` as it was, so the two kinds of update can be told apart.
 */
const update = (versions: { latestVersion?: string; minVersion?: string }) => ({
  ...appConfig,
  android: { ...appConfig.android, ...versions },
});

journey('maintenance covers the app until a retry finds it over', async ({ page, open, backend }) => {
  await backend.control('PUT', 'app-config', { ...appConfig, isMaintenanceMode: true });
  await open('/learn');
  await expect(page.getByText(appConfig.maintenanceMessage.fa)).toBeVisible();
  await page.keyboard.press('Escape');
  await button(page, texts.retry).click();
  // The button being enabled again means that the retry is over. Only then does the message still
  // standing there prove anything.
  await expect(button(page, texts.retry)).toBeEnabled();
  await expect(page.getByText(appConfig.maintenanceMessage.fa)).toBeVisible();

  await backend.control('DELETE', 'app-config');
  await button(page, texts.retry).click();
  await expect(page.getByText(texts.maintenanceTitle)).toBeHidden();
  await expect(page).toHaveURL('/learn');
});

journey('an update can be put off until the next start', async ({ page, open, backend }) => {
  await backend.control('PUT', 'app-config', update({ latestVersion: '99.0.0' }));
  await open('/', { preferences: { language: 'en' } });
  const title = page.getByText(en.appConfig.updateTitle);
  await expect(page.getByText(appConfig.android.releaseNotes.en[0] ?? '')).toBeVisible();
  await button(page, en.appConfig.remindLater).click();
  await expect(title).toBeHidden();

  // Putting it off holds for one start only, so the reload brings the notice back. This time a
  // press in the corner, beside the notice, closes it.
  await page.reload();
  await expect(title).toBeVisible();
  await page.mouse.click(5, 5);
  await expect(title).toBeHidden();
});

journey('a forced update cannot be closed', async ({ page, open, backend }) => {
  await backend.control('PUT', 'app-config', update({ minVersion: '99.0.0' }));
  await open('/');
  await expect(page.getByText(texts.updateTitle)).toBeVisible();
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  // A notice that is just closing could still pass as visible. Half a second lets it go, if Escape
  // or the press had closed it.
  await page.waitForTimeout(500);
  await expect(button(page, texts.updateNow)).toBeVisible();
  await expect(button(page, texts.remindLater)).toHaveCount(0);
  await expect(button(page, texts.closeUpdate)).toHaveCount(0);
});

journey('a new user is led to no first run where it is switched off', async ({ page, open, backend }) => {
  await backend.control('PUT', 'app-config', { ...appConfig, isOnboardingEnabled: false });
  // Waits from before the app opens, or the answer could be missed.
  const isSteered = page.waitForResponse(/app-config/);
  await open('/learn', { isNew: true });
  await isSteered;
  await expect(page.getByRole('heading', { name: fa.learn.title })).toBeVisible();
  // Gives a late redirect to the first run time to happen, as the address would match at once
  // without it.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL('/learn');
});
