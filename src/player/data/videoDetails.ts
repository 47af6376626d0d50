import { useGetApiV1VideosIdDetails } from '@/api/catalog';
import { HttpError } from '@/core/http/httpError';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { useAuthStore } from '@/core/session/authStore';
import { isVideoStreamPlayableForStreaming } from '../model/playability';

const FRESH_MS = 60_000;

/** Why a video's details could not be had. */
export type DetailsFailure = 'not_found' | 'unauthorized' | 'network';

const FAILURE_TEXTS = {
  not_found: 'player.playback.not_found',
  unauthorized: 'library.unauthorizedTitle',
  network: 'details.load_error',
} as const;

export const failureTextKey = (failure: DetailsFailure) => FAILURE_TEXTS[failure];

/** What the catalogue knows of a video, and whether its stream can play. */
export function useVideoDetails(videoId: string, { enabled = true, freshMs = FRESH_MS } = {}) {
  const id = videoId.trim();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const isAsked = enabled && id !== '';
  const query = useGetApiV1VideosIdDetails(id, { query: { enabled: isAsked, staleTime: freshMs } });
  const details = query.data?.data;
  const video = details?.video ?? null;
  return {
    details,
    video,
    canPlayStreaming: isVideoStreamPlayableForStreaming(video),
    /** Empty when there is none. */
    streamAddress: toObjectStorageUrl(video?.hlsUrl) ?? '',
    /** What is held already stays good when a later request fails. */
    failure: !details && query.isError ? failureOf(query.error, isAuthenticated) : null,
    isLoading: isAsked && !details && !query.isError,
    refetch: query.refetch,
  };
}

function failureOf(error: unknown, isAuthenticated: boolean): DetailsFailure {
  const status = error instanceof HttpError ? error.response?.status : undefined;
  if (status === 404) return 'not_found';
  return status === 401 || (status === 403 && !isAuthenticated) ? 'unauthorized' : 'network';
}
