// The app loads these late. Here they come first, so that no test waits while they are compiled.
import '@better-auth/expo/client';
import 'better-auth/react';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { registerMountedApp } from '@tests/mountedApp';
import type { ReactElement } from 'react';
import { NavigationContext } from 'expo-router/react-navigation';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { postApiV1Uploads } from '@/api/uploads';
import { putApiV1MeProfile } from '@/api/users';
import { analytics } from '@/core/analytics/analytics';
import { useAuthStore } from '@/core/session/authStore';
import { logger } from '@/core/logger';
import { getAuthSession } from '@/core/session/authSession';
import { loadAuthClient } from '@/core/session/loadAuthClient';
import { logout } from '@/core/session/logout';
import { openSession } from '@/core/session/openSession';
import { refreshSession } from '@/core/session/refreshSession';
import { USER_DATABASE_NAME, UserDatabaseContext } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { alerts } from '@/platform/fakes/alert';
import { openDb } from '@/platform/fakes/database';
import { pictures } from '@/platform/fakes/imagePicker';
import { openedUrls } from '@/platform/fakes/links';
import { notificationCentre } from '@/platform/fakes/localNotifications';
import { secureStoreFailure } from '@/platform/fakes/secureStore';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { appConfig } from '../../../backend/appConfig';
import { LEARNER_PASSWORD, learners } from '../../../backend/seed/learners';
import { TestBackend } from '../../../backend/testing';
import { AboutScreen } from './AboutScreen';
import { ChangePasswordScreen } from './ChangePasswordScreen';
import { FeedbackScreen } from './FeedbackScreen';
import { PlayerLinkScreen } from './PlayerLinkScreen';
import { ProfileManagerScreen } from './profile/ProfileManagerScreen';
import { ProfileEditScreen } from './ProfileEditScreen';
import { profileChanges } from '../data/profileChanges';

/**
 * Jest lifts the mock factories above the imports and lets them name outside variables that begin
 * with "mock". This one is read when a screen calls useRouter, by which time it exists. All
 * screens share the object, so the calls are cleared before each test.
 */
const mockRouter = {
  push: jest.fn(),
  replace: jest.fn(),
  back: jest.fn(),
  canGoBack: () => true,
  dismissAll: jest.fn(),
  dismissTo: jest.fn(),
};
/**
 * Reaches the screens through the NavigationContext in show(). It says true unless a test queues a
 * single false with mockReturnValueOnce; clearAllMocks forgets the calls but keeps this default.
 */
const isFocused = jest.fn(() => true);
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  // What screens do on coming into view does not run here. In the hub, for one, the bubble's state
  // keeps its first value, false.
  useFocusEffect: () => undefined,
}));
// The require stands inside the factory because the factory is lifted above the imports and could
// not use an imported name.
jest.mock('@/shell/kit/AppBottomSheet', () => require('@tests/bottomSheet'));
// The object has no backend address yet: beforeAll adds DIRECT_API_URL to it as soon as the
// backend is listening.
jest.mock('@/core/buildSettings', () => ({ APP_CHANNEL: 'bazaar' }));
// Their addresses are worked out when they are loaded, before the backend has one.
jest.mock('@/core/objectStorage', () => ({ toObjectStorageUrl: (key?: string) => key && `http://store.test/${key}` }));
// Empty for the same reason; beforeAll fills in REMOTE_APP_CONFIG_URL.
jest.mock('@/shell/config/remoteConfigUrl', () => ({}));

/**
 * Without first metrics SafeAreaProvider waits for a measurement from the native side before it
 * draws its children, and that never comes in a test.
 */
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
/**
 * One backend and one database serve all the tests, so what a test leaves in them is still there
 * for the next, unless beforeEach puts it right.
 */
const backend = new TestBackend();
let db: Db;

