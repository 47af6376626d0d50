import type { Page } from 'playwright-core';
import { COOKIE_DOCUMENT } from '@/core/session/sessionKeys';
import { learners } from '../../backend/seed/learners';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

/** The saved words of the learner with 5,000 cards, who has just signed in: the cards are still to come. */
export async function openSavedWords({ merged = true } = {}): Promise<Page> {
  const { backend, openPage } = await inBrowser(ownApp());
  const value = await backend.signIn(learners.veteran.email);
  const page = await openPage();
  await page.addInitScript(
    ([name, cookie]) => {
      localStorage.setItem(name, cookie);
      localStorage.setItem('app-preferences', JSON.stringify({ language: 'en' }));
    },
    [COOKIE_DOCUMENT, JSON.stringify({ 'better-auth.session_token': { value, expires: null } })] as const,
  );
  await page.goto('/leitner-words');
  if (merged) {
    await page.getByText('5000 words').waitFor({ timeout: 60_000 });
    await page.waitForTimeout(1_000);
  }
  return page;
}
