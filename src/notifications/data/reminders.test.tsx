/*
 * Runs the local reminders, the push registration and the daily scene choice against fakes of the
 * phone, with only the HTTP call and the router mocked. Tests set the state of the phone and the
 * stores, mount a hook or call a function, and then read what was scheduled, pushed or sent. Most
 * effects finish in promises that nobody hands out, hence the many waitFor calls. The query client
 * and the database are shared by all tests, while session, permission, schedule and recorded calls
 * start afresh before each.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, render, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { getGetApiV1HomeFeedQueryKey } from '@/api/feeds';
import { analytics } from '@/core/analytics/analytics';
import { customInstance, HttpError } from '@/core/http/customInstance';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { UserDatabaseContext } from '@/core/userDatabase';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { openDb } from '@/platform/database';
import type { Db } from '@/platform/databaseTypes';
import { alerts } from '@/platform/fakes/alert';
import { setAppState } from '@/platform/fakes/appState';
import { keyValueFailure } from '@/platform/fakes/keyValueStore';
import { notificationCentre, tapNotification } from '@/platform/fakes/localNotifications';
import { pushService } from '@/platform/fakes/pushMessages';
import appI18n from '@/shell/i18n/appI18n';
import { useAppStore } from '@/shell/preferences/appStore';
import { writeWidgetSnapshot } from '@/widget/data/widgetStore';
import { tehranDayIso } from '@/widget/model/tehranDay';
import { flushPendingNotifPrefsSync, syncDailyScenePref } from './notificationPrefs';
import { ensureNotificationPermissions } from './permission';
import { unregisterFcmOnLogout, useFcmRegistration } from './pushRegistration';
import { cancelAllSmartNotifications, rescheduleSmartDailyNotification } from './reminders';
import { useSmartNotification } from './useSmartNotification';

/**
 * Jest hoists jest.mock above this line and lets its factory use outer variables only if their
 * names start with "mock". The object is read when useRouter is called, by which time it exists.
 */
const mockRouter = { push: jest.fn() };
jest.mock('expo-router', () => ({ useRouter: () => mockRouter }));
// The rest of the module stays real, HttpError included. Each request succeeds with an empty
// object unless a test queues another answer.
jest.mock('@/core/http/customInstance', () => ({
  ...jest.requireActual('@/core/http/customInstance'),
  customInstance: jest.fn(async () => ({})),
}));

const request = jest.mocked(customInstance);
const sent = () => request.mock.calls.map(([{ method, url, data }]) => [method, url, data]);
/**
 * With an infinite gcTime, feed data that no component observes is not dropped, and no collection
 * timer is left running after the tests.
 */
const queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
let db: Db;

beforeAll(async () => {
  await appI18n.changeLanguage('en');
  jest.spyOn(logger, 'warn').mockImplementation();
  db = await openDb('reminders.db', () => undefined);
  await initLeitnerSchema(db);
});
beforeEach(() => {
  // Leaves everything ready but the learner: useFcmRegistration waits for hydration, bootstrap and
  // a session, so signIn is the one step that sets it going.
  useAppStore.setState({ hasHydrated: true });
  useAuthStore.getState().completeBootstrap();
  useAuthStore.getState().clearSession();
  notificationCentre.permission = { status: 'granted', canAskAgain: true };
  notificationCentre.scheduled.clear();
  request.mockClear();
  mockRouter.push.mockClear();
  alerts.length = 0;
});

const reschedule = () =>
  rescheduleSmartDailyNotification({ db, queryClient, isAuthenticated: true, isDailyReminderEnabled: true });
const signIn = () => useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'u1' } });
const daily = () => notificationCentre.scheduled.get('noka-daily-reminder');

