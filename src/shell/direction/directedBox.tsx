/*
 * Fills its parent and sets the layout direction through the `direction` style, which the views
 * inside inherit.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export function DirectedBox({ rtl, children }: { rtl: boolean; children: ReactNode }) {
  return <View style={[styles.fill, { direction: rtl ? 'rtl' : 'ltr' }]}>{children}</View>;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
