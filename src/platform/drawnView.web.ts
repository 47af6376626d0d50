import type { View } from 'react-native';

export type DrawnView = Element;

export const drawnView = (view: View | null): DrawnView | null => (isElement(view) ? view : null);
const isElement = (view: unknown): view is Element => view instanceof Element;

/** Not the page itself: beside the app, it holds the windows that open above all. */
export const parentOf = ({ parentElement }: DrawnView): DrawnView | null =>
  parentElement === document.body ? null : parentElement;

export const isSilent = (view: DrawnView): boolean => view.getAttribute('aria-hidden') === 'true';

export function setSilent(view: DrawnView, isNowSilent: boolean): void {
  if (!isNowSilent) return view.removeAttribute('aria-hidden');
  view.setAttribute('aria-hidden', 'true');
  // A browser goes on reading what has the focus, and all around it.
  const { activeElement } = document;
  if (activeElement instanceof HTMLElement && view.contains(activeElement)) activeElement.blur();
}

/** A browser doesn't tell whether anybody listens. */
export const useIsHeard = (): boolean => true;
