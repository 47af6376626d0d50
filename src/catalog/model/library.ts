import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type { LibraryContinueWatchingItem, LibraryWatchlistItem } from '@/api/shapes/feeds';
import { playerHref } from '@/player/model/playerHref';
import { mediaDetailsHref } from './mediaDetailsHref';

const CONTINUE_CARDS = 10;

export const titlesInProgress = (items: LibraryContinueWatchingItem[] | undefined) =>
  (items ?? []).slice(0, CONTINUE_CARDS);

export const titlesOnWatchlist = (items: LibraryWatchlistItem[] | undefined) =>
  (items ?? []).filter(({ status }) => status !== 'DRAFT');

/** Whole minutes that are left of a title; nothing when its length is not known or it has been seen. */
export function minutesLeft({ duration_seconds, watched_seconds }: LibraryContinueWatchingItem): number | null {
  if (!(duration_seconds > 0)) return null;
  const left = duration_seconds - watched_seconds;
  return left > 0 ? Math.ceil(left / 60) : null;
}

/** Where a title of the watchlist opens: films and series have a page, other videos play. */
export const watchlistNavigationTarget = (id: string, mediaType: WatchlistItemMediaType) =>
  mediaType === 'video' ? playerHref(id, 'library') : mediaDetailsHref(mediaType, id);

/** The levels that the library names. */
export const LIBRARY_LEVELS = [
  'Beginner',
  'Elementary',
  'Intermediate',
  'UpperIntermediate',
  'Advanced',
  'Proficiency',
  'All',
] as const;
