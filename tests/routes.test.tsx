// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { act, screen } from '@testing-library/react-native';
import { firstParams, singleParam } from '@/core/routeParams';
import { useAuthStore } from '@/core/session/authStore';
import UnknownRoute from '@/routes/+not-found';
import MediaDetailsRoute from '@/routes/media/[kind]/[id]';
import PlayerRoute from '@/routes/media/player/[videoId]';
import PathPreviewRoute from '@/routes/path-preview';
import ScenePlayerRoute from '@/routes/scene-player';

/**
 * The keys are paths as in the routes folder. Only the routes under test are real; the places they
 * may lead to draw nothing.
 */
const open = (initialUrl: string) =>
  renderRouter(
    {
      '(tabs)/index': () => null,
      '+not-found': UnknownRoute,
      auth: () => null,
      'media/[kind]/[id]': MediaDetailsRoute,
      'media/player/[videoId]': PlayerRoute,
      'path-preview': PathPreviewRoute,
      'scene-player': ScenePlayerRoute,
    },
    { initialUrl },
  );

it.each([
  ['/media/player/v1?startAt=90', '/auth'],
  ['/scene-player?sceneId=s1', '/auth'],
  ['/no-such-place', '/'],
])('a guest who opens %s lands on %s', async (url, pathname) => {
  // The store outlives a single test, so the session is cleared before the router draws for the
  // first time.
  useAuthStore.getState().clearSession();
  const app = open(url);
  // Gives redirects 50 ms of fake time inside `act`, so the path is read after they have happened.
  await act(() => jest.advanceTimersByTimeAsync(50));
  expect(app.getPathname()).toBe(pathname);
});

it('shows nothing for a title of an unknown kind, and none of the test tools', () => {
  // The address fits the route `media/[kind]/[id]`, so it is the screen itself that has to turn
  // down `film`.
  open('/media/film/m1');
  expect(screen.getByTestId('empty-screen')).toBeOnTheScreen();
  const preview = open('/path-preview');
  expect(preview.getPathname()).toBe('/path-preview');
  // `/./` matches any text of at least one character, so null means that no text is drawn at all.
  expect(screen.queryByText(/./)).toBeNull();
});

it('takes the first of repeated parameters, or counts them as missing', () => {
  // `toEqual` takes a key with the value undefined for a missing one, so `source` may be either.
  expect(firstParams({ sceneId: ['a', 'b'], level: 'B1' }, ['sceneId', 'level', 'source'])).toEqual({
    sceneId: 'a',
    level: 'B1',
    source: undefined,
  });
  // Unlike `firstParams`, a repeated parameter gives undefined here and not its first value.
  expect([singleParam('a'), singleParam(['a', 'b'])]).toEqual(['a', undefined]);
});