// The backend has to start first, since its address is known only then. requireMock hands out the
// very object that the mocked module exports, so a property written here is seen by code that
// reads it later.
beforeAll(async () => {
  await backend.start();
  await registerMountedApp();
  db = await openDb(USER_DATABASE_NAME);
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
  jest.requireMock('@/shell/config/remoteConfigUrl').REMOTE_APP_CONFIG_URL = `${backend.address}/noka/app-config.json`;
  // Several tests cause failures on purpose, and their log lines would bury the real ones.
  // clearAllMocks keeps these silent implementations in place.
  jest.spyOn(logger, 'error').mockImplementation();
  jest.spyOn(logger, 'warn').mockImplementation();
  jest.spyOn(logger, 'debug').mockImplementation();
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
});
afterAll(async () => {
  await backend.dispose();
  // The library's stores live on for a second, and jest takes a worker that waits for them for a leaking one.
  await new Promise((resolve) => setTimeout(resolve, 1_000));
});
beforeEach(async () => {
  // Signs in again only after a test that signed out or changed to another learner; otherwise the
  // session is kept, which saves the requests.
  if (user()?.email !== learners.midway.email) await signIn(learners.midway.email);
  await backend.control('DELETE', 'app-config');
  await backend.control('DELETE', 'faults');
  // Comes after the sign-in, so that whatever that has left in the log is gone before a test
  // counts its requests.
  await backend.control('DELETE', 'requests');
  jest.clearAllMocks();
  // The fakes push into these same arrays, so they are emptied in place; an imported binding could
  // not be given a new array anyway.
  alerts.length = 0;
  openedUrls.length = 0;
});

/**
 * Takes the app's own path: the auth client signs in, the session is read anew, and openSession
 * makes it the app's, after which user() finds the learner. Without a session it throws here,
 * rather than leaving a later expectation to fail for an unclear reason.
 */
async function signIn(email: string) {
  await loadAuthClient().signIn.email({ email, password: LEARNER_PASSWORD });
  const session = await getAuthSession({ fresh: true });
  if (!session) throw new Error('Nobody is signed in');
  await openSession(session);
}

/**
 * Each call gets its own QueryClient, so no cached answer passes from one test to another. With an
 * infinite gcTime the library sets no clean-up timers, which would otherwise outlive the test.
 */
function show(element: ReactElement) {
  const client = new QueryClient({
    defaultOptions: { queries: { gcTime: Infinity }, mutations: { gcTime: Infinity } },
  });
  return render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={client}>
        <UserDatabaseContext value={db}>
          <NavigationContext value={{ isFocused } as never}>{element}</NavigationContext>
        </UserDatabaseContext>
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
}
/** The screen may change while the backend is told something. */
const control = <Body,>(...request: Parameters<typeof backend.control>) => act(() => backend.control<Body>(...request));
/**
 * Throws when no button, or more than one, has this name. Where a sheet repeats a name, the tests
 * take the last of getAllByRole instead.
 */
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * The answers come from a running backend, so a text gets up to ten seconds to appear. A text that
 * is already on the screen passes at once.
 */
const shows = (text: string | RegExp) => screen.findByText(text, {}, { timeout: 10_000 });
const until = (check: () => void) => waitFor(check, { timeout: 10_000 });
/**
 * The bodies of the logged requests with this method and path. As beforeEach empties the log, they
 * date from the current test.
 */
const sent = async (method: string, path: string) =>
  (await control<{ method: string; path: string; body: unknown }[]>('GET', 'requests'))
    .filter((request) => request.method === method && request.path === path)
    .map(({ body }) => body);
/**
 * Reads the store at the moment of the call, so it has to be called again after each change.
 */
const user = () => useAuthStore.getState().user;

