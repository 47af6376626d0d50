/*
 * Gives browsers null, so callers must check before use.
 */
import type { LauncherIcon } from './launcherIcon';

export const launcherIcon: LauncherIcon | null = null;
