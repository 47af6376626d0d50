import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type { FeedSectionItem } from '@/api/shapes/feeds';
import { mediaDetailsHref } from './mediaDetailsHref';

type KnownKind = 'movie' | 'series' | 'episode';

/** The backend may send kinds that this app does not know: they are shown, and open nothing. */
const knownKind = ({ kind }: Pick<FeedSectionItem, 'kind'>): KnownKind | null =>
  kind === 'movie' || kind === 'series' || kind === 'episode' ? kind : null;

/** The title's page. An episode has one of its own, as a film has. */
export function sectionItemNavigation(item: Pick<FeedSectionItem, 'kind' | 'id'>) {
  const kind = knownKind(item);
  return kind && mediaDetailsHref(kind === 'series' ? 'series' : 'movie', item.id);
}

/** What the title is called on the watchlist; nothing for what cannot be saved. */
export function watchlistMediaTypeForSectionItem(item: Pick<FeedSectionItem, 'kind'>): WatchlistItemMediaType | null {
  const kind = knownKind(item);
  return kind === 'episode' ? 'video' : kind;
}

/** Such as "Drama • Comedy • 2020". */
export const sectionItemSubtitle = ({ genres = [], releaseYear }: FeedSectionItem): string | null =>
  [...genres, ...(releaseYear ? [releaseYear] : [])].join(' • ') || null;

/** What an episode teaches; other titles say nothing about it on their posters. */
export const sectionItemMetrics = (item: FeedSectionItem) =>
  item.kind === 'episode'
    ? {
        targetVocab: item.target_vocab_count,
        phrasalVerb: item.phrasal_verb_count,
        idiom: item.idiom_count,
        collocation: item.collocation_count,
      }
    : undefined;

const FALLBACK_TITLE_KEYS = {
  pop: 'home.popularNow',
  gs: 'home.gettingStarted',
  rec: 'home.recommendedForYou',
} as const;

/** The sections that the app can name when the backend has not. */
export const homeSectionClientFallbackTitleKey = (sectionId: string) =>
  sectionId in FALLBACK_TITLE_KEYS ? FALLBACK_TITLE_KEYS[sectionId as keyof typeof FALLBACK_TITLE_KEYS] : null;
