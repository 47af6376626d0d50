/*
 * Checks that useSheetsClosed holds back its callback while the screen is out of focus, and calls
 * it once after the return.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useWordSheetStore } from '@/subtitles/data/wordSheetStore';
import { useSheetsClosed } from './useSheetsClosed';

let mockIsFocused = true;
// Jest lifts this above the imports and lets the factory use an outer variable only if its name
// starts with "mock".
jest.mock('expo-router', () => ({ useIsFocused: () => mockIsFocused }));

it('lets the clip wait until the learner comes back from the page of a word', () => {
  jest.useFakeTimers();
  const onClosed = jest.fn();
  const { rerender } = renderHook(() => useSheetsClosed(onClosed));
  const setOpen = (open: boolean) => act(() => useWordSheetStore.getState().setOpen(open));
  const pass = () => act(() => jest.advanceTimersByTime(1_000));

  setOpen(true);
  mockIsFocused = false;
  setOpen(false);
  pass();
  expect(onClosed).not.toHaveBeenCalled();
  mockIsFocused = true;
  rerender({});
  pass();
  expect(onClosed).toHaveBeenCalledTimes(1);
});
