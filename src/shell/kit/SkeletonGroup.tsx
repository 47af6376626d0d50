import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

/** Holds a whole layout of placeholders: nothing in it can be touched or read out. */
export function SkeletonGroup({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  return (
    <View aria-hidden pointerEvents="none" style={style}>
      {children}
    </View>
  );
}
