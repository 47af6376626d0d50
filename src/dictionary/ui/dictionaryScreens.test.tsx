// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { logger } from '@/core/logger';
import { UserDatabaseContext } from '@/core/userDatabase';
import * as cardUploads from '@/leitner/data/cardUploads';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { memoryDb } from '@/platform/fakes/database';
import { shipped } from '@/platform/fakes/dictionaryFiles';
import { forgetFiles } from '@/platform/fakes/files';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { installEnglishDictionary, shipPersianDictionary } from '@tests/dictionaries';
import { closeDictionaryDatabases } from '../data/dictionaryDatabases';
import * as suggestions from '../data/suggestions';
import { DictionaryScreen } from './DictionaryScreen';
import { WordDetailScreen } from './WordDetailScreen';

jest.mock('@/shell/kit/AppBottomSheet', () => require('@tests/bottomSheet'));
// Without a real layout the list would draw no row.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  // At 900 high and 80 a row, about eleven rows fit, more than these tests ever list.
  const size = { x: 0, y: 0, width: 400, height: 900 };
  const row = { ...size, height: 80 };
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: () => size,
    measureFirstChildLayout: () => size,
    measureItemLayout: () => row,
  };
});

/**
 * Needs Jest's fake timers. Time moves in steps of 10 ms, each in its own act, so that effects and
 * promises can run in between and set timers that a later step fires. settle(300) takes 30 steps
 * and so passes the 250 ms debounce.
 */
const settle = async (ms = 50) => {
  for (let passed = 0; passed < ms; passed += 10) await act(() => jest.advanceTimersByTimeAsync(10));
};

/** Holds the learner's cards, of which the word screen shows its own. */
const userDatabase = memoryDb();

beforeAll(() => initLeitnerSchema(userDatabase));

function open(initialUrl: string) {
  // A new client for each call, since kept answers would otherwise leak from one test into the
  // next. Without retries a failed query settles at once, and the infinite gcTime sets no clean-up
  // timer.
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  const WordRoute = () => (
    <QueryClientProvider client={client}>
      <UserDatabaseContext value={userDatabase}>
        <WordDetailScreen />
      </UserDatabaseContext>
    </QueryClientProvider>
  );
  // Only the word route is wrapped, as it runs queries and shows the flashcard panel.
  return renderRouter({ dictionary: DictionaryScreen, 'word/[word]': WordRoute }, { initialUrl });
}

beforeEach(async () => {
  await appI18n.changeLanguage('en');
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  jest.spyOn(logger, 'debug').mockImplementation(() => undefined);
  // One phonetic is stored with slashes and one without, so both forms are covered.
  shipPersianDictionary([
    { word: 'run', fa: 'دویدن', pos: 'verb', phonetic: '/rʌn/' },
    { word: 'runner', fa: 'دونده', phonetic: 'ˈrʌnə' },
  ]);
  // Only "run" has an English entry. Its second example line can reach the page only through the
  // examples query, because pickWordContent takes just the first line of the field.
  installEnglishDictionary([{ word: 'run', definition: 'move fast', example: 'I run home.\nRun to me!' }]);
});

afterEach(async () => {
  // Cleared here as well, so a test that stops halfway does not leave its error to the next one.
  shipped.error = null;
  await act(closeDictionaryDatabases);
});

afterAll(forgetFiles);

test('typing quickly searches once, and a tap opens the word', async () => {
  // The spy still calls the real search, so the list fills from the rows set up above.
  const search = jest.spyOn(suggestions, 'searchDictionarySuggestions');
  const app = open('/dictionary');
  await settle();
  const field = screen.getByPlaceholderText('Search dictionary...');
  fireEvent.changeText(field, 'xyz');
  await settle(300);
  expect(screen.getByText('No dictionary matches found.')).toBeTruthy();
  // Forgets the search for "xyz", so that only what is typed next is counted.
  search.mockClear();
  // No time passes between the three changes, so the debounce lets only the last one through; its
  // leading space is gone by the time of the search.
  for (const text of ['r', 'ru', ' run']) fireEvent.changeText(field, text);
  await settle(300);
  // 24 is the default limit of useDictionarySearch and has to change along with it.
  expect(search.mock.calls).toEqual([['run', { limit: 24 }]]);

  // A string matches the whole text, so the row of "runner" is not hit.
  fireEvent.press(screen.getByText('run'));
  await settle();
  expect(app.getPathname()).toBe('/word/run');
  expect(app.getSearchParams()).toMatchObject({ translationFa: 'دویدن', definition: 'move fast' });
  expect(screen.getByText('move fast')).toBeTruthy();
  expect(screen.getByText('/rʌn/')).toBeTruthy();
  // The order counts: the entry's first line leads, and the sentences from the query follow.
  expect(screen.getAllByText(/^(I run|Run to)/).map((line) => line.props.children)).toEqual([
    'I run home.',
    'Run to me!',
  ]);
});

test('the word screen has the dictionary prepared, and offers another try when that fails', async () => {
  // Set before the screen opens, because opening it is what starts the preparation.
  shipped.error = new Error('No space left on device');
  open('/word/runner');
  await settle();
  // The title comes from the route and so is there although the dictionary failed.
  expect(screen.getByText('runner')).toBeTruthy();
  // Has to come before the press, or the second try would meet the same error.
  shipped.error = null;
  fireEvent.press(screen.getByText('Try again'));
  await settle();
  expect(screen.getByText('دونده')).toBeTruthy();
});

test('a card gets the sounds as the dictionary has them, without the slashes of the page', async () => {
  // Replaced by a resolved promise: the test reads what would be uploaded, and nothing is sent.
  const upload = jest.spyOn(cardUploads, 'uploadCard').mockResolvedValue();
  open('/word/runner');
  await settle();
  // Stored as "ˈrʌnə"; the page adds the slashes, and the card checked below must not have them.
  expect(screen.getByText('/ˈrʌnə/')).toBeTruthy();
  fireEvent.press(screen.getByText(en.word_detail.add_to_leitner));
  await settle();
  expect(upload.mock.lastCall?.[0].request).toMatchObject({ word: 'runner', phonetic: 'ˈrʌnə' });
});

test('a word that no dictionary knows shows what its opener knew', async () => {
  // The plus sign in the query string stands for a space, so the example arrives as "An xyz."
  open('/word/xyz?example=An+xyz.&pos=noun');
  await settle();
  expect(screen.getByText('No translation found.')).toBeTruthy();
  expect(screen.getByText('An xyz.')).toBeTruthy();
  // With an empty definition the whole card is left out, heading included, unlike the Persian card
  // above.
  expect(screen.queryByText('English definition')).toBeNull();
});
