/*
 * Renders the prompt host with a mocked backend, router and bubble service, then checks what
 * reaches the screen, the backend, analytics and the router. `home` sets what the backend answers
 * and mounts the host with a fresh query cache; `arrive` then passes the time until Nok stands
 * there with his message. Stores and mock flags live outside the tests, so they are reset before
 * each one.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { setAnalyticsClient } from '@/core/analytics/analytics';
import { useAuthStore } from '@/core/session/authStore';
import { customInstance } from '@/core/http/customInstance';
import { pickBubblePrompt, useBubblePromptStore } from '../data/bubblePrompt';
import { setAppState } from '@/platform/fakes/appState';
import '@/shell/i18n/appI18n';
import { NokPromptHost, usePromptRun } from './NokPromptHost';

jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));
jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('expo-router/react-navigation', () => ({ NavigationContext: require('react').createContext(undefined) }));
jest.mock('@/bubble/data/bubbleService', () => ({
  // A getter reads the flag at each access, so a test can switch it. A plain property would be
  // worked out while the imports run, before the variable below has its value.
  get isBubbleAvailable() {
    return mockHasBubble;
  },
  isBubbleRunning: () => mockRuns,
}));
let mockHasBubble = true;
let mockRuns = false;
jest.useFakeTimers();

const send = jest.mocked(customInstance);
const events: string[] = [];
setAnalyticsClient({ capture: (event: string) => events.push(event) } as never);
const PROMPT = {
  id: 'p/1',
  key: 'spoon',
  placement: 'home',
  message: 'کافه باز است!',
  buttonLabel: 'برویم',
  target: { kind: 'video', id: 'v1' },
};

beforeEach(() => {
  events.length = 0;
  mockHasBubble = true;
  mockRuns = false;
  send.mockReset();
  jest.mocked(router.push).mockReset();
  useAuthStore.setState({ isAuthenticated: true });
  // This store outlives an unmounted host; left at true, it would keep prompts away in the tests
  // that follow.
  usePromptRun.setState({ hasShown: false });
  useBubblePromptStore.setState({ impressions: 0, lastShownAt: null, done: false, hasHydrated: true });
});

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** Lets a prompt come up and Nok arrive with it; each step follows from the one before. */
const arrive = async () => {
  for (const ms of [2000, 350, 520]) await pass(ms);
};

/** The home screen's host, with what the backend answers. */
async function home(prompt: unknown) {
  // The same answer goes to whatever is sent, the reports of events included; the host makes no
  // use of what those return.
  send.mockImplementation((async () => ({ data: prompt })) as never);
  const host = (
    <QueryClientProvider client={new QueryClient()}>
      <NokPromptHost placement="home" />
    </QueryClientProvider>
  );
  const view = render(host);
  await pass(0);
  return { ...view, again: () => view.rerender(host) };
}
const sent = () => send.mock.calls.map(([{ method, url, data }]) => [method, url, data].filter(Boolean).join(' '));
/**
 * Leaves out the request that fetches the prompt, so what remains are the reported events.
 */
const reported = () => sent().filter((request) => request.startsWith('POST'));

it("brings the backend's prompt after a moment, once a run, and follows it", async () => {
  await home(PROMPT);
  await pass(1500);
  // Leaving the app starts the wait again: the 1500 ms before it do not count, and 1999 ms after
  // the return there is still nothing.
  act(() => setAppState('background'));
  act(() => setAppState('active'));
  await pass(1999);
  expect(screen.toJSON()).toBeNull();
  await arrive();
  fireEvent.press(screen.getByText('برویم'));
  await pass(0);
  // The first call fetched the prompt. The slash in the id `p/1` has to be escaped as `%2F`, or it
  // would split the path.
  expect(send.mock.calls.slice(1).map(([{ url, data }]) => [url, data])).toEqual([
    ['/api/v1/nok-prompts/p%2F1/events', { type: 'shown' }],
    ['/api/v1/nok-prompts/p%2F1/events', { type: 'clicked' }],
  ]);
  // The peek also closes after its button is pressed, yet no dismissal may follow the click.
  expect(events).toEqual(['nok_prompt_shown', 'nok_prompt_clicked']);
  expect(router.push).toHaveBeenCalledWith({ pathname: '/media/[kind]/[id]', params: { kind: 'movie', id: 'v1' } });

  screen.unmount();
  send.mockClear();
  // Neither the new id nor the empty cache matters: one prompt has been shown in this run, so the
  // host does not even ask.
  await home({ ...PROMPT, id: 'p2' });
  await pass(10_000);
  expect(screen.toJSON()).toBeNull();
  expect(send).not.toHaveBeenCalled();
});

