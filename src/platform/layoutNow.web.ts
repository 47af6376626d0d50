import type { LayoutChangeEvent, LayoutRectangle } from 'react-native';

/** Where the view is that once told of its layout. A browser tells when its size changes, but not when it only moves. */
export function layoutNow(nativeEvent: LayoutChangeEvent['nativeEvent']): LayoutRectangle {
  const view = 'target' in nativeEvent ? nativeEvent.target : null;
  if (!(view instanceof HTMLElement)) return nativeEvent.layout;
  return { x: view.offsetLeft, y: view.offsetTop, width: view.offsetWidth, height: view.offsetHeight };
}
