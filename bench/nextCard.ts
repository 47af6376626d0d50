/*
 * Grades one card after another on the same page and measures the script time from the grade to
 * the next word. A round has to start at the front of a card: it turns the card, presses
 * Remembered and leaves the next front for the round after it.
 */
import { openReview } from './support/reviewPage';

const SLOWER = 4;

const page = await openReview('quick');
await page.getByRole('button', { name: 'Reveal flashcard meaning' }).waitFor();
const session = await page.context().newCDPSession(page);
// The time of the page's own thread: what else the computer does is not counted.
await session.send('Performance.enable', { timeDomain: 'threadTicks' });

async function scriptMs(): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  // The metric is a running total in seconds, so only differences mean anything. If it is missing,
  // NaN shows that, where 0 would pass for a fast result.
  return 1000 * (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? Number.NaN);
}

export const name =
  'script from a grade to the front of the next card, on a processor four times as slow, against 50 ms';
export const unit = 'ms';
export const goal = 1;
export const rounds = 15;
export const baseline = () => 50;

export async function subject(): Promise<number> {
  await page.waitForTimeout(700);
  await page.mouse.click(195, 620);
  const good = page.getByRole('button', { name: /^Remembered/ });
  await good.waitFor();
  await page.waitForTimeout(900);
  const before = await scriptMs();
  await good.evaluate(async (button) => {
    const word = () => document.querySelector('h1')?.textContent;
    const graded = word();
    if (button instanceof HTMLElement) button.click();
    while (word() === graded) {
      // A message yields to the page without waiting for a frame or for the least delay of nested
      // timers.
      await new Promise<void>((resolve) => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => resolve();
        port2.postMessage(null);
      });
    }
  });
  // The processor is not slowed here; the time is multiplied instead, so 9 ms count as 36.
  return SLOWER * ((await scriptMs()) - before);
}