it('tells when a prompt is closed unanswered', async () => {
  await home({ ...PROMPT, target: { kind: 'path', id: null } });
  await arrive();
  fireEvent.press(screen.getByRole('button', { name: 'بستن' }));
  expect(events).toEqual(['nok_prompt_shown', 'nok_prompt_dismissed']);
  expect(reported()).toHaveLength(2);
  expect(router.push).not.toHaveBeenCalled();
});

it('invites to the floating bubble only where the backend has no prompt', async () => {
  // A series without an id leads nowhere, so the prompt is dropped, and the invitation does not
  // take its place.
  await home({ ...PROMPT, target: { kind: 'series', id: null } });
  await pass(5000);
  expect(screen.toJSON()).toBeNull();
  screen.unmount();

  await home(null);
  await arrive();
  fireEvent.press(screen.getByRole('button', { name: 'بستن' }));
  // Closing the invitation counts as an answer, which ends it for good; the backend hears nothing
  // of it.
  expect(useBubblePromptStore.getState()).toMatchObject({ impressions: 1, done: true });
  expect(reported()).toEqual([]);
});

it("invites nobody to a floating bubble that the phone lacks, yet follows the backend's prompt there", async () => {
  mockHasBubble = false;
  await home(null);
  await pass(5000);
  expect(screen.toJSON()).toBeNull();
  screen.unmount();

  // Availability of the bubble matters for the app's own invitation, not for a backend prompt that
  // leads to the bubble's page.
  await home({ ...PROMPT, target: { kind: 'bubble', id: null } });
  await arrive();
  fireEvent.press(screen.getByRole('button', { name: PROMPT.buttonLabel }));
  expect(router.push).toHaveBeenCalledWith('/bubble');
});

it('makes the invitation at most three times, days apart, and never to who has answered or uses it', () => {
  const day = 86_400_000;
  const texts = { message: 'a', buttonLabel: 'b' };
  // Now is fixed at day 10, so `lastShownAt` alone sets the time gone by.
  const isMade = (impressions: number, lastShownAt: number | null, done = false) =>
    pickBubblePrompt({ impressions, lastShownAt, done }, texts, 10 * day) !== null;
  expect(isMade(0, null)).toBe(true);
  // Day 7 and one hour is 2 days and 23 hours ago, too soon; exactly 3 days, as in the next line,
  // is enough.
  expect(isMade(1, 7 * day + 3_600_000)).toBe(false);
  expect(isMade(2, 7 * day)).toBe(true);
  expect(isMade(3, 0)).toBe(false);
  expect(isMade(1, 0, true)).toBe(false);
  mockRuns = true;
  expect(isMade(0, null)).toBe(false);
});

it('takes the prompt of a learner who has left from the screen', async () => {
  useAuthStore.getState().setSession({ session: { id: 's', token: 's' }, user: { id: 'omid' } });
  await home(PROMPT);
  await arrive();
  expect(screen.getByText('برویم')).toBeOnTheScreen();
  // No time passes after this, so the peek has to go at once, without ducking out first.
  await act(async () => useAuthStore.getState().clearSession());
  expect(screen.toJSON()).toBeNull();
});
