/*
 * Counts animation frames, inside the page, from the release of a tap on the path tab until the
 * text of the step stands there. The network is cut before the tap, so the step has to come from
 * what the app already holds.
 */
import { openSignedIn } from './support/playerPages';

export const name =
  'frames from a touch on the path tab until the step of today is drawn, without the network, against one';
export const unit = 'frames';
export const goal = 1;
export const rounds = 5;
export const baseline = () => 1;

export async function subject(): Promise<number> {
  const page = await openSignedIn('/', 'midway');
  const tab = page.getByRole('button', { name: /^(مسیر|Path)/ });
  await tab.waitFor();
  await page.waitForTimeout(4_000);
  await page.context().setOffline(true);
  await page.evaluate(() => {
    // The first look runs in the first frame after the release: text found there gives 1, text
    // found at the third look gives 3.
    let frames = 1;
    const look = () => {
      // What stands in the page now is drawn with this frame.
      if (document.body.innerText.includes('Past simple')) Object.assign(globalThis, { drawnAfter: frames });
      else requestAnimationFrame(look);
      frames += 1;
    };
    addEventListener('pointerup', () => requestAnimationFrame(look), { once: true, capture: true });
  });
  await tab.click();
  const shown = await page.waitForFunction(() => Reflect.get(globalThis, 'drawnAfter'));
  const frames = Number(await shown.jsonValue());
  await page.context().close();
  return frames;
}
