import { chromium, type Page } from 'playwright-core';
import { TestBackend } from '../../backend/testing';
import { chromiumOptions } from '../../scripts/project/findChromium.mjs';
import { atEnd } from './atEnd';

/** Serves a web build with a backend of its own, for measurements in pages at the size of a phone. */
export async function inBrowser(folder: string) {
  const backend = new TestBackend();
  atEnd(() => backend.dispose());
  await backend.start({ APP_DIR: folder });
  const browser = await chromium.launch(chromiumOptions());
  atEnd(() => browser.close());

  const firstRunDone = [{ name: 'onboarding-state', value: JSON.stringify({ status: 'completed' }) }];

  /**
   * A page in a new browser profile, with nothing cached, and stored only that the first run is done, unless the user
   * is new. It stays open until the end.
   */
  async function openPage({ isNew = false } = {}): Promise<Page> {
    const context = await browser.newContext({
      baseURL: backend.address,
      viewport: { width: 390, height: 844 },
      storageState: { cookies: [], origins: isNew ? [] : [{ origin: backend.address, localStorage: firstRunDone }] },
    });
    return context.newPage();
  }

  /** Runs a task in a page of its own. */
  async function withPage<Result>(task: (page: Page) => Promise<Result>): Promise<Result> {
    const page = await openPage();
    try {
      return await task(page);
    } finally {
      await page.context().close();
    }
  }

  /** Milliseconds from opening an address to the first frame that shows text. */
  const timeToText = (address: string) =>
    withPage(async (page) => {
      await page.goto(address, { waitUntil: 'commit' });
      const shown = await page.waitForFunction(() => document.body?.innerText.trim() && performance.now());
      return Number(await shown.jsonValue());
    });

  return { backend, openPage, withPage, timeToText };
}
