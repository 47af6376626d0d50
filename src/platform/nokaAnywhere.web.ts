/*
 * Null in a browser, so callers must check before use.
 */
import type { NokaAnywhere } from './nokaAnywhere';

export const nokaAnywhere: NokaAnywhere | null = null;
