import type { Page } from '@playwright/test';
import { setTimeout as wait } from 'node:timers/promises';

/** How long a phone's network usually takes. */
const LEAST_MS = 800;
const MOST_MS = 3000;
/** After it, the app has done whatever an answer makes it do. */
const ACTS_WITHIN_MS = 700;

/**
 * Has the backend answer each request after a while, in any order; the same `SEED` gives the same times again. The
 * function that it returns keeps the answers for a path back until they are let go, for what must come late. Not for a
 * journey without a network: these answers would come all the same.
 */
export async function slowDown(page: Page, seed = Number(process.env.SEED ?? Date.now() % 100_000)) {
  console.log(`Slow network: SEED=${seed}`);
  const kept = new Map<string, Promise<void>>();
  let drawn = seed;
  const random = () => {
    drawn = (drawn * 48_271 + 11) % 2_147_483_647;
    return drawn / 2_147_483_647;
  };
  await page.route('**/api/**', async (route) => {
    const path = new URL(route.request().url()).pathname;
    const due = wait(LEAST_MS + random() * (MOST_MS - LEAST_MS));
    try {
      const response = await route.fetch();
      await due;
      await [...kept].find(([end]) => path.endsWith(end))?.[1];
      await route.fulfill({ response });
    } catch {
      await route.abort().catch(() => undefined); // the page has gone meanwhile
    }
  });

  return function keepBack(end: string): () => Promise<void> {
    const arrival = page.waitForResponse((response) => new URL(response.url()).pathname.endsWith(end));
    let letGo = () => {};
    kept.set(end, new Promise((resolve) => (letGo = resolve)));
    return async () => {
      kept.delete(end);
      letGo();
      await (await arrival).finished();
      await wait(ACTS_WITHIN_MS);
    };
  };
}
