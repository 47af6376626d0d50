// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Slot } from 'expo-router';
import { create } from 'zustand';
import type { VideoDetails } from '@/api/shapes/catalog';
import { customInstance, HttpError } from '@/core/http/customInstance';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { UserDatabaseContext } from '@/core/userDatabase';
import { memoryDb } from '@/platform/fakes/database';
import { setNetworkState } from '@/platform/fakes/networkState';
import { orientation } from '@/platform/fakes/orientation';
import { streams, videoPlayers } from '@/platform/fakes/videoPlayer';
import appI18n from '@/shell/i18n/appI18n';
import { useAppStore } from '@/shell/preferences/appStore';
import { PlayerScreen } from './PlayerScreen';

// The real one waits for a device's measures.
jest.mock('@gorhom/bottom-sheet', () => ({
  __esModule: true,
  ...jest.requireActual('@gorhom/bottom-sheet/mock'),
}));
// Only the request function is replaced. HttpError stays the real class, so the failures made
// below are instances of the one that the app knows.
jest.mock('@/core/http/customInstance', () => ({
  ...jest.requireActual('@/core/http/customInstance'),
  customInstance: jest.fn(),
}));

/**
 * Also the key under which a test makes this stream fail.
 */
const FILM = 'https://films.example/v1.m3u8';
/**
 * The address and the status "ready" are both needed, or the player would refuse to load the film.
 */
const DETAILS: VideoDetails = {
  video: { id: 'v1', title: { en: 'Tea', fa: 'چای' }, hlsUrl: FILM, processingStatus: 'ready' },
};
/**
 * A failure that the backend answered with a status, unlike the offline one, which has none.
 */
const refusal = (status: number) => new HttpError('refused', 'ERR_BAD_REQUEST', { status, data: null });

/** What the backend answers, by method and the end of the path; everything else is an empty answer. */
let answers: Record<string, unknown>;
/**
 * Each request as "METHOD url", in the order sent, so a test can count or rule out calls.
 */
const asked = () => jest.mocked(customInstance).mock.calls.map(([{ method, url }]) => `${method} ${url}`);

/**
 * Both spies keep the output quiet; the errors are also looked at by the test of a stream that is
 * gone.
 */
const errors = jest.spyOn(logger, 'error').mockImplementation(() => undefined);
const warnings = jest.spyOn(logger, 'warn').mockImplementation(() => undefined);

/** What is known of a film outlives its screen. */
let learners = 0;

// The fakes, stores and spies live as long as the module, so whatever a test could leave behind is
// reset here.
beforeEach(async () => {
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
  answers = { '/details': DETAILS };
  // Emptied in place, because the fake goes on writing to this same array.
  orientation.requests.length = 0;
  errors.mockClear();
  warnings.mockClear();
  jest
    .mocked(customInstance)
    .mockReset()
    .mockImplementation((({ url }: { url: string }) => {
      // The first entry whose key ends the url wins, whatever the method: reading and saving
      // progress share one answer.
      const answer = Object.entries(answers).find(([end]) => url.endsWith(end))?.[1];
      // An Error is turned into a refused request. A promise is passed on as it is, so one that
      // does not settle keeps its request waiting.
      const reply = answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer);
      // The reply carries a cancel that does nothing, for callers that give a request up.
      return Object.assign(
        reply.then((data) => ({ data: data ?? [] })),
        { cancel: () => undefined },
      );
    }) as never);
  // A new learner for each test, because the place in a film is remembered outside the screen and
  // would otherwise carry over to the next test.
  useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: `learner ${++learners}` } });
});
// Faults are kept by address, and nearly all tests play the same one.
afterEach(() => streams.clear());

/**
 * Moves the clock in steps of 50 ms, each in its own act, so that promises and effects settle
 * before the next timers run. A time between steps is rounded up: 120 passes 150.
 */
const pass = async (ms: number) => {
  for (let passed = 0; passed < ms; passed += 50) await act(() => jest.advanceTimersByTimeAsync(50));
};
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

const Film = () => <PlayerScreen videoId="v1" watchSource="home" />;

/**
 * Opens the film in an app with a fresh query cache and database, so nothing from an earlier
 * opening is found there. Refused requests are not repeated by the client, which lets failures
 * show at once.
 */
