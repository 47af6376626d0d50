import { withMap } from './support/mapPages';

const FRAME_LIMIT_MS = 50;

export const name = 'longest frame while a map of 300 steps scrolls on a slow processor, against what the eye forgives';
export const unit = 'ms';
export const goal = 1;
export const rounds = 5;
export const baseline = () => FRAME_LIMIT_MS;

export const subject = () =>
  withMap(300, async (page) => {
    await page.waitForTimeout(2_000);
    const session = await page.context().newCDPSession(page);
    const longest = page.evaluate(async () => {
      let [longest, last] = [0, performance.now()];
      for (const end = last + 6000; last < end; ) {
        const now = await new Promise<number>((resolve) => requestAnimationFrame(resolve));
        longest = Math.max(longest, now - last);
        last = now;
      }
      return longest;
    });
    await session.send('Input.synthesizeScrollGesture', {
      x: 195,
      y: 500,
      yDistance: -6000,
      speed: 1200,
      gestureSourceType: 'mouse',
    });
    return longest;
  });
