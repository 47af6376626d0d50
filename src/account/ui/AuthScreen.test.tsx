// The app loads these late. Here they come first, so that no test waits while they are compiled.
import '@better-auth/expo/client';
import 'better-auth/react';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { registerMountedApp } from '@tests/mountedApp';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { useAuthStore } from '@/core/session/authStore';
import { logger } from '@/core/logger';
import { getCachedAuthSession, hasStoredSessionCookie } from '@/core/session/authSession';
import { logout, sessionEnded } from '@/core/session/logout';
import { setLogoutLocalDeps, type LogoutLocalDeps } from '@/core/session/logoutDeps';
import { storedItems } from '@/platform/fakes/keyValueStore';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { LEARNER_PASSWORD, learners } from '../../../backend/seed/learners';
import { TestBackend } from '../../../backend/testing';
import { resumeGoogleSignIn } from '../data/signIn';
import { AuthScreen } from './AuthScreen';

/**
 * The mock prefix is needed: jest lifts jest.mock calls above the imports and lets their factories
 * refer to outer variables only if they are named this way.
 */
const mockDismissTo = jest.fn();
const mockRouter = { dismissTo: mockDismissTo };
/** Whether no other screen lies over this one, and what happens when the learner comes back to it. */
const mockFocus = { isHere: true, comeBack: () => {} };
// useRouter returns the same object on every render, so hooks that depend on the router do not run
// again for nothing. require stands inside the factory because an imported React would be out of
// its reach.
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  useFocusEffect: (effect: () => void) =>
    require('react').useEffect(() => {
      // Saved before the check, so that a test with isHere set to false can still run the effect
      // later through comeBack.
      mockFocus.comeBack = effect;
      if (mockFocus.isHere) effect();
    }, [effect]),
}));
// Starts empty because the backend's address is known only once it runs; beforeAll then writes
// DIRECT_API_URL onto this same object.
jest.mock('@/core/buildSettings', () => ({}));

const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const texts = en.auth;
const backend = new TestBackend();
/**
 * The dependencies as registered, kept so that a test which swaps one of them can put them back.
 */
let deps: LogoutLocalDeps;

// The backend has to start before its address is read. The logger is silenced because several
// tests provoke failures on purpose.
beforeAll(async () => {
  await backend.start();
  deps = await registerMountedApp();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
  jest.spyOn(logger, 'error').mockImplementation();
  jest.spyOn(logger, 'warn').mockImplementation();
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
});
afterAll(async () => {
  await backend.dispose();
  // The library's stores live on for a second, and jest takes a worker that waits for them for a leaking one.
  await new Promise((resolve) => setTimeout(resolve, 1_000));
});

// Logging out comes before the request record is wiped, so that nothing it may send is counted in
// the test. Faults are removed too, since one set without times would otherwise reach into the
// next test.
beforeEach(async () => {
  await logout();
  await backend.control('DELETE', 'faults');
  await backend.control('DELETE', 'requests');
  mockDismissTo.mockClear();
  // With an endless gcTime the query library sets no clean-up timer for finished mutations, and
  // such a timer could hold jest open after the last test.
  const client = new QueryClient({ defaultOptions: { mutations: { gcTime: Infinity } } });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={client}>
        <AuthScreen />
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
});

const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => fireEvent.press(button(name));
const type = (values: Record<string, string>) => {
  for (const [label, value] of Object.entries(values)) fireEvent.changeText(screen.getByLabelText(label), value);
};
/**
 * Waits up to ten seconds, because the answers come from a running backend and not from a stub.
 */
const shows = (text: string) => screen.findByText(text, {}, { timeout: 10_000 });
/**
 * Compares the whole list of calls, so a repeated navigation fails just as a wrong one does. A
 * test that expects a second navigation must clear the mock in between.
 */
const hasGoneTo = (next: string) =>
  waitFor(() => expect(mockDismissTo.mock.calls).toEqual([[next]]), { timeout: 10_000 });
