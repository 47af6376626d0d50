import type { Page } from 'playwright-core';
import { videoNamed } from '../../backend/content/catalog';
import type { learners } from '../../backend/seed/learners';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

const { backend, openPage } = await inBrowser(ownApp());

export const film = videoNamed('a-cake-for-number-nine');
export const streamAddress = `${backend.address}/noka/${film.hlsUrl}`;

/** A page at an address of the app, in a new browser profile where a learner is signed in. */
export async function openSignedIn(address: string, learner: keyof typeof learners = 'fresh'): Promise<Page> {
  const page = await openPage({ learner });
  await page.goto(address);
  return page;
}

/** A page of the same backend that holds nothing of the app. */
export async function openBlank(): Promise<Page> {
  const page = await openPage();
  await page.goto('/noka/app-config.json');
  return page;
}

/** A page with nothing but a video element, which loads the film. */
export async function openBareVideo(): Promise<Page> {
  const page = await openBlank();
  await page.evaluate((address) => {
    const video = document.createElement('video');
    video.src = address;
    video.muted = true;
    video.style.cssText = 'position:fixed;top:30px;left:0;width:390px;height:281px';
    document.body.replaceChildren(video);
  }, streamAddress);
  return page;
}

/** Plays the page's film from a second on; resolves when pictures move. */
export async function playFrom(page: Page, second: number, rate = 1): Promise<void> {
  await page.waitForFunction(() => (document.querySelector('video')?.readyState ?? 0) >= 3);
  await page.evaluate(
    ([at, speed]) => {
      const video = document.querySelector('video')!;
      video.muted = true;
      video.currentTime = at;
      video.playbackRate = speed;
      return video.play();
    },
    [second, rate] as const,
  );
  await page.waitForFunction((at) => document.querySelector('video')!.currentTime > at + 1, second);
}

/** How much of a core the browser's page processes use for a while, in per cent. */
export async function loadOf(page: Page, ms = 10_000): Promise<number> {
  const session = await page.context().browser()!.newBrowserCDPSession();
  const seconds = async () => {
    const { processInfo } = await session.send('SystemInfo.getProcessInfo');
    return processInfo.filter(({ type }) => type === 'renderer').reduce((sum, { cpuTime }) => sum + cpuTime, 0);
  };
  const [before, started] = [await seconds(), performance.now()];
  await page.waitForTimeout(ms);
  const load = (100_000 * ((await seconds()) - before)) / (performance.now() - started);
  await session.detach();
  return load;
}
