import type { Locator, Page } from '@playwright/test';
import { expect } from './journey';

/** Lets a phone cover edges of the page, by a notch or by its own buttons. The answer waits until a part is clear of them. */
export async function coverEdges(page: Page, insets: { left?: number; right?: number; bottom?: number }) {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setSafeAreaInsetsOverride', { insets });
  const { left = 0, right = 0, bottom = 0 } = insets;
  return (part: Locator) =>
    expect
      .poll(async () => {
        const { x, y, width, height } = (await part.boundingBox())!;
        const window = page.viewportSize()!;
        return x >= left && x + width <= window.width - right && y + height <= window.height - bottom;
      })
      .toBe(true);
}
