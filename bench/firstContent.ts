import { emptyApp } from './support/emptyApp';
import { inBrowser } from './support/inBrowser';
import { ownApp } from './support/ownApp';

const empty = await inBrowser(emptyApp());
const noka = await inBrowser(ownApp());

export const name = 'time to the first text on screen, against an empty Expo app';
export const unit = 'ms';
export const goal = 1.5;
export const baseline = () => empty.timeToText('/');
export const subject = () => noka.timeToText('/');