/**
 * Counts the requests the backend has recorded for exactly this path since beforeEach wiped the
 * record.
 */
const sent = async (path: string) =>
  (await backend.control<{ path: string }[]>('GET', 'requests')).filter((request) => request.path === path).length;
/**
 * The switch is found by its accessibility label, which is the prompt and the action joined by one
 * space.
 */
const toRegister = () => press(`${texts.dont_have_account} ${texts.switch_to_register}`);
const toLogin = () => press(`${texts.already_have_account} ${texts.switch_to_login}`);

it('makes an account, signs out, and lets in again with the right password only', async () => {
  toRegister();
  press(texts.register);
  await shows(texts.validation.fullnameRequired);
  // Seven characters are refused and the eight of 'eight888' pass, so the two values stand on
  // either side of the limit. The message appears without another press, as the form checks again
  // on change after a refused submit.
  type({ [texts.fullname]: 'Mina', [texts.email]: 'mina@noka.example', [texts.password]: 'seven77' });
  await shows(texts.validation.passwordMinRegister);
  type({ [texts.password]: 'eight888' });
  press(texts.register);
  // A second tap straight after the first must not make a second account; the count of sign-up
  // requests below has to stay 1.
  press(texts.register);
  await hasGoneTo('/(tabs)');
  expect(useAuthStore.getState().user).toMatchObject({ name: 'Mina', email: 'mina@noka.example' });
  expect(await sent('/api/auth/sign-up/email')).toBe(1);

  expect(await act(() => logout())).toBe(true);
  expect([getCachedAuthSession(), hasStoredSessionCookie(), useAuthStore.getState().user]).toEqual([null, false, null]);

  // The screen stays mounted through all this and still shows the register mode, hence the switch
  // to login.
  mockDismissTo.mockClear();
  toLogin();
  // The address is wrapped in spaces and invisible direction marks, as text copied from a
  // right-to-left page may be. It must still match, since the later attempt with the right
  // password changes nothing but the password.
  type({ [texts.email]: '\u2068 mina@noka.example\u200f \u2069', [texts.password]: 'eight889' });
  press(texts.login);
  await shows(texts.invalid_credentials);
  expect(useAuthStore.getState().isAuthenticated).toBe(false);
  type({ [texts.password]: 'eight888' });
  // Submits with the keyboard's go key this time, so that both ways into submit are covered.
  fireEvent(screen.getByLabelText(texts.password), 'submitEditing');
  await hasGoneTo('/(tabs)');
  expect(useAuthStore.getState().user?.name).toBe('Mina');
});

it('lets in for good who comes back before the end of their last session has been cleared up', async () => {
  type({ [texts.email]: learners.midway.email, [texts.password]: LEARNER_PASSWORD });
  press(texts.login);
  await hasGoneTo('/(tabs)');
  mockDismissTo.mockClear();

  // Holds the clean-up back for half a second, so that it is still under way when the learner
  // signs in again.
  const leaveForReturn = async (learner: string | null) => {
    await new Promise((resolve) => setTimeout(resolve, 500));
    return deps.leaveForReturn(learner);
  };
  setLogoutLocalDeps({ ...deps, leaveForReturn });
  // The promise is deliberately not awaited: waiting would let the clean-up finish first, and the
  // overlap is what the test is about. The form still holds the typed values, so a press is enough
  // afterwards.
  act(() => void sessionEnded());
  press(texts.login);
  await hasGoneTo('/(tabs)');
  setLogoutLocalDeps(deps);
  // The late clean-up of the old session must leave the new one alone, both in the store and in
  // the stored cookie.
  expect([useAuthStore.getState().isAuthenticated, hasStoredSessionCookie()]).toEqual([true, true]);
});

