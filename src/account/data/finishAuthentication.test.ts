/*
 * Checks what `finishAuthentication` leaves behind once somebody has signed in or up: the next
 * screen, the session in the store, the events sent and the end of a waiting first run. The stores
 * are the app's own and outlive a test, so each test sets the state it depends on, and the names
 * of captured events gather in `events`.
 */
import { analytics, setAnalyticsClient } from '@/core/analytics/analytics';
import { useAuthStore } from '@/core/session/authStore';
import { usePathPrefsStore } from '@/path/data/pathPrefsStore';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { useAppStore } from '@/shell/preferences/appStore';
import { registerMountedApp } from '@tests/mountedApp';
import { finishAuthentication } from './finishAuthentication';

const session = (cefrLevel?: string) => ({ session: { id: 's1', token: 't1' }, user: { id: 'mina', cefrLevel } });
const events: string[] = [];

// Session, waiting sign-up and events would otherwise carry over from one case to the next.
beforeEach(() => {
  events.length = 0;
  setAnalyticsClient({ ...analytics, identify: () => undefined, capture: (event) => void events.push(event) });
  useAuthStore.getState().clearSession();
  useOnboardingStore.getState().clearAwaitingSignup();
});

beforeAll(() => registerMountedApp());

// A new account with the path switched on goes to its onboarding unless it has both a level and a
// completed onboarding: the second and third rows have one of them, the fourth has both. A setting
// that is still undefined counts as off.
it.each([
  { isNewAccount: true, isPathOn: true, next: '/path-onboarding' },
  { isNewAccount: true, isPathOn: true, cefrLevel: 'B1', next: '/path-onboarding' },
  { isNewAccount: true, isPathOn: true, hasCompleted: true, next: '/path-onboarding' },
  { isNewAccount: true, isPathOn: true, cefrLevel: 'B1', hasCompleted: true, next: '/(tabs)' },
  { isNewAccount: true, isPathOn: undefined, next: '/(tabs)' },
  { isNewAccount: false, isPathOn: true, next: '/(tabs)' },
])('the next screen: %p', async ({ isNewAccount, isPathOn, cefrLevel, hasCompleted = false, next }) => {
  useAppStore.setState({ remotePathTabEnabled: isPathOn });
  usePathPrefsStore.setState({ hasCompletedPathOnboarding: hasCompleted });
  expect(await finishAuthentication(session(cefrLevel), { method: 'email', isNewAccount })).toBe(next);
  expect(useAuthStore.getState()).toMatchObject({ isAuthenticated: true, hasBootstrapped: true, accessToken: 't1' });
});

it.each([
  { isNewAccount: true, sent: ['signup_completed', 'onboarding_signup_completed'] },
  { isNewAccount: false, sent: ['login_completed'] },
])('ends a first run that waits for an account, and reports a sign-up only: %p', async ({ isNewAccount, sent }) => {
  // Both rows start with a first run that waits, so the login shows that the flag is cleared
  // without `onboarding_signup_completed` being sent.
  useOnboardingStore.getState().markAwaitingSignup();
  await finishAuthentication(session(), { method: 'google', isNewAccount });
  expect(useOnboardingStore.getState().awaitingSignup).toBe(false);
  expect(events).toEqual(sent);
});

it('says nothing about reminders: that they are off on this phone may have been the wish of somebody else', async () => {
  useAppStore.setState({ isDailyReminderEnabled: false });
  await finishAuthentication(session(), { method: 'email', isNewAccount: false });
  expect([...storedItems.keys()]).not.toContain('pendingNotifPrefsSync');
});
