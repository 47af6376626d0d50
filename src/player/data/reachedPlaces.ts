import type { UpsertVideoProgressDto } from '@/api/shapes/watch';
import { putApiV1MeVideoProgress } from '@/api/watch';
import { logger } from '@/core/logger';
import { createFlight, currentLearner } from '@/core/sync/flight';
import { keyValueStore } from '@/platform/keyValueStore';

// How far films were watched on this device. What the backend does not have yet outlives the app: its answer would take
// the learner back to an older place.

interface ReachedPlace {
  progress: UpsertVideoProgressDto;
  isSent: boolean;
}
type ReachedPlaces = Map<string, ReachedPlace>;

const KEY = 'noka-places-in-films';
const SCOPE = 'places in films';

let loading: Promise<ReachedPlaces> | undefined;
const load = () => (loading ??= restore());
let hasRecord = false;

export const reachedPlace = async (videoId: string): Promise<ReachedPlace | undefined> => (await load()).get(videoId);

export async function reachPlace(progress: UpsertVideoProgressDto): Promise<void> {
  (await load()).set(progress.videoId, { progress, isSent: false });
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
      for (const progress of await unsentPlaces()) if (currentLearner() === learner) await sendPlace(progress);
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
    return new Map(stored.map((progress) => [progress.videoId, { progress, isSent: false }]));
  } catch (error) {
    logger.warn(SCOPE, 'read failed', error);
    return new Map();
  }
}
