import type { Family } from '../contract';
import { account } from './account';
import { status } from './status';

/** Every group of endpoints. */
export const families: Family[] = [status, account];
