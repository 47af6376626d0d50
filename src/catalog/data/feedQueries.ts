import type { QueryKey } from '@tanstack/react-query';
import {
  getGetApiV1FeedLibraryQueryKey,
  useGetApiV1AcademyFeed,
  useGetApiV1FeedLibrary,
  useGetApiV1HomeFeed,
} from '@/api/feeds';
import { getGetApiV1PathsHomeQueryKey, useGetApiV1PathsHome } from '@/api/paths';
import type { AcademyFeedResponse, HomeFeedResponse, LibraryFeedResponse } from '@/api/shapes/feeds';
import { useAuthStore } from '@/core/session/authStore';

interface FeedQueryOptions<TReply, TData> {
  staleTime?: number;
  enabled?: boolean;
  /** The part that the caller wants; all callers share one request and the whole reply. */
  select?: (reply: TReply) => TData;
}

const FRESH_MS = 60_000;

const readSettings = <TReply, TData>({
  staleTime = FRESH_MS,
  enabled = true,
  select,
}: FeedQueryOptions<TReply, TData>) => ({
  query: { staleTime, enabled, ...(select && { select }) },
});

export const useHomeFeedQuery = <TData = HomeFeedResponse>(options: FeedQueryOptions<HomeFeedResponse, TData> = {}) =>
  useGetApiV1HomeFeed(readSettings(options));

export const useAcademyFeedQuery = <TData = AcademyFeedResponse>(
  options: FeedQueryOptions<AcademyFeedResponse, TData> = {},
) => useGetApiV1AcademyFeed(readSettings(options));

export const useLibraryFeedQuery = <TData = LibraryFeedResponse>(
  options: FeedQueryOptions<LibraryFeedResponse, TData> = {},
) => useGetApiV1FeedLibrary(readSettings(options));

/** The replies that tell the learner's days in a row. Whatever counts as a day makes both old. */
export const streakKeys = (): QueryKey[] => [getGetApiV1FeedLibraryQueryKey(), getGetApiV1PathsHomeQueryKey()];

/**
 * The learner's days in a row for a screen's header; 0 for a guest. Until the library has answered, the path may know them:
 * the device keeps what it told last.
 */
export function useHeaderStreak(): number {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: count } = useLibraryFeedQuery({ enabled: isAuthenticated, select: streakOf });
  const { data: path } = useGetApiV1PathsHome({ query: { enabled: false } });
  return (isAuthenticated && (count ?? path?.data.streak.currentCount)) || 0;
}

const streakOf = ({ user_stats }: LibraryFeedResponse) => user_stats.current_streak_days;
