/*
 * Compares the script time of mounting a head with that of mounting a picture, each 25 times on a
 * page without other Noks. The browser keeps a running total of script time, so `scriptTime` reads
 * it before and after each mount and takes the difference.
 */
import type { Page } from 'playwright-core';
import { withNoks } from './support/nokPages';

type Mount = 'mountHead' | 'mountPicture';
/**
 * The page itself must provide these two; `scriptTime` calls one of them by name.
 */
declare global {
  var mountHead: () => void;
  var mountPicture: () => void;
}

const MOUNTS = 25;

/** Milliseconds of script from mounting a thing until it is drawn; the median of many, after the first few. */
async function scriptTime(page: Page, mount: Mount): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const milliseconds = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? NaN);
  };
  const times: number[] = [];
  for (let i = 0; i < MOUNTS; i++) {
    const before = await milliseconds();
    await page.evaluate(async (what) => {
      globalThis[what]();
      // The callback of the first frame runs before that frame is painted, so a second one is
      // awaited.
      for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
    }, mount);
    times.push((await milliseconds()) - before);
    await page.waitForTimeout(200);
  }
  // The first five are dropped before sorting, as warm-up. Of the 20 left, index 10 is taken, the
  // upper of the two middle values.
  return times.slice(5).toSorted((a, b) => a - b)[Math.floor((MOUNTS - 5) / 2)] ?? NaN;
}

export const name = "script to mount Nok's head at 40 px, at most 4 ms, against a picture of that size";
export const unit = 'ms';
export const rounds = 3;
export const baseline = () => withNoks(0, (page) => scriptTime(page, 'mountPicture'));
export const subject = () => withNoks(0, (page) => scriptTime(page, 'mountHead'));
