/*
 * Plays whole missions on the real screen and store against a test backend, with device parts such
 * as video, microphone and database replaced by fakes. `parts` cuts a mission into stretches that
 * follow on from each other, and `play` runs a range of them, so a test can get to the moment it
 * is about. The backend and the mission store outlive a single test; `beforeEach` therefore clears
 * faults, the learner's path, the store and the alerts. Failures are staged either in the backend,
 * as a reply for one route, or by making `fetch` reject.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { Data } from '@/api/operations';
import type { PathsHome, PathStreak } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { UserDatabaseContext } from '@/core/userDatabase';
import { alerts } from '@/platform/fakes/alert';
import { memoryDb } from '@/platform/fakes/database';
import { soundFile } from '@/platform/fakes/soundFile';
import { microphone, takePlayer } from '@/platform/fakes/soundRecorder';
import { videoPlayers } from '@/platform/fakes/videoPlayer';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { learners } from '../../../../backend/seed/learners';
import { TestBackend } from '../../../../backend/testing';
import { flushPathAttemptQueue } from '../../data/pathAttemptQueue';
import { usePathMissionStore } from '../../data/pathMissionStore';
import { playableItems } from '../../model/dayRules';
import { PathMissionScreen } from './PathMissionScreen';

/**
 * Jest lifts `jest.mock` above the other code and lets its factory use outer variables only if
 * their names begin with `mock`.
 */
const mockRouter = { canGoBack: () => true, back: jest.fn(), replace: jest.fn() };
/**
 * Replaced before each test. The mocked hook reads it when the screen renders, so `open` has to
 * come after `putOnNewStep`.
 */
let mockParams: Record<string, string> = {};
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  useLocalSearchParams: () => mockParams,
  useIsFocused: () => true,
}));
jest.mock('@/subtitles/ui/PathWordSheetHost', () => ({ PathWordSheetHost: () => null }));
// Starts empty, because the address of the backend is not known until it has started; `beforeAll`
// writes it into this same object.
jest.mock('@/core/buildSettings', () => ({}));

/**
 * Given up front, since the provider renders no children until it has measurements, and no layout
 * takes place in a test.
 */
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const { email, id } = learners.midway;
const texts = en.path;
const backend = new TestBackend();
const ATTEMPT = '/api/v1/attempts/:id';
let token = '';

const NOTHING: Partial<PathsHome> = {};
/**
 * Asks the backend directly and not through the screen, so a test can compare what was really
 * stored.
 */
const home = () =>
  act(
    async () =>
      (await backend.ask<Data<PathsHome>>('GET', '/api/v1/paths/home', undefined, token)).body.data ?? NOTHING,
  );
/**
 * Wrapped in `act`, as an open screen may change state while the call is under way.
 */
const control = (...call: Parameters<typeof backend.control>) => act(async () => backend.control(...call));
/**
 * Call it anew for each look: it returns the state of that moment, and an object kept from before
 * does not follow later changes.
 */
const mission = usePathMissionStore.getState;

beforeAll(async () => {
  // The order counts: the address exists after the start, signing in needs the running backend,
  // and the session needs the token.
  await backend.start();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
  token = await backend.signIn(email);
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
  useAuthStore.getState().setSession({ session: { id, token }, user: { id } });
});
afterAll(() => backend.dispose());

beforeEach(async () => {
  // Comes first, so that a fault left by the test before cannot hit the requests that set up this
  // one.
  await control('DELETE', 'faults');
  await putOnNewStep();
  mission().reset();
  mission().clearDraftAttempt();
  alerts.length = 0;
  mockRouter.replace.mockClear();
});

/** Puts the learner before a step that begins with a mission, and the screen on that mission. */
async function putOnNewStep() {
  await control('PUT', 'path', { email, challenge: 'cake-delivery-10', steps: 4 });
  const { todayDay, activeChallenge } = await home();
  // The first playable item that has a node, as the day can also hold items without one.
  const nodeId = playableItems(todayDay).find((item) => item.nodeId)?.nodeId;
  // Stops with a clear message if the seed gives no mission, where the tests would otherwise wait
  // for a screen that never comes; it also narrows the types for the next line.
  if (!nodeId || !todayDay || !activeChallenge) throw new Error('There is no mission today');
  mockParams = { nodeId, challengeId: activeChallenge.id, dayIndex: String(todayDay.dayIndex) };
}

function open() {
  // Each opening gets its own client, so nothing is served from the cache of the screen before.
  // Failed queries are not repeated, and with an infinite `gcTime` no cleanup timer is left
  // running.
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={client}>
        <UserDatabaseContext value={memoryDb()}>
          <PathMissionScreen />
        </UserDatabaseContext>
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
}

const LONG = { timeout: 30_000 };
const tap = (element: ReactTestInstance) => act(async () => void fireEvent.press(element));
async function press(name: string) {
  const button = await screen.findByRole('button', { name }, LONG);
  // Finding the button is not enough: an ancestor with `pointerEvents` set to none would swallow
  // the press, so this waits until none of them has it.
  await waitFor(() => expect(takesTouches(button)).toBe(true), LONG);
  await tap(button);
}
/** The buttons of a new step rest for a moment. */
const takesTouches = (element: ReactTestInstance | null): boolean =>
  element === null ||
  (StyleSheet.flatten(element.props.style)?.pointerEvents !== 'none' && takesTouches(element.parent));
