import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { logger } from '@/core/logger';
import '@/shell/i18n/appI18n';
import { later } from './later';

const part = { Greeting: ({ name }: { name: string }) => <Text>Hello {name}</Text> };

it('draws what is at hand at once, and fetches the rest with another try when that failed', async () => {
  const AtHand = later(() => Object.assign(Promise.resolve(part), { _result: part }), 'Greeting');
  render(<AtHand name="Sara" />);
  expect(screen.getByText('Hello Sara')).toBeOnTheScreen();

  const load = jest.fn(async () => part).mockRejectedValueOnce(new Error('offline'));
  jest.spyOn(logger, 'warn').mockImplementation();
  const FromAfar = later(load, 'Greeting');
  render(<FromAfar name="Omid" />);
  await act(async () => undefined);
  fireEvent.press(screen.getByRole('button'));
  await act(async () => undefined);
  expect(screen.getByText('Hello Omid')).toBeOnTheScreen();
});
