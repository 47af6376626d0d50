/*
 * Drives the boundary with a screen that throws whatever `failure` holds when it renders, so a
 * case can break and mend the subtree between renders. The screen's tap count tells a kept subtree
 * from one built anew, as it starts again from 0 only on a new mount. Each case begins with a
 * failure set and the texts in English.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from 'react-native';
import { logger } from '@/core/logger';
import appI18n from '../i18n/appI18n';
import { ErrorBoundary } from './ErrorBoundary';

const log = jest.spyOn(logger, 'error').mockImplementation(() => undefined);
let failure: Error | null;

function Screen() {
  const [taps, setTaps] = useState(0);
  if (failure) throw failure;
  return <Text onPress={() => setTaps(taps + 1)}>taps: {taps}</Text>;
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Filters a fixed list, so the result tells which buttons are there but not their order on the
 * screen.
 */
const buttons = () => ['Try Again', 'Go Back', 'Go Home'].filter((name) => screen.queryByRole('button', { name }));

beforeEach(async () => {
  await appI18n.changeLanguage('en');
  jest.spyOn(console, 'error').mockImplementation(() => undefined); // React's own account of each failure
  log.mockClear();
  failure = new Error('broken');
});

it.each([
  { actions: {}, offered: ['Try Again'] },
  { actions: { onBack: jest.fn() }, offered: ['Try Again', 'Go Back'] },
  { actions: { onGoHome: jest.fn() }, offered: ['Try Again', 'Go Home'] },
])('offers $offered', ({ actions, offered }) => {
  render(
    <ErrorBoundary {...actions}>
      <Screen />
    </ErrorBoundary>,
  );
  expect(screen.getByText('Oops! Something went wrong')).toBeOnTheScreen();
  expect(buttons()).toEqual(offered);
});

it('builds the screen anew on request, and logs every failure once', () => {
  failure = null;
  // Makes new elements on each call: React skips a subtree that is handed the very same element,
  // and the screen would not render again to throw.
  const tree = () => (
    <ErrorBoundary>
      <Screen />
    </ErrorBoundary>
  );
  render(tree());
  fireEvent.press(screen.getByText('taps: 0'));
  failure = new Error('broken');
  screen.rerender(tree());
  press('Try Again');
  // One entry is for the rerender that broke the screen, the other for the new attempt, which
  // failed again.
  expect(log).toHaveBeenCalledTimes(2);
  expect(log).toHaveBeenLastCalledWith('ErrorBoundary', 'Uncaught render error', failure, {
    componentStack: expect.stringContaining('Screen'),
  });

  failure = null;
  press('Try Again');
  // The count stood at 1 before the failure; 0 shows that the old state is gone.
  expect(screen.getByText('taps: 0')).toBeOnTheScreen();
});

it('shows what the way home has brought in place of the failed screen', () => {
  // A plain variable, so changing it renders nothing by itself. The router reads it again only
  // because the boundary mounts its children anew after the callback.
  let isHome = false;
  const Router = () => (isHome ? <Text>home</Text> : <Screen />);
  render(
    <ErrorBoundary onGoHome={() => void (isHome = true)}>
      <Router />
    </ErrorBoundary>,
  );
  press('Go Home');
  expect(screen.getByText('home')).toBeOnTheScreen();
});

it('catches what is thrown in place of an error', () => {
  const Odd = () => {
    // A boundary that judged by the stored error would take null for no failure, which is why it
    // keeps a separate flag.
    throw null;
  };
  render(
    <ErrorBoundary>
      <Odd />
    </ErrorBoundary>,
  );
  expect(screen.getByText('Oops! Something went wrong')).toBeOnTheScreen();
});
