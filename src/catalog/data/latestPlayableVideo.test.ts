/*
 * Runs the lookup against a running test backend, whose faults spoil one reply each. The lookups
 * share one client and their order matters: two spoiled replies come first, then the real one.
 */
import { QueryClient } from '@tanstack/react-query';
import { seriesNamed } from '../../../backend/content/catalog';
import { TestBackend } from '../../../backend/testing';
import { fetchLatestPlayableVideoIdForSeries } from './latestPlayableVideo';

// The spread makes a plain copy, so that the address can be assigned once the backend has one.
jest.mock('@/core/buildSettings', () => ({ ...jest.requireActual('@/core/buildSettings') }));

const PATH = '/api/v1/mobile/series/:id/details';
const series = seriesNamed('the-crooked-spoon');
const lastEpisode = series.seasons.find(({ number }) => number === 2)?.episodes.at(-1)?.id;
const backend = new TestBackend();

beforeAll(async () => {
  await backend.start();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
});
afterAll(() => backend.dispose());

it('starts a series with its last numbered episode, and names none when the series cannot be read', async () => {
  // With Infinity the client sets no clean-up timer that could outlive the test.
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const latest = (id: string) => fetchLatestPlayableVideoIdForSeries(client, id, 'en');
  await backend.control('POST', 'faults', { path: PATH, times: 1, status: 500 });
  expect(await latest(series.id)).toBeNull();
  jest.spyOn(console, 'error').mockImplementationOnce(() => undefined); // the door tells of it
  // Here the status is fine and it is the empty reply that cannot be read.
  await backend.control('POST', 'faults', { path: PATH, times: 1, status: 200, body: {} });
  expect(await latest(series.id)).toBeNull();
  expect(await latest(series.id)).toBe(lastEpisode);

  // Empties the log, so that the last check proves a blank id sends no request.
  await backend.control('DELETE', 'requests');
  expect(await latest(' ')).toBeNull();
  expect(await backend.control('GET', 'requests')).toEqual([]);
});
