/*
 * Checks with fake timers when the controls hide by themselves, and what an opening film or a
 * screen reader changes about that.
 */
import { act, renderHook } from '@testing-library/react-native';
import { setScreenReader } from '@/platform/fakes/screenReader';
import { usePortraitChrome } from './usePortraitChrome';

beforeEach(() => void jest.useFakeTimers());

it('shows the controls until a while after the first picture, however long that takes', () => {
  const { result, rerender } = renderHook(usePortraitChrome, { initialProps: { isHidden: false, isOpening: true } });
  act(() => jest.advanceTimersByTime(10_000));
  expect(result.current.isShown).toBe(true);
  rerender({ isHidden: false, isOpening: false });
  // Stops just short of the 3,000 ms delay. The next 200 ms bring the total to 3,100 and pass it.
  act(() => jest.advanceTimersByTime(2_900));
  expect(result.current.isShown).toBe(true);
  act(() => jest.advanceTimersByTime(200));
  expect(result.current.isShown).toBe(false);
});

it('keeps the controls, which nobody could find again by ear, while a screen reader is on', () => {
  const { result } = renderHook(usePortraitChrome, { initialProps: { isHidden: false } });
  act(() => jest.advanceTimersByTime(4_000));
  expect(result.current.isShown).toBe(false);
  act(() => setScreenReader(true));
  act(() => jest.advanceTimersByTime(4_000));
  expect(result.current.isShown).toBe(true);
  act(() => setScreenReader(false));
  // No time has to pass here: the delay had already run out, and only the screen reader was still
  // keeping the controls up.
  expect(result.current.isShown).toBe(false);
});
