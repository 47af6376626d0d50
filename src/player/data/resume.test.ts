import { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import type { UpsertVideoProgressDto, VideoProgressEntry } from '@/api/shapes/watch';
import { customInstance } from '@/core/http/customInstance';
import { HttpError } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { flushUnsentPlaces, forgetReachedPlaces, keepUnsentPlaces, unsentPlaces } from './reachedPlaces';
import { PlaceInFilm, settleWithin } from './resume';

jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));
const client = new QueryClient();

/** What the backend has; an error refuses to tell. */
let places: unknown;
let isReachable: boolean;
let refused = '';
const asked = () => jest.mocked(customInstance).mock.calls.map(([{ method }]) => method);

beforeEach(async () => {
  client.clear();
  await forgetReachedPlaces({ keepUnsent: false });
  places = [];
  isReachable = true;
  jest
    .mocked(customInstance)
    .mockReset()
    .mockImplementation((async ({ method, data }: { method: string; data: UpsertVideoProgressDto }) => {
      if (!isReachable || places instanceof Error) throw new Error('offline');
      if (data?.videoId === refused) {
        throw new HttpError('no such film', 'ERR_BAD_REQUEST', { status: 404, data: null });
      }
      if (method === 'PUT') places = [data];
      return { data: places };
    }) as never);
});
const entry = (lastWatchedSecond: number, isCompleted = false): VideoProgressEntry => ({
  videoId: 'film',
  lastWatchedSecond,
  isCompleted,
});
const inLibrary = (item: object, updatedAt = Date.now()) =>
  client.setQueryData<unknown>(
    getGetApiV1FeedLibraryQueryKey(),
    { continue_watching: [{ id: 'film', ...item }] },
    { updatedAt },
  );
const open = (startsElsewhere = false) => new PlaceInFilm(client, ' film ', startsElsewhere);
const stored = () => (places as VideoProgressEntry[])[0]?.lastWatchedSecond;

it('reads the place from the library without a request, and never behind the end', async () => {
  inLibrary({ duration_seconds: 600, watched_seconds: 125.7 });
  expect(await open().take()).toBe(125);
  inLibrary({ duration_seconds: 600, watched_seconds: 700 });
  expect(await open().take()).toBe(599);
  expect(asked()).toEqual([]);
});

it('asks the backend when the library does not know the film, or may be older than another phone', async () => {
  places = [entry(300.9)];
  inLibrary({ duration_seconds: 0, watched_seconds: 125 });
  expect(await open().take()).toBe(300);
  inLibrary({ duration_seconds: 600, watched_seconds: 125 }, Date.now() - 300_000);
  expect(await open().take()).toBe(300);
  isReachable = false;
  expect(await open().take()).toBe(125);
});

it.each([[[entry(40, true)]], [[{ ...entry(40), videoId: 'another' }]], [undefined], [new Error('refused')]])(
  'begins at the start after %j',
  async (answer) => {
    places = answer;
    expect(await open().take()).toBeNull();
  },
);

it('goes on where this phone has got to, while the backend hears of it, and when it did not', async () => {
  places = [entry(103)];
  inLibrary({ duration_seconds: 1800, watched_seconds: 103 });
  const place = open();
  await place.take();
  place.reach(333, 1800);
  expect(await open().take()).toBe(333);

  isReachable = false;
  await expect(place.store(340, 1800)).rejects.toThrow('offline');
  await keepUnsentPlaces();
  isReachable = true;
  await jest.isolateModulesAsync(async () => {
    // The app starts anew.
    const disk: typeof import('@/platform/fakes/keyValueStore') = require('@/platform/fakes/keyValueStore');
    for (const [key, text] of storedItems) disk.storedItems.set(key, text);
    const { PlaceInFilm: Later }: typeof import('./resume') = require('./resume');
    expect(await new Later(client, 'film').take()).toBe(340);
  });

  await flushUnsentPlaces();
  expect(stored()).toBe(340);
  expect([...storedItems.keys()]).toEqual([]);
  places = [entry(900)]; // from another phone
  expect(await open().take()).toBe(900);
});

it('stores nothing over a place that it could not ask for', async () => {
  isReachable = false;
  places = [entry(300)];
  const place = open();
  expect(await place.take()).toBeNull();
  place.reach(4, 1800);
  await expect(place.store(4, 1800)).rejects.toThrow();
  isReachable = true;
  await place.store(7, 1800);
  expect([stored(), await open().take()]).toEqual([300, 300]);
  await place.store(301, 1800);
  expect(stored()).toBe(301);
});

it.each([false, true])(
  'leaves the place alone until a scene that was opened has led past it (seen: %p)',
  async (isSeen) => {
    places = [entry(300, isSeen)];
    const scene = open(true);
    await scene.store(36, 1800);
    expect(stored()).toBe(300);
    await scene.store(303, 1800);
    expect(stored()).toBe(303);
  },
);

it('begins a film anew that was seen, and one that has become shorter than its place', async () => {
  places = [entry(1790, true)];
  const seen = open();
  await seen.take();
  await seen.store(4, 1800);
  expect(places).toEqual([{ videoId: 'film', lastWatchedSecond: 4, durationSeconds: 1800, isCompleted: false }]);
  await forgetReachedPlaces({ keepUnsent: false });
  places = [entry(599)];
  const shorter = open();
  await shorter.take();
  await shorter.store(99, 100);
  expect(stored()).toBe(99);
});

it('goes back with a learner who starts further back, though not with a report from before that', async () => {
  places = [entry(300)];
  const place = open();
  const opening = place.take();
  place.reach(5, 1800); // played before the answer came
  expect(await opening).toBe(300);
  await place.store(5, 1800);
  expect(stored()).toBe(300);
  place.reach(20, 1800);
  await place.store(20, 1800);
  expect(stored()).toBe(20);
});

it('gives way to a phone that has gone further since, and never reaches another learner', async () => {
  places = [entry(103)];
  const place = open();
  await place.take();
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() - 3_600_000);
  place.reach(310, 1800);
  await keepUnsentPlaces();
  now.mockRestore();
  expect(await open().take()).toBe(310);
  places = [entry(900)];
  expect(await open().take()).toBe(900);
  await flushUnsentPlaces();
  expect(stored()).toBe(900);
  expect([...storedItems.keys()]).toEqual([]);

  useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'another' } });
  places = [];
  place.reach(320, 1800);
  await place.store(320, 1800);
  expect([places, await open().take()]).toEqual([[], null]);
  useAuthStore.getState().clearSession();
});

it('gives up a place that the backend refuses for good, and sends the others', async () => {
  isReachable = false;
  for (const videoId of ['gone', 'film']) {
    const place = new PlaceInFilm(client, videoId);
    await place.take();
    places = [];
    isReachable = true;
    await place.store(2, 1800); // now it is known that there was none
    isReachable = false;
    await place.store(50, 1800).catch(() => undefined);
  }
  isReachable = true;
  refused = 'gone';
  await flushUnsentPlaces();
  expect(stored()).toBe(50);
  expect(await unsentPlaces()).toEqual([]);
});

it('tells a late answer from a failed one', async () => {
  expect(await settleWithin(Promise.resolve(7), 50)).toBe(7);
  expect(await settleWithin(Promise.reject(new Error('no')), 50)).toBeNull();
  expect(await settleWithin(new Promise(() => undefined), 5)).toBeUndefined();
});
