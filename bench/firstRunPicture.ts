/*
 * Takes two times from one start of the app: when the first text shows and when the video first
 * moves. `baseline` does the whole run and leaves the picture's time in a shared variable that
 * `subject` merely hands back, so `baseline` has to run first in each round.
 */
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const { openPage } = await inBrowser(ownApp());

export const name = 'first start, with the demo opened at once: the first moving picture against the first text';
export const unit = 'ms';
export const goal = 1.3;
export const rounds = 7;

/** Both come from the same start of the app. */
let picture = 0;

export async function baseline(): Promise<number> {
  const page = await openPage({ isNew: true });
  // Added before the page loads, so that it runs ahead of the page's own scripts and misses no
  // early frame.
  await page.addInitScript(() => {
    const times = { text: 0, picture: 0 };
    Object.assign(globalThis, { times });
    const look = () => {
      if (!times.text && document.body?.innerText.trim()) times.text = performance.now();
      const start = document.querySelector('[aria-label*="13"], [aria-label*="۱۳"]');
      if (start instanceof HTMLElement) start.click();
      if ((document.querySelector('video')?.currentTime ?? 0) > 0) times.picture = performance.now();
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  });
  await page.goto('/', { waitUntil: 'commit' });
  const seen = await page.waitForFunction(() => {
    const times: unknown = Reflect.get(globalThis, 'times');
    // `picture` is 0 until the video has moved, so the wait ends only when both times are known.
    return typeof times === 'object' && times && 'picture' in times && times.picture ? times : null;
  });
  const times = (await seen.jsonValue()) as { text: number; picture: number };
  await page.context().close();
  picture = times.picture;
  return times.text;
}

export const subject = (): number => picture;
