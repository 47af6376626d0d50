import type { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { getApiV1MeVideoProgress } from '@/api/watch';

/** The whole second where the learner left a film, or null; never fails. */
export async function resolveResumeSeconds(queryClient: QueryClient, videoId: string): Promise<number | null> {
  const id = videoId.trim();
  if (!id) return null;
  const known = resumeFromLibrary(queryClient, id);
  if (known !== null) return known;
  try {
    const { data } = await getApiV1MeVideoProgress({ page: 1, limit: 100 });
    const progress = data?.find((entry) => entry.videoId === id);
    return progress && !progress.isCompleted ? Math.max(0, Math.floor(progress.lastWatchedSecond)) : null;
  } catch {
    return null;
  }
}

/** The library on this device knows it without a request, unless the film was watched since. */
function resumeFromLibrary(queryClient: QueryClient, id: string): number | null {
  const key = getGetApiV1FeedLibraryQueryKey();
  if (queryClient.getQueryState(key)?.isInvalidated) return null;
  const item = queryClient.getQueryData(key)?.continue_watching?.find((candidate) => candidate.id === id);
  if (!item?.duration_seconds || item.duration_seconds <= 0) return null;
  return Math.max(0, Math.min(Math.floor(item.watched_seconds ?? 0), Math.floor(item.duration_seconds) - 1));
}

/** Asks at once, so that the first load need not wait; each later one asks anew. */
export class PlaceInFilm {
  private early: Promise<number | null> | null;

  constructor(private readonly ask: () => Promise<number | null>) {
    this.early = ask();
  }

  readonly take = (): Promise<number | null> => {
    const answer = this.early ?? this.ask();
    this.early = null;
    return answer;
  };

  /** What was answered while the film could not be had, may have failed for the same reason. */
  askAgain(): void {
    this.early = this.ask();
  }
}

/** The value when it comes in time, null when it fails in time, and nothing when the time is over. */
export async function settleWithin<Value>(promise: Promise<Value>, ms: number): Promise<Value | null | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), ms);
  });
  try {
    return await Promise.race([promise.catch(() => null), timeUp]);
  } finally {
    clearTimeout(timer);
  }
}