it('does not come back to the form who was let in while another screen lay over it', async () => {
  mockFocus.isHere = false;
  type({ [texts.email]: learners.midway.email, [texts.password]: LEARNER_PASSWORD });
  press(texts.login);
  await waitFor(() => expect(useAuthStore.getState().isAuthenticated).toBe(true), { timeout: 10_000 });
  // The button is enabled again once the submit is over; checking for navigation before that would
  // pass too early.
  await waitFor(() => expect(button(texts.login)).toBeEnabled());
  expect(mockDismissTo).not.toHaveBeenCalled();
  mockFocus.isHere = true;
  // Stands for the learner's return: the saved focus effect runs now and has to navigate exactly
  // once.
  act(() => mockFocus.comeBack());
  expect(mockDismissTo.mock.calls).toEqual([['/(tabs)']]);
});

it('does not let in before the service shows the session', async () => {
  // The sign-in itself succeeds, but each reading of the session comes back empty. The screen has
  // to ask at least twelve times before it gives up, and must not count the learner as signed in
  // meanwhile.
  await backend.control('POST', 'faults', { path: '/api/auth/get-session', status: 200, body: null });
  type({ [texts.email]: learners.midway.email, [texts.password]: LEARNER_PASSWORD });
  press(texts.login);
  await shows(texts.request_failed);
  expect(await sent('/api/auth/get-session')).toBeGreaterThanOrEqual(12);
  expect([useAuthStore.getState().isAuthenticated, mockDismissTo.mock.calls]).toEqual([false, []]);
});

it('says when it is the network that fails', async () => {
  const failure = new Error('fetch failed: Unable to resolve host "noka.example"'); // in Android's words
  const request = jest.spyOn(globalThis, 'fetch').mockRejectedValue(failure);
  type({ [texts.email]: learners.midway.email, [texts.password]: LEARNER_PASSWORD });
  press(texts.login);
  await shows(texts.network_error);
  request.mockRestore();
});

it('never says why a sign-up was refused', async () => {
  toRegister();
  // The address already belongs to a seeded learner and the password is long enough, so the
  // refusal comes from the service. The general text keeps the form from telling that the account
  // exists.
  type({ [texts.fullname]: 'Omid', [texts.email]: learners.midway.email, [texts.password]: 'long enough' });
  press(texts.register);
  await shows(texts.request_failed);
});

it('lets in whose account was made though the answer was lost, now or at the next try', async () => {
  const reach = globalThis.fetch;
  // Read anew at every call, so assigning another pattern changes which answers get lost. At first
  // those of sign-up and sign-in both are, and the attempt fails; later only that of sign-up is,
  // and signing in gets through.
  let lost = /sign-(up|in)/;
  const request = jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, init) => {
    // The request is carried out before the error is thrown, so the account does exist although
    // the app never hears of it.
    const response = await reach(address, init);
    if (lost.test(String(address))) throw new Error('Network request failed');
    return response;
  });
  toRegister();
  type({ [texts.fullname]: 'Nima', [texts.email]: 'nima@noka.example', [texts.password]: 'eight888' });
  press(texts.register);
  await shows(texts.request_failed);
  lost = /sign-up/;
  press(texts.register);
  await hasGoneTo('/(tabs)');
  request.mockRestore();
  expect(useAuthStore.getState().user).toMatchObject({ name: 'Nima' });
});

it('signs in with Google, and with nothing else meanwhile', async () => {
  // Fails once only, so the second press reaches the real answer. That press must also clear the
  // old error at once and lock the password login while Google is busy.
  await backend.control('POST', 'faults', { path: '/api/auth/sign-in/social', status: 503, times: 1 });
  press(texts.continue_with_google);
  await shows(texts.request_failed);
  press(texts.continue_with_google);
  expect(screen.queryByText(texts.request_failed)).toBeNull();
  expect(button(texts.login)).toBeDisabled();
  await hasGoneTo('/(tabs)');
  expect(await sent('/api/auth/sign-in/social')).toBe(2);
});

