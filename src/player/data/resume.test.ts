/*
 * Plays viewings of a film against a fake HTTP client and checks where each begins and what the
 * backend then stores. startApp loads the modules anew, so a run keeps nothing in memory from the
 * one before and gets only the disk handed to it. Its open() joins a PlaceInFilm to a
 * WatchReporter around a pretend film, and watch() moves clock and film on together. The backend
 * object outlives the runs of a test, so store() can play the other phone. Time is faked
 * throughout; nothing that waits on a timer goes on unless pass() moves the clock.
 */
import type { UpsertVideoProgressDto, VideoProgressEntry } from '@/api/shapes/watch';

// A learner's phones, and a backend that does not always answer. What they do stands in the tests, second by second.

const FILM = 'film';
const LENGTH = 1800;
const MINUTE_MS = 60_000;

interface Request {
  method: string;
  url: string;
  data: UpsertVideoProgressDto;
  params?: { page: number; limit: number };
}
const backend = {
  places: new Map<string, VideoProgressEntry>(),
  /** Why a request is not answered; null when it is. */
  fails: (_request: Request): unknown => null,
  /** How long it thinks about places. */
  thinksMs: 0,
  asked: 0,
};
/**
 * Jest lifts jest.mock above the imports and lets its factory use outer names only if they begin
 * with "mock", so the prefix has to stay.
 */
async function mockAnswer(request: Request) {
  const { method, url, data, params } = request;
  const failure = backend.fails(request);
  // Thrown before anything is counted or written: a failed GET does not raise asked, and a failed
  // PUT leaves places as they were.
  if (failure) throw failure;
  if (method === 'GET') backend.asked += 1;
  if (url.endsWith('/video-progress') && backend.thinksMs > 0) {
    // This is a fake timer too. Places are read and written after it, so a slow answer shows the
    // state at its end, not at the time of the request.
    await new Promise((resolve) => setTimeout(resolve, backend.thinksMs));
  }
  if (method === 'PUT') {
    // Setting a key that a Map already holds keeps its old position, so it is deleted to move to
    // the end, which the reversed list below puts first.
    backend.places.delete(data.videoId); // the latest comes first
    backend.places.set(data.videoId, data);
  }
  if (url.endsWith('/sessions')) return { data: { sessionId: 's' } };
  const { page = 1, limit = 50 } = params ?? {};
  // Pages count from 1: page 2 with a limit of 50 is slice(50, 100). A page past the end is an
  // empty list.
  return { data: [...backend.places.values()].reverse().slice((page - 1) * limit, page * limit) };
}
jest.mock('@/core/http/customInstance', () => ({ customInstance: mockAnswer }));

const stored = () => backend.places.get(FILM)?.lastWatchedSecond;
/**
 * Writes straight into the map, past fails and asked, as if another phone had reported it. Unlike
 * a PUT it does not move a film that is already listed.
 */
const store = (lastWatchedSecond: number, isCompleted = false) =>
  backend.places.set(FILM, { videoId: FILM, lastWatchedSecond, isCompleted });
