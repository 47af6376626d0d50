import type { Page } from 'playwright-core';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Microseconds of the processor's time. */
  tdur?: number;
  args: { name?: string };
}

/**
 * The longest piece of work that a page does in one go while a task runs: so long no frame can be drawn. It is counted
 * in the processor's own time, so that what else runs on the computer plays no part.
 */
export async function longestWork(page: Page, task: () => Promise<void>): Promise<number> {
  const browser = page.context().browser()!;
  await browser.startTracing(page, { categories: ['toplevel', 'devtools.timeline'] });
  await task();
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  const pages = traceEvents.filter(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  const work = traceEvents.filter(
    ({ name, pid, tid }) =>
      name.endsWith('RunTask') && pages.some((thread) => thread.pid === pid && thread.tid === tid),
  );
  return Math.max(...work.map(({ tdur = 0 }) => tdur)) / 1000;
}
