/*
 * Compares the average time between frames of one long list at rest and while the wheel turns.
 * Both sides use the same page and the same frame counter.
 */
import { openSavedWords } from './support/savedWordsPage';

const page = await openSavedWords();
await page.mouse.move(195, 600);

/** Milliseconds from frame to frame, over a second and a half. */
const frameTime = () =>
  page.evaluate(async () => {
    const started = performance.now();
    let frames = 0;
    for (; performance.now() - started < 1_500; frames++) await new Promise(requestAnimationFrame);
    return (performance.now() - started) / frames;
  });

async function whileScrolling() {
  // Not awaited yet: the counter has to run while the wheel turns. The 25 turns take at least
  // 1,250 ms of its 1,500.
  const measured = frameTime();
  for (let turn = 0; turn < 25; turn++) {
    await page.mouse.wheel(0, 240);
    await page.waitForTimeout(50);
  }
  return measured;
}

export const name = 'time between frames while 5,000 saved words scroll, against the page at rest';
export const unit = 'ms';
export const goal = 1.1;
export const rounds = 5;
export const baseline = frameTime;
export const subject = whileScrolling;
