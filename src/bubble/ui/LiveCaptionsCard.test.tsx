/*
 * Tests the captions card against a simulated phone. Each test sets what the fake phone has (API
 * level, caption pack, local model), renders the card, lets fake time pass, and then reads the
 * screen, the calls that reached the bubble and the analytics events. The phone state, the call
 * list and the spies are shared by the whole module, so they are put back before each test. Time
 * moves only through `wait`, which makes the counts of pack reads exact.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { analytics } from '@/core/analytics/analytics';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { android } from '@/platform/fakes/androidVersion';
import { setAppState } from '@/platform/fakes/appState';
import { bubbleCalls, nokaBubble, phone } from '@/platform/fakes/bubblePhone';
import type { CaptionPackStatus, LocalModelState } from '@/platform/nokaBubbleTypes';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { LiveCaptionsCard } from './LiveCaptionsCard';

// The card gets the same fake module instance that is imported above, so changing `phone` or
// spying on `nokaBubble` here reaches the code under test.
jest.mock('@/platform/nokaBubble', () => jest.requireActual('@/platform/fakes/bubblePhone'));
jest.mock('./LiveCaptionsDemo', () => ({ LiveCaptionsDemo: () => null }));

const texts = en.bubble;
const capture = jest.spyOn(analytics, 'capture').mockImplementation();
const readPack = jest.spyOn(nokaBubble, 'captionPackStatus');
/**
 * Reduces the captured events to their `action` values in order, so a test can compare a whole
 * session with one list.
 */
const modelEvents = () =>
  capture.mock.calls.filter(([name]) => name === 'anywhere_captions_local_model').map(([, data]) => data?.action);
/**
 * Advancing inside `act` lets React apply the state updates that timers and promises cause before
 * the next expectation runs.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const model = (state: Partial<LocalModelState> = {}): LocalModelState => ({
  status: 'none',
  downloaded: 0,
  total: 62_500_000,
  error: null,
  ...state,
});
/**
 * The zero wait lets the first asynchronous results arrive, so tests start from a settled card.
 */
async function open() {
  render(<LiveCaptionsCard />);
  await wait(0);
}

beforeAll(() => appI18n.changeLanguage('en'));
beforeEach(() => {
  jest.useFakeTimers();
  useAppStore.setState({ language: 'en' });
  // Changes the shared object in place, because the card's side holds the same reference.
  // `bubbleCalls` is emptied through its length for the same reason.
  Object.assign(phone, { pack: 'missing', model: model() });
  android.apiLevel = 34;
  bubbleCalls.length = 0;
  capture.mockClear();
  readPack.mockClear();
});
afterEach(() => jest.useRealTimers());

interface Case {
  api?: number;
  pack?: CaptionPackStatus;
  model?: Partial<LocalModelState>;
  shows: string[];
  hides: string[];
}
/**
 * The default total of 62,500,000 bytes is 62.5 MB, which rounds up to 63 in the label.
 */
const DOWNLOAD = 'Download the offline model (63 MB)';
it.each<[string, Case]>([
  ['Android 9', { api: 28, shows: [texts.captionsNeeds10], hides: [texts.captionsEngineTitle, DOWNLOAD] }],
  ['Android 12', { api: 31, shows: [texts.captionsGoogleUnsupported, DOWNLOAD], hides: [texts.captionsGoogleTitle] }],
  ['no pack', { pack: 'unsupported', shows: [texts.captionsGoogleUnsupported, DOWNLOAD], hides: [] }],
  ['no engine', { model: { status: 'unsupported' }, shows: [texts.captionsGoogleDownload], hides: [DOWNLOAD] }],
  ['the pack', { pack: 'installed', shows: [texts.captionsGoogleReady], hides: [DOWNLOAD] }],
  [
    'the pack on its way',
    { pack: 'pending', shows: [texts.captionsGoogleDownloading, texts.captionsGoogleDownload], hides: [] },
  ],
  [
    'both engines',
    {
      pack: 'installed',
      model: { status: 'installed' },
      shows: [texts.captionsGoogleReady, texts.captionsLocalReady, texts.captionsLocalDelete],
      hides: [],
    },
  ],
  [
    'a lost connection',
    {
      model: { status: 'paused', error: 'network', downloaded: 20_000_000 },
      shows: ['20 of 63 MB', texts.captionsLocalNetworkError, texts.captionsLocalResume],
      hides: [texts.captionsLocalPaused],
    },
  ],
  [
    'a broken file of unknown size',
    {
      model: { status: 'paused', error: 'failed', total: 0 },
      shows: ['0 of 0 MB', texts.captionsLocalFailed, texts.captionsLocalResume],
      hides: [],
    },
  ],
])('offers what helps on a phone with %s', async (_phone, { api = 34, pack = 'missing', shows, hides, ...rest }) => {
  android.apiLevel = api;
  // A case without a model leaves `rest.model` undefined, so the helper falls back to its default:
  // nothing downloaded. Reading it through `rest` also avoids shadowing that helper.
  Object.assign(phone, { pack, model: model(rest.model) });
  await open();
  for (const text of shows) expect(screen.getByText(text)).toBeOnTheScreen();
  for (const text of hides) expect(screen.queryByText(text)).toBeNull();
  // Below API 33 the pack must not be asked for at all, and from 33 on opening the card reads it
  // exactly once.
  expect(readPack).toHaveBeenCalledTimes(api < 33 ? 0 : 1);
});

