import type { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import type { VideoProgressEntry } from '@/api/shapes/watch';
import { currentLearner } from '@/core/sync/flight';
import { isNearEnd } from '../model/playbackMilestones';
import { isLatest, isOvertaken, reachedPlace, reachPlace, readStoredPlaces, sendPlace } from './reachedPlaces';

const LEAST_STORED_SECOND = 3;
/** What the library says of films may be older than what another phone has told the backend. */
const LIBRARY_IS_FRESH_MS = 60_000;

type Place = Pick<VideoProgressEntry, 'lastWatchedSecond' | 'isCompleted'>;

/** Where the learner left a film: null when they have not begun it, undefined when nobody can tell. Never fails. */
async function readPlace(queryClient: QueryClient, videoId: string): Promise<Place | null | undefined> {
  const reached = await reachedPlace(videoId);
  if (reached && isLatest(reached)) return reached.progress;
  const library = queryClient.getQueryCache().find({ queryKey: getGetApiV1FeedLibraryQueryKey(), exact: true });
  const listed = placeInLibrary(queryClient, videoId);
  if (listed && !reached && !library?.isStaleByTime(LIBRARY_IS_FRESH_MS)) return listed;
  try {
    const stored = await readStoredPlaces();
    if (!stored) return reached?.progress ?? listed;
    const entry = stored.find((candidate) => candidate.videoId === videoId);
    if (reached && !isOvertaken(reached, entry)) return reached.progress;
    return entry
      ? { lastWatchedSecond: Math.max(0, Math.floor(entry.lastWatchedSecond) || 0), isCompleted: entry.isCompleted }
      : null;
  } catch {
    return reached?.progress ?? listed;
  }
}

function placeInLibrary(queryClient: QueryClient, videoId: string): Place | undefined {
  const titles = queryClient.getQueryData(getGetApiV1FeedLibraryQueryKey())?.continue_watching;
  const item = titles?.find(({ id }) => id === videoId);
  if (!item?.duration_seconds || item.duration_seconds <= 0) return undefined;
  const last = Math.floor(item.duration_seconds) - 1;
  return { lastWatchedSecond: Math.max(0, Math.min(Math.floor(item.watched_seconds ?? 0), last)), isCompleted: false };
}

/** Where the learner is in a film. It moves on with them, and never back before it is known where it was. */
export class PlaceInFilm {
  private readonly videoId: string;
  private before: Place | null | undefined;
  private early: Promise<void> | null = null;
  private reachedSecond = 0;
  /** The film was moved to its place: whoever is further back now has chosen to. */
  private isFound = false;
  private readonly learner = currentLearner();

  constructor(
    private readonly queryClient: QueryClient,
    videoId: string,
    /** Somebody else has chosen where the film starts: its place stays until the learner has watched past it. */
    private readonly startsElsewhere = false,
  ) {
    this.videoId = videoId.trim();
    // Asked at once, so that the first load need not wait; each later one asks anew.
    if (!startsElsewhere) this.askAgain();
  }

  /** What was answered while the film could not be had, may have failed for the same reason. */
  askAgain(): void {
    this.early = this.ask();
  }

  /** The whole second to go on from, or null; never fails. */
  readonly take = async (): Promise<number | null> => {
    const answer = this.early ?? this.ask();
    this.early = null;
    await answer;
    this.isFound = Boolean(this.before && !this.before.isCompleted);
    return this.before && this.isFound ? this.before.lastWatchedSecond : null;
  };

  /** With everything that is watched. */
  reach(second: number, durationSeconds: number): void {
    if (this.isFound && second >= LEAST_STORED_SECOND) {
      if (this.before && second < this.before.lastWatchedSecond) this.before = null;
      this.isFound = false;
    }
    this.note(second, durationSeconds);
  }

  private note(second: number, durationSeconds: number): void {
    if (second <= this.reachedSecond || !this.isNews(second, durationSeconds)) return;
    this.reachedSecond = second;
    void reachPlace(this.progressAt(second, durationSeconds));
  }

  async store(second: number, durationSeconds: number): Promise<void> {
    if (this.before === undefined) await this.ask();
    if (this.before === undefined) throw new Error('Nobody knows what place this would replace');
    this.note(second, durationSeconds);
    if (this.isNews(second, durationSeconds)) await sendPlace(this.progressAt(second, durationSeconds));
  }

  private async ask(): Promise<void> {
    const answer = await readPlace(this.queryClient, this.videoId);
    if (answer !== undefined) this.before = answer;
  }

  private isNews(second: number, durationSeconds: number): boolean {
    // What was still to be sent at a sign-out is none of the next learner's business.
    if (this.before === undefined || second < LEAST_STORED_SECOND || currentLearner() !== this.learner) return false;
    // Who opens a film that they have seen begins it anew.
    if (!this.before || (this.before.isCompleted && !this.startsElsewhere)) return true;
    const last = durationSeconds > 0 ? Math.floor(durationSeconds) - 1 : Infinity;
    return second >= Math.min(this.before.lastWatchedSecond, last);
  }

  private progressAt(second: number, durationSeconds: number) {
    const duration = Math.floor(durationSeconds);
    return {
      videoId: this.videoId,
      lastWatchedSecond: second,
      ...(duration > 0 && { durationSeconds: duration }),
      isCompleted: isNearEnd(second * 1000, duration * 1000),
    };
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