const offline = () => new Error('offline');
/**
 * The async variant also lets promises settle between timers; with the plain one, code that awaits
 * between two timers would be stuck.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

// The faked clock also drives Date.now(), so the ages of places and of the library follow pass().
beforeEach(() => {
  jest.useFakeTimers();
  backend.places.clear();
  Object.assign(backend, { fails: () => null, thinksMs: 0, asked: 0 });
});
afterEach(() => void jest.useRealTimers());

/** A run of the app. What an earlier one has left on the phone is there again. */
function startApp(disk: Iterable<[string, string]> = []) {
  // Has to come before the requires below, which then share one fresh registry. A static import
  // would bring another copy of the stores and classes than the code under test uses.
  jest.resetModules();
  const { storedItems, keyValueFailure }: typeof import('@/platform/fakes/keyValueStore') =
    require('@/platform/keyValueStore');
  // Copies the entries into this run's own store, so later writes do not reach the map of the
  // earlier run.
  for (const [key, text] of disk) storedItems.set(key, text);
  const { logger }: typeof import('@/core/logger') = require('@/core/logger');
  jest.spyOn(logger, 'warn').mockImplementation();
  const { useAuthStore }: typeof import('@/core/session/authStore') = require('@/core/session/authStore');
  const signIn = (id: string) => useAuthStore.getState().setSession({ session: { id: 's' }, user: { id } });
  // PlaceInFilm remembers the current learner when it is built, so somebody has to be signed in
  // before open() or film().
  signIn('sara');
  const { QueryClient }: typeof import('@tanstack/react-query') = require('@tanstack/react-query');
  const { getGetApiV1FeedLibraryQueryKey }: typeof import('@/api/feeds') = require('@/api/feeds');
  const { PlaceInFilm }: typeof import('./resume') = require('./resume');
  const { WatchReporter }: typeof import('./reports/watchReporter') = require('./reports/watchReporter');
  const queryClient = new QueryClient();
  return {
    disk: storedItems,
    // Only writes fail from here on; what is on the disk can still be read.
    fill: () => Object.assign(keyValueFailure, { error: new Error('disk full'), onlyWrites: true }),
    signIn,
    listInLibrary: (watched_seconds: number, { ageMs = 0, duration_seconds = LENGTH } = {}) =>
      queryClient.setQueryData<unknown>(
        getGetApiV1FeedLibraryQueryKey(),
        { continue_watching: [{ id: FILM, watched_seconds, duration_seconds }] },
        { updatedAt: Date.now() - ageMs },
      ),
    /** The listeners that the app starts with. */
    upload: async () => {
      const uploads = require('./placeUploads') as typeof import('./placeUploads');
      uploads.createPlaceListeners(() => true)();
      await pass(2_000);
    },
    // A place without a reporter, for tests that call keep() themselves.
    film: () => new PlaceInFilm(queryClient, FILM),
    /** By "Play", or at the scene of a saved word. */
    async open(scene?: number, videoId = FILM) {
      // The blanks check that the id is trimmed; otherwise the film would not be found under FILM.
      const place = new PlaceInFilm(queryClient, ` ${videoId} `, scene);
      const film = { second: scene ?? 0, isChosen: false };
      const hasChosen = () => film.isChosen;
      // Not awaited, as the answer may come after the film has started. It then still moves the
      // film, unless take() gives null, which leaves it where it has got to. A scene skips this
      // and starts at its own second.
      if (scene === undefined) void place.take(hasChosen).then((second) => (film.second = second ?? film.second));
      await pass(800); // the film waits no longer than that
      // The type is written out because the initializer refers to reporter itself, which
      // TypeScript cannot infer.
      const reporter: InstanceType<typeof WatchReporter> = new WatchReporter(
        {
          videoId,
          source: 'home',
          place,
          getCurrentPlaybackSeconds: () => film.second,
          getDurationSeconds: () => LENGTH,
          syncPositionBeforeSave: () => reporter.consumePlaybackTick(),
        },
        queryClient,
      );
      const follow = (isPlaying: boolean) => reporter.follow({ isAllowed: true, isPlaying, isRunning: isPlaying });
      return {
        begins: film.second,
        // Marks the move as the learner's own, which a take() that is still waiting reads once its
        // answer is there.
        seek: (second: number) => Object.assign(film, { second, isChosen: true }),
        // Each round moves the clock first, then the film, then ticks the reporter; timers that
        // fire in a round therefore still see the second before. Opened at 103, watch(30) ends at
        // 133.
        async watch(seconds: number) {
          follow(true);
          for (let watched = 0; watched < seconds; watched++) {
            await pass(1000);
            film.second += 1;
            reporter.consumePlaybackTick();
          }
          // Lets the promises that the last tick has started settle without moving the clock.
          await pass(0);
        },
        pause: () => follow(false),
        async leave() {
          follow(false);
          await reporter.flushNow();
        },
      };
    },
  };
}

// Offline, the film begins at the 125 of a library five minutes old, which is only a guess. Ten
// seconds later the phone is at 135 and the network is back, yet neither 300 nor the finished 1790
// may be overwritten.
it.each([
  [300, false],
  [1790, true],
])('begins at a guess when nobody answers, and leaves the other phone’s %p alone (seen: %p)', async (...there) => {
  const phone = startApp();
  store(...there);
  phone.listInLibrary(125, { ageMs: 5 * MINUTE_MS });
  backend.fails = offline;
  const film = await phone.open();
  expect(film.begins).toBe(125);
  backend.fails = () => null;
  await film.watch(10);
  await film.leave();
  expect(stored()).toBe(there[0]);
});

