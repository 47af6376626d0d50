/*
 * Gives a screen the learning items of one category through two routes behind one hook. Grammar
 * comes from its own endpoint; the other categories come from a query that tries the file on the
 * device, then fetches the video's details, picks a subtitle track, loads its cues and extracts
 * the items. Both queries are set up at each render, but at most one is enabled. Trying again on
 * the second route puts its result under the same query key, which is how the mounted hook
 * receives it.
 */
import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query';
import { getApiV1VideosIdDetails } from '@/api/catalog';
import { useGetApiV1VideosVideoIdGrammar } from '@/api/grammar';
import type { SubtitleTrack } from '@/api/shapes/catalog';
import { HttpError } from '@/core/http/httpError';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { useAuthStore } from '@/core/session/authStore';
import { useUserDatabase } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { readLearningItemsFileCache, writeAllLearningItemsFileCache } from '@/subtitles/data/learningItemsCache';
import { loadSubtitleCuesForVideo } from '@/subtitles/data/loadSubtitles';
import { mapGrammarGroupsToVideoLearningItems } from '../model/grammarItems';
import type { ExtractedLearningCategory, LearningCategory } from '../model/learningCategories';
import { extractAllVideoLearningItems, type VideoLearningItem } from '../model/learningItems';

/** Why a list could not be had. */
type LearningItemsAccessError = 'unauthorized' | 'no_subtitles' | 'unknown';

/**
 * A class of its own lets the error be told apart by `instanceof` once it comes back out of the
 * query.
 */
class NoSubtitlesError extends Error {}

/** What a video teaches of one category: grammar as the backend lists it, everything else as its lines hold it. */
export function useLearningItems(videoId: string, category: LearningCategory, { enabled = true } = {}) {
  const db = useUserDatabase();
  const { locale } = useContentLocale();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const isGrammar = category === 'grammar';
  const grammar = useGetApiV1VideosVideoIdGrammar(videoId, {
    query: { enabled: enabled && isGrammar && videoId !== '', staleTime: 60_000 },
  });
  // Hooks cannot be skipped, so the second query needs a valid category for grammar too; it is
  // disabled then and its data is not read.
  const source = { db, videoId, category: isGrammar ? 'target_vocab' : category, locale } as const;
  const extracted = useQuery({
    ...extractedItemsQuery(source),
    enabled: enabled && !isGrammar && videoId !== '',
  });
  // A plain refetch would run the query function without `forceNetwork` and could return the same
  // stored file again.
  const queryClient = useQueryClient();
  /** What the device holds may be what is wrong. */
  const extractAnew = () =>
    queryClient.fetchQuery({ ...extractedItemsQuery({ ...source, forceNetwork: true }), staleTime: 0 });
  const { error, isFetching } = isGrammar ? grammar : extracted;
  // Stays undefined until a reply is there, which keeps "not loaded" apart from an empty list.
  const items = isGrammar
    ? grammar.data && mapGrammarGroupsToVideoLearningItems(grammar.data.data.groups ?? [], locale === 'fa')
    : extracted.data;
  // Items win over an error: when a later refetch fails, the earlier list stays and no access
  // error is given.
  return {
    items: items ?? [],
    // Also at the very first drawing, when the request has not begun yet.
    isLoading: enabled && !items && (isFetching || !error),
    accessError: error && !items ? resolveAccessError(error, isAuthenticated) : null,
    // The query keeps the error for the hook to show; the catch only prevents an unhandled
    // rejection.
    refetch: () => void (isGrammar ? grammar.refetch() : extractAnew()).catch(() => undefined),
  };
}

interface ItemsSource {
  db: Db;
  videoId: string;
  category: ExtractedLearningCategory;
  locale: string;
  /** Reads the lines from the network, whatever the device holds. */
  forceNetwork?: boolean;
}

/** The lines of a video are read once for all four categories; afterwards each list is a small file on the device. */
const extractedItemsQuery = ({ db, videoId, category, locale, forceNetwork = false }: ItemsSource) =>
  queryOptions({
    queryKey: ['local', 'learning-items', videoId, category],
    queryFn: async ({ signal }) => {
      // `[]` is truthy, so a list read back empty counts as an answer.
      const stored = forceNetwork ? null : await readLearningItemsFileCache<VideoLearningItem>(videoId, category);
      if (stored) return stored;
      const { data: details } = await getApiV1VideosIdDetails(videoId);
      const track = resolveSubtitleTrack(details.subtitles ?? [], locale);
      const fileUrl = toObjectStorageUrl(track?.fileUrl);
      if (!track || !fileUrl) throw new NoSubtitlesError('No subtitles available');
      const request = { db, videoId, subtitleTrackKey: track.id, fileUrl, signal, forceNetwork };
      const cues = await loadSubtitleCuesForVideo(request);
      const items = extractAllVideoLearningItems(cues);
      // A failed write costs nothing now, as the items are already in hand; they are just not
      // stored for next time.
      await writeAllLearningItemsFileCache(videoId, items).catch(() => undefined);
      return items[category];
    },
    staleTime: Infinity,
    retry: false,
  });

const resolveSubtitleTrack = (tracks: SubtitleTrack[], locale: string): SubtitleTrack | undefined =>
  tracks.find(({ language }) => language === locale) ?? tracks[0];

function resolveAccessError(error: Error, isAuthenticated: boolean): LearningItemsAccessError {
  if (error instanceof NoSubtitlesError) return 'no_subtitles';
  // An error without a response leaves the status undefined and ends as 'unknown'.
  const status = error instanceof HttpError ? error.response?.status : undefined;
  // A 403 asks only a guest to sign in; for a learner who is signed in it is 'unknown'.
  return status === 401 || (status === 403 && !isAuthenticated) ? 'unauthorized' : 'unknown';
}
