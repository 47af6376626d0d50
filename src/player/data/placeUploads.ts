import { getApiV1MeVideoProgress, putApiV1MeVideoProgress } from '@/api/watch';
import { refusalOf } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { currentLearner, sendAsNow, type Send } from '@/core/sync/flight';
import { createOfflineQueue } from '@/core/sync/offlineQueue';
import { findPlace, LATEST_FOR_MS, type Place, type Reached, type Said } from '../model/findPlace';
import { type ReachedPlace, reachedPlaces } from './reachedPlaces';

// Places in films on their way to the backend, and what it was last heard to have.

const TAG = 'WatchAnalytics';
const PAGE_SIZE = 100;

const queue = createOfflineQueue<ReachedPlace>({
  list: reachedPlaces,
  tag: TAG,
  goTogether: true,
  upload,
});
export const flushPlaces = queue.flush;
export const createPlaceListeners = queue.listen;

/** Keeps it on the device, where it is read from then on, until the backend has it. */
export async function keepPlace(reached: ReachedPlace): Promise<void> {
  await reachedPlaces.change((places) => [...places, reached]);
  queue.schedule();
}

export async function reachedPlace(videoId: string): Promise<Reached | undefined> {
  const places = await reachedPlaces.read().catch(() => []);
  const reached = places.find((place) => place.videoId === videoId);
  return reached && toReached(reached);
}

const toReached = ({ lastWatchedSecond, isCompleted, at, replaces = [], isSure = false }: ReachedPlace): Reached => ({
  place: { lastWatchedSecond, isCompleted },
  ageMs: at === undefined ? Infinity : ageOf(Date.parse(at)),
  replaces,
  isSure,
});

/** The clock may have been set back since. */
const ageOf = (at: number) => Math.abs(Date.now() - at);

async function upload(items: ReachedPlace[], send: Send): Promise<string[]> {
  const ids = items.map(({ videoId }) => videoId);
  const done: string[] = [];
  try {
    // The film that is being watched goes first: nobody has to be asked about it.
    for (const item of [...items].reverse()) {
      const device = toReached(item);
      const find = () => findPlace({ device, backend: latestAnswer(item.videoId) });
      if (!find().isSure) await ask(ids, send);
      if (find().place === device.place) await send(() => put(item));
      done.push(item.videoId);
    }
  } catch (error) {
    logger.warn(TAG, 'video-progress upsert failed', error);
  }
  return done;
}

async function put({ videoId, lastWatchedSecond, durationSeconds, isCompleted }: ReachedPlace): Promise<void> {
  try {
    await putApiV1MeVideoProgress({ videoId, lastWatchedSecond, durationSeconds, isCompleted });
    hear(videoId, { lastWatchedSecond, isCompleted });
  } catch (error) {
    if (refusalOf(error) === null) throw error;
    logger.warn(TAG, 'a place is given up: the film is gone', error);
  }
}

/** `isDoubted`: it was asked about since, and there was no answer. */
const heard = new Map<string, { place: Place | null; at: number; isDoubted?: boolean }>();
const keyOf = (videoId: string) => `${currentLearner()} ${videoId}`;
const hear = (videoId: string, place: Place | null) => heard.set(keyOf(videoId), { place, at: Date.now() });

/** What the backend had when it last told of a film, or took a place in it. Another device may have gone on since. */
export function heardPlace(videoId: string): Said | undefined {
  const last = heard.get(keyOf(videoId));
  return last && { place: last.place, ageMs: Math.max(1, ageOf(last.at)) };
}

/** Asks the backend. Fails when it gives no answer. */
export async function askForPlace(videoId: string): Promise<Said | undefined> {
  await ask([videoId], sendAsNow());
  return latestAnswer(videoId);
}

/** What needs no further question when places are sent: they are, every few seconds. */
function latestAnswer(videoId: string): Said | undefined {
  const last = heardPlace(videoId);
  const isLatest = last && last.ageMs < LATEST_FOR_MS && !heard.get(keyOf(videoId))?.isDoubted;
  return isLatest ? { place: last.place, ageMs: 0 } : undefined;
}

async function ask(videoIds: string[], send: Send): Promise<void> {
  for (const videoId of videoIds) {
    const last = heard.get(keyOf(videoId));
    if (last) last.isDoubted = true;
  }
  const places = await findPlaces(videoIds, send);
  for (const videoId of videoIds) hear(videoId, places.get(videoId) ?? null);
}

/** The films watched last come first: one that was left long ago stands on a later page. */
async function findPlaces(videoIds: string[], send: Send): Promise<Map<string, Place>> {
  const places = new Map<string, Place>();
  for (let page = 1; ; page += 1) {
    const countBefore = places.size;
    const { data } = await send(() => getApiV1MeVideoProgress({ page, limit: PAGE_SIZE }));
    for (const { videoId, lastWatchedSecond, isCompleted } of data) {
      if (places.has(videoId)) continue;
      places.set(videoId, { lastWatchedSecond: Math.max(0, Math.floor(lastWatchedSecond) || 0), isCompleted });
    }
    const isLast = data.length < PAGE_SIZE || places.size === countBefore;
    if (isLast || videoIds.every((videoId) => places.has(videoId))) return places;
  }
}
