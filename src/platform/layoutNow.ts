import type { LayoutChangeEvent, LayoutRectangle } from 'react-native';

export type LayoutReport = Pick<LayoutChangeEvent, 'nativeEvent'>;

/** Where the view is that once told of its layout. The phone tells of every move. */
export const layoutNow = ({ layout }: LayoutReport['nativeEvent']): LayoutRectangle => layout;

/** What a view needs to tell of its layout to those who read it with `layoutNow`. */
export const useLayoutReport = (report: (event: LayoutReport) => void) => ({ onLayout: report });