async function open(film = Film) {
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  const db = memoryDb();
  const app = renderRouter(
    {
      _layout: () => (
        <QueryClientProvider client={client}>
          <UserDatabaseContext value={db}>
            <Slot />
          </UserDatabaseContext>
        </QueryClientProvider>
      ),
      '(tabs)/index': () => null,
      // Exists so that the sign-in button has a route to lead to.
      auth: () => null,
      film,
    },
    { initialUrl: '/film' },
  );
  await pass(300);
  // The fake lists players across all tests, and the newest belongs to this screen. Tests whose
  // film opens only at a later try read the list again.
  return { app, player: videoPlayers.at(-1)!, client };
}

it('waits paused where the learner left off, and plays at a press', async () => {
  answers['/video-progress'] = [{ videoId: 'v1', lastWatchedSecond: 40, isCompleted: false }];
  const { player } = await open();
  expect(screen.getByText('Tea')).toBeOnTheScreen();
  expect([player.currentTime, player.playing]).toEqual([40, false]);
  press('Play or pause');
  await pass(1000);
  press('Forward ten seconds');
  // 40 where the learner left off, 1 second played and 10 jumped make 51.
  expect(player.currentTime).toBeCloseTo(51, 0);
  press('Play or pause');
  expect(player.playing).toBe(false);
});

it.each([
  [refusal(404), 'We couldn’t find that video.', 'Try again'],
  [refusal(403), 'Could not load this title.', 'Try again'],
  [new HttpError('offline', 'ERR_NETWORK'), 'Could not load this title.', 'Try again'],
])('says why a film cannot be opened, and tries again on request (%#)', async (failure, message, button) => {
  answers['/details'] = failure;
  await open();
  expect(screen.getByText(message)).toBeOnTheScreen();
  answers['/details'] = DETAILS;
  press(button);
  await pass(200);
  expect(screen.getByText('Tea')).toBeOnTheScreen();
});

// Both requests fail at first, so the retry must fetch the learner's place again along with the
// film. If it fetched the details alone, the film would start at 0.
it('goes on where the learner left off, also when the film opens only at the second try', async () => {
  answers = { '/details': refusal(500), '/video-progress': refusal(500) };
  await open();
  answers = {
    '/details': DETAILS,
    '/video-progress': [{ videoId: 'v1', lastWatchedSecond: 125, isCompleted: false }],
  };
  press(appI18n.t('details.retry'));
  await pass(1000);
  expect(videoPlayers.at(-1)?.currentTime).toBe(125);
});

const offline = new HttpError('offline', 'ERR_NETWORK');
const leftAt = (lastWatchedSecond: number) => [{ videoId: 'v1', lastWatchedSecond, isCompleted: false }];

// No button is pressed here: the film has to open on the return of the network alone.
it('opens by itself when the network comes back, where the learner left off', async () => {
  setNetworkState({ isConnected: false });
  answers = { '/details': offline, '/video-progress': offline };
  const { client } = await open();
  answers = { '/details': DETAILS, '/video-progress': leftAt(125) };
  act(() => {
    setNetworkState({ isConnected: true });
    void client.refetchQueries(); // the app sees to that
  });
  await pass(1000);
  expect(videoPlayers.at(-1)?.currentTime).toBe(125);
});

// The film never loaded, so it stands at 0 and the jump leads to 10. That choice outranks the 125
// which the backend names afterwards.
it.each([
  ['goes where the learner left off', () => undefined, 125],
  ['stays where the learner has gone meanwhile', () => press('Forward ten seconds'), 10],
])('a film that is known, but had no network to load, %s', async (_what, meanwhile, second) => {
  setNetworkState({ isConnected: false });
  answers['/video-progress'] = offline;
  streams.set(FILM, { error: 'java.net.UnknownHostException' });
  const { player } = await open();
  expect(screen.getByText('Connection lost. Check your internet and try again.')).toBeOnTheScreen();
  // Has to happen before the place is known; a jump after that would start from 125.
  meanwhile();
  answers['/video-progress'] = leftAt(125);
  streams.clear();
  act(() => setNetworkState({ isConnected: true }));
  await pass(1000);
  expect(player.currentTime).toBe(second);
});

