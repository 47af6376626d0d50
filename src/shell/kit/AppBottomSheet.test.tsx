import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType, ReactNode, Ref } from 'react';
import { Text } from 'react-native';
import { pressBackButton } from '@/platform/fakes/backButton';
import '../i18n/appI18n';
import { AppBottomSheet } from './AppBottomSheet';

const mockClose = jest.fn();
beforeEach(() => mockClose.mockClear());

// The library opens nothing without a device's measures: this one opens at once and tells how it may be closed.
jest.mock('@gorhom/bottom-sheet', () => {
  const { useImperativeHandle, useState }: typeof import('react') = jest.requireActual('react');
  const { Text, View } = jest.requireActual('react-native');
  return {
    BottomSheetModal: ({
      ref,
      backdropComponent: Backdrop,
      enablePanDownToClose,
      children,
    }: {
      ref: Ref<unknown>;
      backdropComponent: ComponentType;
      enablePanDownToClose: boolean;
      children: ReactNode;
    }) => {
      const [isOpen, setOpen] = useState(true);
      useImperativeHandle(ref, () => ({ present: () => setOpen(true), dismiss: () => setOpen(false) }));
      return isOpen ? (
        <View>
          <Text>drag: {enablePanDownToClose ? 'close' : 'none'}</Text>
          <Backdrop />
          {children}
        </View>
      ) : null;
    },
    BottomSheetBackdrop: View,
    BottomSheetView: View,
    useBottomSheet: () => ({ close: mockClose }),
  };
});

it.each([
  { dismissible: true, enablePanDownToClose: true, drag: 'close', closes: 1 },
  { dismissible: true, enablePanDownToClose: false, drag: 'none', closes: 1 },
  { dismissible: false, enablePanDownToClose: true, drag: 'none', closes: 0 },
])('is closed by %p', ({ drag, closes, ...props }) => {
  render(<AppBottomSheet {...props} />);
  expect(screen.getByText(`drag: ${drag}`)).toBeOnTheScreen();
  screen.queryAllByLabelText('بستن').forEach((backdrop) => fireEvent.press(backdrop));
  expect(mockClose).toHaveBeenCalledTimes(closes);
});

it.each([
  { props: { title: 'Options' }, shown: ['Options', 'trailing'] },
  { props: { title: 'Options', headerContent: <Text>own header</Text> }, shown: ['own header'] },
  { props: {}, shown: [] },
])('heads the sheet with $shown', ({ props, shown }) => {
  render(<AppBottomSheet {...props} headerTrailing={<Text>trailing</Text>} />);
  const found = ['Options', 'own header', 'trailing'].filter((text) => screen.queryByText(text));
  expect(found).toEqual(shown);
});

it('closes with the back button, the latest sheet first, and holds it while one may not be closed', () => {
  const press = () => {
    let isHeld = false;
    act(() => {
      isHeld = pressBackButton();
    });
    return isHeld;
  };
  render(
    <>
      <AppBottomSheet title="under" dismissible={false} />
      <AppBottomSheet title="over" />
    </>,
  );
  expect(press()).toBe(true);
  expect(screen.queryByText('over')).toBeNull();
  expect(press()).toBe(true);
  expect(screen.getByText('under')).toBeOnTheScreen();
  screen.unmount();
  expect(press()).toBe(false);
});
