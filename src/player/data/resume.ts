import type { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { currentLearner } from '@/core/sync/flight';
import { beginAt, type Claim, findPlace, LATEST_FOR_MS, LEAST_SECOND, type Said } from '../model/findPlace';
import { isNearEnd } from '../model/playbackMilestones';
import { askForPlace, flushPlaces, heardPlace, keepPlace, reachedPlace } from './placeUploads';

/** Who watches on for so long has come for the film, not for the scene of a word. */
const SCENE_SECONDS = 60;

/** One viewing of a film: where it begins, and how far the learner gets. */
export class PlaceInFilm {
  private readonly videoId: string;
  private readonly learner = currentLearner();
  private early: ReturnType<PlaceInFilm['find']> | null = null;
  private claim: Claim;
  /** What is watched before it is no place. */
  private leastSecond: number;
  private keptSecond = 0;

  constructor(
    private readonly queryClient: QueryClient,
    videoId: string,
    /** Somebody else has chosen where the film starts. */
    sceneSecond?: number,
  ) {
    this.videoId = videoId.trim();
    if (sceneSecond === undefined) {
      this.claim = findPlace({});
      this.leastSecond = LEAST_SECOND;
      // Asked at once, so that the first load need not wait; each later one asks anew.
      this.askAgain();
    } else {
      this.claim = { replaces: [], isSure: false };
      this.leastSecond = sceneSecond + SCENE_SECONDS;
      void this.readReached();
    }
  }

  /** What was answered while the film could not be had, may have failed for the same reason. */
  askAgain(): void {
    this.early = this.find();
  }

  /** The whole second to which the film goes now, or null; never fails. */
  readonly take = async (hasChosen: () => boolean): Promise<number | null> => {
    const found = await (this.early ?? this.find());
    this.early = null;
    const { second, leastSecond } = beginAt(found.place, hasChosen());
    // Whoever is further back from now on has chosen to.
    this.claim = found;
    this.leastSecond = leastSecond;
    return second;
  };

  /** Writes down on the device how far the learner has got, and tells the backend. Never fails. */
  async keep(second: number, durationSeconds: number): Promise<void> {
    // What was still to be said at a sign-out is none of the next learner's business.
    if (currentLearner() !== this.learner) return;
    if (second >= this.leastSecond && second > this.keptSecond) {
      this.keptSecond = second;
      const duration = Math.floor(durationSeconds);
      await keepPlace({
        videoId: this.videoId,
        lastWatchedSecond: second,
        ...(duration > 0 && { durationSeconds: duration }),
        isCompleted: isNearEnd(second * 1000, duration * 1000),
        at: new Date().toISOString(),
        replaces: this.claim.replaces,
        isSure: this.claim.isSure,
      });
    }
    await flushPlaces();
  }

  private async find() {
    const device = await this.readReached();
    const library = placeInLibrary(this.queryClient, this.videoId);
    const found = findPlace({ device, library, backend: heardPlace(this.videoId) });
    if (found.isSure) return found;
    const backend = await askForPlace(this.videoId).catch(() => undefined);
    return backend ? findPlace({ device, library, backend }) : found;
  }

  /** Until the film stands where this device has left it, less is no news. */
  private async readReached() {
    const reached = await reachedPlace(this.videoId);
    this.leastSecond = Math.max(this.leastSecond, reached?.place.lastWatchedSecond ?? 0);
    return reached;
  }
}

function placeInLibrary(queryClient: QueryClient, videoId: string): Said | undefined {
  const library = queryClient.getQueryCache().find({ queryKey: getGetApiV1FeedLibraryQueryKey(), exact: true })?.state;
  const titles = queryClient.getQueryData(getGetApiV1FeedLibraryQueryKey())?.continue_watching;
  const item = titles?.find(({ id }) => id === videoId);
  if (!library || !item?.duration_seconds || item.duration_seconds <= 0) return undefined;
  const last = Math.floor(item.duration_seconds) - 1;
  return {
    place: {
      lastWatchedSecond: Math.max(0, Math.min(Math.floor(item.watched_seconds ?? 0), last)),
      isCompleted: false,
    },
    // What was marked as old is.
    ageMs: Math.max(Math.abs(Date.now() - library.dataUpdatedAt), library.isInvalidated ? LATEST_FOR_MS : 0),
  };
}
