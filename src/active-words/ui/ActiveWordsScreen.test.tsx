/*
 * Runs the practice screen against an in-memory database, with speech and recording replaced by
 * fakes and HTTP by one mock, so that a tap passes through session building, judging and storing.
 * `check` and `heard` steer what the backend answers and are read when a request comes, so a test
 * can change them midway. Words have to be saved before the screen is opened, because the session
 * is built from what the database holds. Outcomes are read from the rendered text, the row in
 * active_words, the requests that were sent and the captured analytics events.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { StyleSheet, type ViewStyle } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { ReactTestInstance } from 'react-test-renderer';
import type { ActiveWordCheck } from '@/api/shapes/ai';
import { analytics } from '@/core/analytics/analytics';
import { HttpError } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { UserDatabaseContext } from '@/core/userDatabase';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { insertLeitnerWordLocal } from '@/leitner/data/leitnerWrites';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { hear, listening, speechCalls } from '@/platform/fakes/nokaBubble';
import { deletedSoundFiles } from '@/platform/fakes/soundFile';
import { microphone } from '@/platform/fakes/soundRecorder';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { initActiveWordsSchema } from '../data/activeWordsTable';
import { ActiveWordsScreen } from './ActiveWordsScreen';

/**
 * Jest lifts the mock call below above the imports, and lets its factory use an outer variable
 * only when the name begins with `mock`. The object is read when `useRouter` is called, by which
 * time it exists.
 */
const mockRouter = { canGoBack: () => true, back: jest.fn(), replace: jest.fn() };
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  useLocalSearchParams: () => ({ source: 'learn' }),
  // Without a navigator there is no focus, so the effect runs on mount, and again when the
  // callback changes. React is required in place because the factory may not use imports.
  useFocusEffect: (effect: () => void) => require('react').useEffect(effect, [effect]),
}));
jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));

const texts = en.active_words;
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
/**
 * The same mock function that the request code receives, typed here so that tests can read the url
 * and data of each call.
 */
const request: jest.Mock<Promise<unknown>, [{ url: string; data: Record<string, unknown> }]> = jest.requireMock(
  '@/core/http/customInstance',
).customInstance;
const capture = jest.spyOn(analytics, 'capture').mockImplementation();
/**
 * The data of the events with this name, in the order they were captured; an empty list shows that
 * none was sent.
 */
const events = (name: string) => capture.mock.calls.filter(([event]) => event === name).map(([, data]) => data);

/** What the backend says of an answer: a check, or the status of its refusal. */
let check: Partial<ActiveWordCheck> | number;
let heard: string;
let db: Db;
beforeAll(() => appI18n.changeLanguage('en'));
beforeAll(() => useAuthStore.getState().completeBootstrap());
beforeEach(async () => {
  useAppStore.setState({ language: 'en' });
  capture.mockClear();
  request.mockClear();
  mockRouter.back.mockClear();
  // Emptied in place, since the fake holds on to this same array; the same goes for the deleted
  // files.
  speechCalls.length = 0;
  deletedSoundFiles.length = 0;
  listening.engine = 'local';
  microphone.isAllowed = true;
  check = { verdict: 'great' };
  heard = '';
  request.mockImplementation(async ({ url }) => {
    if (url.endsWith('/prompts')) return { data: { items: [] } };
    if (url.endsWith('/transcribe')) return { data: { text: heard } };
    // A number stands for a refused request. `judgeAnswer` tells 429 apart from other failures by
    // the status on the error's response.
    if (typeof check === 'number') {
      throw new HttpError('refused', 'ERR_BAD_RESPONSE', { status: check, data: null });
    }
    return { data: check };
  });
  db = memoryDb();
  await initLeitnerSchema(db);
  await initActiveWordsSchema(db);
});
afterEach(() => db.closeAsync());

/**
 * The id equals the word, so that `practised` can link its row to the card by writing the word as
 * `leitner_id`. Level 'mastered' is what makes the card count as practisable.
 */
const save = (word: string, context_sentence: string | null = null) =>
  insertLeitnerWordLocal(db, { id: word, word, translation: `معنی، ${word}`, level: 'mastered', context_sentence });
/**
 * Due times are compared as text. '2026' sorts before any full ISO time of that year, such as
 * '2026-05-04T09:00', so the word is due; '2999' lies far ahead, so it is not.
 */
