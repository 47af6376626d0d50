import type { UpsertVideoProgressDto, VideoProgressEntry } from '@/api/shapes/watch';
import { getApiV1MeVideoProgress, putApiV1MeVideoProgress } from '@/api/watch';
import { refusalOf } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { createFlight, currentLearner } from '@/core/sync/flight';
import { keyValueStore } from '@/platform/keyValueStore';

// How far films were watched on this device. What the backend does not have yet outlives the app: its answer would take
// the learner back to an older place.

interface ReachedPlace {
  progress: UpsertVideoProgressDto;
  isSent: boolean;
  /** 0: in an earlier run of the app. */
  at: number;
}
type ReachedPlaces = Map<string, ReachedPlace>;

const KEY = 'noka-places-in-films';
const SCOPE = 'places in films';
/** No other phone will have gone on with the film by then. */
const LATEST_FOR_MS = 60_000;

let loading: Promise<ReachedPlaces> | undefined;
const load = () => (loading ??= restore());
let hasRecord = false;

export const reachedPlace = async (videoId: string): Promise<ReachedPlace | undefined> => (await load()).get(videoId);

export async function reachPlace(progress: UpsertVideoProgressDto): Promise<void> {
  (await load()).set(progress.videoId, { progress, isSent: false, at: Date.now() });
}

/** Whether nobody needs to ask the backend. */
export const isLatest = ({ isSent, at }: ReachedPlace): boolean => !isSent && Date.now() - at < LATEST_FOR_MS;

/** Another phone has taken the film further while this one could not tell of its place. */
export const isOvertaken = (reached: ReachedPlace, known: Omit<VideoProgressEntry, 'videoId'> | null | undefined) =>
  reached.isSent ||
  (!isLatest(reached) &&
    Boolean(known && (known.isCompleted || known.lastWatchedSecond > reached.progress.lastWatchedSecond)));

/** What the backend has; undefined when the answer holds no list. */
export async function readStoredPlaces(): Promise<VideoProgressEntry[] | undefined> {
  const { data } = await getApiV1MeVideoProgress({ page: 1, limit: 100 });
  return Array.isArray(data) ? data : undefined;
}

export async function sendPlace(progress: UpsertVideoProgressDto): Promise<void> {
  await putApiV1MeVideoProgress(progress);
  const reached = await reachedPlace(progress.videoId);
  // The film may have gone on meanwhile.
  if (reached?.progress.lastWatchedSecond === progress.lastWatchedSecond) reached.isSent = true;
  if (hasRecord) await keepUnsentPlaces();
}

/** After a request that failed: the app may be ended before one succeeds. */
export async function keepUnsentPlaces(): Promise<void> {
  const unsent = await unsentPlaces();
  hasRecord = unsent.length > 0;
  await (hasRecord ? keyValueStore.setItem(KEY, JSON.stringify(unsent)) : keyValueStore.removeItem(KEY)).catch(
    (error: unknown) => logger.warn(SCOPE, 'write failed', error),
  );
}

const flight = createFlight();

/** Never rejects: what fails stays for the next time. */
export const flushUnsentPlaces = (): Promise<void> =>
  flight.join(async (learner) => {
    try {
      const unsent = [...(await load()).values()].filter(({ isSent }) => !isSent);
      const stored = unsent.length > 0 ? await readStoredPlaces() : [];
      if (!stored) throw new Error('The answer holds no places');
      for (const reached of unsent) {
        if (currentLearner() !== learner) return;
        const known = stored.find(({ videoId }) => videoId === reached.progress.videoId);
        try {
          if (!isOvertaken(reached, known)) await sendPlace(reached.progress);
        } catch (error) {
          if (refusalOf(error) === null) throw error; // else the film is gone
        }
        reached.isSent = true;
      }
      if (hasRecord) await keepUnsentPlaces();
    } catch (error) {
      logger.warn(SCOPE, 'flush failed', error);
    }
  });

/** `keepUnsent` leaves what the backend does not have for the same learner's next sign-in. */
export async function forgetReachedPlaces({ keepUnsent }: { keepUnsent: boolean }): Promise<void> {
  const places = await load();
  for (const [videoId, { isSent }] of places) if (isSent || !keepUnsent) places.delete(videoId);
  await keepUnsentPlaces();
}

export const unsentPlaces = async () =>
  [...(await load()).values()].flatMap((place) => (place.isSent ? [] : place.progress));

async function restore(): Promise<ReachedPlaces> {
  try {
    const stored = JSON.parse((await keyValueStore.getItem(KEY)) ?? '[]') as UpsertVideoProgressDto[];
    hasRecord = stored.length > 0;
    return new Map(stored.map((progress) => [progress.videoId, { progress, isSent: false, at: 0 }]));
  } catch (error) {
    logger.warn(SCOPE, 'read failed', error);
    return new Map();
  }
}
