import { relative } from 'node:path';
import { test as base, expect } from '@playwright/test';
import { TestBackend } from '../../backend/testing';
import { type Device, storageOf } from './device';
import { failAtSlips, lookAfterPresses } from './fingers';

interface Journey {
  /** A backend as at its first start. `backend.control` turns its switches and reads its logs (see `backend/README.md`). */
  backend: TestBackend;
  /** Opens an address of the app on a phone that holds what `device` says and nothing else. */
  open(address: string, device?: Device): Promise<void>;
}

/** A journey of a learner: a browser profile of its own and a new backend; an uncaught error of the page fails it. */
export const journey = base.extend<Journey & { faults: string[] }, { running: TestBackend }>({
  // Starting one takes seconds, so it serves all that a worker walks, one after the other.
  running: [
    async ({}, use) => {
      const backend = new TestBackend();
      await backend.start();
      await use(backend);
      await backend.dispose();
    },
    { scope: 'worker' },
  ],

  backend: async ({ running }, use) => {
    await running.control('POST', 'reset');
    await use(running);
  },

  baseURL: ({ backend }, use) => use(backend.address),

  page: async ({ page }, use) => {
    lookAfterPresses(page);
    await use(page);
  },

  open: ({ context, page, backend }, use) =>
    use(async (address, device = {}) => {
      await context.setStorageState(await storageOf(backend, device));
      await page.goto(address);
    }),

  faults: [
    async ({ context, backend }, use, info) => {
      const faults: string[] = [];
      const log: string[] = [];
      await failAtSlips(context);
      context.on('weberror', (event) => faults.push(event.error().stack ?? String(event.error())));
      context.on('console', (message) => log.push(`${message.type()}: ${message.text()}`));
      context.on('request', (request) => {
        const url = request.url();
        if (/^(http|ws)/.test(url) && !url.startsWith(backend.address)) faults.push(`A request to the outside: ${url}`);
      });
      await use(faults);
      if (log.length > 0) await info.attach('console', { body: log.join('\n'), contentType: 'text/plain' });
      if (info.status !== info.expectedStatus || faults.length > 0) {
        const body = `npx playwright test ${relative('', info.file)}:${info.line} --trace on`;
        await info.attach('to record every step', { body, contentType: 'text/plain' });
      }
      expect(faults, 'uncaught errors and requests to the outside').toEqual([]);
    },
    { auto: true },
  ],
});

export { expect };
