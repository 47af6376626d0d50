/*
 * Renders the whole review screen with a database in memory and a mocked HTTP client, then checks
 * the texts on screen, the stored rows and the captured analytics events. The mock looks up
 * `questions` by concept key: a list becomes the quiz, a number becomes a refusal with that HTTP
 * status. Concepts are put into the database before the screen that shall ask of them is opened,
 * because a session keeps the list it started with. The database and query client are new for each
 * test, while the auth store, the app store and the analytics spy are shared.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { GrammarQuizItem } from '@/api/shapes/grammar';
import { analytics } from '@/core/analytics/analytics';
import { HttpError } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { UserDatabaseContext } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { announced } from '@/platform/fakes/announce';
import { memoryDb } from '@/platform/fakes/database';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { flushPendingSmartGrammarProgress } from '../../data/smartGrammarSync';
import {
  deferSmartGrammarConcept,
  getSmartGrammarByConcept,
  initSmartGrammarSchema,
  upsertSmartGrammarConcept,
} from '../../data/smartGrammarTable';
import { DAY_MS } from '../../model/schedule';
import { SmartGrammarReviewScreen } from './SmartGrammarReviewScreen';

jest.mock('@/shell/kit/AppBottomSheet', () => require('@tests/bottomSheet'));
jest.mock('@/player/ui/clips/GrammarInlineSceneVideo', () => ({ GrammarInlineSceneVideo: () => null }));
jest.mock('expo-router', () => ({ useRouter: () => ({ canGoBack: () => false, replace: jest.fn() }) }));
jest.mock('@/core/http/customInstance', () => ({
  ...jest.requireActual('@/core/http/customInstance'),
  customInstance: jest.fn(),
}));

const texts = en.smart_grammar;
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
/**
 * The same jest.fn that the factory above created, fetched again so that it has a type and the
 * tests can give it an implementation.
 */
const request: jest.Mock<Promise<unknown>, [{ url: string }]> = jest.requireMock(
  '@/core/http/customInstance',
).customInstance;
/**
 * The spy lasts for the whole run. mockClear in beforeEach forgets the calls but keeps this silent
 * implementation.
 */
const capture = jest.spyOn(analytics, 'capture').mockImplementation();

/** The questions that the backend has for each concept. */
let questions: Record<string, GrammarQuizItem[] | number>;
/**
 * The answers are the same for all questions, so a test can press 'right' or 'wrong' without
 * knowing which question was picked. The id stands in the prompt to tell them apart.
 */
const question = (id: string): GrammarQuizItem => ({
  id,
  type: 'cloze',
  prompt_en: `${id} ___ here.`,
  answer_en: 'right',
  distractors_en: ['wrong'],
  explanation_fa: '',
  difficulty: 'A1',
});

let db: Db;
let queryClient: QueryClient;
beforeAll(() => appI18n.changeLanguage('en'));
beforeAll(() => useAuthStore.getState().completeBootstrap());
beforeEach(async () => {
  useAppStore.setState({ language: 'en' });
  capture.mockClear();
  db = memoryDb();
  await initSmartGrammarSchema(db);
  // Without retries a refused request shows its notice at once. An infinite gcTime leaves no
  // clean-up timers running after a test; a query that sets its own gcTime, like the due list, is
  // not affected.
  queryClient = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  questions = {};
  request.mockImplementation(async ({ url }) => {
    if (url.endsWith('/progress')) return {};
    // For 'concepts/b/quiz' this gives 'b' and '/quiz'; for 'concepts/b' the last group is
    // undefined, which means the concept itself is asked for.
    const [, conceptKey = '', isQuiz] = /concepts\/([^/]+)(\/quiz)?/.exec(url) ?? [];
    // A concept that a test did not list has no questions, which is an empty answer and not a
    // failure.
    const known = questions[conceptKey] ?? [];
    if (typeof known === 'number') {
      if (!isQuiz) await new Promise((resolve) => setTimeout(resolve, 50)); // fails later than the quiz
      throw new HttpError('refused', 'ERR_BAD_REQUEST', { status: known, data: null });
    }
    if (isQuiz) return { data: { items: known } };
    return { data: { concept_key: conceptKey, title_fa: `title ${conceptKey}`, examples: [] } };
  });
});
afterEach(async () => {
  await flushPendingSmartGrammarProgress(db); // the upload after an answer must not meet a closed database
  await db.closeAsync();
});

const due = async (...conceptKeys: string[]) => {
  for (const key of conceptKeys) {
    await upsertSmartGrammarConcept(db, key);
    await new Promise((resolve) => setTimeout(resolve, 2)); // each a moment later, so that their order is known
  }
};
const open = () =>
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={queryClient}>
        <UserDatabaseContext value={db}>
          <SmartGrammarReviewScreen />
        </UserDatabaseContext>
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
/**
 * The expected text comes from the app's own translations, plural forms included. As it waits for
 * the text, it also serves to wait for the next card.
 */
const left = (count: number) => screen.findByText(appI18n.t('smart_grammar.cards_left', { count }));
/** Several times before the screen is drawn again, like impatient fingers. */
const press = async (name: string, times = 1) => {
  const [button] = await screen.findAllByRole('button', { name });
  await act(() => new Promise((resolve) => setTimeout(resolve, 360))); // what has just come takes no taps yet
  await act(async () => {
    // All presses share one act, so React does not render between them and each one meets the same
    // handlers.
    for (let count = 0; count < times; count++) if (button) fireEvent.press(button);
  });
};
/**
 * Rounding hides the moments since the answer: 2.9999 days count as 3. Without a row or a date the
 * result is NaN, which equals no expected number of days.
 */
