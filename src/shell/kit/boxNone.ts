import { StyleSheet, type ViewStyle } from 'react-native';

/**
 * For a view that floats over others: only what it holds can be touched. A browser knows this only as a style of a
 * style sheet, not as one written in place.
 */
export const { boxNone } = StyleSheet.create<{ boxNone: ViewStyle }>({ boxNone: { pointerEvents: 'box-none' } });
