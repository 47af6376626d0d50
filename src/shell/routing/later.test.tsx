/*
 * Follows one lazily loaded component through a failed load, a retry and a second mount, then a
 * module that is available without waiting.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { logger } from '@/core/logger';
import '../i18n/appI18n';
import { later } from './later';

const Greeting = ({ name }: { name: string }) => <Text>Hello {name}</Text>;

it('draws a part once it has come, at once from then on, and offers another try when it did not', async () => {
  jest.spyOn(logger, 'warn').mockImplementation();
  // Only the first call rejects; the retry gets the module.
  const load = jest.fn(async () => ({ Greeting })).mockRejectedValueOnce(new Error('offline'));
  const LateGreeting = later(load, 'Greeting');
  const { unmount } = render(<LateGreeting name="Omid" />);
  expect(screen.toJSON()).toBeNull();
  // Lets the rejected load settle, so that the retry button is drawn.
  await act(async () => undefined);
  fireEvent.press(screen.getByRole('button'));
  await act(async () => undefined);
  expect(screen.getByText('Hello Omid')).toBeOnTheScreen();
  unmount();

  render(<LateGreeting name="Sara" />);
  expect(screen.getByText('Hello Sara')).toBeOnTheScreen();
  // One failed call and one retry: the second mount used the component that was kept.
  expect(load).toHaveBeenCalledTimes(2);

  // The first screen is there: what the device has at hand need not wait any more.
  const AtHand = later(() => Object.assign(Promise.resolve({ Greeting }), { _result: { Greeting } }), 'Greeting');
  // Nothing is awaited here, so the component must come from `_result` during the first render.
  render(<AtHand name="Nok" />);
  expect(screen.getByText('Hello Nok')).toBeOnTheScreen();
});
