import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

/** A page with a review of all cards of a learner in the middle of things. */
export async function openReview(reviewStyle: 'scene' | 'quick') {
  const { openPage } = await inBrowser(ownApp());
  const page = await openPage({ learner: 'midway', preferences: { language: 'en', reviewStyle } });
  await page.goto('/learn');
  await page.getByRole('button', { name: 'Quick review' }).waitFor();
  await page.goto('/review?mode=random');
  return page;
}
