import { useLayoutEffect, useRef } from 'react';
import type { LayoutChangeEvent, LayoutRectangle, View } from 'react-native';

export type LayoutReport = Pick<LayoutChangeEvent, 'nativeEvent'>;

/** Where the view is that once told of its layout. A browser tells when its size changes, but not when it only moves. */
export function layoutNow(nativeEvent: LayoutReport['nativeEvent']): LayoutRectangle {
  const view = 'target' in nativeEvent ? nativeEvent.target : null;
  if (!(view instanceof HTMLElement)) return nativeEvent.layout;
  return { x: view.offsetLeft, y: view.offsetTop, width: view.offsetWidth, height: view.offsetHeight };
}

const NOT_READ = { x: 0, y: 0, width: 0, height: 0 };

/**
 * What a view needs to tell of its layout to those who read it with `layoutNow`. With `onLayout` a browser measures each
 * view up to the root of the page: thousands of readings for the words of one line.
 */
export function useLayoutReport(report: (event: LayoutReport) => void) {
  const ref = useRef<View>(null);
  useLayoutEffect(() => {
    const view: unknown = ref.current;
    if (!(view instanceof HTMLElement)) return undefined;
    const nativeEvent = { layout: NOT_READ, target: view };
    const size = new ResizeObserver(() => report({ nativeEvent }));
    size.observe(view);
    return () => size.disconnect();
  }, [report]);
  return { ref };
}
