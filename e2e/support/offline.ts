import type { Page } from '@playwright/test';

/** Takes the network away. A phone has every screen from the start; a browser first has to fetch their scripts. */
export async function goOffline(page: Page): Promise<void> {
  const scripts = page.locator('link[rel=prefetch]');
  await scripts.first().waitFor({ state: 'attached' });
  await scripts.evaluateAll((links) =>
    Promise.all(links.map((link) => link instanceof HTMLLinkElement && fetch(link.href))),
  );
  await page.context().setOffline(true);
}
