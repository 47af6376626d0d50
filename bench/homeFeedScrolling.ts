/*
 * Scrolls the long home feed with a synthesized gesture and gives the longest work of the page
 * meanwhile, against a fixed 50 ms.
 */
import { withLongFeed } from './support/feedPages';
import { longestWork } from './support/longestWork';

const FRAME_LIMIT_MS = 50;

export const name =
  'longest work of the page while a home feed of 30 rails scrolls on a slow processor, against what the eye forgives';
export const unit = 'ms';
export const goal = 1;
export const rounds = 5;
export const baseline = () => FRAME_LIMIT_MS;

export const subject = () =>
  withLongFeed(async (page) => {
    const session = await page.context().newCDPSession(page);
    return longestWork(page, async () => {
      // A negative distance scrolls down; 6,000 px at 1,200 px a second take about five seconds.
      await session.send('Input.synthesizeScrollGesture', {
        x: 195,
        y: 600,
        yDistance: -6000,
        speed: 1200,
        gestureSourceType: 'mouse',
      });
    });
  });
