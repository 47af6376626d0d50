/*
 * Scrolls two pages to their end on a small screen and checks that the last button stays out of a
 * strip 48 pixels high at the bottom.
 */
import { coverEdges } from './support/coverEdges';
import { journey } from './support/journey';

for (const [place, address, learner] of [
  ['a tense', '/grammar-concept/past-simple', 'midway'],
  ['a review without cards', '/review', 'fresh'],
] as const)
  journey(`on a small phone the end of ${place} lies clear of the phone’s own buttons`, async ({ page, open }) => {
    await page.setViewportSize({ width: 360, height: 560 });
    await open(address, { learner, preferences: { language: 'en' } });
    const seeClear = await coverEdges(page, { bottom: 48 });
    // Counting starts at zero, so this waits for the third button, a sign that there is content to
    // scroll.
    await page.getByRole('button').nth(2).waitFor();
    await page.mouse.move(180, 400);
    await page.mouse.wheel(0, 100_000);
    await seeClear(page.getByRole('button').last());
  });
