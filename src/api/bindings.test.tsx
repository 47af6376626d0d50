/*
 * Checks the generated API bindings against the operation table they are made from, using a real
 * local HTTP server and a real query client. The first group walks through the whole table,
 * comparing exported names and then the requests that reach the server. The others pin down the
 * shared rules for cache keys, disabled reads, redraws, cancelling, mutation options and form
 * bodies. Server and client are shared variables: the server lives for the whole run, while its
 * log, its answer and the client are renewed before each test.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { startHttpServer, type TestServer } from '@tests/httpServer';
import type { ReactNode } from 'react';
import { bindingNames } from '../../scripts/api/bindingFiles';
import { operationName } from '../../scripts/api/operationName';
import { readOperations } from '../../scripts/api/readOperations';
import { readOptions, replyKey } from './bindings';
import { getGetApiV1VideosIdDetailsQueryOptions, useGetApiV1VideosIdDetails } from './catalog';
import { postApiV1AdminVideosUpload } from './catalogAdmin';
import { getGetApiV1MeFlashcardsQueryKey } from './flashcards';
import { getGetApiV1GrammarRoadmapQueryOptions } from './grammar';
import {
  getGetApiV1ChallengesIdDaysDayIndexQueryKey,
  getGetApiV1ChallengesIdDaysDayIndexQueryOptions,
  usePostApiV1ChallengesIdStart,
} from './paths';
import { postApiV1Uploads } from './uploads';
import { getPostApiV1WatchSessionsMutationOptions } from './watch';

jest.mock('@/core/buildSettings', () => ({ APP_CHANNEL: 'myket', hasApiTunnel: false }));
jest.mock('@/core/session/logout', () => ({ logout: jest.fn() }));
// What these answers hold is no matter.
jest.mock('./readReply', () => ({ readReply: (_endpoint: string, reply: unknown) => reply }));

let server: TestServer;
let client: QueryClient;

beforeAll(async () => {
  server = await startHttpServer();
  // The port is known only once the server runs, so the address is put into the mocked settings
  // afterwards.
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = server.url;
});
afterAll(() => server.stop());

// Several tests count or compare the received requests, so the log has to start empty. The new
// client keeps cached replies from leaking between tests.
beforeEach(() => {
  server.received = [];
  server.answer = () => ({ body: { data: { video: { id: 'v1' } } } });
  // Without retries a failed request shows at once. An infinite gcTime sets no clean-up timers
  // that could keep Jest waiting.
  client = new QueryClient({
    defaultOptions: { queries: { retry: false, gcTime: Infinity }, mutations: { gcTime: Infinity } },
  });
});

const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={client}>{children}</QueryClientProvider>
);

describe('every operation of the table', () => {
  const { operations } = readOperations();
  // Each tag is also the name of a module. Operations with the same tag collapse into one entry.
  const bindings = new Map<string, Record<string, (...args: unknown[]) => never>>(
    operations.map(({ tag }) => [tag, jest.requireActual(`./${tag}`)]),
  );

  it('has the names that follow from its method and path, and no others', () => {
    // Guards the loops of this group, which would pass without checking anything if the table came
    // back empty. It has to be changed whenever operations are added or removed.
    expect(operations).toHaveLength(140);
    for (const [tag, module] of bindings) {
      const names = operations
        .filter((operation) => operation.tag === tag)
        .flatMap(({ method, path }) => {
          const { queryKey, queryOptions, mutationOptions, hook } = bindingNames(method, path);
          // A GET makes four names and any other method three, as only reads have a query key.
          const own = method === 'GET' ? [queryKey, queryOptions] : [mutationOptions];
          return [operationName(method, path), ...own, hook];
        });
      expect(Object.keys(module).sort()).toEqual(names.sort());
    }
  });

  it('runs through the cache and sends its own request', async () => {
    const expected = [];
    for (const { tag, method, path, ids, params, body, form } of operations) {
      const { queryOptions, mutationOptions } = bindingNames(method, path);
      const binding = bindings.get(tag)!;
      // Each placeholder gets the id "a/b", whose slash must arrive as %2F and not split the path.
      const filled = path.replace(/\{\w+\}/g, 'a%2Fb');
      const query = { page: 2 };
      const data = form ? { language: 'en' } : { some: 'thing' };
      if (method === 'GET') {
        // Ids come first and by position, then the parameters. The reply must then be found under
        // the filled path.
        await client.fetchQuery(binding[queryOptions]!(...ids.map(() => 'a/b'), ...(params ? [query] : [])));
        expect(client.getQueryData(params ? [filled, query] : [filled])).toBeDefined();
      } else {
        // Writes get data and params even if they take neither. The comparison below proves that
        // the surplus is not sent.
        const variables = { ...Object.fromEntries(ids.map((id) => [id, 'a/b'])), data, params: query };
        await client.getMutationCache().build(client, binding[mutationOptions]!()).execute(variables);
      }
      // The requests are awaited one by one, so their order matches the server's log. A form's
      // boundary varies, so its body is only checked to be a string.
      expected.push({
        method,
        path: params ? `${filled}?page=2` : filled,
        type: body ? 'application/json' : form ? 'multipart/form-data' : undefined,
        body: body ? JSON.stringify(data) : form ? expect.any(String) : '',
      });
    }
    expect(
      server.received.map(({ method, path, headers, body }) => ({
        method,
        path,
        type: headers['content-type']?.split(';')[0],
        body,
      })),
    ).toEqual(expected);
  });
});

describe('a read', () => {
  it('is cached under its path and, when given, its parameters', () => {
    expect(getGetApiV1MeFlashcardsQueryKey()).toEqual(['/api/v1/me/flashcards']);
    expect(getGetApiV1MeFlashcardsQueryKey({})).toEqual(['/api/v1/me/flashcards', {}]);
    expect(getGetApiV1ChallengesIdDaysDayIndexQueryKey('c/1', 0)).toEqual(['/api/v1/challenges/c%2F1/days/0']);
    // A browser would walk up the path for either spelling of "..".
    const [path] = getGetApiV1ChallengesIdDaysDayIndexQueryKey('..', 0);
    // The percent signs are escaped once more: a plain %2E%2E would still count as ".." when a URL
    // is parsed.
    expect(new URL(String(path), 'http://a').pathname).toBe('/api/v1/challenges/%252E%252E/days/0');
  });

  // Zero is a complete path value and an empty string is not. Without path parameters enabled
  // stays undefined, which TanStack Query treats as on.
  it.each<[string, { enabled?: unknown }, unknown]>([
    ['an empty id', getGetApiV1ChallengesIdDaysDayIndexQueryOptions('', 1), false],
    ['the index 0', getGetApiV1ChallengesIdDaysDayIndexQueryOptions('c1', 0), true],
    ['a caller who insists', getGetApiV1VideosIdDetailsQueryOptions('', { query: { enabled: true } }), true],
    [
      'a caller who leaves it open',
      getGetApiV1VideosIdDetailsQueryOptions('', { query: { enabled: undefined } }),
      false,
    ],
    ['no path parameters', getGetApiV1GrammarRoadmapQueryOptions({}), undefined],
  ])('runs by itself only while its path is complete: %s', (_, { enabled }, expected) => {
    expect(enabled).toBe(expected);
  });

  it('gives the screen its projection and redraws it only for what it shows', async () => {
    let redraws = 0;
    const { result } = renderHook(
      () => {
        redraws += 1;
        // Only the fields read here are tracked by TanStack Query, so a change in fetching state
        // alone causes no redraw. The selected id is the same after a refetch.
        const { data, queryKey } = useGetApiV1VideosIdDetails('v1', {
          query: { select: (reply) => reply.data?.video?.id, staleTime: 0 },
        });
        return { data, queryKey };
      },
      { wrapper },
    );
    await waitFor(() => expect(result.current).toEqual({ data: 'v1', queryKey: ['/api/v1/videos/v1/details'] }));
    const before = redraws;
    await act(() => client.invalidateQueries({ queryKey: result.current.queryKey }));
    // The first load and the refetch. Without this the redraw check could pass simply because
    // nothing was fetched.
    expect(server.received).toHaveLength(2);
    expect(redraws).toBe(before);
  });

  // Spreading must carry queryKey along with the result's own fields. The empty id keeps the query
  // pending.
  it('names its key also in a copy', () => {
    const { result } = renderHook(() => ({ ...useGetApiV1VideosIdDetails('') }), { wrapper });
    expect(result.current).toMatchObject({ isPending: true, queryKey: ['/api/v1/videos//details'] });
  });

  it('is given up on the network when the cache gives it up', async () => {
    let signal: AbortSignal | undefined;
    const options = readOptions(replyKey<object>('/slow'), (given) => {
      signal = given;
      return new Promise(() => {});
    });
    // Cancelling rejects this promise, and the empty catch keeps that from failing the test. The
    // request itself never settles, so only the signal can show that it was given up.
    client.fetchQuery(options).catch(() => {});
    await client.cancelQueries({ queryKey: options.queryKey });
    expect(signal?.aborted).toBe(true);
  });
});

describe('a write', () => {
  it('keeps a key of the caller and otherwise goes by its own name', () => {
    const onSuccess = () => {};
    const keyOf = (mutation?: object) => getPostApiV1WatchSessionsMutationOptions({ mutation }).mutationKey;
    expect(getPostApiV1WatchSessionsMutationOptions().mutationKey).toEqual(['postApiV1WatchSessions']);
    // A key that is present but undefined must not wipe out the default, as a plain spread of the
    // settings would.
    expect(keyOf({ mutationKey: undefined })).toEqual(['postApiV1WatchSessions']);
    expect(keyOf({ mutationKey: ['x'] })).toEqual(['x']);
    expect(getPostApiV1WatchSessionsMutationOptions({ mutation: { onSuccess } })).toMatchObject({
      onSuccess,
      mutationKey: ['postApiV1WatchSessions'],
    });
  });

  it('keeps its options for as long as the caller passes the same settings object', () => {
    const rebuilt = jest.fn();
    client.getMutationCache().subscribe(({ type }) => type === 'observerOptionsUpdated' && rebuilt());
    const settings = { mutation: { meta: {} } };
    const { rerender } = renderHook((given: typeof settings) => usePostApiV1ChallengesIdStart(given), {
      wrapper,
      initialProps: settings,
    });
    rerender(settings);
    expect(rebuilt).not.toHaveBeenCalled();
    // Equal content in a new object counts as new settings, so exactly one rebuild is expected.
    rerender({ mutation: { meta: {} } });
    expect(rebuilt).toHaveBeenCalledTimes(1);
  });

  it('sends a form with its fields in the order of the table, and only those with a value', async () => {
    const file = { uri: 'file:///film.mp4', name: 'فیلم.mp4', type: 'video/mp4' };
    // The fields are passed in another order than the table's, and episodeNumber is 0 to show that
    // a falsy value is still sent.
    await postApiV1AdminVideosUpload({ genres: 'Drama', posterUrl: 'p', backdropUrl: 'b', episodeNumber: 0, file });
    await postApiV1Uploads({});
    const [upload, empty] = server.received.map(({ body }) => body);
    // The space before name keeps the pattern from matching inside filename.
    expect(Array.from(upload!.matchAll(/ name="(\w+)"/g), ([, name]) => name)).toEqual([
      'file',
      'episodeNumber',
      'posterUrl',
      'backdropUrl',
      'genres',
    ]);
    expect(upload).toContain('filename="فیلم.mp4"\r\nContent-Type: video/mp4\r\n\r\nfile:///film.mp4\r\n');
    expect(empty).not.toContain('Content-Disposition');
  });
});