describe('a new password', () => {
  const texts = en.profile.changePassword;
  // With two arguments the new password is repeated correctly; the third is for a mismatch.
  const fill = (current: string, next: string, again = next) => {
    type(texts.currentPassword, current);
    type(texts.newPassword, next);
    type(texts.confirmPassword, again);
  };

  it('is checked before it is sent, and again with each change', async () => {
    show(<ChangePasswordScreen />);
    press(texts.submit);
    await shows(texts.validation.currentRequired);
    // The repeat has seven characters and the new password eight, so they differ.
    fill('x', '12345678', '1234567');
    await shows(texts.validation.newMin);
    await shows(texts.validation.mismatch);
    // 33 characters are more than the form takes.
    type(texts.newPassword, 'x'.repeat(33));
    await shows(texts.validation.newMax);
    // Now the new password equals the repeat of seven characters, which was not touched. The
    // mismatch has to go all the same: a change in one field checks the other again.
    type(texts.newPassword, '1234567');
    await until(() => expect(screen.queryByText(texts.validation.mismatch)).toBeNull());
    press(texts.submit);
    await shows(texts.validation.newMin);
    // Three presses of the button or changes of the text later, the backend has still heard
    // nothing, because the form itself refused.
    expect(await sent('POST', '/api/v1/me/change-password')).toEqual([]);
  });

  it('needs the right old one, ends the sessions on other devices, and then leads back by itself', async () => {
    // Another learner than usual, because this test changes the password for good. The others sign
    // in as midway with LEARNER_PASSWORD, which must go on working.
    const { email, name } = learners.fresh;
    await signIn(email);
    const otherDevice = await backend.signIn(email);
    // Asks the backend directly with the second session; a status of 200 means that session is
    // still good.
    const isOtherDeviceIn = async () =>
      (await act(() => backend.ask('GET', '/api/v1/me/flashcards', undefined, otherDevice))).status === 200;
    show(<ChangePasswordScreen />);
    fill('something else', 'brand new one');
    fireEvent.press(screen.getByRole('switch', { name: texts.revokeOtherSessions }));
    press(texts.submit);
    await shows(texts.errorWrongCurrent);
    // A refused attempt must cost nothing: the learner stays signed in here, and the other device
    // too, although the switch was already pressed.
    expect([user()?.name, await isOtherDeviceIn()]).toEqual([name, true]);

    // The switch is not pressed again: the form keeps its position through the failure, and the
    // second attempt ends the other session.
    fill(LEARNER_PASSWORD, 'brand new one');
    press(texts.submit);
    await shows(texts.successBody);
    // The learner gets to read the success text first. The screen goes back a little later,
    // without a press, and does so once.
    expect(mockRouter.back).not.toHaveBeenCalled();
    await until(() => expect(mockRouter.back).toHaveBeenCalledTimes(1));
    expect([user()?.name, await isOtherDeviceIn()]).toEqual([name, false]);
  });

  // The status decides, not the wording: 403 reads as a wrong password even with an empty body,
  // while a 400 that says "Wrong password" gets the general text.
  it.each([
    [{ status: 403, body: {} }, texts.errorWrongCurrent],
    [{ status: 400, body: { error: { message: 'Wrong password' } } }, texts.errorGeneric],
    [{ status: 503 }, texts.errorGeneric],
  ])('refused with %p reads "%s"', async (answer, text) => {
    await control('POST', 'faults', { path: '/api/v1/me/change-password', ...answer });
    show(<ChangePasswordScreen />);
    fill('old password', 'brand new one');
    press(texts.submit);
    await shows(text);
  });
});

