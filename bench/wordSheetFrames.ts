/*
 * Measures how many frames pass from a tap on a subtitle's word until the sheet's heading moves
 * up. One player page, opened and slowed down on import, serves all rounds. Each round leaves its
 * count on the page's global object, waits for it there, and closes the sheet again.
 */
import { videoNamed } from '../backend/content/catalog';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const { openPage } = await inBrowser(ownApp());
const page = await openPage({ learner: 'midway' });
await page.goto(`/media/player/${videoNamed('the-crooked-spoon-s1e1').id}?startAt=12`);
const word = page.getByText('five', { exact: true });
await word.waitFor();
await page.waitForTimeout(3_000);
/**
 * This session is left open, so that the slower processor holds for every round.
 */
const session = await page.context().newCDPSession(page);
await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

export const name =
  'frames from a tap on a word until its sheet rises, with a processor slowed down four times, against two';
export const unit = 'frames';
export const goal = 1;
export const rounds = 9;
export const baseline = () => 2;

export async function subject(): Promise<number> {
  await page.evaluate(() => {
    // Clears the count of the round before, which would end the wait below at once.
    Object.assign(globalThis, { frames: undefined });
    // Looked up before the tap, so the heading has to be in the document already. Without one,
    // `top` stays 0 and the wait below runs into its timeout.
    const title = document.querySelector('h1, h2, [role=heading]');
    const top = () => title?.getBoundingClientRect().top ?? 0;
    const resting = top();
    let frames = 0;
    const look = () => {
      // What is read here was drawn by the frame before.
      if (top() < resting) Object.assign(globalThis, { frames });
      else requestAnimationFrame(look);
      // Raised after the check: a rise that the second look finds counts as 1, the frame that drew
      // it.
      frames += 1;
    };
    addEventListener('pointerup', () => requestAnimationFrame(look), { once: true, capture: true });
  });
  await word.first().click();
  await page.waitForFunction(() => Reflect.get(globalThis, 'frames') !== undefined);
  await page.waitForTimeout(1_000);
  // A click outside the sheet closes it, so that the heading is back at rest for the next round.
  await page.mouse.click(195, 100);
  await page.getByRole('heading', { name: 'five' }).waitFor({ state: 'hidden' });
  await page.waitForTimeout(500);
  return page.evaluate(() => Number(Reflect.get(globalThis, 'frames')));
}
