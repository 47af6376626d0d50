import type { Page } from 'playwright-core';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

/** The saved words of the learner with 5,000 cards, who has just signed in: the cards are still to come. */
export async function openSavedWords({ merged = true } = {}): Promise<Page> {
  const { openPage } = await inBrowser(ownApp());
  const page = await openPage({ learner: 'veteran', preferences: { language: 'en' } });
  await page.goto('/leitner-words');
  if (merged) {
    await page.getByText('5000 words').waitFor({ timeout: 60_000 });
    await page.waitForTimeout(1_000);
  }
  return page;
}