describe('the profile', () => {
  const texts = en.profile.edit;
  // The fake sends the address as the file's content: these are the first letters of a picture.
  const picture = { uri: 'RIFF0000WEBP', name: null, type: null };
  // Key of the picture the profile starts with; a test compares it to show that the picture was
  // left alone.
  let before = '';

  beforeEach(async () => {
    // The upload gives the key, the profile takes it over, and refreshSession brings both into the
    // store. Without the last step user() would still hold what the test before left there.
    before = (await postApiV1Uploads({ file: { ...picture, name: 'before.webp', type: 'image/webp' } })).data!.key;
    await putApiV1MeProfile({ fullName: 'Omid', avatarUrl: before });
    await refreshSession();
  });

  it('gives up its picture, and takes a new name and picture over everywhere', async () => {
    show(<ProfileEditScreen />);
    press(en.auth.image_pick_cta);
    press(texts.removeAvatar);
    press(texts.save);
    await until(() => expect(mockRouter.back).toHaveBeenCalledTimes(1));
    expect(user()).toMatchObject({ name: 'Omid', image: null });

    // The screen is still mounted, since the router's back is a mock. The second half goes on in
    // the same form, and so back is expected twice by its end.
    pictures.picked = picture;
    type(en.auth.fullname, '');
    await shows(en.auth.validation.fullnameRequired);
    type(en.auth.fullname, 'Omid Karimi');
    press(en.auth.image_pick_cta);
    press(en.auth.pick_from_gallery);
    // While the picture is uploaded the button does not react, so a single press could be lost.
    // Each round presses again, until the offer to remove the picture shows that there is one.
    await until(() => {
      press(en.auth.image_pick_cta); // rests while a picture is on its way
      expect(screen.getByText(texts.removeAvatar)).toBeOnTheScreen();
    });
    press(texts.save);
    await until(() => expect(mockRouter.back).toHaveBeenCalledTimes(2));
    // The key is not known beforehand, so its shape is checked.
    const image = expect.stringMatching(/^uploads\/.+\.webp$/);
    expect(user()).toMatchObject({ name: 'Omid Karimi', image });
  });

  it('has the picture that was chosen while Android ended the app behind the gallery', async () => {
    // Begins without a picture, so that a key at the end can come from nowhere but the pending
    // choice.
    await putApiV1MeProfile({ fullName: 'Omid', avatarUrl: null });
    await refreshSession();
    // Set before the screen is shown, because the screen asks for it without a press. Once it is
    // null, the choice has been collected.
    pictures.pending = picture;
    show(<ProfileEditScreen />);
    await until(() => expect(pictures.pending).toBeNull());
    await until(() => {
      press(en.auth.image_pick_cta); // rests while a picture is on its way
      expect(screen.getByText(texts.removeAvatar)).toBeOnTheScreen();
    });
    press(texts.save);
    await until(() => expect(mockRouter.back).toHaveBeenCalledTimes(1));
    expect(user()?.image).toMatch(/^uploads\/.+\.webp$/);
  });

  // The last column says whether the learner is told of a failure. The arrange functions run
  // inside the test, since the fake's state is shared and must not be set while the table is
  // built.
  it.each([
    ['a refused permission', () => void (pictures.isAllowed = false), true],
    [
      'a broken picture',
      () => void (pictures.picked = { uri: 'not a picture', name: 'a.png', type: 'image/png' }),
      true,
    ],
    ['a picker that fails', () => void (pictures.picked = new Error('no camera')), true],
    ['a cancelled choice', () => void (pictures.picked = null), false],
  ])('stays as it was after %s', async (_, arrange, isFailure) => {
    // The first row takes the permission away and beforeEach does not give it back, so each row
    // starts by restoring it.
    pictures.isAllowed = true;
    arrange();
    show(<ProfileEditScreen />);
    press(en.auth.image_pick_cta);
    press(en.auth.take_photo);
    // A cancelled choice shows no text to wait for; the empty act lets the pending promises settle
    // instead.
    if (isFailure) await shows(en.auth.request_failed);
    else await act(async () => undefined);
    press(texts.save);
    await until(() => expect(mockRouter.back).toHaveBeenCalledTimes(1));
    // Saving works after the failed choice, and sends the old picture along instead of clearing
    // it.
    expect(user()).toMatchObject({ name: 'Omid', image: before });
  });

  it('goes no step back for a learner who left while it was saved', async () => {
    // The false is used up by the first question the screen asks, and later ones hear true again.
    isFocused.mockReturnValueOnce(false);
    show(<ProfileEditScreen />);
    press(texts.save);
    await until(() => expect(isFocused).toHaveBeenCalled());
    expect(mockRouter.back).not.toHaveBeenCalled();
  });

  it('shows a name at once that is still on its way behind a slow request', async () => {
    // Only one request is held up for five seconds, and the change sent next takes it. The save
    // from the screen then has to overtake it.
    await control('POST', 'faults', { path: '/api/v1/me/profile', times: 1, delayMs: 5_000 });
    const first = profileChanges.send({ fullName: 'First', avatarUrl: null });
    show(<ProfileEditScreen />);
    type(en.auth.fullname, 'Second');
    press(texts.save);
    await until(() => expect(mockRouter.back).toHaveBeenCalledTimes(1));
    // The first change carried a null picture and another name, so had it won, both values would
    // differ.
    expect(user()).toMatchObject({ name: 'Second', image: before });
    // The change that was overtaken resolves to false, which tells its sender that it is not the
    // one that counted.
    expect(await act(() => first)).toBe(false);
    // Awaited so that nothing still to be sent runs on into the next test.
    await act(() => profileChanges.flush());
  });

  it('says when it could not be saved, and keeps what was typed', async () => {
    await control('POST', 'faults', { path: '/api/v1/me/profile', status: 503 });
    show(<ProfileEditScreen />);
    type(en.auth.fullname, 'Somebody');
    press(texts.save);
    // toMatchObject also compares the length of an array, so this asks for exactly one alert.
    await until(() => expect(alerts).toMatchObject([{ title: texts.saveErrorTitle }]));
    expect(screen.getByLabelText(en.auth.fullname)).toHaveProp('value', 'Somebody');
  });
});

