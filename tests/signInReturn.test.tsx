/*
 * Checks where the app goes when a link reaches it while the sign-in is open. A link without a
 * path that brings a cookie or an error ends on the sign-in page, and the others go where they
 * point. The test collects the listeners given to the mocked link module and calls them itself.
 */
import { act, renderRouter } from 'expo-router/testing-library';
import { startingLink } from '@/platform/fakes/startingLink';
import * as nativeIntent from '@/routes/+native-intent';

type Listener = (event: { url: string }) => void;

it.each([
  ['vuzozez://?cookie=better-auth.session_token%3Dt', '/auth'],
  ['vuzozez://?error=access_denied', '/auth'],
  ['vuzozez:///?state=s&cookie=c', '/auth'],
  ['vuzozez://?source=widget', '/'],
  ['vuzozez://learn?cookie=cake', '/learn'],
])('the link %s leads from the sign-in to %s', async (url, path) => {
  const listeners = new Set<Listener>();
  // Set before the router is rendered, so that listeners added while it mounts are caught.
  jest.requireMock('expo-linking').addEventListener = (_: string, listener: Listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) };
  };
  const page = () => null;
  const routes = { index: page, auth: page, learn: page, '+native-intent': nativeIntent as never };
  startingLink.value = '/auth';
  const router = renderRouter(routes);
  // Lets the effects of the first drawing run before the link is told.
  await act(async () => undefined);
  await act(async () => {
    for (const tell of listeners) tell({ url });
  });
  expect(router.getPathname()).toBe(path);
});