it('goes on with a sign-in with Google in whose middle the phone has ended the app', async () => {
  // The delay leaves time to copy the storage while the sign-in is still open.
  await backend.control('POST', 'faults', { path: '/api/auth/sign-in/social', delayMs: 500, times: 1 });
  press(texts.continue_with_google);
  await waitFor(() => expect(storedItems.has('noka-at-google-since')).toBe(true));
  // A copy of the entries as an app ended at this moment would find them at its next start; the
  // sign-in then runs to its end and is logged out.
  const left = [...storedItems];
  await hasGoneTo('/(tabs)');
  await act(() => logout());
  // Asks the backend directly, past the app, to get a genuine session cookie for the link that
  // leads back into the app.
  const answer = await backend.ask('POST', '/api/auth/sign-in/email', {
    email: learners.midway.email,
    password: LEARNER_PASSWORD,
  });
  const wayBack = `vuzozez://?cookie=${encodeURIComponent(answer.headers.get('set-cookie') ?? '')}`;

  // With no sign-in open, the same link must be ignored and its cookie not stored. Once the copied
  // entries are back, it is accepted.
  expect(await resumeGoogleSignIn(wayBack)).toBeNull(); // nobody waits for it any more
  expect(hasStoredSessionCookie()).toBe(false);
  for (const [key, value] of left) storedItems.set(key, value);
  expect(await act(() => resumeGoogleSignIn(wayBack))).toEqual({ next: '/(tabs)' });
  expect(useAuthStore.getState().user?.email).toBe(learners.midway.email);
});

it('keeps what was typed while another mode shows, and hides the password again', () => {
  type({ [texts.email]: 'mina@noka.example', [texts.password]: 'secret' });
  press(texts.show_password);
  expect(screen.getByLabelText(texts.password).props).toMatchObject({ secureTextEntry: false, autoCorrect: false });
  toRegister();
  // Every mode has a form of its own, so the register form starts empty while the login form keeps
  // its values for the way back.
  expect(screen.getByLabelText(texts.email)).toHaveProp('value', '');
  toLogin();
  expect(screen.getByLabelText(texts.email)).toHaveProp('value', 'mina@noka.example');
  expect(screen.getByLabelText(texts.password)).toHaveProp('value', 'secret');
  expect(screen.getByLabelText(texts.password)).toHaveProp('secureTextEntry', true);
});

describe('a new password', () => {
  const PATH = '/api/auth/request-password-reset';

  it('is asked for once, at the address of the sign-in form', async () => {
    press(texts.forgot_password);
    press(texts.send_reset_link);
    await shows(texts.validation.emailInvalid);
    press(`${texts.remember_password} ${texts.back_to_login}`);
    // Typed in the login form but expected in the reset request: opening the forgot mode has to
    // carry the address over and drop the earlier validation message.
    type({ [texts.email]: learners.midway.email });
    press(texts.forgot_password);
    expect(screen.queryByText(texts.validation.emailInvalid)).toBeNull();
    press(texts.send_reset_link);
    press(texts.send_reset_link);
    await shows(texts.reset_link_sent_title);
    expect(await sent(PATH)).toBe(1);
    expect(await backend.control('GET', 'password-resets')).toMatchObject([{ email: learners.midway.email }]);
  });

  // A status of 200 is not enough: a body with status false counts as a failure too. Being refused
  // for too many requests gets the same general text.
  it.each([
    { answer: { status: 200, body: { status: false } }, text: texts.request_failed },
    { answer: { status: 429, body: { message: 'Too many requests' } }, text: texts.request_failed },
    { answer: { status: 200 }, text: texts.reset_link_sent_title },
  ])('$answer reads "$text"', async ({ answer, text }) => {
    await backend.control('POST', 'faults', { path: PATH, ...answer });
    press(texts.forgot_password);
    type({ [texts.email]: 'mina@noka.example' });
    press(texts.send_reset_link);
    await shows(text);
    // After a failure the form must still hold the address for another try; after success the
    // confirmation has replaced it, so there is no field to look up.
    if (text === texts.request_failed)
      expect(screen.getByLabelText(texts.email)).toHaveProp('value', 'mina@noka.example');
  });
});
