import type { View } from 'react-native';
import { useScreenReader } from './screenReader';

type Importance = 'auto' | 'yes' | 'no' | 'no-hide-descendants';

/** What a view's ref, and each view around it, can do on Android. React Native's types tell only a part of it. */
export interface DrawnView {
  parentElement: DrawnView | null;
  children: ArrayLike<DrawnView>;
  setNativeProps(props: { importantForAccessibility: Importance }): void;
  /** What React knows of it, until it has gone. */
  __internalInstanceHandle: {
    stateNode: { canonical: { currentProps: { importantForAccessibility?: Importance } } } | null;
  };
}

export const drawnView = (view: View | null): DrawnView | null => (view && isDrawn(view) ? view : null);
const isDrawn = (view: View): view is View & DrawnView => 'parentElement' in view;

export const parentOf = ({ parentElement }: DrawnView): DrawnView | null => parentElement;

/** What the app itself has asked for. */
const ownImportance = ({ __internalInstanceHandle: { stateNode } }: DrawnView): Importance =>
  stateNode?.canonical.currentProps.importantForAccessibility ?? 'auto';

/** Whether React itself has hidden it from screen readers. */
export const isSilent = (view: DrawnView): boolean => ownImportance(view) === 'no-hide-descendants';

export const setSilent = (view: DrawnView, isNowSilent: boolean): void =>
  view.setNativeProps({ importantForAccessibility: isNowSilent ? 'no-hide-descendants' : ownImportance(view) });

/** Nobody else pays for it: hiding a view can make Android build it anew. */
export const useIsHeard = useScreenReader;
