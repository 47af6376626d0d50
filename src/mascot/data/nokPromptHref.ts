import type { Href } from 'expo-router';
import type { NokPrompt } from '@/mascot/model/nokPrompt';
import { PATH_TAB_HREF } from '@/path/model/pathHrefs';

/** Where a prompt leads; nothing when its target is unknown or incomplete. */
export function hrefFor({ target: { kind, id } }: NokPrompt): Href | null {
  if (kind === 'path') return PATH_TAB_HREF;
  if (kind === 'bubble') return '/bubble';
  if (!id || (kind !== 'series' && kind !== 'video')) return null;
  return { pathname: '/media/[kind]/[id]', params: { kind: kind === 'series' ? 'series' : 'movie', id } };
}
