import type { JSHandle, Locator, Page } from 'playwright-core';

/** Counts the frames from a tap until one shows what is looked for, with a processor slowed down four times. */
export async function framesAfterTap(page: Page, target: Locator, isThere: JSHandle<() => boolean>): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const counted = await page.evaluateHandle((isThere) => {
    if (isThere()) throw new Error('it was there before the tap');
    let frames = 0;
    const done = new Promise<number>((resolve) => {
      const look = () => {
        frames += 1; // what is found here is drawn by this frame
        if (isThere()) resolve(frames);
        else requestAnimationFrame(look);
      };
      addEventListener('click', () => requestAnimationFrame(look), { once: true, capture: true });
    });
    return { done };
  }, isThere);
  await target.click();
  const frames = await counted.evaluate(({ done }) => done);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await session.detach();
  return frames;
}
