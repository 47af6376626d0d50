/*
 * Opens the dictionaries in this process or in a page of the web build, and gives back a function
 * that times one task by its name. Opening is not part of the time in either case.
 */
import { copyFileSync, rmSync } from 'node:fs';
import type { Measured, openForMeasuring as Open } from '@/dictionary/data/measurements';
import { atEnd } from './atEnd';
import { inBrowser } from './inBrowser';
import { measuringApp } from './ownApp';

type Measure = (task: Measured) => Promise<number>;

/** Measures one task of the dictionaries in this process; the value is in milliseconds. */
export async function inNode(): Promise<Measure> {
  Object.assign(globalThis, { __DEV__: false });
  const { openForMeasuring } = await import('@/dictionary/data/measurements');
  const tasks = await openForMeasuring(async (folder) => {
    atEnd(() => rmSync(new URL('..', folder), { recursive: true }));
    copyFileSync('backend/media/words_en_en.db', new URL('words_en_en.db', folder));
  });
  return async (task) => {
    const started = performance.now();
    await tasks[task]();
    return performance.now() - started;
  };
}

declare global {
  var openForMeasuring: typeof Open;
  var tasks: Awaited<ReturnType<typeof Open>>;
}

/** The same in a page of the web build. */
export async function inPage(): Promise<Measure> {
  const { openPage } = await inBrowser(measuringApp());
  const page = await openPage();
  await page.goto('/');
  await page.waitForFunction(() => 'openForMeasuring' in globalThis);
  await page.evaluate(async () => {
    // The tasks are functions and cannot leave the page, so they stay in a global variable there.
    globalThis.tasks = await globalThis.openForMeasuring();
  });
  return (task) =>
    page.evaluate(async (name) => {
      // The clock runs inside the page, so the way between the two processes is not counted.
      const started = performance.now();
      await globalThis.tasks[name]();
      return performance.now() - started;
    }, task);
}
