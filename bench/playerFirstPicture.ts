/*
 * Times a film from the click on its play button until its first frame is loaded, against a fixed
 * 500 ms. Each round opens a page of its own.
 */
import { film, openSignedIn } from './support/playerPages';

export const name = 'from "Play" on the page of a film to its first picture, against half a second';
export const unit = 'ms';
export const goal = 1;
export const rounds = 9;
export const baseline = () => 500;

export async function subject(): Promise<number> {
  const page = await openSignedIn(`/media/movie/${film.id}`);
  const play = page.getByRole('button', { name: /^(پخش|Play)$/ }).first();
  await play.waitFor();
  await page.waitForTimeout(1500);
  const ms = await play.evaluate(
    (button) =>
      new Promise<number>((resolve) => {
        const started = performance.now();
        // Media events do not bubble, so the document hears this one only while capturing; it has
        // to listen before the click.
        document.addEventListener('loadeddata', () => resolve(performance.now() - started), { capture: true });
        if (button instanceof HTMLElement) button.click();
      }),
  );
  await page.context().close();
  return ms;
}
