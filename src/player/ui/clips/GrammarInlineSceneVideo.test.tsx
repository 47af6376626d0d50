/*
 * Tests the inline scene of a grammar example against a faked backend, a faked player and fake
 * timers. Each test sets the backend's answer, renders through open, which also lets the first
 * loading pass, and then moves the clock by hand to see what plays or which message and button
 * appear.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { customInstance, HttpError } from '@/core/http/customInstance';
import { videoPlayers } from '@/platform/fakes/videoPlayer';
import appI18n from '@/shell/i18n/appI18n';
import { GrammarInlineSceneVideo } from './GrammarInlineSceneVideo';

/**
 * Jest lifts the mock factories above the imports and lets them use outer variables only when
 * their names begin with mock.
 */
const mockPush = jest.fn();
jest.mock('expo-router', () => ({ useRouter: () => ({ push: mockPush }) }));
jest.mock('@/core/http/customInstance', () => ({
  ...jest.requireActual('@/core/http/customInstance'),
  customInstance: jest.fn(),
}));
const backend = jest.mocked(customInstance);

const FILM = { id: 'v1', hlsUrl: 'https://films.example/v1.m3u8', processingStatus: 'ready' };
const refusal = (status: number) => new HttpError('refused', 'ERR_BAD_REQUEST', { status, data: null });
/**
 * The promise is given a cancel function beside its result or error, so that code which cancels a
 * request finds one.
 */
const answer = (outcome: object | Error) =>
  void backend.mockImplementation((() =>
    Object.assign(outcome instanceof Error ? Promise.reject(outcome) : Promise.resolve({ data: outcome }), {
      cancel: () => undefined,
    })) as never);

beforeEach(async () => {
  await appI18n.changeLanguage('en');
  jest.useFakeTimers();
  // Drops the answer of the test before as well as its calls, which the count of no calls in the
  // last test relies on.
  backend.mockReset();
});
afterEach(() => void jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/**
 * The spaces around the id are there on purpose: the expected request address holds the trimmed
 * one.
 */
const clip = (props: Partial<Parameters<typeof GrammarInlineSceneVideo>[0]> = {}) => (
  <GrammarInlineSceneVideo videoId=" v1 " clipStartSec={30} enabled {...props} />
);
async function open(props?: Parameters<typeof clip>[0]) {
  // Without retries a refusal shows at once, and an infinite gcTime leaves no cleanup timer
  // behind.
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  const view = render(clip(props), {
    wrapper: ({ children }) => <QueryClientProvider client={client}>{children}</QueryClientProvider>,
  });
  await pass(300);
  return { player: videoPlayers.at(-2)!, rerender: (next: Parameters<typeof clip>[0]) => view.rerender(clip(next)) };
}
const play = () => screen.getByRole('button', { name: 'Play' });

it('plays the scene of the example, and stops when its card is left', async () => {
  answer({ video: FILM });
  const { player, rerender } = await open();
  expect(backend.mock.calls.map(([request]) => request.url)).toEqual(['/api/v1/videos/v1/details']);
  fireEvent.press(play());
  // The clip runs from 30 to 35 seconds, five being the default length. After 4.5 seconds it is
  // past 34 and still playing; one more second crosses the end, and the position is back near the
  // start.
  await pass(4500);
  expect([player.playing, player.currentTime > 34]).toEqual([true, true]);
  await pass(1000);
  expect(player.currentTime).toBeLessThan(32);

  // Leaving the card stops the player and takes its source away. Coming back loads the clip at 30
  // again but does not start it.
  rerender({ enabled: false });
  await pass(50);
  expect([player.playing, player.source]).toEqual([false, null]);
  rerender({ enabled: true });
  await pass(300);
  expect([player.playing, player.currentTime]).toEqual([false, 30]);
});

it.each([
  [refusal(404), 'We couldn’t find that video.', 'Try again'],
  [refusal(403), 'Session expired', 'Sign in'],
  [refusal(500), 'Could not load this title.', 'Try again'],
  [{ video: { ...FILM, processingStatus: 'processing' } }, 'This video isn’t ready for streaming yet.', null],
  [{ video: null }, null, null],
])('says why there is no scene (%#)', async (outcome, line, button) => {
  answer(outcome);
  await open();
  expect(play()).toBeDisabled();
  if (line) expect(screen.getByText(line)).toBeOnTheScreen();
  else expect(screen.queryByText(/./)).toBeNull();
  // Collects whichever of the two buttons are present, so a wrong one beside the right one fails
  // the case too.
  const others = ['Try again', 'Sign in'].filter((name) => screen.queryByRole('button', { name }));
  expect(others).toEqual(button ? [button] : []);
});

// A blank id counts as no video even though the scene is enabled.
it('asks for nothing without a video', async () => {
  await open({ videoId: ' ' });
  expect(backend).not.toHaveBeenCalled();
  expect(screen.queryByText(/./)).toBeNull();
});
