import { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { customInstance } from '@/core/http/customInstance';
import { resolveResumeSeconds, settleWithin } from './resume';

jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));
const backend = jest.mocked(customInstance);
const client = new QueryClient();

beforeEach(() => {
  client.clear();
  backend.mockReset();
});

function knownToLibrary(item: object) {
  client.setQueryData<unknown>(getGetApiV1FeedLibraryQueryKey(), { continue_watching: [{ id: 'film', ...item }] });
}
function knownToBackend(answer: unknown) {
  backend.mockImplementation((() =>
    answer instanceof Error ? Promise.reject(answer) : Promise.resolve({ data: answer })) as never);
}

it('reads the place from the library without a request, and never behind the end', async () => {
  knownToLibrary({ duration_seconds: 600, watched_seconds: 125.7 });
  expect(await resolveResumeSeconds(client, ' film ')).toBe(125);
  knownToLibrary({ duration_seconds: 600, watched_seconds: 700 });
  expect(await resolveResumeSeconds(client, 'film')).toBe(599);
  expect(backend).not.toHaveBeenCalled();
});

it('asks the backend when the library does not know the film, or was overtaken by what was watched since', async () => {
  knownToBackend([{ videoId: 'film', lastWatchedSecond: 300.9, isCompleted: false }]);
  knownToLibrary({ duration_seconds: 0, watched_seconds: 125 });
  expect(await resolveResumeSeconds(client, 'film')).toBe(300);
  knownToLibrary({ duration_seconds: 600, watched_seconds: 125 });
  await client.invalidateQueries({ queryKey: getGetApiV1FeedLibraryQueryKey() });
  expect(await resolveResumeSeconds(client, 'film')).toBe(300);
});

it.each([
  [[{ videoId: 'film', lastWatchedSecond: 40, isCompleted: true }]],
  [[{ videoId: 'another', lastWatchedSecond: 40, isCompleted: false }]],
  [undefined],
  [new Error('offline')],
])('knows no place after %j', async (answer) => {
  knownToBackend(answer);
  expect(await resolveResumeSeconds(client, 'film')).toBeNull();
});

it('tells a late answer from a failed one', async () => {
  expect(await settleWithin(Promise.resolve(7), 50)).toBe(7);
  expect(await settleWithin(Promise.reject(new Error('no')), 50)).toBeNull();
  expect(await settleWithin(new Promise(() => undefined), 5)).toBeUndefined();
});
