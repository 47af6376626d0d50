import { useEffect } from 'react';
import type { ViewProps } from 'react-native';
import { TapRule } from './tapRule';

const BUTTONS = 'a, button, input, textarea, label, [role="button"], [tabindex]';

const rule = new TapRule();
/** What the finger or mouse has met. A click without one comes from a keyboard or a screen reader. */
let met: Node | null = null;

export const acceptsTap = (): boolean => rule.accepts();

/** Keeps a click that the learner did not mean from everything on the page. */
export function useTapWatch(): ViewProps {
  useEffect(() => {
    const watch = new AbortController();
    const options = { capture: true, signal: watch.signal };
    window.addEventListener('pointerdown', begin, options);
    window.addEventListener('pointerup', ({ clientX, clientY }) => rule.end(clientX, clientY), options);
    window.addEventListener('pointercancel', () => rule.cancel(), options);
    window.addEventListener('click', press, options);
    return () => watch.abort();
  }, []);
  return NOTHING;
}

function begin({ isPrimary, target, clientX, clientY }: PointerEvent): void {
  if (!isPrimary || !(target instanceof Element)) return;
  met = target.closest(BUTTONS) ?? target;
  rule.begin(met, clientX, clientY);
}

function press(event: MouseEvent): void {
  if (!met || !(event.target instanceof Element)) return;
  // What a gesture has opened at the end of the touch lies above by now, and gets the click.
  const isElsewhere = !met.contains(event.target) && !event.target.contains(met);
  met = null;
  if (rule.isStray || isElsewhere) {
    event.preventDefault();
    event.stopImmediatePropagation();
  } else {
    rule.end(event.clientX, event.clientY); // what it does is still to be drawn
  }
}

const NOTHING: ViewProps = {};
