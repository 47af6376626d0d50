import type { Page } from '@playwright/test';

/** The learner puts the phone away without closing the app, and takes it up again later. */
export async function comeBackAfter(page: Page, hours: number): Promise<void> {
  await turnScreen(page, 'hidden');
  await page.clock.setSystemTime(Date.now() + hours * 3_600_000);
  await turnScreen(page, 'visible');
}

const turnScreen = (page: Page, state: DocumentVisibilityState) =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { configurable: true, value });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);