describe('the reminders', () => {
  it('invite, name a film, or count the cards, and warn of a streak that ends', async () => {
    await reschedule();
    expect(daily()).toMatchObject({ title: 'Nok misses you 🐾', when: { hour: 21, minute: 0 } });
    // Without a stored snapshot there is no streak to warn of, so the daily reminder stands alone.
    expect(notificationCentre.scheduled.size).toBe(1);

    // The series comes first and the last movie has no count; the reminder is expected to name the
    // movie with 12 idioms. Titles come as plain strings or by language.
    const items = [
      { id: 's1', kind: 'series', title: 'A', idiom_count: 4 },
      { id: 'm1', kind: 'movie', title: { en: 'The Cake' }, idiom_count: 12 },
      { id: 'm2', kind: 'movie', title: 'B' },
    ];
    queryClient.setQueryData(getGetApiV1HomeFeedQueryKey(), { sections: [{ items }] } as never);
    await writeWidgetSnapshot({
      v: 2,
      userId: 'u1',
      asOfMs: 0,
      streak: 7,
      freezes: 3,
      localDoneDay: null,
      lastActiveDate: tehranDayIso(Date.now()),
      aliveUntil: null,
      hasChallenge: true,
      target: null,
      clockOffsetMs: 0,
      writtenAt: 0,
    });
    await reschedule();
    expect(daily()).toMatchObject({
      body: 'Watch The Cake, it has 12 idioms waiting for you!',
      data: { videoId: 'm1', kind: 'movie' },
    });
    expect(notificationCentre.scheduled.get('noka-streak-risk')?.title).toBe('🔥 Your 7-day streak is about to break!');

    // A single card is enough to displace the film, though the feed is still cached. One card also
    // checks the singular wording.
    await db.runAsync("INSERT INTO leitner_words (id, word) VALUES ('c1', 'cake')", []);
    await reschedule();
    expect(daily()?.body).toMatch(/^1 word is waiting/);

    // The phone draws them in a font of its own.
    await appI18n.changeLanguage('fa');
    await reschedule();
    expect(daily()?.body).toMatch(/^۱ تا کلمه/);
    expect(notificationCentre.scheduled.get('noka-streak-risk')?.title).toContain('۷');
    // The i18n instance is shared, so later tests would otherwise run in Persian.
    await appI18n.changeLanguage('en');
  });

  it('stay away when they are called off while they are being planned', async () => {
    // Deliberately not awaited: the cancellation has to overtake a plan that is still under way.
    const planning = reschedule();
    await cancelAllSmartNotifications();
    expect(notificationCentre.scheduled.size).toBe(0);
    // The cancellation holds for the plan begun before it, not for later ones: a new call
    // schedules again, even alongside the old one.
    await Promise.all([planning, reschedule()]);
    expect(daily()).toBeDefined();
  });

  it('stay as they are without leave to notify', async () => {
    await reschedule();
    notificationCentre.permission = { status: 'denied', canAskAgain: false };
    await reschedule();
    // Losing the permission stops the new planning but does not remove what the first call
    // scheduled.
    expect(daily()).toBeDefined();
  });

  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={queryClient}>
      <UserDatabaseContext value={db}>{children}</UserDatabaseContext>
    </QueryClientProvider>
  );

  it('open the film that they name, for a learner who is signed in', async () => {
    notificationCentre.scheduled.set('noka-daily-reminder', { data: { videoId: 'm1', kind: 'movie' } } as never);
    notificationCentre.scheduled.set('noka-streak-risk', {} as never);
    const { unmount } = renderHook(useSmartNotification, { wrapper });
    // The listener is attached asynchronously, and a tap before that would reach nobody.
    await waitFor(() => expect(notificationCentre.opened.size).toBe(1));
    tapNotification('noka-daily-reminder');
    expect(mockRouter.push).not.toHaveBeenCalled();
    act(signIn);
    tapNotification('noka-streak-risk');
    tapNotification('noka-daily-reminder');
    // The whole list of calls is compared, so it also proves that the streak warning, which
    // carries no data, leads nowhere.
    expect(mockRouter.push.mock.calls).toEqual([
      [{ pathname: '/media/[kind]/[id]', params: { kind: 'movie', id: 'm1' } }],
    ]);
    unmount();
    expect(notificationCentre.opened.size).toBe(0);
  });

  it('are offered once to a learner whom nobody has asked, and the system waits for that', async () => {
    // With canAskAgain true and the prompt not yet seen, getNotificationPermissionStatus turns
    // this "denied" into "undetermined".
    notificationCentre.permission = { status: 'denied', canAskAgain: true }; // what Android says from the start
    useAppStore.setState({ isDailyReminderEnabled: true, hasSeenNotificationPermissionPrompt: false });
    useAuthStore.getState().setHasBootstrapped(true);
    signIn();
    // Both hooks run together because both depend on the same permission, and neither may bring up
    // the system's question by itself.
    const useBoth = () => [useSmartNotification(), useFcmRegistration()];
    const { unmount } = renderHook(useBoth, { wrapper });
    await waitFor(() => expect(alerts).toHaveLength(1));
    await reschedule();
    // While the app's own offer is open, the system has not been asked, no token is followed, and
    // even an explicit reschedule plans nothing.
    expect([notificationCentre.questions, pushService.refreshed.size, daily()]).toEqual([0, 0, undefined]);

    await act(async () => {
      alerts[0]?.buttons?.[1]?.onPress?.();
      // Joins a question already in progress, since calls share one promise while it is pending.
      // Coming back to the foreground then makes the registration look at the permission again.
      await ensureNotificationPermissions();
      setAppState('active');
    });
    await waitFor(() => expect([daily(), pushService.refreshed.size]).toEqual([expect.anything(), 1]));
    expect([notificationCentre.questions, alerts.length]).toEqual([1, 1]);
    unmount();
  });

  it('are planned anew when the app is left, but not once they are switched off', async () => {
    signIn();
    // The switched-off round goes first, while the schedule is still empty, so a reminder found
    // there could only have been planned by that round.
    for (const isDailyReminderEnabled of [false, true]) {
      useAppStore.setState({ hasSeenNotificationPermissionPrompt: true, isDailyReminderEnabled });
      const { unmount } = renderHook(useSmartNotification, { wrapper });
      setAppState('background');
      // Lets the pending promises settle; there is no visible change to wait for when nothing is
      // planned.
      await act(() => new Promise(setImmediate));
      expect(notificationCentre.scheduled.has('noka-daily-reminder')).toBe(isDailyReminderEnabled);
      unmount();
      setAppState('active');
    }
  });
});

