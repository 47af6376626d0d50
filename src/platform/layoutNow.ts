import type { LayoutChangeEvent, LayoutRectangle } from 'react-native';

/** Where the view is that once told of its layout. The phone tells of every move. */
export const layoutNow = ({ layout }: LayoutChangeEvent['nativeEvent']): LayoutRectangle => layout;