describe('the hub', () => {
  it('shows the account and follows the settings', async () => {
    show(<ProfileManagerScreen />);
    await shows(user()!.name!);
    await shows(/AI scholar: \d+ of \d+ today/);
    press(en.profile.theme.light);
    expect(useAppStore.getState().theme).toBe('light');

    fireEvent.press(screen.getByRole('switch', { name: en.profile.reminder.title }));
    // The first press switches the reminder off, which needs no permission. The next one tries to
    // switch it on again.
    await until(() => expect(useAppStore.getState().isDailyReminderEnabled).toBe(false));
    // No leave to notify: it stays off, and the learner hears why.
    notificationCentre.permission = { status: 'denied', canAskAgain: false };
    fireEvent.press(screen.getByRole('switch', { name: en.profile.reminder.title }));
    await until(() => expect(alerts).toMatchObject([{ title: en.notifications.permission.deniedTitle }]));
    expect(useAppStore.getState().isDailyReminderEnabled).toBe(false);

    // The tile's name may go on after the title, so only its beginning is compared.
    press(new RegExp(`^${en.profile.settings.language}`));
    // More than one button can bear this name. The sheet is drawn after the settings, so the last
    // one is the choice in the sheet.
    fireEvent.press(screen.getAllByRole('button', { name: en.profile.language.en }).at(-1)!);
    // The other language is gone from the screen, which means that the sheet has closed after the
    // choice.
    expect(screen.queryByText(en.profile.language.fa)).toBeNull();
    expect(useAppStore.getState().language).toBe('en');

    // This row exists only once the release is loaded, hence the waiting.
    const download = await screen.findByRole('button', { name: new RegExp(en.player_link.profileRow) });
    fireEvent.press(download);
    press(/Telegram/);
    expect(openedUrls).toEqual([appConfig.player.downloadUrl, appConfig.aboutConfig.contacts.telegram]);
  });

  it('keeps the developer panel for five quick taps on the last icon', async () => {
    // The pause between taps is measured with setTimeout, so that is faked; the functions listed
    // stay real, because React and the promises need them to get on.
    jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick', 'performance'] });
    show(<ProfileManagerScreen />);
    const tap = (times: number) => {
      for (let count = 0; count < times; count += 1) fireEvent.press(screen.getByTestId('about-icon'));
    };
    // Four taps, then a pause of 1,500 ms that sets the count back to 0. Four more make 4 and not
    // 8, so the panel stays hidden, and the single tap after them is the fifth.
    tap(4);
    act(() => jest.advanceTimersByTime(1_500));
    tap(4);
    expect(screen.queryByText('OTA')).toBeNull();
    tap(1);
    expect(screen.getByText('OTA')).toBeOnTheScreen();
    // The icon lies inside a row that leads to the about screen; its taps must not set off that
    // row.
    expect(mockRouter.push).not.toHaveBeenCalled();
    // The other tests wait for real requests with real timers.
    jest.useRealTimers();
  });

  it('signs out after a question, and says when the device keeps the session', async () => {
    show(<ProfileManagerScreen />);
    const { logout: label, logout_confirm_message: question } = en.profile.actions;
    press(label);
    await shows(question);
    // The device's secure store now refuses, so the session cannot be put away. The learner gets
    // one alert and can confirm again from the same sheet.
    secureStoreFailure.error = new Error('locked');
    fireEvent.press(screen.getAllByRole('button', { name: label }).at(-1)!);
    await until(() => expect(alerts).toEqual([{ title: en.profile.manager.loadError }]));
    secureStoreFailure.error = null;
    fireEvent.press(screen.getAllByRole('button', { name: label }).at(-1)!);
    await until(() => expect(mockRouter.push).toHaveBeenLastCalledWith('/auth'));
    expect(user()).toBeNull();
    // The hub is still mounted without a learner, and has to draw its texts for nobody instead of
    // failing.
    await shows(en.header.defaultName);
    await shows(en.profile.manager.noEmail);
  });
});

