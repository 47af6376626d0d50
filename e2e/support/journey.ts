import { test as base, expect } from '@playwright/test';
import { COOKIE_DOCUMENT } from '@/core/session/sessionKeys';
import type { useAppStore } from '@/shell/preferences/appStore';
import { learners } from '../../backend/seed/learners';
import { TestBackend } from '../../backend/testing';

interface Device {
  /** Who is signed in; nobody when not given. */
  learner?: keyof typeof learners;
  /** What was chosen earlier, in place of the defaults. */
  preferences?: Partial<ReturnType<typeof useAppStore.getState>>;
  /** Other records on the device, by their key. */
  stored?: Record<string, string>;
  /** The first run is still to come; else it is done. */
  isNew?: boolean;
  /** The widget is offered after the next review or mission; else the learner has had the offer. */
  offersWidget?: boolean;
}

interface Journey {
  /** The journey's own backend. `backend.control` turns its switches and reads its logs (see `backend/README.md`). */
  backend: TestBackend;
  /** Opens an address of the app on a phone that holds what `device` says and nothing else. */
  open(address: string, device?: Device): Promise<void>;
}

/** A journey of a learner: a browser profile and a backend of its own; an uncaught error of the page fails it. */
export const journey = base.extend<Journey & { faults: string[] }>({
  backend: async ({}, use) => {
    const backend = new TestBackend();
    await backend.start();
    await use(backend);
    await backend.dispose();
  },

  baseURL: ({ backend }, use) => use(backend.address),

  open: ({ context, page, backend }, use) =>
    use(async (address, { learner, preferences, stored: others, isNew, offersWidget } = {}) => {
      const stored: Record<string, string> = { ...others };
      if (!isNew) stored['onboarding-state'] = JSON.stringify({ status: 'completed' });
      if (!offersWidget) stored['noka-widget-prompt'] = JSON.stringify({ status: 'done' });
      if (preferences) stored['app-preferences'] = JSON.stringify(preferences);
      if (learner) {
        const value = await backend.signIn(learners[learner].email);
        stored[COOKIE_DOCUMENT] = JSON.stringify({ 'better-auth.session_token': { value, expires: null } });
      }
      const localStorage = Object.entries(stored).map(([name, value]) => ({ name, value }));
      await context.setStorageState({ cookies: [], origins: [{ origin: backend.address, localStorage }] });
      await page.goto(address);
    }),

  faults: [
    async ({ context, backend }, use, info) => {
      const faults: string[] = [];
      const log: string[] = [];
      context.on('weberror', (event) => faults.push(event.error().stack ?? String(event.error())));
      context.on('console', (message) => log.push(`${message.type()}: ${message.text()}`));
      context.on('request', (request) => {
        const url = request.url();
        if (/^(http|ws)/.test(url) && !url.startsWith(backend.address)) faults.push(`A request to the outside: ${url}`);
      });
      await use(faults);
      if (log.length > 0) await info.attach('console', { body: log.join('\n'), contentType: 'text/plain' });
      expect(faults, 'uncaught errors and requests to the outside').toEqual([]);
    },
    { auto: true },
  ],
});

export { expect };
