import type { ImperativeRouter } from 'expo-router';
import { ContentGenre } from '@/api/model/contentGenre';
import { memberOf } from '@/api/model/memberOf';
import type { DynamicSectionFilters, FeedSection, SeeAllPayload } from '@/api/shapes/feeds';
import type { ExploreRouteParams } from '../model/exploreParams';

export const canShowFeedSectionSeeAll = ({ type, seeAllPayload }: FeedSection): boolean =>
  type === 'DYNAMIC' && Boolean(seeAllPayload);

/** Opens the explore screen, filtered as the section is. */
export function navigateSeeAll(router: Pick<ImperativeRouter, 'push'>, { targetRoute, filters }: SeeAllPayload): void {
  if (targetRoute !== 'EXPLORE_PAGE') return;
  router.push({ pathname: '/explore', params: mapDynamicSectionFiltersToExploreParams(filters ?? {}) });
}

const TYPES: Record<string, string> = { MOVIE: 'MOVIES', MUSIC_VIDEO: 'MUSIC_VIDEO', TUTORIAL: 'TUTORIAL' };

/** The presets that the explore screen has; a section may be sorted in ways that it has not. */
const SORTS: Record<string, string> = {
  'newest desc': 'newest',
  'oldest asc': 'oldest',
  'most_viewed desc': 'most_viewed',
  'title asc': 'title_asc',
};
const USUAL_ORDERS: Record<string, string> = { newest: 'desc', oldest: 'asc', most_viewed: 'desc', title: 'asc' };

/** The explore screen shows one type and one genre at a time. */
export function mapDynamicSectionFiltersToExploreParams({
  contentTypes = [],
  level,
  genres,
  sortBy,
  sortOrder,
  ageRating,
}: DynamicSectionFilters): ExploreRouteParams {
  const params = {
    type: contentTypes.length === 1 ? TYPES[contentTypes[0] ?? ''] : undefined,
    level: level === 'All' ? undefined : level,
    genre: memberOf(ContentGenre, genres?.[0]?.trim()),
    sort: sortBy && SORTS[`${sortBy} ${sortOrder ?? USUAL_ORDERS[sortBy]}`],
    ageRating: ageRating?.trim(),
  };
  return Object.fromEntries(Object.entries(params).filter(([, value]) => value));
}