it('believes a fresh library rather than what it has sent itself long ago', async () => {
  const phone = startApp();
  const film = await phone.open();
  await film.watch(40);
  await film.leave();
  // After an hour the 40 that this phone sent is old news, while the library listed next has an
  // age of zero.
  await pass(60 * MINUTE_MS);
  phone.listInLibrary(900); // from the other phone
  backend.fails = offline;
  expect((await phone.open()).begins).toBe(900);
});

// The first viewing ends at 1795 and counts as seen. The second is watched offline from 0, so its
// place lies far behind the backend's and must still win later. With two restarts, the run that
// watches again has nothing but the disk to start from.
it.each([
  { restarts: 1, what: 'the app ended after it' },
  { restarts: 2, what: 'and also before' },
])('goes on where a film was left that was watched a second time without a network, $what', async ({ restarts }) => {
  let phone = startApp();
  const first = await phone.open();
  await first.watch(5);
  first.seek(1790);
  await first.watch(5);
  await first.leave();
  expect(backend.places.get(FILM)?.isCompleted).toBe(true);

  backend.fails = offline;
  if (restarts === 2) phone = startApp(phone.disk);
  const second = await phone.open();
  expect(second.begins).toBe(0);
  await second.watch(200); // the app ends without a word
  phone = startApp(phone.disk);
  const third = await phone.open();
  // Nobody called leave(), so the last few seconds before 200 may not have been written down.
  expect(third.begins).toBeGreaterThan(195);
  await third.watch(60);
  backend.fails = () => null;
  await pass(60 * MINUTE_MS);
  phone = startApp(phone.disk);
  expect((await phone.open()).begins).toBeGreaterThan(255);
  await phone.upload();
  expect(stored()).toBeGreaterThan(255);
});

// A scene at 328 counts as a place from 328 + 60 = 388 on. Seven seconds reach 335, which changes
// nothing whether the backend has no place or 300; seventy reach 398, which is kept.
it('takes seven seconds of a scene for no place, but a minute', async () => {
  const phone = startApp();
  const scene = await phone.open(328);
  await scene.watch(7);
  await scene.leave();
  expect([stored(), (await phone.open()).begins]).toEqual([undefined, 0]);
  store(300);
  const ahead = await phone.open(328);
  await ahead.watch(7);
  await ahead.leave();
  expect([stored(), (await phone.open()).begins]).toEqual([300, 300]);
  const watched = await phone.open(328);
  await watched.watch(70);
  await watched.leave();
  expect([stored(), (await phone.open()).begins]).toEqual([398, 398]);
});

it('keeps what is watched while the question for the place fails, and sends it once that is answered', async () => {
  // Only GETs fail. A PUT would get through, so an empty backend after 50 seconds shows that the
  // place is held back until the question is answered.
  const question = ({ method }: { method: string }) => (method === 'GET' ? offline() : null);
  backend.fails = question;
  let phone = startApp();
  await (await phone.open()).watch(50);
  expect(stored()).toBeUndefined();
  phone = startApp(phone.disk);
  const film = await phone.open();
  expect(film.begins).toBeGreaterThan(45);
  await film.watch(20);
  backend.fails = () => null;
  await film.watch(4);
  expect(stored()).toBeGreaterThan(65);
});

it('leaves the other phone’s place alone after a question that failed, however lately this one has told of its own', async () => {
  const phone = startApp();
  const first = await phone.open();
  await first.watch(20);
  await first.leave();
  store(900); // by the other phone
  backend.fails = offline;
  const film = await phone.open();
  // The phone knows only its own 20 and goes on to 30, and the 900 it could not hear of has to
  // survive that.
  expect(film.begins).toBe(20);
  backend.fails = () => null;
  await film.watch(10);
  await film.leave();
  expect(stored()).toBe(900);
});

it('asks only when the library does not know the film, or may be older than another phone', async () => {
  const phone = startApp();
  store(300.9);
  // Fractions are cut off, so 125.7 begins at 125. The next listing, 1900 of 1800 seconds, is held
  // to the last whole second, 1799. Both are fresh and cost no request; a duration of 0 makes the
  // entry useless, so the backend is asked.
  phone.listInLibrary(125.7);
  expect((await phone.open()).begins).toBe(125);
  phone.listInLibrary(LENGTH + 100);
  expect((await phone.open()).begins).toBe(LENGTH - 1);
  expect(backend.asked).toBe(0);
  phone.listInLibrary(125, { duration_seconds: 0 });
  expect((await phone.open()).begins).toBe(300);
  phone.listInLibrary(125, { ageMs: 5 * MINUTE_MS });
  expect((await phone.open()).begins).toBe(300);
});

