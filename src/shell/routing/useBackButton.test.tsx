// First: it replaces modules that the router would load for real.
import { act, renderRouter } from 'expo-router/testing-library';
import { router, Stack } from 'expo-router';
import { pressBackButton } from '@/platform/fakes/backButton';
import { useBackButton } from './useBackButton';

/**
 * Collects a name for each press that a screen has accepted.
 */
const answered: string[] = [];

function Screen({ name }: { name: string }) {
  useBackButton(() => answered.push(name));
  return null;
}

it('lets a screen answer only while it is the one in front', () => {
  renderRouter(
    { _layout: () => <Stack />, index: () => <Screen name="below" />, about: () => null },
    { initialUrl: '/' },
  );
  expect(pressBackButton()).toBe(true);
  act(() => router.push('/about'));
  // The index screen is still mounted below, but it is not focused, so its handler declines and
  // the press counts as unhandled.
  expect(pressBackButton()).toBe(false);
  act(() => router.back());
  expect(pressBackButton()).toBe(true);
  // Three presses, two entries: the one made while covered left none.
  expect(answered).toEqual(['below', 'below']);
});