describe('feedback', () => {
  const texts = en.feedback;

  it('asks for what is missing, keeps what was typed, and sends only what belongs to its kind', async () => {
    show(<FeedbackScreen />);
    press(texts.submit);
    await shows(texts.errorTitleRequired);
    type(texts.titleLabel, ' The Office ');
    // Checked without waiting: typing takes the message away at once.
    expect(screen.queryByText(texts.errorTitleRequired)).toBeNull();
    press(texts.kinds.complaint);
    // A complaint needs a message, whereas the film request chosen next is sent without one. The
    // title stays through the change of kind.
    press(texts.submit);
    await shows(texts.errorMessageRequired);
    press(texts.kinds.movie_request);
    press(texts.mediaKinds.series);

    // Each fault answers one request. After both failures the form is sent again without anything
    // typed anew, which shows that it kept its content.
    await control('POST', 'faults', { path: '/api/v1/feedback', status: 429, times: 1 });
    press(texts.submit);
    await shows(texts.errorLimit);
    await control('POST', 'faults', { path: '/api/v1/feedback', status: 500, times: 1 });
    press(texts.submit);
    await shows(texts.errorGeneric);
    // Two taps before the button is drawn anew.
    act(() => {
      // Both presses fall into one act, so React draws nothing in between and a disabled button
      // cannot stop the second. The form itself has to.
      press(texts.submit);
      press(texts.submit);
    });
    await shows(texts.sentRequest);
    // One request met the 429, one the 500, and the double tap added a single one: three, not
    // four.
    expect(await sent('POST', '/api/v1/feedback')).toHaveLength(3);
    // The title arrives without the spaces typed around it. Fields that belong to other kinds are
    // sent as null.
    const request = { kind: 'movie_request', title: 'The Office', mediaKind: 'series', area: null, message: null };
    expect((await sent('POST', '/api/v1/feedback')).at(-1)).toEqual({
      ...request,
      appVersion: '1.0.0',
      platform: 'android',
    });
    press(texts.sendAnother);
    expect(screen.getByLabelText(texts.titleLabel)).toHaveProp('value', '');
  });

  it('offers signing in and the support channel to a guest', async () => {
    await logout();
    // The configuration is unusable, so the address expected below has to be one that the app
    // knows by itself.
    await control('PUT', 'app-config', { broken: true });
    show(<FeedbackScreen />);
    press(texts.signIn);
    expect(mockRouter.push).toHaveBeenCalledWith('/auth');
    expect(screen.queryByText(texts.kinds.suggestion)).toBeNull();
    fireEvent.press(screen.getByRole('link'));
    expect(openedUrls).toEqual(['https://t.me/noka_support']);
  });
});

