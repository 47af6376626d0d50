import { openSavedWords } from './support/savedWordsPage';

const LONGEST_MS = 50;

/** The longest that the page's own thread was busy at a stretch, from the first request for cards until all are shown. */
async function longestTask(): Promise<number> {
  const page = await openSavedWords({ merged: false });
  await page.waitForRequest(/\/me\/flashcards\?/);
  const session = await page.context().newCDPSession(page);
  const browser = page.context().browser();
  await session.send('Performance.enable');
  await browser?.startTracing(page, { categories: ['toplevel'] });
  await page.getByText('5000 words').waitFor({ timeout: 60_000 });
  await page.waitForTimeout(500);
  const trace = await browser?.stopTracing();
  await page.context().close();
  const { traceEvents: events } = JSON.parse(String(trace)) as { traceEvents: TraceEvent[] };
  const main = new Set(events.filter(({ args }) => args?.name === 'CrRendererMain').map(threadOf));
  const tasks = events.filter((event) => event.name.endsWith('RunTask') && main.has(threadOf(event)));
  // Its own computing time: what else runs on this computer does not count.
  return Math.max(...tasks.map(({ tdur = 0 }) => tdur / 1_000));
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  tdur?: number;
  args?: { name?: string };
}
const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;

export const name = 'the longest that 5,000 arriving cards hold the screen, against 50 ms';
export const unit = 'ms';
export const goal = 1;
export const rounds = 3;
export const baseline = () => LONGEST_MS;
export const subject = longestTask;
