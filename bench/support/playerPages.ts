import type { Page } from 'playwright-core';
import { videoNamed } from '../../backend/content/catalog';
import { cuesOf } from '../../backend/content/cues';
import type { learners } from '../../backend/seed/learners';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

const { backend, openPage } = await inBrowser(ownApp());

export const film = videoNamed('a-cake-for-number-nine');
const streamAddress = `${backend.address}/noka/${film.hlsUrl}`;

/** A page at an address of the app, in a new browser profile where a learner is signed in. */
export async function openSignedIn(address: string, learner: keyof typeof learners = 'fresh'): Promise<Page> {
  const page = await openPage({ learner });
  await page.goto(address);
  return page;
}

/**
 * A page without any framework that does what a player has to: it plays the film, lets each line fade in as it is spoken
 * and the one before it fade out, scrolls them, and tells the backend twice every three seconds where the film is.
 */
export async function openPlainPlayer(): Promise<Page> {
  const page = await openPage();
  await page.goto('/noka/app-config.json');
  const lines = cuesOf(film).map(({ startMs, text }) => ({ start: startMs / 1000, text }));
  await page.evaluate(
    ([address, cues]) => {
      document.body.innerHTML = `
        <style>body { margin: 0; background: #0a1628; color: #fff; font: 17px sans-serif }</style>
        <video muted style="position: fixed; top: 30px; width: 390px; height: 281px"></video>
        <div style="position: fixed; top: 311px; width: 390px; height: 533px; overflow: auto"></div>`;
      const video = document.querySelector('video')!;
      const list = document.querySelector('div')!;
      video.src = address;
      const rows = cues.map(({ text }) => {
        const row = document.createElement('p');
        row.textContent = text;
        row.style.cssText = 'height: 96px; margin: 0; opacity: 0.58';
        list.append(row);
        return row;
      });
      const fade = (row: HTMLElement | undefined, to: number) => {
        const started = performance.now();
        const draw = () => {
          const done = Math.min(1, (performance.now() - started) / 180);
          if (row) row.style.opacity = String(0.58 + 0.42 * (to === 1 ? done : 1 - done));
          if (done < 1) requestAnimationFrame(draw);
        };
        draw();
      };
      let spoken = -1;
      video.addEventListener('timeupdate', () => {
        const now = cues.findLastIndex(({ start }) => start <= video.currentTime);
        if (now === spoken) return;
        fade(rows[spoken], 0);
        fade(rows[now], 1);
        spoken = now;
        list.scrollTo({ top: now * 96 - 218, behavior: 'smooth' });
      });
      const report = () => fetch('/noka/app-config.json', { cache: 'no-store' }).then((answer) => answer.json());
      setInterval(() => void Promise.all([report(), report()]), 3000);
    },
    [streamAddress, lines] as const,
  );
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