describe('push messages', () => {
  const Registered = () => {
    useFcmRegistration();
    return null;
  };

  it('register the device, follow its token, and do what an opened one asks for', async () => {
    const capture = jest.spyOn(analytics, 'capture').mockImplementation();
    // The upper-case hex digit checks that the UUID test ignores case.
    const qid = '0B0E1F6A-1111-4222-8333-444455556666';
    signIn();
    // This qid is not a UUID: analytics still counts it as has_qid, but it is never reported to
    // the backend, so only one POST appears below.
    pushService.launchingMessage = { screen: 'home', type: 'streak', qid: 'no uuid' };
    const { unmount } = render(<Registered />);
    await waitFor(() => expect(pushService.refreshed.size).toBe(1));
    for (const tell of pushService.refreshed) tell('token-2');
    act(() => {
      for (const tell of pushService.opened) tell({ screen: 'explore', qid });
    });
    await waitFor(() => expect(mockRouter.push.mock.calls).toEqual([['/(tabs)'], ['/explore']]));
    // token-2 is announced before the second message is opened, yet its PUT comes last: it goes
    // through the inOrder queue, which the report of an opened message bypasses.
    expect(sent()).toEqual([
      ['PUT', '/api/v1/me/fcm-token', expect.objectContaining({ token: 'token-1' })],
      ['POST', '/api/v1/me/notifications/opened', { qid }],
      ['PUT', '/api/v1/me/fcm-token', expect.objectContaining({ token: 'token-2' })],
    ]);
    // A message without a type is recorded as "unknown", and a missing groupPushId leaves its
    // property out altogether.
    expect(capture.mock.calls).toEqual([
      ['push_opened', { template_key: 'streak', has_qid: true, cold_start: true }],
      ['push_opened', { template_key: 'unknown', has_qid: true, cold_start: false }],
    ]);
    unmount();
    expect([pushService.refreshed.size, pushService.opened.size]).toEqual([0, 0]);
  });

  it('come again for a learner who is back before the backend has heard that they left', async () => {
    let hear = (_: unknown) => {};
    // Holds the DELETE open until hear is called. Registration shares its queue, so the PUT has to
    // wait behind it; sent the other way round, the DELETE would wipe the new token.
    request.mockImplementationOnce(() => new Promise((resolve) => (hear = resolve)) as never);
    const leaving = unregisterFcmOnLogout({ Authorization: 'Bearer of the last session' });
    signIn();
    const { unmount } = render(<Registered />);
    // Real time, enough for the registration to get as far as the queue, so that a PUT which did
    // not wait would show up in the next check.
    await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
    expect(sent()).toEqual([['DELETE', '/api/v1/me/fcm-token', undefined]]);
    hear({});
    await leaving;
    await waitFor(() => expect(sent().at(-1)?.[0]).toBe('PUT'));
    unmount();
  });

  it('lead a learner nowhere who signs in after the app was started by one', async () => {
    pushService.launchingMessage = { screen: 'home' };
    const { unmount } = render(<Registered />);
    // The first render was signed out with the bootstrap ready, which already marked the launch as
    // over; signing in afterwards must not revive its message.
    act(signIn);
    // The followed token shows that the hook is at work, so the missing push is not merely a
    // matter of checking too early.
    await waitFor(() => expect(pushService.refreshed.size).toBe(1));
    expect(mockRouter.push).not.toHaveBeenCalled();
    unmount();
  });
});

