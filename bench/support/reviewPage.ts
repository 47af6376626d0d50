import { COOKIE_DOCUMENT } from '@/core/session/sessionKeys';
import { learners } from '../../backend/seed/learners';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

/** A page with a review of all cards of a learner in the middle of things. */
export async function openReview(reviewStyle: 'scene' | 'quick') {
  const { backend, openPage } = await inBrowser(ownApp());
  const value = await backend.signIn(learners.midway.email);
  const page = await openPage();
  const stored = {
    [COOKIE_DOCUMENT]: JSON.stringify({ 'better-auth.session_token': { value, expires: null } }),
    'app-preferences': JSON.stringify({ language: 'en', reviewStyle }),
  };
  await page.addInitScript((items) => {
    for (const [key, item] of Object.entries(items)) if (!localStorage.getItem(key)) localStorage.setItem(key, item);
  }, stored);
  await page.addInitScript('globalThis.__name = (named) => named'); // what compiled functions call
  await page.goto('/learn');
  await page.getByRole('button', { name: 'Quick review' }).waitFor();
  await page.goto('/review?mode=random');
  return page;
}