const daysUntilReview = async (conceptKey: string) => {
  const row = await getSmartGrammarByConcept(db, conceptKey);
  return Math.round((Date.parse(row?.next_review_date ?? '') - Date.now()) / DAY_MS);
};

it('says that nothing is due where the concepts are on the device, also before the backend has answered', async () => {
  useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'u' } });
  await due('a');
  // Now the concept is enrolled but not due. The due list is empty while the stats count one
  // concept, and that is what lets the screen say so without waiting for the backend.
  await deferSmartGrammarConcept(db, 'a');
  open();
  await screen.findByText(texts.empty_title);
  // The auth store outlives the test, so the next ones would otherwise start signed in.
  act(() => useAuthStore.getState().clearSession());
});

it('asks of every concept, explains a missed one, and asks it once more without another effect', async () => {
  // Only b gets two questions, since it is the one to be missed: its second turn can then ask
  // something else.
  questions = { a: [question('a1')], b: [question('b1'), question('b2')], c: [question('c1')] };
  await due('a', 'b', 'c');
  const { unmount } = open();
  await left(3);
  // Two quick taps must count as one. If the second one counted, the cards left would not go from
  // 3 to 2 or the summary would not say 2 of 3.
  await press('right', 2);
  await press(texts.continue, 2);

  await left(2);
  const asked = (await screen.findByText(/b[12] ___ here/)).props.children;
  await press('wrong');
  await screen.findByText(texts.explanation_title);
  expect(announced).toEqual([en.path.grammar.correctFeedback, en.path.grammar.wrongFeedback]);
  await press(texts.report_answer);
  await press(texts.continue);
  expect(screen.queryByText(texts.explanation_title)).toBeNull();

  // The count stays at 2 after the miss: b is behind, but comes back after c.
  await left(2);
  await press('right');
  await press(texts.continue);
  await left(1);
  await screen.findByText(texts.retry_badge);
  expect((await screen.findByText(/b[12] ___ here/)).props.children).not.toEqual(asked);
  await press('right');
  await press(texts.continue);

  await screen.findByText('You got 2 of 3 concepts right the first time.');
  screen.getByText('The 1 you missed will come back tomorrow.');
  // A right answer gives 3 days and the miss 1 day. The right answer in the second turn of b does
  // not change its date or its last result.
  expect(await Promise.all(['a', 'b', 'c'].map(daysUntilReview))).toEqual([3, 1, 3]);
  expect(await getSmartGrammarByConcept(db, 'b')).toMatchObject({ last_result: 'wrong', interval_days: 1 });
  // Waiting here shows that the end of the session sends the event, not the unmount. The exact
  // list of calls after the unmount shows that leaving a finished session sends no second one.
  await waitFor(() => expect(capture).toHaveBeenCalledTimes(2));
  unmount();
  expect(capture.mock.calls).toEqual([
    ['grammar_quiz_item_reported', expect.objectContaining({ concept_key: 'b', chosen_answer: 'wrong' })],
    [
      'grammar_review_session_completed',
      {
        completed: true,
        cards_reviewed: 3,
        correct_count: 2,
        wrong_count: 1,
        retry_count: 1,
        duration_sec: expect.any(Number),
        due_remaining: 0,
      },
    ],
  ]);
});

it('begins with what is due now, not with what was due at the last review', async () => {
  // This leaves an empty due list behind in the same query client. If it were kept, the second
  // screen would start from it and find nothing due.
  const first = open();
  await screen.findByText(texts.empty_title);
  first.unmount();
  questions = { a: [question('a1')], b: [question('b1')] };
  await due('a', 'b');
  const second = open();
  await left(2);
  await press('right');
  // Leaving after the answer but before the continue button: the card counts as reviewed, the
  // session as not completed.
  second.unmount();
  await waitFor(() =>
    expect(capture).toHaveBeenCalledWith(
      'grammar_review_session_completed',
      expect.objectContaining({ completed: false, cards_reviewed: 1, due_remaining: 1 }),
    ),
  );
  open();
  // Concept a is no longer due, so its answer was stored although the learner never went on.
  await left(1);
  await screen.findByText('b1 ___ here.');
});

it('says why a concept has no question, and skips it', async () => {
  // Three ways to have no question: a refusal that says not found, one that says unauthorized, and
  // an answer with an empty list.
  questions = { missing: 404, refused: 401, none: [] };
  await due('missing', 'refused', 'none');
  open();
  await screen.findByText(texts.quiz_not_found);
  await press(texts.skip_concept);
  await screen.findByText(texts.quiz_unauthorized);
  // The backend recovers before the retry, so the same card must turn from the notice into a
  // question.
  questions.refused = [question('late')];
  await press(texts.retry);
  await screen.findByText('late ___ here.');
  await screen.findByText('title refused');
  await press('right');
  await press(texts.continue);
  await screen.findByText(texts.quiz_empty_title);
  await press(texts.skip_concept);
  await screen.findByText('You got 1 of 1 concept right the first time.');
  // A skipped concept is put off by a day but not graded: it stays 'new' and is missing from the
  // total in the summary, which says 1 of 1.
  expect(await getSmartGrammarByConcept(db, 'missing')).toMatchObject({ last_result: 'new' });
  expect(await daysUntilReview('missing')).toBe(1);
});
