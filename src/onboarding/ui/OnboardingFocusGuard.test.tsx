/*
 * Checks the guard by counting its panes under fake timers: four around a place, one over the
 * whole screen, none once it gives way.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { OnboardingFocusGuard } from './OnboardingFocusGuard';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const hole = (x = 3) => ({ x, y: 100, width: 50, height: 40 });
/**
 * The panes are aria-hidden, so a plain query would pass over them.
 */
const panes = () => screen.queryAllByTestId('guard-pane', { includeHiddenElements: true });
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

it('leaves one place free, and gives way when it no longer hears of it', () => {
  const onBlockedPress = jest.fn();
  const guard = (at: ReturnType<typeof hole> | null) => (
    <OnboardingFocusGuard active requireHole hole={at} onBlockedPress={onBlockedPress} />
  );
  const { rerender } = render(guard(hole()));
  expect(panes()).toHaveLength(4);
  // From x 3 the left edge stops at 0 and the width is 50 + 16, so the right pane starts at 66.
  expect(panes()[3]).toHaveStyle({ top: 92, left: 66, height: 56 });
  fireEvent.press(panes()[0]!);
  expect(onBlockedPress).toHaveBeenCalledTimes(1);

  pass(700);
  // The same numbers in a new object count as news and restart the 800 ms.
  rerender(guard(hole()));
  pass(700);
  expect(panes()).toHaveLength(4);
  pass(100);
  expect(panes()).toHaveLength(0);
  rerender(guard(hole()));
  expect(panes()).toHaveLength(4);
  rerender(guard({ ...hole(), width: 0 }));
  expect(panes()).toHaveLength(0);
});

it('covers the whole screen when no place is asked for', () => {
  render(<OnboardingFocusGuard active hole={null} />);
  pass(5000);
  expect(panes()).toHaveLength(1);
});
