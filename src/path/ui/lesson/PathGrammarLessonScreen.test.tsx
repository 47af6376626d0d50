/*
 * Drives the grammar lesson screen by its visible texts and buttons against a running test
 * backend, then asks that backend whether the step is completed. The setup signs one learner in,
 * finds today's grammar step on the paths home and fills the route params and the exercise list
 * that both tests share. The first test leaves the lesson after a wrong answer and comes back to
 * it; the second finishes it while the network and the device's storage fail. Both change the same
 * learner, so the second starts by putting that learner back before the lesson.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { ChallengeDay, PathGrammarExercise, PathsHome } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { alerts } from '@/platform/fakes/alert';
import { keyValueFailure } from '@/platform/fakes/keyValueStore';
import appI18n from '@/shell/i18n/appI18n';
import { useAppStore } from '@/shell/preferences/appStore';
import { learners } from '../../../../backend/seed/learners';
import { TestBackend } from '../../../../backend/testing';
import { flushGrammarQueue } from '../../data/grammarCompletionQueue';
import { readGrammarProgress } from '../../data/grammarProgress';
import { PathGrammarLessonScreen } from './PathGrammarLessonScreen';

const mockRouter = {
  back: jest.fn(),
  canGoBack: () => true,
  replace: jest.fn(),
  dismissTo: jest.fn(),
  push: jest.fn(),
};
/**
 * The mocked hook hands out this very object, so the setup fills it in place once the backend has
 * given the ids.
 */
const mockParams: Record<string, string> = {};
// The spread makes a plain, writable copy of the settings, because the backend's address is known
// only after it has started.
jest.mock('@/core/buildSettings', () => ({ ...jest.requireActual('@/core/buildSettings') }));
jest.mock('expo-router', () => ({ useRouter: () => mockRouter, useLocalSearchParams: () => mockParams }));

/**
 * With these metrics the safe area provider can draw its children at once instead of waiting for a
 * native measurement.
 */
const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};
const backend = new TestBackend();
let token = '';
let exercises: PathGrammarExercise[] = [];

beforeAll(async () => {
  await backend.start();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
  // Has to come before the home request: the day and the item id below are read from where the
  // learner stands at that moment.
  await putBeforeLesson();
  token = await backend.signIn(learners.midway.email);
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
  useAuthStore.getState().setSession({ session: { id: 's', token }, user: { id: 'u' } });
  const home = await backend.ask<{ data: PathsHome }>('GET', '/api/v1/paths/home', undefined, token);
  const { activeChallenge, todayDay } = home.body.data;
  const item = todayDay?.items.find(({ type }) => type === 'grammar_node');
  Object.assign(mockParams, {
    challengeId: activeChallenge?.id,
    dayIndex: String(todayDay?.dayIndex),
    itemId: item?.id,
  });
  // The screen is expected to ask these first eight at most. Without a lesson the list is empty,
  // and the length check in the first test fails.
  exercises = (await grammarItem())?.lesson?.exercises.slice(0, 8) ?? [];
});
afterAll(() => backend.dispose());

const putBeforeLesson = () =>
  backend.control('PUT', 'path', { email: learners.midway.email, challenge: 'crooked-spoon-20', steps: 1 });

async function grammarItem() {
  const path = `/api/v1/challenges/${mockParams.challengeId}/days/${mockParams.dayIndex}`;
  const { body } = await backend.ask<{ data: { day: ChallengeDay } }>('GET', path, undefined, token);
  return body.data.day.items.find(({ id }) => id === mockParams.itemId);
}

function open() {
  // A new client for each opening means that nothing comes from an earlier query cache. Without
  // retries a failed query shows at once, and an infinite gcTime leaves no clean-up timer running
  // after the tests.
  const client = new QueryClient({
    defaultOptions: { queries: { retry: false, gcTime: Infinity }, mutations: { gcTime: Infinity } },
  });
  return render(
    <QueryClientProvider client={client}>
      <SafeAreaProvider initialMetrics={METRICS}>
        <PathGrammarLessonScreen />
      </SafeAreaProvider>
    </QueryClientProvider>,
  );
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Options are announced with a letter, such as "B. went". The anchors demand the whole label, so
 * "go" does not match "A. going".
 */
const pick = (option: string) =>
  fireEvent.press(screen.getByRole('radio', { name: new RegExp(`^[A-H]\\. ${option}$`) }));
const rightOption = ({ options, correctIndex }: PathGrammarExercise) => options[correctIndex] ?? '';

async function startExercises() {
  await waitFor(() => screen.getByText('Start the exercises'));
  press('Start the exercises');
}

/**
 * Expects the first of the given exercises to be on screen. The last one gets no "Next", as its
 * button reads "See the result" and is left to the test: eight exercises mean seven presses here.
 */
function answerRight(open: PathGrammarExercise[]) {
  for (const [index, exercise] of open.entries()) {
    pick(rightOption(exercise));
    if (index < open.length - 1) press('Next');
  }
}

it('goes on at the first open exercise after it was left, and counts on the server', async () => {
  expect(exercises.length).toBeGreaterThan(1);
  const { unmount } = open();
  await startExercises();
  const [first, ...others] = exercises;
  // The first option that is not the right one, so with correctIndex 0 it is the second.
  const wrong = first?.options.find((option) => option !== rightOption(first)) ?? '';
  pick(wrong);
  pick(rightOption(first!)); // too late
  expect(screen.getByText(`Right answer: ${rightOption(first!)}`)).toBeTruthy();
  unmount();

  open();
  // The screen was mounted anew, so only the answer stored on the device can bring it to the
  // second exercise.
  await waitFor(() => screen.getByText(`Exercise 2 of ${exercises.length}`));
  answerRight(others);
  press('See the result');
  await waitFor(() => screen.getByText('Lesson done'));
  // One wrong answer out of eight gives "7 of 8 right".
  expect(screen.getByText(`${exercises.length - 1} of ${exercises.length} right`)).toBeTruthy();
  expect(screen.getByText(`Right answer: ${rightOption(first!)}`)).toBeTruthy();
  expect((await grammarItem())?.completed).toBe(true);
  // Lets pending state updates settle inside act before the test ends.
  await act(async () => undefined);
});

it('keeps a lesson that was finished without a network until the backend has it', async () => {
  await putBeforeLesson();
  open();
  await startExercises();
  answerRight(exercises);
  const network = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('no network'));
  // With storage failing as well, the answers can neither be sent nor queued, which is the one
  // case where the learner gets an alert.
  keyValueFailure.error = new Error('disk full');
  press('See the result');
  await waitFor(() => expect(alerts.at(-1)?.title).toBe('Check your connection and try again'));
  // Storage works again but the network is still down. The same button must do, with no exercise
  // answered twice.
  keyValueFailure.error = null;
  press('See the result');
  await waitFor(() => screen.getByText(/^You're offline/));
  expect(screen.getByText(`${exercises.length} of ${exercises.length} right`)).toBeTruthy();
  // Once the lesson waits in the queue, the progress kept for resuming it has to be gone.
  expect(await readGrammarProgress(mockParams.itemId ?? '')).toBeNull();

  network.mockRestore();
  // Still open on the server, which shows that the completion asserted below comes from the flush.
  expect((await grammarItem())?.completed).toBe(false);
  await act(flushGrammarQueue);
  expect((await grammarItem())?.completed).toBe(true);
});
