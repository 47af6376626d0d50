import type { TextProps, TextStyle } from 'react-native';

/** What makes a text read in its own direction. */
export const textDirection = (writingDirection: 'rtl' | 'ltr'): { props: TextProps; style: TextStyle } => ({
  props: {},
  style: { writingDirection },
});
