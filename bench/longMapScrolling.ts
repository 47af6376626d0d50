/*
 * Scrolls a map of 300 steps with a synthesized gesture and gives the longest work of the page
 * meanwhile, against a fixed 50 ms.
 */
import { longestWork } from './support/longestWork';
import { withMap } from './support/mapPages';

const FRAME_LIMIT_MS = 50;

export const name =
  'longest work of the page while a map of 300 steps scrolls on a slow processor, against what the eye forgives';
export const unit = 'ms';
export const goal = 1;
export const rounds = 5;
export const baseline = () => FRAME_LIMIT_MS;

export const subject = () =>
  withMap(300, async (page) => {
    // Gives the work of opening the map time to end, so that it is not counted as scrolling.
    await page.waitForTimeout(2_000);
    const session = await page.context().newCDPSession(page);
    return longestWork(page, async () => {
      await session.send('Input.synthesizeScrollGesture', {
        x: 12, // beside the steps: a finger that scrolls does not hover over them
        y: 500,
        yDistance: -6000,
        speed: 1200,
        gestureSourceType: 'mouse',
      });
    });
  });
