/*
 * Times the start of a prepared review scene, from the click until its video really moves, against
 * a fixed 500 ms. One page serves all rounds and loads the review anew in each.
 */
import { openReview } from './support/reviewPage';

const page = await openReview('scene');

export const name = 'from "Start" to the first moving picture of a scene that is ready, against half a second';
export const unit = 'ms';
export const goal = 1;
export const rounds = 7;
export const baseline = () => 500;

export async function subject(): Promise<number> {
  await page.goto('/review');
  await page.getByText('The first scene is ready').waitFor({ timeout: 60_000 });
  return page.getByRole('button', { name: 'Start' }).evaluate(async (button) => {
    const start = performance.now();
    if (button instanceof HTMLElement) button.click();
    for (;;) {
      await new Promise(requestAnimationFrame);
      const film = document.querySelector('video');
      if (!film || film.paused) continue;
      // A video that is not paused may still be waiting for data; only a clock that has moved on
      // from this value shows that it plays.
      const from = film.currentTime;
      while (film.currentTime === from) await new Promise(requestAnimationFrame);
      return performance.now() - start;
    }
  });
}
