/*
 * Mounts the hook against a running test backend, opens the explanation sheet through its store,
 * and checks what ends up in the store and which paths were requested. Backend, query client and
 * store are shared by the tests, so faults, logged requests, session and sheet are set back around
 * each one. The case without streams has to stay last, because it turns streaming off for the
 * whole module.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { learners } from '../../../backend/seed/learners';
import { TestBackend } from '../../../backend/testing';
import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { useAiScholarExplain } from './useAiScholarExplain';

// The backend's address is not in here yet: beforeAll adds it to this same object once the backend
// has started.
jest.mock('@/core/buildSettings', () => ({ APP_CHANNEL: 'direct_web' }));

const backend = new TestBackend();
const store = useAiScholarSheetStore;
const client = new QueryClient();
const STREAM = '/api/v1/ai/explain/stream';
const PLAIN = '/api/v1/ai/explain';

beforeAll(async () => {
  await backend.start();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
  accessToken = await backend.signIn(learners.veteran.email);
});
afterAll(() => backend.dispose());

beforeEach(async () => {
  // Faults and logged requests stay in the backend from one test to the next. A fault left over
  // would spoil the next answer, and old requests would break the exact lists of paths.
  await backend.control('DELETE', 'faults');
  await backend.control('DELETE', 'requests');
  useAuthStore.setState({ accessToken, isAuthenticated: true });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  const { result } = renderHook(useAiScholarExplain, { wrapper });
  retry = () => act(() => result.current.retry());
});
afterEach(() => {
  // Resetting the sheet also makes the hook abort a run that is under way, so that it cannot write
  // into the next test.
  act(() => store.getState().reset());
  useAuthStore.getState().clearSession();
});

let accessToken: string;
let retry: () => void;
/**
 * Nothing calls the hook here: it notices the new request in the store and starts by itself.
 */
const ask = (selectedPhrase: string) =>
  act(() =>
    store.getState().setRequest({ selectedPhrase, context: { currentLine: `So, ${selectedPhrase}.` }, cueText: '' }),
  );
const fault = (path: string, what: object) => backend.control('POST', 'faults', { path, ...what });
const reaches = (status: string) => waitFor(() => expect(store.getState().status).toBe(status));
const requests = () => backend.control<{ path: string; headers: Record<string, string> }[]>('GET', 'requests');
const requestedPaths = async () => (await requests()).map(({ path }) => path);

it('shows the explanation as it is written', async () => {
  const lengths: number[] = [];
  // Notes a length at each change of the store, so more than five entries mean that the text grew
  // in steps and did not come all at once.
  const stop = store.subscribe(({ partial }) => lengths.push(JSON.stringify(partial).length));
  ask('get up');
  await reaches('success');
  stop();
  expect(lengths.length).toBeGreaterThan(5);
  expect(store.getState()).toMatchObject({ partial: null, data: { type: 'phrasal_verb' } });
  expect(await requestedPaths()).toEqual([STREAM]);
});

it('answers all the same when the connection breaks in the middle', async () => {
  await fault(STREAM, { breakAfter: 3 });
  const hadPart: boolean[] = [];
  const stop = store.subscribe(({ partial }) => hadPart.push(partial !== null));
  ask('get up');
  await reaches('success');
  stop();
  // Part of the text had been shown before the break, and the plain request still brought the
  // whole answer.
  expect(hadPart).toContain(true);
  expect(await requestedPaths()).toEqual([STREAM, PLAIN]);
});

// The stream rejects an answer without a type, which leads to the plain request. That one brings
// the same body, and there it is accepted.
it('takes an explanation of no kind as it comes, where the backend knows no better', async () => {
  jest.spyOn(console, 'error').mockImplementationOnce(() => undefined); // the door tells of it
  const answer = { status: 200, body: { data: { translation: 'بلند شدن' } } };
  await fault(STREAM, answer);
  await fault(PLAIN, answer);
  ask('get up');
  await reaches('success');
  expect(store.getState().data).toMatchObject(answer.body.data);
  expect(await requestedPaths()).toEqual([STREAM, PLAIN]);
});

const refusal = (errorCode: string) => ({ status: 403, body: { error: { data: { errorCode, used: 20, limit: 20 } } } });

it.each([
  ["a learner's used-up allowance", refusal('QUOTA_EXCEEDED'), 'quota', 20],
  ["a guest's used-up allowance", refusal('GUEST_QUOTA_EXCEEDED'), 'guest_quota', 20],
  ['a refusal of guests', refusal('GUEST_NOT_ALLOWED'), 'error', undefined],
  ['a failure of the backend', { status: 500 }, 'error', undefined],
  ['a session that has ended', { status: 401 }, 'signup_required', undefined],
])('shows %s, and can try again', async (_what, answer, status, used) => {
  // Both paths have to fail: a refused stream alone would be made good by the plain request, whose
  // error is the one that decides the status.
  await fault(STREAM, answer);
  await fault(PLAIN, answer);
  ask('get up');
  await reaches(status);
  expect(store.getState().quotaMeta?.used).toBe(used);

  // The request is still in the store, so retry needs no phrase: it sets the status back to
  // loading and the hook asks again.
  await backend.control('DELETE', 'faults');
  retry();
  await reaches('success');
});

it('lets a closed sheet closed, and answers only what was asked last', async () => {
  await fault('*', { delayMs: 100 });
  ask('get up');
  await waitFor(async () => expect(await requestedPaths()).toContain(STREAM));
  act(() => store.getState().reset());
  // Waits 300 ms against a delay of 100 ms, so that a late answer would have had time to open or
  // fill the sheet.
  await new Promise((done) => setTimeout(done, 300));
  expect(store.getState()).toMatchObject({ open: false, status: 'idle', data: null, partial: null });

  ask('get up');
  // The second request aborts the first. The type tells the answers apart: "get up" is a phrasal
  // verb, "menu" is vocabulary.
  ask('menu');
  await reaches('success');
  expect(store.getState().data?.type).toBe('vocabulary');
});

it("has a learner's allowance read again after an explanation, and tells guests apart by their installation", async () => {
  const invalidate = jest.spyOn(client, 'invalidateQueries');
  ask('get up');
  await reaches('success');
  expect(invalidate).toHaveBeenCalledWith({ queryKey: ['/api/v1/ai/usage'] });

  // Forgets the call made for the signed-in learner, or the check for the guest below would fail
  // on it.
  invalidate.mockClear();
  useAuthStore.getState().clearSession();
  ask('menu');
  await reaches('success');
  expect(invalidate).not.toHaveBeenCalled();
  expect((await requests()).at(-1)?.headers).toHaveProperty('x-guest-id');
});

it('asks no more for streams where the backend has none', async () => {
  await fault(STREAM, { status: 404 });
  ask('get up');
  await reaches('success');
  ask('menu');
  await reaches('success');
  // The first phrase tries the stream and falls back; the second goes straight to the plain path.
  expect(await requestedPaths()).toEqual([STREAM, PLAIN, PLAIN]);
});
