/*
 * Checks how long a toast stays and what its action does, through the same handle that a screen
 * uses. Time is faked and moved by hand, and reduced motion is on, so hiding removes the message
 * at once instead of after an animation.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { setReducedMotion } from '@/platform/fakes/reducedMotion';
import { PathToastHost, type PathToastHandle } from './PathToastHost';

const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const host = createRef<PathToastHandle>();
const after = (ms: number) => act(() => jest.advanceTimersByTime(ms));
/**
 * Without onPress there is no action, and the shorter time applies.
 */
const show = (title: string, onPress?: () => void) =>
  act(() => host.current?.show({ tone: 'error', title, action: onPress && { label: 'Again', onPress } }));

beforeEach(() => {
  jest.useFakeTimers();
  setReducedMotion(true);
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <PathToastHost ref={host} />
    </SafeAreaProvider>,
  );
});
afterEach(() => {
  setReducedMotion(false);
  jest.useRealTimers();
});

it('gives a message that replaces another its whole time', () => {
  show('First');
  after(1000);
  show('Second');
  expect(screen.queryByText('First')).toBeNull();
  // The first toast's timer would have fired 1600 ms into this wait, had it not been cleared.
  after(2599);
  expect(screen.getByText('Second')).toBeTruthy();
  after(1);
  expect(screen.queryByText('Second')).toBeNull();
});

it('leaves more time for an action, which runs once and takes the message away', () => {
  const again = jest.fn();
  show('Not sent', again);
  // One millisecond before the longer time runs out, so the message is still there to be pressed.
  after(4199);
  fireEvent.press(screen.getByText('Again'));
  expect(screen.queryByText('Not sent')).toBeNull();
  after(5000);
  expect(again).toHaveBeenCalledTimes(1);
});
