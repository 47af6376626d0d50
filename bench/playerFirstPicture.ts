import { film, openBlank, openSignedIn, streamAddress } from './support/playerPages';

export const name = 'from asking for the stream of a film to its first picture, against a bare video element';
export const unit = 'ms';
export const goal = 1.3;
export const rounds = 9;

export async function baseline(): Promise<number> {
  const page = await openBlank();
  const ms = await page.evaluate(
    (address) =>
      new Promise<number>((resolve) => {
        const started = performance.now();
        const video = document.createElement('video');
        video.onloadeddata = () => resolve(performance.now() - started);
        video.preload = 'auto';
        video.src = address;
        document.body.replaceChildren(video);
      }),
    streamAddress,
  );
  await page.context().close();
  return ms;
}

export async function subject(): Promise<number> {
  const page = await openSignedIn(`/media/movie/${film.id}`);
  const play = page.getByRole('button', { name: /^(پخش|Play)$/ }).first();
  await play.waitFor();
  await page.waitForTimeout(1500);
  await page.evaluate(() => {
    const { createElement } = document;
    document.createElement = (...element: Parameters<typeof createElement>) => {
      const made = createElement.apply(document, element);
      if (made instanceof HTMLVideoElement) {
        made.addEventListener('loadstart', () => {
          const started = performance.now();
          made.addEventListener('loadeddata', () =>
            Object.assign(globalThis, { pictureAfter: performance.now() - started }),
          );
        });
      }
      return made;
    };
  });
  await play.click();
  const shown = await page.waitForFunction(() => Reflect.get(globalThis, 'pictureAfter'));
  const ms = Number(await shown.jsonValue());
  await page.context().close();
  return ms;
}
