import { act, renderHook } from '@testing-library/react-native';
import { usePortraitChrome } from './usePortraitChrome';

beforeEach(() => void jest.useFakeTimers());

it('shows the controls until a while after the first picture, however long that takes', () => {
  const { result, rerender } = renderHook(usePortraitChrome, { initialProps: { isHidden: false, isOpening: true } });
  act(() => jest.advanceTimersByTime(10_000));
  expect(result.current.isShown).toBe(true);
  rerender({ isHidden: false, isOpening: false });
  act(() => jest.advanceTimersByTime(2_900));
  expect(result.current.isShown).toBe(true);
  act(() => jest.advanceTimersByTime(200));
  expect(result.current.isShown).toBe(false);
});
