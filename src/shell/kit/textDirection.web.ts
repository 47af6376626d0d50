import type { TextProps, TextStyle } from 'react-native';

/** Without it the browser build guesses the direction from the first letter of the text. */
export const textDirection = (dir: 'rtl' | 'ltr'): { props: TextProps; style: TextStyle } => ({
  props: { dir } as TextProps,
  style: {},
});