const shows = (text: string | RegExp) => screen.findByText(text, {}, LONG);

/**
 * Picks the first option of every question, right or wrong, which gives the same answers on each
 * run. With 3 questions it presses the button for the next one twice and then `last`.
 */
async function answerAll(last: string) {
  for (;;) {
    const [first] = await screen.findAllByRole('radio', {}, LONG);
    if (first) await tap(first);
    // Read before the press, because the press may already bring the next question or step.
    const isLast = screen.queryByRole('button', { name: last }) !== null;
    await press(isLast ? last : texts.nextQuestion);
    if (isLast) return;
  }
}

/** The parts of a mission, each from where the screen stands to where the next begins. */
const parts = [
  async () => {
    await press(en.details.actions.play);
    await press(texts.startQuestions);
  },
  () => answerAll(texts.noka.guessSubmit),
  () => press(texts.continueToLearn),
  () => press(texts.postTitle),
  () => press(texts.startQuestions),
  () => answerAll(texts.submitAnswers),
  () => press(texts.noka.continue),
];

/**
 * `to` is exclusive: `play(0, 1)` stops at the first guess, `play(0, 3)` at the practice, and
 * `play(2, 5)` goes from the end of the guesses to the first question after practice.
 */
async function play(from = 0, to = parts.length) {
  for (const part of parts.slice(from, to)) await part();
}

it('comes to the same result in one go and in pieces', async () => {
  open();
  // Three questions, none of them answered yet.
  expect(await screen.findByRole('progressbar', { value: { now: 0, max: 3 } }, LONG)).toBeOnTheScreen();
  await play();
  await shows('13-day streak!');
  // Kept as the measure for the second run, which has to reach the same scores in pieces.
  const { preScore, completion } = mission();
  const done = playableItems((await home()).todayDay).map(({ completed }) => completed);
  expect(done[0]).toBe(true);
  screen.unmount();

  await putOnNewStep();
  // Reset once, before the pieces and not between them: each new screen has to find its place from
  // what the store has kept.
  mission().reset();
  // Leaves out the last part, so the run ends on the result and that step can be checked in the
  // store.
  for (const part of parts.slice(0, -1)) {
    open();
    await part();
    // Waits until the guesses have been taken, so that the screen is not closed while they are
    // still being sent.
    await waitFor(() => expect(screen.queryByLabelText(texts.noka.guessSubmit)).toBeNull(), LONG);
    screen.unmount();
  }
  await waitFor(() => expect(mission().step).toBe('result'), LONG);
  expect(mission().preScore).toBe(preScore);
  expect(mission().completion).toMatchObject({
    postScore: completion?.postScore,
    correctAnswers: completion?.correctAnswers,
    dayCompleted: completion?.dayCompleted,
  });
  expect(playableItems((await home()).todayDay).map(({ completed }) => completed)).toEqual(done);

  // The result itself can also be opened again; from there the way leads through the celebration
  // to the grammar, and leaving resets the mission.
  open();
  await press(texts.noka.continue);
  await press(texts.dayResult.openGrammar);
  expect(mockRouter.replace).toHaveBeenCalledWith(expect.objectContaining({ pathname: '/path-grammar' }));
  expect(mission().step).toBe('idle');
}, 120_000);

it('keeps the answers when the network fails, and shows the result once they have arrived', async () => {
  open();
  await play(0, 1);
  // `fetch` rejects with a TypeError when there is no connection, so this stands for a lost
  // network and not for an error reply.
  const network = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('no network'));
  await answerAll(texts.noka.guessSubmit);
  await shows(texts.preRetryTitle);
  network.mockRestore();
  // Sends the stored guesses again; no question is answered a second time.
  await press(texts.retry);
  // Goes on after the guesses, which the retry has already handed in.
  await play(2, 5);

  const again = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('no network'));
  await answerAll(texts.submitAnswers);
  await shows(texts.pendingSync);
  // Without a completion the main button finishes instead of leading to the celebration.
  expect(screen.getByRole('button', { name: texts.done })).toBeOnTheScreen();
  again.mockRestore();
  // Sends the waiting answers by hand. The open page must then show the streak by itself.
  await act(flushPathAttemptQueue);
  await shows(/day streak/);
  expect(screen.queryByText(texts.pendingSync)).toBeNull();
});

it('says of an assessment without a network that its result is being saved, and then what it is', async () => {
  open();
  await play(0, 1);
  // Turns a mission under way into an assessment waiting on its result, without playing one
  // through.
  act(() => usePathMissionStore.setState({ nodeType: 'assessment', step: 'result', pendingSync: true }));
  await shows(texts.noka.resultPending);
  const streak = { currentCount: 3, longestCount: 3 } as PathStreak;
  const points = { correctAnswers: 2, questionCount: 3, xpAwarded: 20, xpTotal: 20, isFirstAttempt: true };
  const day = { dayCompleted: false, completedDayIndex: null, challengeCompleted: false, replayed: false };
  // Delivers the completion as a late sync would. `postScore` is null because an assessment has
  // guesses only, and the note must still give 2 of 3.
  act(() => mission().clearPendingSync({ preScore: 67, postScore: null, trend: [], streak, ...points, ...day }));
  await shows(/^2 of 3 of your guesses were right/);
});