it('goes on where this phone has got to while the backend hears of it, and where another has since', async () => {
  const phone = startApp();
  store(103);
  const film = await phone.open();
  backend.fails = ({ method }) => (method === 'PUT' ? offline() : null);
  await film.watch(30);
  // Not awaited, so that the film is opened again while 133 is still unsent and the backend still
  // holds 103.
  void film.leave();
  expect((await phone.open()).begins).toBe(133);
  backend.fails = () => null;
  await phone.upload();
  expect(stored()).toBe(133);
  backend.fails = offline; // in a tunnel
  expect((await phone.open()).begins).toBe(133);
  backend.fails = () => null;
  store(900);
  expect((await phone.open()).begins).toBe(900);
});

it('tells of what was watched while an older place was on its way', async () => {
  const phone = startApp();
  const film = await phone.open();
  // A place sent during the eight seconds is still under way when the film pauses. The later one
  // has to follow without leave(), and the empty list on the disk shows that nothing is left
  // waiting.
  backend.thinksMs = 10_000;
  await film.watch(8);
  film.pause();
  await pass(MINUTE_MS);
  expect([stored(), phone.disk.get('noka-places-in-films')]).toEqual([8, '[]']);
});

it('goes back with a learner who starts further back, though not for what ran before the place was known', async () => {
  const phone = startApp();
  store(300);
  backend.thinksMs = 5_000;
  const film = await phone.open();
  expect(film.begins).toBe(0);
  await film.watch(3);
  // The answer takes five seconds and 3.8 have passed, so it arrives here and moves the film to
  // 300. The three seconds watched before must not replace that place, but the learner's own step
  // back to 20 may.
  await pass(3_000);
  expect(stored()).toBe(300);
  backend.thinksMs = 0;
  film.seek(20);
  await film.watch(4);
  await film.leave();
  expect([stored(), (await phone.open()).begins]).toEqual([24, 24]);
});

it('keeps the place of a learner who was elsewhere before it was known, until they get further', async () => {
  const phone = startApp();
  store(60);
  backend.thinksMs = 2_000;
  const film = await phone.open();
  // The learner moves before the answer of 60 is there, so the film stays with them. After 30
  // seconds they are at 56, short of 60; ten more bring them to 66.
  film.seek(26);
  await film.watch(30);
  expect(stored()).toBe(60);
  await film.watch(10);
  expect(stored()).toBeGreaterThan(60);
});

it.each([false, true])('leaves the place alone until a scene has led past it (seen: %p)', async (isSeen) => {
  const phone = startApp();
  store(120, isSeen);
  const scene = await phone.open(36);
  // Ends at 116, past the scene's own minute (36 + 60 = 96) but short of the 120 that the backend
  // has. The next ten seconds lead to 126.
  await scene.watch(80);
  expect(stored()).toBe(120);
  await scene.watch(10);
  expect(stored()).toBeGreaterThan(122);
});

it('begins a film anew that was seen', async () => {
  const phone = startApp();
  store(1790, true);
  const film = await phone.open();
  expect(film.begins).toBe(0);
  await film.watch(4);
  await film.leave();
  // The comparison is exact: at, replaces and isSure, which keep() hands on, must not reach the
  // backend.
  expect(backend.places.get(FILM)).toEqual({
    videoId: FILM,
    lastWatchedSecond: 4,
    durationSeconds: LENGTH,
    isCompleted: false,
  });
});

// The rows lie on both sides of the border: 1710 of 1800 seconds counts as seen and 1700 does not,
// 185 of 200 does and 184 does not. A length of 0 is left out of the request and never makes a
// film complete.
it.each([
  [1800, 1710, true],
  [1800, 1700, false],
  [200, 185, true],
  [200, 184, false],
  [0, 500, false],
])('of %p seconds, %p are the whole film: %p', async (length, second, isCompleted) => {
  await startApp().film().keep(second, length);
  expect(backend.places.get(FILM)).toEqual({
    videoId: FILM,
    lastWatchedSecond: second,
    ...(length > 0 && { durationSeconds: length }),
    isCompleted,
  });
});

