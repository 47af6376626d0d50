import type { Page } from 'playwright-core';
import { inBrowser } from './inBrowser';
import { measuringApp } from './ownApp';

const { withPage } = await inBrowser(measuringApp());

/** Runs a task on a page of the web build that shows so many Noks, once they have settled. */
export const withNoks = <Result>(count: number, task: (page: Page) => Promise<Result>): Promise<Result> =>
  withPage({}, async (page) => {
    await page.goto(`/nok?count=${count}`);
    await page.waitForFunction(() => 'mountHead' in globalThis);
    await page.waitForTimeout(4000);
    return task(page);
  });

/** How much of a core the browser's page processes use while nothing is done, in per cent. */
export async function idleLoad(page: Page): Promise<number> {
  const browser = page.context().browser();
  if (!browser) throw new Error('The page has no browser');
  const session = await browser.newBrowserCDPSession();
  const seconds = async () => {
    const { processInfo } = await session.send('SystemInfo.getProcessInfo');
    return processInfo.filter(({ type }) => type === 'renderer').reduce((sum, { cpuTime }) => sum + cpuTime, 0);
  };
  const [before, started] = [await seconds(), performance.now()];
  await page.waitForTimeout(8000);
  const load = (100_000 * ((await seconds()) - before)) / (performance.now() - started);
  await session.detach();
  return load;
}
