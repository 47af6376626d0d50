/*
 * Importing this module builds the app, starts a backend and a browser, and then replaces the
 * backend's home feed with a long one made of its own titles. All of that is awaited at the top
 * level, so `withLongFeed` can't be called before the long feed is in place. Each task gets a
 * fresh page, which is slowed down only once the feed has been shown.
 */
import type { Page } from 'playwright-core';
import type { HomeFeedResponse } from '@/api/shapes/feeds';
import { inBrowser } from './inBrowser';
import { ownApp } from './ownApp';

const { backend, withPage } = await inBrowser(ownApp());
const RAILS = 30;
const CARDS = 20;

/** The home feed grown to 30 rails with 20 titles each. */
async function longFeed(): Promise<HomeFeedResponse> {
  const { body: feed } = await backend.ask<HomeFeedResponse>('GET', '/api/v1/home/feed');
  const items = feed.sections.flatMap((section) => section.items).filter(({ status }) => status !== 'DRAFT');
  // Titles are dealt out in turn, starting one further on with each rail: with 12 of them, card 5
  // of rail 10 gets title 3. The new ids keep the repeated titles apart.
  const sections = Array.from({ length: RAILS }, (_, rail) => ({
    id: `rail-${rail}`,
    type: 'CURATED',
    title: `Rail ${rail}`,
    items: Array.from({ length: CARDS }, (_, card) => ({
      ...items[(rail + card) % items.length]!,
      id: `${rail}-${card}`,
    })),
  }));
  return { ...feed, sections };
}

// The feed is read before this is sent, since the same path answers with the long one afterwards.
await backend.control('POST', 'faults', { path: '/api/v1/home/feed', status: 200, body: await longFeed() });

/** Runs a task on the home tab with a long feed, on a processor slowed down four times. */
export const withLongFeed = <Result>(task: (page: Page) => Promise<Result>): Promise<Result> =>
  withPage({}, async (page) => {
    await page.goto('/');
    await page.getByText('Rail 0').waitFor();
    await page.waitForTimeout(2000);
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    return task(page);
  });
