import type { BrowserContext, Locator, Page } from '@playwright/test';
import { setTimeout as wait } from 'node:timers/promises';
import { QUICK_MS } from '@/platform/tapRule';

/**
 * Learners look at what a press has done before the next one: what follows sooner is taken for a slip. So each press
 * ends when the page has been drawn and the next one counts, however slow or fast the machine is.
 */
export function lookAfterPresses(page: Page): void {
  const { mouse } = page;
  const clickAt = mouse.click.bind(mouse);
  mouse.click = async (...place) => {
    await clickAt(...place);
    await look(page);
  };

  // All pages share what their locators can do.
  const locators: Locator = Object.getPrototypeOf(page.locator('body'));
  if (patched === locators) return;
  patched = locators;
  const { click, dblclick } = locators;
  locators.click = async function (options) {
    await click.call(this, options);
    await look(this.page());
  };
  locators.dblclick = async function (options) {
    await hastily(async () => {
      await dblclick.call(this, options);
      await look(this.page());
    });
  };
}

let patched: Locator | null = null;

async function look(page: Page): Promise<void> {
  const isDrawn = () => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn)));
  await page.evaluate(isDrawn).catch(() => undefined); // the press has led to another page
  await wait(QUICK_MS);
}

let isHasty = false;

/** For presses that are meant to be taken for a slip. */
export async function hastily(press: () => Promise<unknown>): Promise<void> {
  isHasty = true;
  await press();
  isHasty = false;
}

interface Way {
  x: number;
  y: number;
}

/** A finger on the glass. The browser's own click reaches what the touch has opened, and is taken for a slip there. */
const touch = (page: Page, from: Way, go: (move: (by: Way) => Promise<unknown>) => Promise<unknown>): Promise<void> =>
  hastily(async () => {
    const phone = await page.context().newCDPSession(page);
    const tell = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Way[]) =>
      phone.send('Input.dispatchTouchEvent', { type, touchPoints });
    await tell('touchStart', [from]);
    await go(({ x, y }) => tell('touchMove', [{ x: from.x + x, y: from.y + y }]));
    await tell('touchEnd', []);
    await look(page);
  });

export const drag = (page: Page, from: Way, by: Way, ms = 150): Promise<void> =>
  touch(page, from, async (move) => {
    const steps = Math.ceil(Math.hypot(by.x, by.y) / 2);
    for (let step = 1; step <= steps; step++) {
      await wait(ms / steps);
      await move({ x: (by.x * step) / steps, y: (by.y * step) / steps });
    }
  });

/** The finger stays on it until something has happened. */
export async function tapSlowly(place: Locator, meanwhile: () => Promise<unknown>): Promise<void> {
  const box = await place.boundingBox();
  if (!box) throw new Error(`Nothing to tap: ${String(place)}`);
  await touch(place.page(), { x: box.x + box.width / 2, y: box.y + box.height / 2 }, meanwhile);
}

/** A learner's finger neither meets the middle of things nor stands still, as a mouse does: it slips away to one side. */
export async function tapUnsteadily(place: Locator, by: Way): Promise<void> {
  const box = await place.boundingBox();
  if (!box) throw new Error(`Nothing to tap: ${String(place)}`);
  const x = box.x + box.width * (0.5 + 0.25 * Math.sign(by.x));
  const y = box.y + box.height * (0.5 + 0.25 * Math.sign(by.y));
  await drag(place.page(), { x, y }, by);
}

const SLIP = 'Taken for a slip of the finger: ';

/** Else the journey would wait for what the press should have done, and name that as missing. */
export async function failAtSlips(context: BrowserContext): Promise<void> {
  await context.addInitScript((said) => {
    const { error } = console;
    const name = (target: EventTarget | null) =>
      target instanceof Element ? target.textContent || target.outerHTML : '';
    window.addEventListener('slip', ({ target }) => error(said + name(target)));
  }, SLIP);
  context.on('console', (message) => {
    if (message.text().startsWith(SLIP) && !isHasty) throw new Error(message.text().slice(0, 500));
  });
}
