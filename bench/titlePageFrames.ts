/*
 * Measures how many frames pass from a tap on a movie's card on the home tab until its title's
 * page shows both name and picture. The setup runs once, on import, and leaves a single page with
 * the card in view. Each call of `subject` taps that card, counts, and goes back, so that the next
 * round starts from the same place.
 */
import type { HomeFeedResponse } from '@/api/shapes/feeds';
import { pickLocalized } from '@/core/text/localizedText';
import { framesAfterTap } from './support/framesAfterTap';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const { backend, openPage } = await inBrowser(ownApp());
const { body: feed } = await backend.ask<HomeFeedResponse>('GET', '/api/v1/home/feed');
const film = feed.sections.flatMap(({ items }) => items).find(({ kind }) => kind === 'movie')!;
const title = pickLocalized(film.title, 'en');
// What is known of a film has to do until its details have come.
await backend.control('POST', 'faults', { path: '/api/v1/videos/:id/details', delayMs: 1500 });
const page = await openPage({ preferences: { language: 'en' } });
await page.goto('/');
const card = page.getByRole('button', { name: title }).first();
await card.scrollIntoViewIfNeeded();
await page.waitForTimeout(3_000);

export const name =
  "frames from a tap on a card until the title's page shows its picture and name, on a slow processor, against two";
export const unit = 'frames';
export const goal = 1;
export const rounds = 9;
export const baseline = () => 2;

export async function subject(): Promise<number> {
  const isThere = await page.evaluateHandle((title) => {
    // The home tab shows names and pictures of its own, so only a rise in both counts tells that
    // the title's page is there. If the name stands there twice before the tap, a third has to
    // appear.
    const countNames = () => document.evaluate(`count(//*[text()="${title}"])`, document).numberValue;
    const countPictures = () => [...document.images].filter(({ style }) => style.opacity === '1').length;
    const [names, pictures] = [countNames(), countPictures()];
    return () => countNames() > names && countPictures() > pictures;
  }, title);
  const frames = await framesAfterTap(page, card, isThere);
  await page.waitForTimeout(500);
  await page.goBack();
  // Gives the way back time to finish before the next round takes its counts.
  await page.waitForTimeout(1_500);
  return frames;
}