const practised = (word: string, stage: number, due: string) =>
  db.runAsync(
    `INSERT INTO active_words (word_key, word, leitner_id, stage, next_due, created_at, updated_at)
     VALUES (?, ?, ?, ?, ?, '2026', '2026')`,
    [word, word, word, stage, due],
  );
/** Words that were practised lately, and are not due. */
async function know(count: number) {
  // These words count as mastered but add nothing to a session: their rows keep them from being
  // fresh, and their due time is far off. Names start at `w0`, which has just the two characters
  // that a practisable word needs.
  for (let index = 0; index < count; index += 1) {
    await save(`w${index}`);
    await practised(`w${index}`, 1, '2999');
  }
}

/**
 * A new query client for each opening keeps counts cached by one test out of the next. The
 * infinite `gcTime` leaves no clean-up timer running after a test.
 */
const open = () =>
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } })}>
        <UserDatabaseContext value={db}>
          <ActiveWordsScreen />
        </UserDatabaseContext>
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
/** Once a card has come, it takes touches after a moment. */
const press = async (name: string) => {
  // Waits for the button to exist and to accept touches, as a new card blocks them at first.
  await waitFor(() => expect(canTouch(screen.getByRole('button', { name }))).toBe(true));
  fireEvent.press(screen.getByRole('button', { name }));
};
/**
 * Climbs to the root, because a parent with `pointerEvents` 'none' blocks its children too.
 */
const canTouch = (element: ReactTestInstance): boolean =>
  StyleSheet.flatten<ViewStyle>(element.props.style)?.pointerEvents !== 'none' &&
  (element.parent === null || canTouch(element.parent));
const isOffered = (name: string) => screen.queryByRole('button', { name }) !== null;
/** Opens a session with the one word "run", at this stage; without one it has never been practised. */
async function start(stage?: number) {
  // Twenty mastered words are exactly what unlocks the practice. "run" is then the only word of
  // the session, either fresh (0 due + 1 new) or due (1 due + 0 new), so the button reads "1 word"
  // in both cases.
  await know(20);
  await save('run', 'She was running late.');
  if (stage !== undefined) await practised('run', stage, '2026');
  open();
  await press('Start (1 word)');
}
async function write(sentence: string) {
  await press(texts.type_instead);
  fireEvent.changeText(await screen.findByPlaceholderText(texts.sentence_placeholder), sentence);
  await press(texts.send_cta);
}
/**
 * The fake speech event changes React state from outside, so it is wrapped in `act` to have the
 * screen updated before the test goes on.
 */
const say = (event: Parameters<typeof hear>[0]) => act(async () => hear(event));
const row = () => db.getFirstAsync("SELECT * FROM active_words WHERE word = 'run'", []);

it('stays closed until enough words are mastered', async () => {
  // One fewer than the twenty that are needed.
  await know(19);
  open();
  expect(await screen.findByText('19 of 20 mastered words')).toBeOnTheScreen();
  await press(texts.locked_cta);
  expect(mockRouter.replace).toHaveBeenCalledWith('/review?src=active_words_locked');
  expect(events('active_words_opened')).toEqual([
    { locked: true, mastered_count: 19, active_count: 0, source: 'learn' },
  ]);
});

it('has nothing to start when no word is due', async () => {
  await know(20);
  open();
  expect(await screen.findByText(texts.nothing_today_title)).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: /^Start/ })).toBeNull();
});

it('lets a word that was remembered be used in a sentence at once', async () => {
  await start();
  // The film line has "running", so the gap shows its first letter and six lines, not the length
  // of "run". The hint button then uncovers one more letter.
  expect(await screen.findByText('r______')).toBeOnTheScreen();
  await press(texts.hint_cta);
  expect(screen.getByText('ru_____')).toBeOnTheScreen();
  fireEvent.changeText(screen.getByPlaceholderText(texts.recall_placeholder), 'Run');
  await press(texts.check_cta);
  const next = await screen.findByRole('button', { name: texts.next_cta });
  fireEvent.press(next);
  // Both presses hit the same element. Were the second one counted, the sentence card that follows
  // would be skipped and the row below would not reach two attempts.
  fireEvent.press(next); // a quick finger
  check = { verdict: 'great', corrected_en: 'I run every day.' };
  await write('i run every day');
  await press(texts.next_cta);
  expect(await screen.findByText('Today you used 1 of 1 word yourself')).toBeOnTheScreen();
  expect(screen.getByText('“I run every day.”')).toBeOnTheScreen();
  expect(screen.getByText('In 3 days')).toBeOnTheScreen();
  // Remembering takes stage 0 to 1, and the sentence takes 1 to 2, which is due after 3 days. Two
  // cards were answered, yet the summary counts the word once.
  expect(await row()).toMatchObject({ stage: 2, attempts: 2, passes: 2 });
  expect(events('active_word_answered')).toHaveLength(2);
  expect(events('active_words_session_completed')).toMatchObject([{ completed: true, cards: 2, passed: 2 }]);
});

