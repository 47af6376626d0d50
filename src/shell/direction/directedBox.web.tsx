import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

/** The browser build takes the sides of style objects (`marginStart`, `end`) from this attribute, not from the style. */
export function DirectedBox({ rtl, children }: { rtl: boolean; children: ReactNode }) {
  return (
    <View {...({ dir: rtl ? 'rtl' : 'ltr' } as ViewProps)} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
