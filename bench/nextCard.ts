import { openReview } from './support/reviewPage';

const { page, slowDown } = await openReview('quick');
const front = page.getByRole('button', { name: 'Reveal flashcard meaning' });
await front.waitFor();
await slowDown();

export const name = 'script from a grade to the front of the next card, on a slow processor, against 50 ms';
export const unit = 'ms';
export const goal = 1;
export const rounds = 15;
export const baseline = () => 50;

export async function subject(): Promise<number> {
  await page.waitForTimeout(700);
  await page.mouse.click(195, 620);
  const good = page.getByRole('button', { name: /^Remembered/ });
  await good.waitFor();
  await page.waitForTimeout(700);
  return good.evaluate(async (button) => {
    const word = () => document.querySelector('h1')?.textContent;
    const before = word();
    const start = performance.now();
    if (button instanceof HTMLElement) button.click();
    while (word() === before) {
      await new Promise<void>((resolve) => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => resolve();
        port2.postMessage(null);
      });
    }
    return performance.now() - start;
  });
}