it.each([
  ['with', () => null],
  ['without', offline],
])('gives way to a phone that has gone further while this one stood still, %s a network', async (_what, fails) => {
  const phone = startApp();
  store(103);
  const film = await phone.open();
  await film.watch(7);
  // The phone is at 110 here and reaches 123. Without a network that place waits for an hour, and
  // must not be sent over the 900 when leave() flushes.
  backend.fails = fails;
  await film.watch(13);
  film.pause();
  await pass(60 * MINUTE_MS);
  store(900);
  backend.fails = () => null;
  await film.leave();
  expect([stored(), (await phone.open()).begins]).toEqual([900, 900]);
});

it('says nothing of it in the name of the next learner', async () => {
  const phone = startApp();
  const film = await phone.open();
  await film.watch(10);
  // The fake keeps one map for all learners, so it is emptied by hand. Anything in it afterwards
  // was sent by the viewing that the first learner began.
  backend.places.clear();
  phone.signIn('another');
  await film.watch(10);
  await film.leave();
  expect([stored(), (await phone.open()).begins]).toEqual([undefined, 0]);
});

it('sends what an older version has left, and gives up what the backend refuses for good', async () => {
  // These entries lack at, replaces and isSure, and have to be read all the same. The refused film
  // comes first, so it must not hold up the one behind it.
  const left = ['gone', FILM].map((videoId) => ({ videoId, lastWatchedSecond: 340, isCompleted: false }));
  const phone = startApp([['noka-places-in-films', JSON.stringify(left)]]);
  expect((await phone.open()).begins).toBe(340);
  // Required after startApp, so that it is the same class that this run's modules would test with
  // instanceof.
  const { HttpError }: typeof import('@/core/http/httpError') = require('@/core/http/httpError');
  backend.fails = ({ method, data }) =>
    method === 'PUT' && data.videoId === 'gone'
      ? new HttpError('no such film', 'ERR_BAD_REQUEST', { status: 404, data: null })
      : null;
  await phone.upload();
  expect([stored(), phone.disk.get('noka-places-in-films')]).toEqual([340, '[]']);
});

it('tells the backend of a place that the device cannot keep', async () => {
  const phone = startApp();
  phone.fill();
  await (await phone.open()).watch(10);
  expect(stored()).toBeGreaterThan(5);
});

// The film was stored first and therefore comes last in the list, as number 100 or 251. The count
// of requests is compared exactly, so a change of page size shows up here.
it.each([
  [99, 1],
  [250, 3],
])('finds the place in a film after %p others, with no more than %p requests', async (others, requests) => {
  const phone = startApp();
  store(600);
  for (let film = 0; film < others; film++) {
    backend.places.set(`${film}`, { videoId: `${film}`, lastWatchedSecond: 9, isCompleted: true });
  }
  phone.listInLibrary(600, { ageMs: 5 * MINUTE_MS });
  const film = await phone.open();
  expect([film.begins, backend.asked]).toEqual([600, requests]);
  await film.watch(25);
  await film.leave();
  expect(stored()).toBe(625);
});

it('tells of a place that was reached on a full phone without a network, as soon as there is one', async () => {
  const phone = startApp();
  const film = await phone.open();
  backend.fails = offline;
  await film.watch(50);
  // The first 50 seconds could be written down, the next 20 only held in memory. More than 65 at
  // the backend means that the newer place was sent, not the one on the disk.
  phone.fill();
  await film.watch(20);
  backend.fails = () => null;
  await phone.upload();
  expect(stored()).toBeGreaterThan(65);
});

it('sends the film that is being watched first, though another one has waited since', async () => {
  const at = new Date(Date.now() - 5 * MINUTE_MS).toISOString();
  const left = [FILM, 'other'].map((videoId) => ({ videoId, lastWatchedSecond: 340, isCompleted: false, at }));
  const phone = startApp([['noka-places-in-films', JSON.stringify(left)]]);
  const film = await phone.open();
  // The question at opening was still answered; from here on only PUTs get through. The film goes
  // from 340 to 360 and has to be sent although the other place is waiting too.
  backend.fails = ({ method }) => (method === 'GET' ? offline() : null);
  await film.watch(20);
  expect(stored()).toBeGreaterThan(350);
});
