// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Slot } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { Text } from 'react-native';
import { Uniwind } from 'uniwind';
import { initActiveWordsSchema } from '@/active-words/data/activeWordsTable';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { useUserDatabase } from '@/core/userDatabase';
import { initSmartGrammarSchema } from '@/grammar/data/smartGrammarTable';
import appI18n from '@/shell/i18n/appI18n';
import { useAppStore } from '@/shell/preferences/appStore';
import { TabLayout } from './TabLayout';

// Its decision is played by the tests themselves.
jest.mock('@/core/session/useSessionCheck', () => ({ useSessionCheck: () => undefined }));
// It asks a server.
jest.mock('@/shell/config/GlobalConfigModals', () => ({ GlobalConfigModals: () => null }));
// The schema steps are replaced so that a test can let one fail and see whether a later one still
// ran.
jest.mock('@/grammar/data/smartGrammarTable', () => ({ initSmartGrammarSchema: jest.fn() }));
// Replaces the initialiser and keeps the rest of the module real for the code that uses it.
jest.mock('@/core/sync/fetchedOnce', () => ({
  ...jest.requireActual('@/core/sync/fetchedOnce'),
  initFetchedOnce: jest.fn(),
}));
jest.mock('@/active-words/data/activeWordsTable', () => ({ initActiveWordsSchema: jest.fn() }));

/**
 * Asks for the database as a real screen does, and shows a translated word by which a change of
 * language can be seen.
 */
function Home() {
  useUserDatabase();
  const { t } = useTranslation();
  return <Text testID="home">{t('navigation.home')}</Text>;
}

/**
 * Fails while rendering, because that is what an error boundary catches. An error in an event
 * handler would pass it by.
 */
function About(): never {
  throw new Error('broken');
}

/**
 * Moves the clock on by 50 ms and lets promises run in between. It needs Jest's fake timers to be
 * in place.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(50));
const { requestBootstrapRetry, completeBootstrap, failBootstrap } = useAuthStore.getState();
/**
 * The component under test is itself the root layout, so a start passes through its whole sequence
 * of waiting and mounting.
 */
const start = () =>
  void renderRouter({ _layout: TabLayout, '(tabs)/_layout': () => <Slot />, '(tabs)/index': Home, about: About });
/**
 * Plays the part of the session check that is mocked away. Without it the layout would go on
 * holding the app back.
 */
async function decideSession() {
  await act(async () => completeBootstrap());
  await settle();
}

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined); // the root stack names routes that are not mounted here
  // The auth store outlives a test, so a retry puts it back to undecided.
  requestBootstrapRetry();
  useAppStore.setState({ language: 'en', theme: 'dark' });
});

it('holds the app back until the session check has decided, and starts the check again on request', async () => {
  start();
  await settle();
  expect(screen.queryByTestId('home')).toBeNull();

  act(() => failBootstrap(new Error('no network')));
  // The retry in beforeEach has already moved this counter, so it is compared with its present
  // value and not with a fixed number.
  const checksBefore = useAuthStore.getState().retryBootstrapNonce;
  expect(screen.getByText(/couldn't verify your session/)).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(useAuthStore.getState().retryBootstrapNonce).toBe(checksBefore + 1);
  // The message goes as soon as the retry is asked for, while the app itself still waits for the
  // decision below.
  expect(screen.queryByText(/couldn't verify your session/)).toBeNull();

  await decideSession();
  expect(screen.getByTestId('home')).toBeOnTheScreen();
});

it('puts language and theme into effect at start and at once when they change', async () => {
  const setTheme = jest.spyOn(Uniwind, 'setTheme');
  // The translations start in Persian while the store says English, so reading Home proves that
  // the start applied the stored language.
  await appI18n.changeLanguage('fa');
  start();
  await decideSession();
  expect(screen.getByTestId('home')).toHaveTextContent('Home');
  expect(setTheme).toHaveBeenLastCalledWith('dark');

  act(() => useAppStore.setState({ language: 'fa', theme: 'light' }));
  await settle();
  expect(screen.getByTestId('home')).toHaveTextContent('خانه');
  expect(setTheme).toHaveBeenLastCalledWith('light');
});

it('says that the database failed, and opens the app once a new try succeeds', async () => {
  const log = jest.spyOn(logger, 'error').mockImplementation(() => undefined);
  const failure = new Error('disk full');
  // Earlier tests have run this step too, and without clearing their calls the check that it was
  // not reached would fail.
  const laterStep = jest.mocked(initActiveWordsSchema).mockClear();
  // Fails once, so the first opening breaks off and the retry gets through with the same mock.
  jest.mocked(initSmartGrammarSchema).mockRejectedValueOnce(failure);
  start();
  await decideSession();
  expect(screen.queryByTestId('home')).toBeNull();
  // The failed step comes earlier in the sequence, and an error there must keep the later ones
  // from running.
  expect(laterStep).not.toHaveBeenCalled();
  expect(log.mock.calls).toEqual([
    ['SQLite', 'schema init failed', failure, { source: 'sqlite', operation: 'onInit' }],
  ]);

  // The capital A tells this button from that of the failed session check, which reads Try again.
  await act(async () => void fireEvent.press(screen.getByRole('button', { name: 'Try Again' })));
  await settle();
  expect(laterStep).toHaveBeenCalled();
  expect(screen.getByTestId('home')).toBeOnTheScreen();
});

it('leads from a failed screen back home', async () => {
  // React reports errors that a boundary has caught on the console as well, which would clutter
  // the output here.
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  start();
  await decideSession();
  await act(async () => router.push('/about'));
  expect(screen.queryByRole('button', { name: 'Go Back' })).toBeNull();
  await act(async () => void fireEvent.press(screen.getByRole('button', { name: 'Go Home' })));
  await settle();
  expect(screen.getByTestId('home')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Go Home' })).toBeNull();
  expect(router.canDismiss()).toBe(false); // the tabs are there once
});
