/*
 * Runs the day screen against a started test backend with one seeded learner, and checks where its
 * buttons lead, how a day greets, what a later day allows and how a failed read is tried again.
 * Setup signs the learner in and reads the home once, to learn the ids the tests use. Route
 * parameters come from a variable that each opening sets, and pushes are recorded instead of
 * followed. Backend, session and progress are shared, so a test that changes progress, clock or
 * network puts it back at its end.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { Data } from '@/api/operations';
import type { MissionAttempt } from '@/api/shapes/missions';
import type { PathsHome } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { NOK_LINES } from '@/mascot/model/nokLines';
import { alerts } from '@/platform/fakes/alert';
import { setNetworkState } from '@/platform/fakes/networkState';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { learners } from '../../../../backend/seed/learners';
import { TestBackend } from '../../../../backend/testing';
import { usePathMissionStore } from '../../data/pathMissionStore';
import { timeOfDay } from '../../model/nokGreeting';
import { PathDayScreen } from './PathDayScreen';

const mockRouter = { back: jest.fn(), canGoBack: () => true, push: jest.fn() };
/**
 * The mocked hook reads this variable at each call, so a new value takes effect on the next
 * render. Jest lets a hoisted mock factory refer to outer variables only if their names begin with
 * "mock".
 */
let mockParams: Record<string, string> = {};
// The spread gives a plain, writable copy of the settings, so that setup can put in the backend's
// address, which is known only after the start.
jest.mock('@/core/buildSettings', () => ({ ...jest.requireActual('@/core/buildSettings') }));
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  useLocalSearchParams: () => mockParams,
  useNavigation: () => undefined,
}));

const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const texts = en.path;
const backend = new TestBackend();
let challengeId = '';
let openClip = '';

beforeAll(async () => {
  await backend.start();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
  const { email, id } = learners.midway;
  // Three clips and a lesson a day; the first clip is done.
  await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-20', steps: 1 });
  const token = await backend.signIn(email);
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
  useAuthStore.getState().setSession({ session: { id, token }, user: { id } });
  const { data } = (await backend.ask<Data<PathsHome>>('GET', '/api/v1/paths/home', undefined, token)).body;
  challengeId = data?.activeChallenge?.id ?? '';
  // With one step done, this is the first item that has a node and is not completed; the lesson
  // has no node id here and is passed over.
  openClip = data?.todayDay?.items.find(({ nodeId, completed }) => nodeId && !completed)?.nodeId ?? '';
});
afterAll(() => backend.dispose());
// The alerts array is emptied in place, because the fake and the tests hold the same array. The
// store reset drops an attempt begun by an earlier test.
beforeEach(() => {
  mockRouter.push.mockClear();
  usePathMissionStore.getState().reset();
  alerts.length = 0;
});

/**
 * A fresh query client for each opening makes the screen read from the backend and not from an
 * earlier test's cache. Retries are off by default, so that one failed answer shows at once.
 */
function open(dayIndex: string) {
  mockParams = { challengeId, dayIndex };
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={client}>
        <PathDayScreen />
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
}

const LONG = { timeout: 10_000 };
/**
 * Waits for the button, then presses it inside an async act, so that promise work started by the
 * handler can settle before the test goes on.
 */
const press = async (name: string | RegExp) => {
  const button = await screen.findByRole('button', { name }, LONG);
  await act(async () => void fireEvent.press(button));
};
const opened = () => mockRouter.push.mock.calls.map(([{ pathname, params }]) => [pathname, params.nodeId ?? 'lesson']);

it('leads to the next open clip, which needs the network to begin but not to go on', async () => {
  open('0');
  await press(texts.day.startClip);
  // The clip opened once while online. The same press now has to end in an alert and add no push,
  // while the lesson still opens.
  setNetworkState({ isConnected: false });
  await press(texts.day.startClip);
  await waitFor(() => expect(alerts).toEqual([expect.objectContaining({ title: texts.needsInternet })]), LONG);
  await press(/^Grammar lesson: /);
  expect(opened()).toEqual([
    ['/path-mission', openClip],
    ['/path-grammar', 'lesson'],
  ]);

  // Holding an attempt at the same node turns the button into the one that continues, and lets it
  // open the mission with the network still down.
  const attempt = { attemptId: 'a', nodeType: 'mission', maxPlayCount: 2 } as MissionAttempt;
  act(() =>
    usePathMissionStore.getState().beginAttempt({ clientAttemptId: 'c', nodeId: openClip, challengeId, attempt }),
  );
  await press(texts.continueMission);
  expect(opened()).toHaveLength(3);
  setNetworkState({ isConnected: true });
});

it('praises a finished day on no other day', async () => {
  const { email } = learners.midway;
  const praise = new RegExp(NOK_LINES.dayDone.map(({ text }) => text.replace('{name}', '')).join('|'));
  // Three clips and a lesson make four steps, so this finishes the day.
  await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-20', steps: 4 });
  open('0');
  await screen.findByText(praise, {}, LONG);
  screen.unmount();

  // 86,400,000 ms are 24 hours: day 0 is now yesterday on the backend. The awaited greeting proves
  // that the screen has loaded before the praise is looked for in vain.
  await backend.control('POST', 'clock', { offsetMs: 86_400_000 });
  open('0');
  await screen.findByText(
    new RegExp(NOK_LINES[timeOfDay(new Date().getHours())].map(({ text }) => text).join('|')),
    {},
    LONG,
  );
  expect(screen.queryByText(praise)).toBeNull();
  await backend.control('POST', 'clock', { offsetMs: 0 });
  await backend.control('PUT', 'path', { email, challenge: 'crooked-spoon-20', steps: 1 });
});

it('lets the learner look at a later day, and go back from one that there is not', async () => {
  open('2');
  await screen.findByText(texts.day.readOnly, {}, LONG);
  // Step rows are found by the colon and space in their names, as in "Grammar lesson: ".
  for (const card of screen.getAllByRole('button', { name: /: / })) expect(card).toBeDisabled();
  expect(screen.queryByRole('button', { name: texts.day.startClip })).toBeNull();
  screen.unmount();

  // A fraction names no day, so the screen has nothing to show but must still offer a way out.
  open('1.5');
  await press(texts.close);
  expect(mockRouter.back).toHaveBeenCalledTimes(1);
});

it('reads a day again that could not be had', async () => {
  // The fault answers one request only, so the first read fails and the reload succeeds.
  await backend.control('POST', 'faults', { path: '/api/v1/challenges/:id/days/:dayIndex', status: 503, times: 1 });
  open('0');
  await screen.findByText(texts.errors.unknown, {}, LONG);
  await press(texts.day.reload);
  await screen.findByRole('button', { name: texts.day.startClip }, LONG);
});
