import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

interface ScreenProps {
  children: ReactNode;
  /** The content runs on under the phone's bottom bar, and leaves room for it itself. */
  toTheBottom?: boolean;
}

/** A whole screen within the safe area, over the theme's background. */
export function Screen({ children, toTheBottom = false }: ScreenProps) {
  const { top, right, bottom, left } = useSafeAreaInsets();
  return (
    <View
      className="flex-1 bg-noka-background"
      style={{ paddingTop: top, paddingRight: right, paddingBottom: toTheBottom ? 0 : bottom, paddingLeft: left }}
    >
      {children}
    </View>
  );
}
