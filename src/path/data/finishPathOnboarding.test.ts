/*
 * Checks that saveLevel ends with the level chosen last when a second choice is made while the
 * first request hangs. The HTTP layer is replaced by a small backend that remembers the last level
 * it took in, and correctLevel starts both saves and hands back the function that lets the first
 * one go. Both tests then compare that backend with the user in the auth store.
 */
import { QueryClient } from '@tanstack/react-query';
import { useAuthStore } from '@/core/session/authStore';
import { saveLevel } from './finishPathOnboarding';

/** What the backend has, and when it answers the next request. */
let known = '';
let answered: Promise<unknown> = Promise.resolve();
async function mockAnswer({ data }: { data: { cefrLevel: string } }) {
  // Takes the gate and opens it again for later requests, so only the first one hangs. The level
  // is stored after the wait, so a late first request could overwrite a newer one if both ran side
  // by side.
  const wait = answered;
  answered = Promise.resolve();
  await wait;
  known = data.cefrLevel;
  return {};
}
jest.mock('@/core/http/customInstance', () => ({ customInstance: mockAnswer }));
jest.mock('@/core/session/refreshSession', () => ({ refreshSession: async () => undefined }));

/** Chooses B2, whose request is not answered until it is let go, and then A2. */
async function correctLevel() {
  useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'sara' } });
  const queryClient = new QueryClient();
  let letGo = () => {};
  answered = new Promise<void>((resolve) => (letGo = resolve));
  const first = saveLevel(queryClient, 'B2');
  // Lets the first save get as far as its request, so that B2 and not A2 takes the gate.
  await new Promise(setImmediate);
  const corrected = saveLevel(queryClient, 'A2');
  return { first, corrected, letGo };
}

it('backend and phone end with the level that was chosen last, however slow the first request is', async () => {
  const { first, corrected, letGo } = await correctLevel();
  await new Promise(setImmediate);
  letGo();
  await Promise.all([corrected, first]);
  expect([known, useAuthStore.getState().user?.cefrLevel]).toEqual(['A2', 'A2']);
});

it('a level that is still on its way behind a request that hangs counts on the phone already', async () => {
  // correctLevel waits for a real setImmediate; if that were faked too, it would never go on.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  const { first, corrected, letGo } = await correctLevel();
  await jest.advanceTimersByTimeAsync(5_000);
  // This settles while B2 is still held, so the phone has A2 before the backend does.
  await corrected;
  expect(useAuthStore.getState().user?.cefrLevel).toBe('A2');
  letGo();
  await first;
  await jest.advanceTimersByTimeAsync(5_000);
  jest.useRealTimers();
  expect([known, useAuthStore.getState().user?.cefrLevel]).toEqual(['A2', 'A2']);
});
