import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import type { XpLedgerItem, XpLedgerPage } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { useNokLevel } from '@/mascot/data/useNokLevel';
import { setAppState } from '@/platform/fakes/appState';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { startHttpServer, type TestServer } from '@tests/httpServer';
import { PathXpHistoryScreen } from './PathXpHistoryScreen';

jest.mock('expo-router', () => ({
  useRouter: () => ({ canGoBack: () => true, back: jest.fn() }),
  useIsFocused: () => true,
}));
// An empty object, as the server's address is known only once it has started; beforeAll writes it
// in before the screen is rendered.
jest.mock('@/core/buildSettings', () => ({}));
// Without a layout the list would always be at its end.
let mockList: { data: { title?: string }[]; ListHeaderComponent: ReactElement; onEndReached: () => void };
// Jest lifts this call above the imports, and lets the factory use an outer variable only if its
// name begins with "mock".
jest.mock('@shopify/flash-list', () => ({
  FlashList: (props: typeof mockList) => {
    mockList = props;
    return props.ListHeaderComponent;
  },
}));

const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const PAGE = 20;
const TOTAL = 5 * PAGE;
let server: TestServer;

/** So many points a day, five entries each. */
const entries = Array.from({ length: TOTAL }, (_, index): XpLedgerItem => {
  // Noon keeps each entry well inside its local day. Indexes 0 to 4 fall on today, 5 to 9 on
  // yesterday, and 99 lies 19 days back.
  const time = new Date();
  time.setHours(12, 0, 0, 0);
  time.setDate(time.getDate() - Math.floor(index / 5));
  return { id: String(index), amount: 10, reason: 'streak_bonus', sourceId: '', createdAt: time.toISOString() };
});

/**
 * Pages count from 1: page 2 holds the entries 20 to 39, and the last of the five ends at 99.
 */
function ledger(path: string): { data: XpLedgerPage } {
  const page = Number(new URLSearchParams(path.split('?')[1]).get('page'));
  const items = entries.slice((page - 1) * PAGE, page * PAGE);
  return { data: { xpTotal: 1000, items, page, limit: PAGE, totalCount: TOTAL, totalPages: TOTAL / PAGE } };
}

beforeAll(async () => {
  server = await startHttpServer();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = server.url;
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
  useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: 'u' } });
});
afterAll(() => server.stop());
// The test ends on fake timers, which must not outlive it.
afterEach(() => jest.useRealTimers());

test('the history loads as far as the learner scrolls', async () => {
  // Retries are off in the client below, so this one answer is enough to bring up the error.
  server.answer = () => ({ status: 503 });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider
        client={new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } })}
      >
        <PathXpHistoryScreen />
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
  expect(await screen.findByText(en.path.errors.unknown)).toBeTruthy();

  // Forgets the failed requests, so that pages() counts from the reload on.
  server.received.length = 0;
  server.answer = ({ path }) => ({ body: ledger(path) });
  await act(async () => void fireEvent.press(screen.getByRole('button', { name: en.path.day.reload })));
  expect(await screen.findByText('1000')).toBeTruthy();
  const pages = () => server.received.map(({ path }) => /page=(\d+)/.exec(path)?.[1]);
  // A real pause, in which a second page asked for without scrolling would show up.
  await act(() => new Promise((resolve) => setTimeout(resolve, 200)));
  expect(pages()).toEqual(['1']);
  act(() => mockList.onEndReached());
  await waitFor(() => expect(pages()).toEqual(['1', '2']));
  expect(useNokLevel.getState().xp).toBe(1000);

  // The screen stays open overnight.
  const days = () => mockList.data.flatMap(({ title }) => title ?? []).slice(0, 2);
  const { today, yesterday } = en.path.xpHistory;
  expect(days()).toEqual([today, yesterday]);
  // Moves the clock on by 24 hours. Coming back to the foreground must then rename the newest day
  // without a new render from the test.
  jest.useFakeTimers({ now: Date.now() + 86_400_000 });
  act(() => setAppState('active'));
  expect(days()[0]).toBe(yesterday);
});
