/*
 * Runs the modals against a real local HTTP server, so that fetching, parsing, the computed
 * demands and the rendered screens are tested together. Each test publishes a document first and
 * then mounts the component or presses Retry, since the server answers with whatever is published
 * when the request arrives. The results are read from the screen, from the switches in the app
 * store and from the requests that the server recorded.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { logger } from '@/core/logger';
import { pressBackButton } from '@/platform/fakes/backButton';
import { openedUrls } from '@/platform/fakes/links';
import { startHttpServer, type TestServer } from '@tests/httpServer';
import { appConfig } from '../../../backend/appConfig';
import appI18n from '../i18n/appI18n';
import { useAppStore } from '../preferences/appStore';
import { GlobalConfigModals } from './GlobalConfigModals';

/**
 * The name has to start with "mock": Jest lifts jest.mock above the other statements and lets its
 * factory use only outer variables named that way. The getter reads the address on each access,
 * because the server's URL is known only once beforeAll has run.
 */
const mockAddress = { url: '' };
jest.mock('./remoteConfigUrl', () => ({
  get REMOTE_APP_CONFIG_URL() {
    return mockAddress.url;
  },
}));

const maintenance = { ...appConfig, isMaintenanceMode: true, isOnboardingEnabled: false };
/**
 * A high latestVersion alone makes the update optional; the high minVersion in the next document
 * makes it forced.
 */
const update = { ...appConfig, android: { ...appConfig.android, latestVersion: '9.0.0' } };
const forcedUpdate = { ...appConfig, android: { ...appConfig.android, minVersion: '9.0.0' } };

let server: TestServer;
/**
 * Replaces the answer for requests still to come. The second argument adds to it or overrides it,
 * for instance with a status, headers or a delay.
 */
const publish = (body: unknown, answer: object = {}) => {
  server.answer = () => ({ body, ...answer });
};
const open = () =>
  render(
    <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 16, left: 0 }}>
      <GlobalConfigModals />
    </SafeAreaInsetsContext>,
  );
const button = (name: string) => screen.queryByRole('button', { name });
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const switches = () => {
  const { remoteOnboardingEnabled, remotePathTabEnabled } = useAppStore.getState();
  return { remoteOnboardingEnabled, remotePathTabEnabled };
};

for (const level of ['debug', 'info', 'warn'] as const) jest.spyOn(logger, level).mockImplementation(() => undefined);
beforeAll(async () => {
  // On a first run they are still being compiled when the first test looks for them.
  await Promise.all([import('./parseRemoteConfig'), import('./MaintenanceScreen'), import('./UpdateModal')]);
  // The server must be up before the address is set, and the address must be set before a test
  // mounts the component.
  server = await startHttpServer();
  mockAddress.url = `${server.url}/noka/app-config.json`;
});
afterAll(() => server.stop());
beforeEach(async () => {
  await appI18n.changeLanguage('en');
  // With undefined as the starting value, a test can tell a switch that was written from one that
  // was never touched.
  useAppStore.setState({ language: 'en', remoteOnboardingEnabled: undefined, remotePathTabEnabled: undefined });
  // Emptied in place, so that the request counts and received[0] below refer to the current test
  // alone.
  server.received.length = 0;
});

it('holds the app during maintenance, says why a retry failed, and lets go once the document does', async () => {
  publish(maintenance);
  open();
  expect(await screen.findByText(appConfig.maintenanceMessage.en)).toBeOnTheScreen();
  expect(pressBackButton()).toBe(true);
  // The switches are taken over from the document even while it announces maintenance.
  expect(switches()).toEqual({ remoteOnboardingEnabled: false, remotePathTabEnabled: true });

  publish({}, { status: 503 });
  press('Retry');
  // Checked right after the press, while the request is still under way: a second press must not
  // be possible then.
  expect(button('Retry')).toBeDisabled();
  expect(button('Retry')).toHaveProp('className', expect.stringContaining('opacity-60'));
  expect(await screen.findByText('App config HTTP 503')).toBeOnTheScreen();
  // This answer arrives with no error status but lacks required fields, so it is the parser that
  // rejects it.
  publish({ isMaintenanceMode: false });
  press('Retry');
  // The old error goes as soon as a retry starts, not when its answer arrives.
  expect(screen.queryByText('App config HTTP 503')).toBeNull();
  expect(await screen.findByText('Invalid app config payload')).toBeOnTheScreen();
  // A failed retry leaves the last valid document in force, so the maintenance message stays.
  expect(screen.getByText(appConfig.maintenanceMessage.en)).toBeOnTheScreen();

  publish(update);
  press('Retry');
  expect(await screen.findByText('New version available')).toBeOnTheScreen();
  expect(button('Retry')).toBeNull();
  expect(pressBackButton()).toBe(false);
  // The configuration request is sent with an empty header object of its own.
  expect(server.received[0]?.headers).not.toHaveProperty('x-app-channel');
});

it('offers an update once, and follows a new language without asking the server again', async () => {
  publish(update);
  open();
  expect(await screen.findByText('New films on the home page')).toBeOnTheScreen();
  act(() => useAppStore.getState().setLanguage('fa'));
  expect(screen.getByText(appConfig.android.releaseNotes.fa[1] ?? '')).toBeOnTheScreen();

  press('Update now');
  expect(openedUrls).toEqual(['https://noka.example/download']);
  // The button can still be found here because opening the download does not close the dialog.
  press('Remind me later');
  expect(screen.queryByText('New version available')).toBeNull();
  // The Persian notes came from the document already fetched, so changing the language caused no
  // second request.
  expect(server.received).toHaveLength(1);
});

it('keeps a forced update open', async () => {
  publish(forcedUpdate);
  open();
  await screen.findByText('New version available');
  expect(pressBackButton()).toBe(true);
  expect(button('Remind me later')).toBeNull();
  expect(button('Close')).toBeNull();
  expect(screen.queryByTestId('update-scrim')).toBeNull();
});

it('shows nothing when no document can be had, and switches the first run on', async () => {
  // A page of HTML is no usable document, so the switches get their fallback values and neither
  // modal has anything to show.
  publish('<html>', { headers: { 'Content-Type': 'text/html' } });
  open();
  await waitFor(() => expect(switches()).toEqual({ remoteOnboardingEnabled: true, remotePathTabEnabled: false }));
  expect(screen.toJSON()).toBeNull();
});

it('writes nothing for a caller that has gone', async () => {
  publish(maintenance, { delayMs: 300 });
  const { unmount } = open();
  // Unmounting only after the server has the request makes sure that it is cut off in flight. The
  // wait of 400 ms then outlasts the answer's delay of 300 ms, so a late write would show up.
  await waitFor(() => expect(server.received).toHaveLength(1));
  unmount();
  await new Promise((resolve) => setTimeout(resolve, 400));
  expect(switches()).toEqual({ remoteOnboardingEnabled: undefined, remotePathTabEnabled: undefined });
});
