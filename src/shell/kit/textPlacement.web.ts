import type { TextProps, TextStyle } from 'react-native';
import type { TextPlacement } from './textPlacement';

/** A browser takes the sides as they are, and "start" for that of the text itself: so the side is always named. */
export function placeText({ writingDirection, align = 'auto', isLayoutRtl }: TextPlacement): {
  props: TextProps;
  style: TextStyle;
} {
  const start = isLayoutRtl ? 'right' : 'left';
  const end = isLayoutRtl ? 'left' : 'right';
  const textAlign = align === 'auto' || align === 'start' ? start : align === 'end' ? end : align;
  // Without `dir` the browser build guesses the direction from the first letter.
  return { props: { dir: writingDirection } as TextProps, style: { writingDirection, textAlign } };
}
