import type { TextProps, TextStyle } from 'react-native';

export interface TextPlacement {
  /** The direction in which the text itself reads. */
  writingDirection: NonNullable<TextStyle['writingDirection']>;
  /** The start side of the layout around the text unless given. */
  align: TextStyle['textAlign'] | 'start' | 'end';
  /** Whether the layout around the text runs from right to left. */
  isLayoutRtl: boolean;
}

/** A phone takes "left" of a text for the start side of the layout, and "right" for its end side. */
export function placeText({ writingDirection, align, isLayoutRtl }: TextPlacement): {
  props: TextProps;
  style: TextStyle;
} {
  return { props: {}, style: { writingDirection, ...(align && { textAlign: sideOf(align, isLayoutRtl) }) } };
}

function sideOf(align: NonNullable<TextPlacement['align']>, isLayoutRtl: boolean): TextStyle['textAlign'] {
  if (align === 'start') return 'auto';
  if (align === 'end') return 'right';
  if (isLayoutRtl && align === 'left') return 'right';
  if (isLayoutRtl && align === 'right') return 'left';
  return align;
}
