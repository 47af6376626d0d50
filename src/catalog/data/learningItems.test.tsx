/*
 * Checks that trying again after a failed load goes past the lines on the device, and that the new
 * items reach the same mounted hook. The database, the video's details and the subtitle loader are
 * mocked, so the loader's calls show what was asked of it.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { getApiV1VideosIdDetails } from '@/api/catalog';
import { loadSubtitleCuesForVideo } from '@/subtitles/data/loadSubtitles';
import { useLearningItems } from './learningItems';

jest.mock('@/core/userDatabase', () => ({ useUserDatabase: () => null }));
jest.mock('@/api/catalog', () => ({ getApiV1VideosIdDetails: jest.fn() }));
jest.mock('@/subtitles/data/loadSubtitles', () => ({ loadSubtitleCuesForVideo: jest.fn() }));

it('loads the lines anew when the learner tries again: those on the device may be what is wrong', async () => {
  jest.mocked(getApiV1VideosIdDetails).mockResolvedValue({
    data: { subtitles: [{ id: 'en', language: 'en', fileUrl: 'https://films.example/en.json' }] },
  } as never);
  // Only the first load fails; a plain Error is neither a missing track nor an HTTP failure, hence
  // 'unknown' below.
  const load = jest.mocked(loadSubtitleCuesForVideo).mockRejectedValueOnce(new Error('damaged'));
  const client = new QueryClient();
  const { result } = renderHook(() => useLearningItems('film', 'idiom'), {
    wrapper: ({ children }) => <QueryClientProvider client={client}>{children}</QueryClientProvider>,
  });
  await waitFor(() => expect(result.current.accessError).toBe('unknown'));

  const idioms = [{ term: 'a piece of cake', meaning_en: 'easy', meaning_fa: '', example: '', level: '' }];
  const enrichedData = { collocations: [], idioms };
  load.mockResolvedValue([{ index: 0, startMs: 0, endMs: 1, text: '', vocabTokenIndices: [], enrichedData }]);
  act(() => result.current.refetch());
  await waitFor(() => expect(result.current.items).toMatchObject([{ phrase: 'a piece of cake' }]));
  // Exactly two calls also show that the hook did not retry on its own before the learner asked.
  expect(load.mock.calls.map(([{ forceNetwork }]) => forceNetwork)).toEqual([false, true]);
  client.clear();
});