it('asks the system for its pack, and looks whether it comes for two minutes', async () => {
  await open();
  // Without a request nothing polls: 20 seconds later there is still the one read from opening.
  await wait(20_000);
  expect(readPack).toHaveBeenCalledTimes(1);
  press(texts.captionsGoogleDownload);
  expect(bubbleCalls).toEqual(['download pack']);
  expect(screen.getByText(texts.captionsGoogleDownloading)).toBeOnTheScreen();
  expect(screen.getByText(texts.captionsGoogleDownloadAgain)).toBeOnTheScreen();
  await wait(119_000);
  // One read from opening plus 29 while waiting, which fits a read every 4 seconds: the 29th falls
  // at 116 seconds.
  expect(readPack).toHaveBeenCalledTimes(30);
  // This completes the 120 seconds, after which the card stops waiting and shows its ordinary
  // title again.
  await wait(1_000);
  expect(screen.getByText(texts.captionsGoogleTitle)).toBeOnTheScreen();

  press(texts.captionsGoogleDownload);
  phone.pack = 'installed';
  await wait(4_000);
  expect(screen.getByText(texts.captionsGoogleReady)).toBeOnTheScreen();
  // Once the pack is found, polling has to end, so a further minute adds no read. Only coming back
  // to the foreground adds one.
  const reads = readPack.mock.calls.length;
  await wait(60_000);
  expect(readPack).toHaveBeenCalledTimes(reads);
  act(() => setAppState('active'));
  expect(readPack).toHaveBeenCalledTimes(reads + 1);
  // The status is reported once, as first seen, although the pack was installed later in the same
  // session.
  expect(capture.mock.calls.filter(([name]) => name === 'anywhere_captions_pack_status')).toEqual([
    ['anywhere_captions_pack_status', { status: 'missing' }],
  ]);
});

it('downloads the model, with a pause, and removes it', async () => {
  await open();
  press(DOWNLOAD);
  const address = `download ${toObjectStorageUrl('models/captions/kroko-en-2025-08-06/')}`;
  expect(bubbleCalls).toEqual([address]);
  await wait(150);
  press(texts.captionsLocalPause);
  await wait(150);
  press(texts.captionsLocalResume);
  await wait(150);
  // Progress is played by replacing the phone's state. The card shows it within half a second, and
  // 31,400,000 bytes round to 31.
  phone.model = model({ status: 'downloading', downloaded: 31_400_000 });
  await wait(500);
  expect(screen.getByText('31 of 63 MB')).toBeOnTheScreen();
  phone.model = model({ status: 'installed' });
  await wait(500);
  press(texts.captionsLocalDelete);
  await wait(150);
  // The download button is back after deleting because the status is `none` again and the pack is
  // still missing.
  press(DOWNLOAD);
  await wait(150);
  press(texts.captionsLocalCancel);
  await wait(150);
  expect(screen.getByText(DOWNLOAD)).toBeOnTheScreen();
  // `installed` has no button press behind it: it follows from the phone's changed state.
  expect(modelEvents()).toEqual(['download', 'pause', 'resume', 'installed', 'delete', 'download', 'cancel']);
});