describe('the choice about the daily scene', () => {
  const failOnce = () => request.mockRejectedValueOnce(new HttpError('Network Error', 'ERR_NETWORK'));
  const choices = () => sent().map(([, , data]) => data);
  // Without a learner, syncDailyScenePref only stores the choice and returns before any upload.
  beforeEach(signIn);

  it('is tried three times, and then kept for later', async () => {
    jest.useFakeTimers();
    for (let time = 0; time < 3; time += 1) failOnce();
    const sync = syncDailyScenePref(false);
    // The first attempt is immediate, the others follow after 2,000 and another 5,000 ms, so 7,000
    // ms covers all three.
    await jest.advanceTimersByTimeAsync(7_000);
    await sync;
    jest.useRealTimers();
    expect(choices()).toHaveLength(3);
    expect(await flushPendingNotifPrefsSync()).toBe(true);
    expect(await flushPendingNotifPrefsSync()).toBe(true);
    // Three failures and the first flush make four requests; the second flush finds the list empty
    // and sends nothing.
    expect(choices()).toEqual(Array(4).fill({ daily_scene: false }));
  });

  it.each([null, new Error('disk full')])('gives way to a newer one, also where the device says %p', async (error) => {
    jest.useFakeTimers();
    failOnce();
    const older = syncDailyScenePref(false);
    await jest.advanceTimersByTimeAsync(100);
    // The opt-in fails as well, but it is tried only once and then dropped from the list. The
    // older call wakes after its delays and finds nothing left to send, so two requests remain the
    // total.
    failOnce();
    // In the second case writes to the device fail while the newer choice replaces the older, and
    // the outcome must be the same: the old opt-out must not come back from storage.
    Object.assign(keyValueFailure, { error, onlyWrites: true });
    await syncDailyScenePref(true);
    keyValueFailure.error = null;
    await jest.advanceTimersByTimeAsync(7_000);
    await older;
    jest.useRealTimers();
    expect(choices()).toEqual([{ daily_scene: false }, { daily_scene: true }]);
    expect(await flushPendingNotifPrefsSync()).toBe(true);
    expect(choices()).toHaveLength(2);
  });

  it('is told after the last one, however long that takes', async () => {
    jest.useFakeTimers();
    let answer = () => {};
    request.mockReturnValueOnce(new Promise((resolve) => (answer = () => resolve({}))) as never);
    // Not awaited: once answered, this call sleeps on the fake clock, which is not advanced again.
    // The opt-in has no such delays, so it can be awaited below.
    void syncDailyScenePref(false);
    await jest.advanceTimersByTimeAsync(100);
    const newer = syncDailyScenePref(true);
    await jest.advanceTimersByTimeAsync(100);
    // The newer choice is held back while the first request is open; if both were under way, the
    // backend might apply the older one last.
    expect(choices()).toEqual([{ daily_scene: false }]);
    answer();
    await newer;
    jest.useRealTimers();
    expect(choices()).toEqual([{ daily_scene: false }, { daily_scene: true }]);
  });
});
