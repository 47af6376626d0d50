import { useMemo, useState } from 'react';
import { useGetApiV1Search, useGetApiV1VideosExplore } from '@/api/catalog';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import type { ExploreState } from '../model/exploreParams';
import {
  buildExploreParams,
  buildSearchParams,
  type ExploreGridItem,
  filterBySelectedType,
  mapExploreRows,
  mergeResults,
} from '../model/exploreResults';

/**
 * The titles that the explore screen shows. With a text they come from a search. Without one they come from a search for
 * everything, and from the listing by filters where a learning goal is chosen or that search finds nothing.
 */
export function useExploreResults(state: ExploreState) {
  const { locale } = useContentLocale();
  const { type, goal, filters } = state;
  const isSearching = state.query !== '';
  const hasNoGoal = goal === 'all';
  const search = useGetApiV1Search(buildSearchParams(state, locale), {
    query: { enabled: isSearching || hasNoGoal },
  });
  const explore = useGetApiV1VideosExplore(buildExploreParams(state, locale), { query: { enabled: !isSearching } });

  // By hand: the screen remembers these rows, and must not take the same ones for new.
  const current = useMemo(() => {
    const found = search.isError && !isSearching ? [] : mergeResults(search.data?.data, locale);
    const ofType = (items: ExploreGridItem[]) => filterBySelectedType(items, type, filters.seriesFormat);
    const searched = isSearching || hasNoGoal ? ofType(found) : [];
    return isSearching || searched.length > 0 ? searched : ofType(mapExploreRows(explore.data?.data, locale));
  }, [search.data, search.isError, explore.data, isSearching, hasNoGoal, type, filters.seriesFormat, locale]);

  // While one browses, the old titles stay until the new ones are there.
  const [remembered, setRemembered] = useState<ExploreGridItem[]>([]);
  if (!isSearching && current.length > 0 && current !== remembered) setRemembered(current);
  const isBrowseFetching = explore.isFetching || (hasNoGoal && search.isFetching);
  const shown = !isSearching && current.length === 0 && isBrowseFetching ? remembered : current;

  const isNone = shown.length === 0;
  const isSearchLoading = isSearching && (search.isPending || search.isFetching);
  const isBrowseLoading =
    !isSearching && isNone && (explore.isPending || explore.isFetching || (hasNoGoal && search.isPending));
  const hasSearchFailed = isSearching && search.isError && !(isNone && isSearchLoading);
  const hasFailed = search.isError || (!isSearching && explore.isError);
  const isLoading = isBrowseLoading || (isNone && isSearchLoading);
  return {
    rows: isLoading || hasSearchFailed ? [] : shown,
    isSearching,
    isLoading,
    isRefreshing: isSearchLoading && !isNone,
    hasSearchFailed,
    isEmpty: isNone && !isLoading && !hasFailed,
    retry: search.refetch,
  };
}
