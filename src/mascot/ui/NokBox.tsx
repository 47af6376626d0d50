import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { nokBox, type NokView } from '../model/nokCrops';

interface NokBoxProps {
  view?: NokView;
  size: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  children?: ReactNode;
}

/** The box that a view of Nok takes on screen, also where there is no Nok to show. It lets touches through. */
export function NokBox({ view = 'full', size, style, accessibilityLabel, children }: NokBoxProps) {
  const hidden = { 'aria-hidden': true } as const;
  const named = { accessible: true, accessibilityRole: 'image', accessibilityLabel } as const;
  return (
    <View style={[styles.box, nokBox(view, size), style]} {...(accessibilityLabel ? named : hidden)}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden', pointerEvents: 'none' } });
