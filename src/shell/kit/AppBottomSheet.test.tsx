import { render, screen } from '@testing-library/react-native';
import type { ComponentType, ReactNode } from 'react';
import { Text } from 'react-native';
import '@/shell/i18n/appI18n';
import { AppBottomSheet } from './AppBottomSheet';

// The library opens nothing without a device's measures: this one is always open and tells how it may be closed.
jest.mock('@gorhom/bottom-sheet', () => {
  const { Text, View } = jest.requireActual('react-native');
  return {
    BottomSheetModal: ({
      backdropComponent: Backdrop,
      enablePanDownToClose,
      children,
    }: {
      backdropComponent: ComponentType;
      enablePanDownToClose: boolean;
      children: ReactNode;
    }) => (
      <View>
        <Text>drag: {enablePanDownToClose ? 'close' : 'none'}</Text>
        <Backdrop />
        {children}
      </View>
    ),
    BottomSheetBackdrop: ({ pressBehavior }: { pressBehavior: string }) => <Text>backdrop: {pressBehavior}</Text>,
    BottomSheetView: View,
  };
});

it.each([
  { dismissible: true, enablePanDownToClose: true, drag: 'close', backdrop: 'close' },
  { dismissible: true, enablePanDownToClose: false, drag: 'none', backdrop: 'close' },
  { dismissible: false, enablePanDownToClose: true, drag: 'none', backdrop: 'none' },
])('is closed by %p', ({ drag, backdrop, ...props }) => {
  render(<AppBottomSheet {...props} />);
  expect(screen.getByText(`drag: ${drag}`)).toBeOnTheScreen();
  expect(screen.getByText(`backdrop: ${backdrop}`)).toBeOnTheScreen();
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