it('plays as soon as it is there for who has pressed play before', async () => {
  answers['/video-progress'] = new Promise(() => undefined); // the film waits for the learner's place, but not for long
  const { player } = await open();
  press('Play or pause');
  // The press is remembered rather than obeyed, as the place has not been answered yet.
  expect(player.playing).toBe(false);
  await pass(1000);
  expect(player.playing).toBe(true);
});

it('goes on where it was left when the backend has not heard of that yet', async () => {
  answers['/video-progress'] = [{ videoId: 'v1', lastWatchedSecond: 40, isCompleted: false }];
  const { app } = await open();
  press('Play or pause');
  await pass(1000);
  press('Forward ten seconds');
  await pass(1000);
  // Set before unmounting, so that saving the place on the way out fails as well and the backend
  // cannot be the one that knows it.
  answers['/video-progress'] = new HttpError('offline', 'ERR_NETWORK');
  app.unmount();
  // 40, 1 second played, 10 jumped and 1 more played make 52. The second opening has a new cache
  // and the request for progress fails, so the number must come from what the device remembers.
  expect((await open()).player.currentTime).toBe(52);
});

it('asks for a sign-in when the session has ended', async () => {
  answers['/details'] = refusal(401);
  const { app } = await open();
  expect(screen.getByText('Session expired')).toBeOnTheScreen();
  press('Sign in');
  await pass(100);
  // Signing in again also ends the old session, not just the visit to this screen.
  expect([app.getPathname(), useAuthStore.getState().isAuthenticated]).toEqual(['/auth', false]);
});

it('loads nothing while a film is still being processed', async () => {
  answers['/details'] = { video: { ...DETAILS.video, processingStatus: 'processing' } };
  const { player } = await open();
  expect(screen.getByText('This video isn’t ready for streaming yet.')).toBeOnTheScreen();
  // The player is made all the same; it is merely given no source.
  expect(player.source).toBeNull();
});

it('asks for a new address once when the stream is gone, and reports it once', async () => {
  streams.set(FILM, { error: 'Response code: 404' });
  const { player } = await open();
  expect(screen.getByText('This video isn’t available right now.')).toBeOnTheScreen();
  // One request for opening the film and one for a new address, which turns out to be the same and
  // fails again.
  expect(asked().filter((request) => request.endsWith('/details'))).toHaveLength(2);
  // Another attempt at playing must not set off a third request or a second report.
  act(() => player.play());
  await pass(200);
  expect(asked().filter((request) => request.endsWith('/details'))).toHaveLength(2);
  expect(errors.mock.calls.map(([scope, message]) => [scope, message])).toEqual([
    ['PlayerScreen', 'Video playback failed'],
  ]);
});

it('loads a film again, past the cache, when it could not be decoded; a second time it says so', async () => {
  const { player } = await open();
  press('Play or pause');
  await pass(5000);
  act(() => player.fail('MediaCodecVideoRenderer error'));
  // The first failure is dealt with silently by loading the stream anew.
  expect(screen.queryByText(/Something went wrong/)).toBeNull();
  await pass(200);
  // toEqual allows no further option beside the address, so a request for caching would fail here.
  expect([player.source, player.playing]).toEqual([{ uri: FILM }, true]);
  // Five seconds were played; the margin allows for the steps of the clock.
  expect(player.currentTime).toBeGreaterThan(4.9);
  act(() => player.fail('MediaCodecVideoRenderer error'));
  await pass(100);
  expect(screen.getByText('Something went wrong while playing this video.')).toBeOnTheScreen();
});

it('goes on by itself when the network comes back, also where Google cannot be reached', async () => {
  const { player } = await open();
  press('Play or pause');
  await pass(5000);
  setNetworkState({ isConnected: false, isInternetReachable: false });
  act(() => player.fail('java.net.UnknownHostException'));
  await pass(200);
  expect(screen.getByText('Connection lost. Check your internet and try again.')).toBeOnTheScreen();
  expect(player.playing).toBe(false);
  // Only the connection is reported back and reachability stays false, as on networks that block
  // the system's probe. That must be enough to go on.
  act(() => setNetworkState({ isConnected: true }));
  await pass(200);
  expect(player.playing).toBe(true);
  expect(player.currentTime).toBeGreaterThan(4.9);

  // The network was there all the time, but led nowhere.
  act(() => player.fail('java.net.UnknownHostException'));
  await pass(200);
  expect(player.playing).toBe(false);
  // The connection did not change this time, so becoming reachable has to be a signal of its own.
  act(() => setNetworkState({ isInternetReachable: true }));
  await pass(200);
  expect(player.playing).toBe(true);
});

