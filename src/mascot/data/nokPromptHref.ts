import type { Href } from 'expo-router';
import { isBubbleAvailable } from '@/bubble/data/bubbleService';
import type { NokPrompt } from '@/mascot/model/nokPrompt';
import { PATH_TAB_HREF } from '@/path/model/pathTabHref';
import { androidApiLevel } from '@/platform/androidVersion';

/** Where a prompt leads; nothing when its target is unknown or incomplete. */
export function hrefFor({ target: { kind, id } }: NokPrompt): Href | null {
  if (kind === 'path') return PATH_TAB_HREF;
  // A phone without the bubble has no screen for it; a browser has a page that tells where to get it.
  if (kind === 'bubble') return isBubbleAvailable || androidApiLevel() === 0 ? '/bubble' : null;
  if (!id || (kind !== 'series' && kind !== 'video')) return null;
  return { pathname: '/media/[kind]/[id]', params: { kind: kind === 'series' ? 'series' : 'movie', id } };
}
