import { chromium, type Page } from 'playwright-core';
import { TestBackend } from '../../backend/testing';
import { type Device, storageOf } from '../../e2e/support/device';
import { chromiumOptions } from '../../scripts/project/findChromium.mjs';
import { atEnd } from './atEnd';

/** Serves a web build with a backend of its own, for measurements in pages at the size of a phone. */
export async function inBrowser(folder: string) {
  const backend = new TestBackend();
  atEnd(() => backend.dispose());
  await backend.start({ APP_DIR: folder });
  const browser = await chromium.launch(chromiumOptions());
  atEnd(() => browser.close());

  /** A page in a new browser profile, with nothing cached, that holds what `device` says. It stays open until the end. */
  async function openPage(device: Device = {}): Promise<Page> {
    const context = await browser.newContext({
      baseURL: backend.address,
      viewport: { width: 390, height: 844 },
      storageState: await storageOf(backend, device),
    });
    // Functions that are sent to the page were compiled for this run, and call it.
    await context.addInitScript('globalThis.__name = (named) => named');
    return context.newPage();
  }

  /** Runs a task in a page of its own. */
  async function withPage<Result>(device: Device, task: (page: Page) => Promise<Result>): Promise<Result> {
    const page = await openPage(device);
    try {
      return await task(page);
    } finally {
      await page.context().close();
    }
  }

  /** Milliseconds from opening an address to the first frame that shows text. */
  const timeToText = (address: string) =>
    withPage({}, async (page) => {
      await page.goto(address, { waitUntil: 'commit' });
      const shown = await page.waitForFunction(() => document.body?.innerText.trim() && performance.now());
      return Number(await shown.jsonValue());
    });

  return { backend, openPage, withPage, timeToText };
}