describe('the sibling player', () => {
  const texts = en.player_link;
  // Both values just meet the rules: 4 characters padded to 43 for the challenge, 8 for the state,
  // with the dash and underscore that are allowed.
  const request = { challenge: 'a-_9'.padEnd(43, 'x'), state: 'state-_8' };

  // Each case misses by little: 42 characters, then 43 of which one is a plus sign, then a state
  // of 7, and finally no values at all.
  it.each([
    { ...request, challenge: 'x'.repeat(42) },
    { ...request, challenge: `${'x'.repeat(42)}+` },
    { ...request, state: '1234567' },
    {},
  ])('is told nothing when its request reads %p', (broken) => {
    show(<PlayerLinkScreen {...broken} />);
    // Expected without waiting, since the screen can judge the request before it asks the backend.
    expect(screen.getByText(texts.errors.invalid)).toBeOnTheScreen();
    expect(screen.queryByRole('button', { name: texts.allow })).toBeNull();
  });

  it('gets a code for the account once the learner allows it', async () => {
    show(<PlayerLinkScreen {...request} />);
    expect(screen.getByText(learners.midway.email)).toBeOnTheScreen();
    // Answers the next request in place of the backend; after that the real one replies again.
    const answerOnce = (answer: object) =>
      control('POST', 'faults', { path: '/api/v1/auth/player-link', times: 1, ...answer });
    await answerOnce({ status: 400 });
    press(texts.allow);
    await shows(texts.errors.unknown);
    // A success without a code in it must count as a failure and open nothing.
    await answerOnce({ status: 200, body: { data: {} } });
    const capture = jest.spyOn(analytics, 'capture');
    press(texts.try_again);
    // The first attempt left the same error text, so waiting for the text alone could pass too
    // early. The event belongs to the second attempt.
    await until(() => expect(capture).toHaveBeenCalledWith('noka_player_link_failed', { reason: 'server' }));
    await shows(texts.errors.unknown);
    press(texts.try_again);
    await shows(texts.done_title);
    // A single address after three attempts: the failed ones opened none. The state comes back
    // unchanged, so that the player can match the answer to its request.
    expect(openedUrls).toEqual([expect.stringMatching(/^razividove:\/\/auth\/noka\?code=[\w-]+&state=state-_8$/)]);
  });

  it('gets none when the learner leaves while it is on its way', async () => {
    await control('POST', 'faults', { path: '/api/v1/auth/player-link', delayMs: 200 });
    show(<PlayerLinkScreen {...request} />);
    press(texts.allow);
    press(en.common.back);
    expect(mockRouter.back).toHaveBeenCalled();
    // Queued after both presses, so that the false is there for the next question, when the code
    // arrives.
    isFocused.mockReturnValueOnce(false);
    await until(async () => expect(await sent('POST', '/api/v1/auth/player-link')).toHaveLength(1));
    // The answer is held back for 200 ms, so after 300 more it has come in, and an address would
    // have been opened by now.
    await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
    expect(openedUrls).toEqual([]);
    // They may have been at another screen, and come back.
    expect(screen.getByRole('button', { name: texts.allow })).toBeOnTheScreen();
  });
});

describe('about', () => {
  const texts = en.about;
  // The spread is shallow: a field given here replaces the whole of the old one. New contacts with
  // an email and a website therefore leave no Telegram entry behind.
  const withAbout = (change: object) =>
    control('PUT', 'app-config', { ...appConfig, aboutConfig: { ...appConfig.aboutConfig, ...change } });

  it('shows what the configuration has, and leaves out what is empty', async () => {
    // The website holds just a space and counts as empty, so of the contacts a single link
    // remains.
    await withAbout({ futurePlans: [{ fa: '', en: ' ' }], contacts: { email: 'hi@noka.example', website: ' ' } });
    show(<AboutScreen />);
    await shows(appConfig.aboutConfig.description.en);
    expect(screen.getByText('Version 1.0.0')).toBeOnTheScreen();
    expect(screen.queryByText(texts.sections.futurePlans)).toBeNull();
    expect(screen.getAllByRole('link')).toHaveLength(1);
    fireEvent.press(screen.getByRole('link', { name: texts.contacts.email }));
    expect(openedUrls).toEqual(['mailto:hi@noka.example']);
  });

  it('offers another try after a failure and where there is nothing yet', async () => {
    // The description lacks one of its languages, which makes the configuration invalid and leads
    // to the error text.
    await withAbout({ description: { en: 'No Persian' } });
    show(<AboutScreen />);
    await shows(texts.error);
    // Here the rest of the configuration is in order and the about part is absent, which reads as
    // nothing yet, not as a failure.
    await control('PUT', 'app-config', { ...appConfig, aboutConfig: undefined });
    press(texts.retry);
    await shows(texts.empty);
    await control('DELETE', 'app-config');
    press(texts.retry);
    await shows(appConfig.aboutConfig.description.en);
  });
});
