import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** A whole screen within the safe area, over the theme's background. */
export function ScreenBox({ children }: { children: ReactNode }) {
  const { top, right, bottom, left } = useSafeAreaInsets();
  return (
    <View
      className="flex-1 bg-noka-background-light dark:bg-noka-background-dark"
      style={{ paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left }}
    >
      {children}
    </View>
  );
}
