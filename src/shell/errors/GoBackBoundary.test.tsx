// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router, Slot } from 'expo-router';
import { Text } from 'react-native';
import appI18n from '../i18n/appI18n';
import { GoBackBoundary } from './GoBackBoundary';

function Review(): never {
  throw new Error('broken');
}

const routes = {
  '(tabs)/_layout': Slot,
  '(tabs)/index': () => <Text>home</Text>,
  about: () => <Text>about</Text>,
  review: () => (
    <GoBackBoundary>
      <Review />
    </GoBackBoundary>
  ),
};

it('leads back to the screen before, or to the tabs when a link has opened the failed one', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  await appI18n.changeLanguage('en');
  // Looks the button up at each press, since every failure of the screen draws a new one.
  const goBack = () => fireEvent.press(screen.getByRole('button', { name: 'Go Back' }));

  // Opened directly, the screen has nothing before it in the history, so the way back falls to the
  // tabs. The group name '(tabs)' is no part of the path, which leaves '/'.
  const app = renderRouter(routes, { initialUrl: '/review' });
  goBack();
  expect(app.getPathname()).toBe('/');

  act(() => router.push('/about'));
  // Now '/about' lies under the failed screen, and the same button must return there and not to
  // the tabs.
  act(() => router.push('/review'));
  goBack();
  expect(app.getPathname()).toBe('/about');
});
