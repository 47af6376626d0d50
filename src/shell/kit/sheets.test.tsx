/*
 * Checks how `ControlledSheet` turns its `open` flag into calls on a sheet, and how `SideDrawer`
 * sizes itself and closes. `MockSheet` stands in for the bottom sheet: it logs `present` and
 * `dismiss` and leaves its props in the shared `sheet` record. Its `dismiss` reports nothing back,
 * so a test calls `reportGone` itself to choose the moment the sheet has left.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect, useImperativeHandle, type Ref } from 'react';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import '../i18n/appI18n';
import { resolvePlayerChrome } from '../theme/playerChrome';
import type { AppBottomSheetHandle } from './AppBottomSheet';
import { ControlledSheet } from './ControlledSheet';
import { getDrawerWidth, isDrawerPulledAway, SideDrawer } from './SideDrawer';

/** The library's sheet as its owner sees it: it says some time after `dismiss` that it is gone. */
const sheet = {
  calls: [] as string[],
  points: undefined as unknown,
  reportGone: (): void => undefined,
};

interface SheetProps {
  ref: Ref<AppBottomSheetHandle>;
  onDismiss: () => void;
  snapPoints: unknown;
}

function MockSheet({ ref, onDismiss, snapPoints }: SheetProps) {
  useImperativeHandle(ref, () => ({
    present: () => void sheet.calls.push('present'),
    dismiss: () => void sheet.calls.push('dismiss'),
  }));
  // Without a dependency list this runs after each render, so `reportGone` is the newest
  // `onDismiss` and `points` follows changed snap points.
  useEffect(() => {
    sheet.reportGone = onDismiss;
    sheet.points = snapPoints;
  });
  return <Text>sheet</Text>;
}

// Jest lifts this above the imports, so the factory can run before `sheet` is set up. That works
// because `MockSheet` is a hoisted function that touches `sheet` only once rendered.
jest.mock('./AppBottomSheet', () => ({ AppBottomSheet: MockSheet }));

beforeEach(() => {
  jest.useFakeTimers();
  sheet.calls = [];
});

const later = () => act(() => jest.advanceTimersByTime(100));

describe('the portrait sheet', () => {
  const onClose = jest.fn();
  const show = (open: boolean, props = {}) => (
    <ControlledSheet open={open} onClose={onClose} sheetHeight={0.4} {...props} overlayContent={<Text>dialog</Text>} />
  );
  beforeEach(() => onClose.mockClear());

  it('opens by its flag at its own height, and tells its owner when the learner closed it', () => {
    render(show(false));
    expect(screen.queryByText('sheet')).toBeNull();
    expect(screen.getByText('dialog')).toBeOnTheScreen();

    screen.rerender(show(true));
    later();
    expect(sheet.calls).toEqual(['present']);
    expect(sheet.points).toEqual([1, '50%', '60%', '70%', '80%', '90%']);
    screen.rerender(show(true, { snapPoints: ['60%'] }));
    later();
    expect([sheet.calls, sheet.points]).toEqual([['present', 'present'], ['60%']]);

    act(() => sheet.reportGone());
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(screen.queryByText('sheet')).toBeNull();
  });

  // A close by the owner must not come back to it as `onClose`. In the second round no time passes
  // between open and close, and the sheet goes without any `reportGone`.
  it('goes without a word when its owner closes it, also before it was seen', () => {
    render(show(true));
    later();
    screen.rerender(show(false));
    later();
    expect(sheet.calls).toEqual(['present', 'dismiss']);
    act(() => sheet.reportGone());
    expect(screen.queryByText('sheet')).toBeNull();

    screen.rerender(show(true));
    screen.rerender(show(false));
    later();
    expect(screen.queryByText('sheet')).toBeNull();
    expect(onClose).not.toHaveBeenCalled();
  });

  it('comes back when its owner opens it again while it leaves', () => {
    render(show(true));
    later();
    screen.rerender(show(false));
    later();
    screen.rerender(show(true));
    later();
    // This report answers the owner's earlier dismissal, so it must not count as the learner
    // closing the reopened sheet. The next one does.
    act(() => sheet.reportGone());
    later();
    expect(sheet.calls).toEqual(['present', 'dismiss', 'present']);
    expect(onClose).not.toHaveBeenCalled();

    act(() => sheet.reportGone());
    expect(onClose).toHaveBeenCalledTimes(1);
  });
});

describe('the landscape drawer', () => {
  // The widths fit 35 % of the window, rounded and kept within 280 and 400: 802 gives 280.7, so
  // 281, while 1200 would give 420 and stops at 400.
  test.each([
    [640, 280],
    [801, 280],
    [802, 281],
    [1141, 399],
    [1200, 400],
  ])('is in a window of %d px %d px wide', (window, width) => expect(getDrawerWidth(window)).toBe(width));

  // The rows sit on both sides of each limit: 66 of 300 px is exactly 22 % and stays, 67 closes; a
  // speed of 700 stays, 701 closes. Far enough also counts when flung back.
  test.each([
    [66, 0, false],
    [67, 0, true],
    [10, 700, false],
    [10, 701, true],
    [200, -900, true],
  ])('dropped at %d of 300 px with a speed of %d asks to close: %j', (offset, velocity, expected) =>
    expect(isDrawerPulledAway(offset, 300, velocity)).toBe(expected),
  );

  it('stays until its owner closes it, and then goes', () => {
    const onClose = jest.fn();
    const show = (open: boolean) => (
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <SideDrawer open={open} onClose={onClose} themeColors={resolvePlayerChrome('dark')}>
          <Text>meaning</Text>
        </SideDrawer>
      </SafeAreaInsetsContext>
    );
    render(show(false));
    expect(screen.queryByText('meaning')).toBeNull();
    screen.rerender(show(true));
    fireEvent.press(screen.getByLabelText('بستن', { includeHiddenElements: true }));
    expect(onClose).toHaveBeenCalledTimes(1);
    // The press only asks: `open` is still true, so the content has to stay until the owner
    // changes it.
    expect(screen.getByText('meaning')).toBeOnTheScreen();
    screen.rerender(show(false));
    later();
    expect(screen.queryByText('meaning')).toBeNull();
  });
});
