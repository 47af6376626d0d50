import type { QueryClient } from '@tanstack/react-query';
import { getGetApiV1MobileSeriesIdDetailsQueryOptions } from '@/api/mobileSeries';
import {
  buildSeriesViewModelFromMobile,
  getLatestPlayableEpisodeIdFromSeriesViewModel,
} from '../model/seriesViewModel';

/** The episode that a series starts with from outside its own page; null when there is none or it cannot be had. */
export async function fetchLatestPlayableVideoIdForSeries(
  client: QueryClient,
  seriesId: string,
  locale: string,
): Promise<string | null> {
  if (!seriesId.trim()) return null;
  try {
    const { data } = await client.fetchQuery(getGetApiV1MobileSeriesIdDetailsQueryOptions(seriesId));
    return getLatestPlayableEpisodeIdFromSeriesViewModel(buildSeriesViewModelFromMobile(data, locale));
  } catch {
    return null;
  }
}
