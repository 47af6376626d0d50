/*
 * Compares the mean time between frames on a page with three Noks and on one without.
 */
import type { Page } from 'playwright-core';
import { withNoks } from './support/nokPages';

/** Milliseconds from frame to frame, over some seconds. */
const frameTime = (page: Page) =>
  page.evaluate(async () => {
    const started = performance.now();
    let frames = 0;
    // The last frame may end after the 4 seconds, so the time that really passed is divided: 240
    // frames in 4,008 ms give 16.7 ms.
    for (; performance.now() - started < 4000; frames++) await new Promise(requestAnimationFrame);
    return (performance.now() - started) / frames;
  });

export const name = 'time between frames beside three idling Noks, against an empty page';
export const unit = 'ms';
export const goal = 1.05;
export const rounds = 3;
export const baseline = () => withNoks(0, frameTime);
export const subject = () => withNoks(3, frameTime);