it('shows a forgotten word, and has it typed once', async () => {
  await start();
  // "runnin" is neither a regular form of "run" nor the line's own "running", so it fails.
  fireEvent.changeText(await screen.findByPlaceholderText(texts.recall_placeholder), 'runnin');
  await press(texts.check_cta);
  expect(screen.getByText(texts.recall_wrong)).toBeOnTheScreen();
  fireEvent.changeText(screen.getByPlaceholderText('running'), 'run');
  expect(await screen.findByText('✓ running')).toBeOnTheScreen();
  await press(texts.next_cta);
  expect(await screen.findByText('Today you used 0 of 1 word yourself')).toBeOnTheScreen();
  // Typing the shown word is no attempt: the row has one, and the stage stays at 0.
  expect(await row()).toMatchObject({ stage: 0, attempts: 1, passes: 0, last_result: 'retry' });
});

it('gives a second try, of which the ladder knows nothing', async () => {
  await start(1);
  // Four notes are sent, to show that the card stops at three.
  check = { verdict: 'almost', notes: ['a', 'b', 'c', 'd'].map((from) => ({ from, to: `${from}!`, why_fa: '' })) };
  await write('She run fast');
  expect(await screen.findByText('c!')).toBeOnTheScreen();
  expect(screen.queryByText('d!')).toBeNull();
  await press(texts.try_again_cta);
  expect(screen.getByDisplayValue('She run fast')).toBeOnTheScreen();
  check = { verdict: 'good' };
  await press(texts.send_cta);
  await press(texts.next_cta);
  expect(await screen.findByText('Today you used 1 of 1 word yourself')).toBeOnTheScreen();
  // The failed first try decides the ladder, so the stage stays 1 without a pass, while
  // `last_result` and the summary follow the second try.
  expect(await row()).toMatchObject({ stage: 1, passes: 0, last_result: 'good' });
  expect(events('active_word_answered')).toMatchObject([
    { verdict: 'almost', retry: false, passed: false },
    { verdict: 'good', retry: true, passed: true },
  ]);
});

it('asks for another word of the learner beside the one that is answered aloud', async () => {
  await start(2);
  // The companions share one `updated_at`, so which of them is chosen is not fixed; it is read
  // from the screen, without its leading "+ ".
  const other = (await screen.findByText(/^\+ w\d+$/)).props.children.slice(2);
  await write('I run.');
  await press(texts.next_cta);
  expect(await screen.findByText('✨ 1 word fully activated')).toBeOnTheScreen();
  const { data } = request.mock.calls.find(([{ url }]) => url.endsWith('/check'))?.[0] ?? {};
  expect(data).toMatchObject({ task: 'speak', input: 'text', extra_words: [other] });
});

// The last column says whether a second try is offered. A missing word allows one after a 500, but
// not after a 429, when another check would be refused as well.
it.each([
  ['uses the word', 500, 'I run.', texts.check_offline, false],
  ['lacks the word', 500, 'I walk.', texts.check_offline_missing.replace('{{word}}', 'run'), true],
  ['comes after the last check of the day', 429, 'I walk.', texts.limit_reached, false],
])('goes on when nobody can check a sentence that %s', async (_what, status, sentence, said, hasSecondTry) => {
  await start(1);
  check = status;
  await write(sentence);
  expect(await screen.findByText(said)).toBeOnTheScreen();
  expect(screen.getByText(sentence, { exact: false })).toBeOnTheScreen();
  expect([isOffered(texts.next_cta), isOffered(texts.try_again_cta)]).toEqual([true, hasSecondTry]);
});

