/*
 * Compares how many video frames get dropped when three clips play in the app and when three bare
 * video elements play the same film from the same seconds. Each side opens its own page and hands
 * it over to one shared counter, which also closes it.
 */
import type { Page } from 'playwright-core';
import { inBrowser } from './support/inBrowser';
import { measuringApp } from './support/ownApp';

const { backend, openPage } = await inBrowser(measuringApp());

/** Frames of the page's videos that never reached the screen, of a thousand; one more, so that none is a number too. */
async function droppedOf(page: Page): Promise<number> {
  // Waits for exactly three videos that play and have data beyond the current frame; a page with
  // more or fewer never gets past this.
  await page.waitForFunction(
    () =>
      [...document.querySelectorAll('video')].filter(({ paused, readyState }) => !paused && readyState > 2).length ===
      3,
  );
  await page.waitForTimeout(2000);
  const count = () =>
    page.evaluate(() => {
      const sum = { dropped: 0, total: 0 };
      for (const video of document.querySelectorAll('video')) {
        const quality = video.getVideoPlaybackQuality();
        sum.dropped += quality.droppedVideoFrames;
        sum.total += quality.totalVideoFrames;
      }
      return sum;
    });
  // The counters of a video run from its start, so only the difference over ten seconds counts,
  // without the opening.
  const before = await count();
  await page.waitForTimeout(10_000);
  const after = await count();
  await page.context().close();
  // With 3 of 600 frames dropped this gives 1 + 5 = 6. With none dropped it gives 1, which keeps
  // the ratio of the two sides from dividing by zero.
  return 1 + (1000 * (after.dropped - before.dropped)) / (after.total - before.total);
}

export const name = 'dropped frames of a thousand and one, with three scene clips at once, against three bare elements';
export const unit = 'frames';
export const goal = 1.1;
export const rounds = 3;

export async function baseline(): Promise<number> {
  const page = await openPage();
  // A JSON file as the page, so that none of the app's screens run beside the bare videos.
  await page.goto('/noka/app-config.json');
  await page.evaluate((address) => {
    const videos = [20, 120, 240].map((second) => {
      const video = document.createElement('video');
      Object.assign(video, { src: address, muted: true, currentTime: second });
      video.style.cssText = 'display:block;width:100%;height:256px;object-fit:cover';
      void video.play();
      return video;
    });
    document.body.replaceChildren(...videos);
  }, `${backend.address}/noka/films/a-cake-for-number-nine/index.m3u8`);
  return droppedOf(page);
}

export async function subject(): Promise<number> {
  const page = await openPage();
  await page.goto('/clips');
  return droppedOf(page);
}