it('begins again when the backend took the guesses but its reply was lost, or has dropped the attempt', async () => {
  for (const code of ['PATH_PRE_ALREADY_SUBMITTED', 'PATH_ATTEMPT_EXPIRED']) {
    open();
    await play(0, 1);
    // Kept to show that the new start uses a new id and does not send the old attempt again.
    const { clientAttemptId } = mission();
    const body = { error: { data: { code } } };
    // `times: 1` fails just the first hand-in of the guesses.
    await control('POST', 'faults', { path: `${ATTEMPT}/pre`, status: 409, times: 1, body });
    await answerAll(texts.noka.guessSubmit);
    // This text appears only under the start button before practice, so it shows that the learner
    // is back at the brief.
    await shows(texts.briefReassure);
    expect(mission()).toMatchObject({ step: 'pre_playing', preAnswers: [] });
    expect(mission().clientAttemptId).not.toBe(clientAttemptId);
    screen.unmount();
    mission().reset();
  }
  // One alert for each of the two codes.
  expect(alerts).toHaveLength(2);
});

it('goes on where an answer lacks lines and options, also when it is opened again', async () => {
  open();
  await play(0, 1);
  jest.spyOn(console, 'error').mockImplementationOnce(() => undefined); // the door tells of it
  const learn = { targetPhrase: 'mind the gap' };
  // The question has no options and `learn` no lines. The screen has to reach the practice all the
  // same, and the question is not kept, as the last check shows.
  const body = { data: { score: 50, nextStep: 'learn', learn, postQuestions: [{ id: 'q', prompt: 'Who?' }] } };
  await control('POST', 'faults', { path: `${ATTEMPT}/pre`, status: 200, times: 1, body });
  await answerAll(texts.noka.guessSubmit);
  await press(texts.continueToLearn);
  await screen.findByRole('button', { name: texts.record }, LONG);
  // The second opening works from what the store holds, so the incomplete reply must not trip it
  // there either.
  screen.unmount();
  open();
  await screen.findByRole('button', { name: texts.record }, LONG);
  expect(mission().postQuestions).toEqual([]);
});

it('pays for a hint once, and plays a bought replay again for nothing', async () => {
  open();
  await play(0, 1);
  await press(texts.hint.eliminate);
  await waitFor(() => expect(mission().nokCharge).toBe(60), LONG);
  await press(texts.hint.replay);
  // The charge falls from 60 to 20, so the replay cost 40. With that, the button for ruling out an
  // option disappears, while the bought replay stays.
  await waitFor(() => expect(mission().nokCharge).toBe(20), LONG);
  expect(screen.queryByRole('button', { name: texts.hint.eliminate })).toBeNull();
  await press(texts.hint.replayAgain);
  // Hearing it again changes neither the charge nor the number of hints used.
  expect(mission()).toMatchObject({ nokCharge: 20, hintBudget: { used: 2 } });
});

it('records the learner, tells which words came across, and closes the microphone in every case', async () => {
  open();
  await play(0, 3);
  microphone.isAllowed = false;
  await press(texts.record);
  await shows(texts.micDenied);
  microphone.isAllowed = true;

  soundFile.base64 = 'A'.repeat(400_000);
  const record = screen.getByRole('button', { name: texts.record });
  // Both presses fall into one `act`, so the second comes before the screen can redraw the button.
  // The microphone must still have started once.
  await act(async () => {
    fireEvent.press(record);
    fireEvent.press(record);
  });
  await press(texts.stopRecord);
  await shows(texts.shadowingCheck.all);
  expect(microphone).toMatchObject({ starts: 1, isOpen: false });
  expect(mission().shadowingRecorded).toBe(true);

  await control('POST', 'faults', { path: '/api/v1/ai/speech/transcribe', status: 403, times: 1 });
  // The latest player that has a source, which is the one showing the clip.
  const film = videoPlayers.findLast(({ source }) => source !== null);
  await press(texts.playMine);
  await press(en.details.actions.play);
  // Both sounds must really be playing first, or the check after the next press would prove
  // nothing.
  await waitFor(() => expect([film?.playing, takePlayer.isPlaying]).toEqual([true, true]), LONG);
  await press(texts.record);
  expect([film?.playing, takePlayer.isPlaying]).toEqual([false, false]); // they would be in the recording
  await press(texts.stopRecord);
  // A 403 from the transcription is told as a used-up quota; a reply without any text, staged
  // next, as a failed check.
  await shows(texts.shadowingCheck.quota);

  const body = { data: {} };
  await control('POST', 'faults', { path: '/api/v1/ai/speech/transcribe', status: 200, times: 1, body });
  await press(texts.record);
  await press(texts.stopRecord);
  await shows(texts.shadowingCheck.failed);
});
