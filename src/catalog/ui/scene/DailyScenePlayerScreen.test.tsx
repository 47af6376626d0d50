/*
 * Checks that a scene resumes where it was after a second scene player has been opened over it and
 * closed. The video player is replaced by a mock that draws nothing, so the test reports progress
 * by calling the props the mock last received.
 */
import { act, render } from '@testing-library/react-native';
import { postApiV1MeScenesIdStart } from '@/api/scenes';
import type { ScenePlayerRouteParams } from '../../model/sceneLinks';
import { DailyScenePlayerScreen } from './DailyScenePlayerScreen';

type Played = { initialStartSeconds: number; clip: { onPlayedMs: (timeMs: number) => void } };
/**
 * The name has to begin with "mock": Jest lifts the jest.mock calls above the imports and lets
 * their factories refer to outer variables with that prefix.
 */
const mockPlayer = jest.fn<null, [Played]>(() => null);
jest.mock('expo-router', () => ({ useRouter: () => ({ replace: jest.fn() }) }));
jest.mock('@/player/ui/PlayerScreen', () => ({ PlayerScreen: (props: Played) => mockPlayer(props) }));
jest.mock('@/player/data/videoDetails', () => ({
  useVideoDetails: () => ({ video: {}, canPlayStreaming: true, failure: null }),
}));
jest.mock('@/api/scenes', () => ({
  postApiV1MeScenesIdStart: jest.fn(async () => undefined),
  useGetApiV1MeScenesId: () => ({}),
  useGetApiV1MeDailyScene: () => ({}),
}));

const scene = (sceneId: string): Partial<ScenePlayerRouteParams> => ({
  sceneId,
  videoId: 'film',
  startMs: '10000',
  endMs: '50000',
  level: 'A2',
  source: 'deeplink',
});

it('goes on with a scene that another one covered for a while, and counts it once', () => {
  render(<DailyScenePlayerScreen routeParams={scene('first')} />);
  act(() => mockPlayer.mock.lastCall?.[0].clip.onPlayedMs(30_000));
  const other = render(<DailyScenePlayerScreen routeParams={scene('second')} />);
  // Without clearing, the last call could date from before the second player closed.
  mockPlayer.mockClear();
  other.unmount();
  // The 30,000 ms reported earlier come back as 30 seconds, not as the window's start at 10.
  expect(mockPlayer.mock.lastCall?.[0].initialStartSeconds).toBe(30);
  expect(jest.mocked(postApiV1MeScenesIdStart).mock.calls).toEqual([['first'], ['second']]);
});