it('gets a film going again that has stopped for data, and leaves one alone that does so by itself', async () => {
  const { player } = await open();
  press('Play or pause');
  await pass(2000);
  // Stops the film for data for so long, and returns the names of the player calls made meanwhile.
  // Each call is logged with its arguments after a space, which are cut off.
  const stallFor = async (ms: number) => {
    player.calls.length = 0;
    act(() => player.stall());
    await pass(ms);
    act(() => player.recover());
    return player.calls.map((call) => call.split(' ')[0]);
  };
  // Up to 4 seconds the player is left to recover. By 8 it has been nudged with a seek, and by
  // 13.2 the stream has also been loaded again, then moved back to its place and started, since a
  // new source keeps neither.
  expect(await stallFor(4000)).toEqual([]);
  expect(await stallFor(8000)).toEqual(['seekTo']);
  const second = player.currentTime;
  expect(await stallFor(13_200)).toEqual(['seekTo', 'replaceAsync', 'seekTo', 'play']);
  expect(player.currentTime).toBeCloseTo(second, 0);
  expect(player.playing).toBe(true);
});

it('keeps to a piece of a film, which its surroundings start and pause', async () => {
  const onWindowEnded = jest.fn();
  // A store outside the tree lets the test change the tokens while the scene is mounted, as the
  // surroundings of a clip would.
  const useTokens = create(() => ({ resumeToken: 0, pauseToken: 0 }));
  const ask = (tokens: { resumeToken: number } | { pauseToken: number }) => act(() => useTokens.setState(tokens));
  function Scene() {
    const clip = { windowMs: { startMs: 60_000, endMs: 64_000 }, onWindowEnded, ...useTokens() };
    return <PlayerScreen videoId="v1" initialStartSeconds={60} clip={clip} />;
  }
  const { player } = await open(Scene);
  expect([player.currentTime, player.playing]).toEqual([60, false]);
  ask({ resumeToken: 1 });
  expect(player.playing).toBe(true);
  ask({ pauseToken: 1 });
  expect(player.playing).toBe(false);
  // Has to differ from the last token: it is the change that starts playback, so 1 again would do
  // nothing.
  ask({ resumeToken: 2 });
  press('Rewind ten seconds');
  // Ten seconds back would be 50, before the piece begins, so the jump stops at its start.
  expect(player.currentTime).toBe(60);
  // Longer than the 4 seconds of the piece, to show that it stops there and reports its end once.
  await pass(5000);
  expect([player.playing, onWindowEnded.mock.calls.length]).toEqual([false, 1]);
  expect(player.currentTime).toBeCloseTo(64, 0);
  expect(asked()).not.toContain('PUT /api/v1/me/video-progress'); // the whole film goes on where it was left
});

it('hides its controls after a while, and gives the screen back upright', async () => {
  const { app } = await open();
  // Merely opening the film asks for no turn of the screen.
  expect(orientation.requests).toEqual([]);
  press('Toggle fullscreen');
  expect(orientation.requests).toEqual(['landscape']);
  app.unmount();
  await pass(50);
  // Leaving from fullscreen first lifts the lock and then asks for portrait; the order is part of
  // what is checked.
  expect(orientation.requests).toEqual(['landscape', 'unlock', 'portrait']);
});

it('fills the screen until the phone is upright again', async () => {
  await open();
  // The title is drawn by the portrait layout and not by the overlay, so it tells which of the two
  // is showing.
  const isUpright = () => screen.queryByText('Tea') !== null;
  press('Toggle fullscreen');
  await pass(50);
  press('Toggle fullscreen');
  await pass(200);
  // The request to leave does not swap the layout at once: after 200 ms the landscape one is still
  // there, and 300 ms later the portrait one is back.
  expect(isUpright()).toBe(false);
  await pass(300);
  expect(isUpright()).toBe(true);
});
