import type { Page } from 'playwright-core';
import en from '@/shell/i18n/en.json';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

const { backend, withPage } = await inBrowser(ownApp());

/**
 * Opens the map of a path with so many steps from the path tab, with the learner in its middle and a processor slowed
 * down four times, and runs a task on it. `ms` is the time from the tap until today's step is drawn.
 */
export const withMap = (steps: number, task: (page: Page, ms: number) => Promise<number>): Promise<number> =>
  withPage({ learner: 'midway', preferences: { language: 'en' } }, async (page) => {
    const half = Math.floor(steps / 2);
    await backend.control('PUT', 'path-scenario', { track: 20, dayCount: steps, currentDayIndex: half, doneToday: 0 });
    await page.goto('/path');
    const way = page.getByRole('button', { name: en.path.day.openRoadmap });
    await way.scrollIntoViewIfNeeded();
    await page.waitForTimeout(3_000);
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });

    const opened = await page.evaluateHandle(
      (title) => {
        const done = new Promise<number>((resolve) => {
          const startAt = () => {
            const started = performance.now();
            const look = () => {
              const found = document.evaluate(
                `//*[text()="${title}"]`,
                document,
                null,
                XPathResult.FIRST_ORDERED_NODE_TYPE,
              );
              const caption = found.singleNodeValue as Element | null;
              const { top = -1 } = caption?.getBoundingClientRect() ?? {};
              const isSeen = top > 0 && top < innerHeight && caption?.checkVisibility({ opacityProperty: true });
              if (isSeen) resolve(performance.now() - started);
              else requestAnimationFrame(look);
            };
            look();
          };
          addEventListener('click', startAt, { once: true, capture: true });
        });
        return { done };
      },
      en.path.day.currentTitle.replace('{{day}}', String(half + 1)),
    );
    await way.click();
    const ms = await opened.evaluate(({ done }) => done);
    return task(page, ms);
  });
