/*
 * Opens two apps with the same browser helper, a framed one and our own, and compares their times
 * to the first text at `/`.
 */
import { framedApp } from './support/emptyApp';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const framed = await inBrowser(framedApp());
const noka = await inBrowser(ownApp());

export const name = 'time to the first text on screen, against a line of text with our fonts and libraries';
export const unit = 'ms';
export const goal = 1.5;
export const baseline = () => framed.timeToText('/');
export const subject = () => noka.timeToText('/');
