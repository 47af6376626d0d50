import { useImperativeHandle, useState } from 'react';
import { Text, View } from 'react-native';
import type { AppBottomSheet as RealSheet } from '@/shell/kit/AppBottomSheet';

/**
 * The app's bottom sheet without its library, which opens nothing where no device tells its measures:
 * `jest.mock('@/shell/kit/AppBottomSheet', () => require('@tests/bottomSheet'))`.
 */
export const AppBottomSheet: typeof RealSheet = ({ ref, title, children, onDismiss }) => {
  const [isOpen, setIsOpen] = useState(false);
  useImperativeHandle(ref, () => ({
    present: () => setIsOpen(true),
    dismiss() {
      setIsOpen(false);
      onDismiss?.();
    },
  }));
  return isOpen ? (
    <View>
      {title && <Text>{title}</Text>}
      {children}
    </View>
  ) : (
    <></>
  );
};