it('counts a session that is left in the middle, once, and none without an answer', async () => {
  await know(20);
  for (const word of ['run', 'walk']) await save(word);
  open();
  await press(texts.start_cta.replace('{{n}}', '2'));
  await screen.findByText(texts.recall_question);
  // The mocked router does not leave, so the screen stays mounted and the same session can go on
  // after this press.
  await press(en.common.back);
  expect(events('active_words_session_completed')).toEqual([]);
  await press(texts.i_dont_know);
  await press(texts.next_cta);
  await screen.findByRole('button', { name: texts.i_dont_know });
  // Going back and unmounting both end the session, and a single event must come of it.
  await press(en.common.back);
  screen.unmount();
  expect(events('active_words_session_completed')).toMatchObject([{ completed: false, cards: 1, passed: 0 }]);
});

describe('speaking', () => {
  const speak = async () => {
    await press(texts.mic_start);
    expect(await screen.findByText(texts.mic_listening)).toBeOnTheScreen();
  };
  const end = (text: string, uri?: string) => say({ type: 'end', text, engine: 'local', durationMs: 1_200.4, uri });

  it('writes down what is said, and lets the backend put it right', async () => {
    await start(1);
    await speak();
    await say({ type: 'text', text: 'I RAN' });
    expect(screen.getByText('I ran')).toBeOnTheScreen();
    await press(texts.mic_listening);
    // Set before the recording ends, because that is when the backend is asked for its version.
    heard = 'I run home';
    await end('I RAN HOME', 'file:///take.wav');
    expect(await screen.findByText('I run home')).toBeOnTheScreen();
    expect(speechCalls).toEqual([['run'], 'stop']);
    expect(deletedSoundFiles).toEqual(['file:///take.wav']);
    expect(events('speech_captured')).toEqual([
      { engine: 'local', duration_ms: 1_200, chars: 10, corrected: true, error: null },
    ]);
    await press(texts.send_cta);
    await screen.findByRole('button', { name: texts.next_cta });
    expect(request.mock.lastCall?.[0].data).toMatchObject({ answer: 'I run home', input: 'voice' });
  });

  // The third column prepares the phone before the microphone is pressed; the fourth acts while it
  // is already listening. A case uses one of them.
  it.each([
    ['refuses the microphone', texts.mic_permission, async () => (microphone.isAllowed = false), undefined],
    ['does not start', texts.mic_error, async () => (listening.engine = null), undefined],
    ['hears nothing', texts.mic_empty, undefined, () => end(' ')],
    ['is left', texts.mic_interrupted, undefined, () => say({ type: 'error', code: 'interrupted' })],
  ])('says so when the phone %s, and typing goes on', async (_what, said, before, during) => {
    await start(1);
    await before?.();
    if (during) {
      await speak();
      await during();
    } else await press(texts.mic_start);
    expect(await screen.findByText(said)).toBeOnTheScreen();
    await write('I run.');
    expect(await screen.findByText(texts.verdict_great)).toBeOnTheScreen();
  });

  it('takes along to the keyboard only what was newly said', async () => {
    await start(1);
    const type = async (text: string) => {
      await press(texts.type_instead);
      fireEvent.changeText(screen.getByPlaceholderText(texts.sentence_placeholder), text);
      await press(texts.speak_instead);
    };
    const written = async () => {
      await press(texts.type_instead);
      return screen.getByPlaceholderText(texts.sentence_placeholder).props.value;
    };
    // Switching to speech and back without saying anything must leave the typed text alone.
    await type('Every morning I');
    expect(await written()).toBe('Every morning I');
    await press(texts.speak_instead);
    await speak();
    await end('I ran home');
    await type('I run home');
    expect(await written()).toBe('I run home');
  });

  it('gives up a recording that has not begun yet when the learner would rather type', async () => {
    await start(1);
    let begin = (_engine: string) => {};
    // The engine stays pending until `begin` is called, which holds the recording between being
    // asked for and having started.
    listening.engine = new Promise((resolve) => {
      begin = resolve;
    });
    await press(texts.mic_start);
    await waitFor(() => expect(speechCalls).toHaveLength(1));
    await press(texts.type_instead);
    await act(async () => begin('local'));
    expect(speechCalls).toEqual([['run'], 'cancel', 'cancel']);
    // A result that arrives after the cancel is not shown, but its sound file still has to be
    // deleted.
    await end('too late', 'file:///late.wav');
    expect(screen.queryByText('too late')).toBeNull();
    expect(deletedSoundFiles).toEqual(['file:///late.wav']);
  });
});
