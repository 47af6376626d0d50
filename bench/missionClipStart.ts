/*
 * Measures the time from a click on Play until the clip really moves. One page and one session
 * serve all rounds, and the processor is slowed only from just before the click until the clip
 * moves, so that loading runs at full speed.
 */
import { openPathPage } from './support/pathPages';

const { page, mission } = await openPathPage();
const session = await page.context().newCDPSession(page);

export const name =
  'from "Play" to the moving clip of a mission that was loaded before, with a processor slowed down four times, against half a second';
export const unit = 'ms';
export const goal = 1;
export const rounds = 7;
export const baseline = () => 500;

export async function subject(): Promise<number> {
  // Each time a mission that begins anew: its plays are counted.
  await page.goto(mission);
  // Storage belongs to the origin, so the page must be open first; the reload then starts the app
  // without the entry.
  await page.evaluate(() => localStorage.removeItem('noka-path-mission'));
  await page.reload();
  const play = page.getByRole('button', { name: 'Play', exact: true });
  await play.waitFor();
  await page.waitForTimeout(3_000);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const ms = await play.evaluate(async (button) => {
    const started = performance.now();
    if (button instanceof HTMLElement) button.click();
    for (;;) {
      await new Promise(requestAnimationFrame);
      const film = document.querySelector('video');
      if (!film || film.paused) continue;
      const from = film.currentTime;
      // A video that is no longer paused may still stand at its first frame, so only a changed
      // time counts as moving.
      while (film.currentTime === from) await new Promise(requestAnimationFrame);
      return performance.now() - started;
    }
  });
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return ms;
}
