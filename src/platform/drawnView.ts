import type { View } from 'react-native';
import { useScreenReader } from './screenReader';

/** What a view's ref can do on Android, though React Native's types don't tell yet. */
export interface DrawnView {
  parentElement: DrawnView | null;
  children: ArrayLike<DrawnView>;
  setNativeProps(props: { importantForAccessibility: 'auto' | 'no-hide-descendants' }): void;
  /** What React knows of it. */
  __internalInstanceHandle: { memoizedProps: { importantForAccessibility?: string } | null };
}

export const drawnView = (view: View | null): DrawnView | null => (view && isDrawn(view) ? view : null);
const isDrawn = (view: View): view is View & DrawnView => 'parentElement' in view;

export const parentOf = ({ parentElement }: DrawnView): DrawnView | null => parentElement;

/** Whether React itself has hidden it from screen readers. */
export const isSilent = ({ __internalInstanceHandle: { memoizedProps } }: DrawnView): boolean =>
  memoizedProps?.importantForAccessibility === 'no-hide-descendants';

export const setSilent = (view: DrawnView, isNowSilent: boolean): void =>
  view.setNativeProps({ importantForAccessibility: isNowSilent ? 'no-hide-descendants' : 'auto' });

/** Nobody else pays for it: hiding a view can make Android build it anew. */
export const useIsHeard = useScreenReader;
