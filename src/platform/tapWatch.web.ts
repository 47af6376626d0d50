import { useEffect } from 'react';
import type { ViewProps } from 'react-native';
import { TapRule } from './tapRule';

const BUTTONS = 'a, button, input, textarea, label, [role="button"], [tabindex]';

const rule = new TapRule();
/**
 * What each finger has met. A busy browser tells of the next one before the click of the first. A click of none comes
 * from a keyboard or a screen reader.
 */
const touches = new Map<number, { met: Node; isStray: boolean }>();
/** Where a finger has dragged, no click follows: what it has met must not be kept for good. */
const MOST_KEPT = 10;

export function acceptsTap(): boolean {
  const isMeant = rule.accepts();
  if (!isMeant) tellOfSlip(document);
  return isMeant;
}

/** Journeys hear it: to them a press that comes to nothing is a fault of their own. */
const tellOfSlip = (target: EventTarget) => target.dispatchEvent(new Event('slip', { bubbles: true }));

/** Keeps a click that the learner did not mean from everything on the page. */
export function useTapWatch(): ViewProps {
  useEffect(() => {
    const watch = new AbortController();
    const options = { capture: true, signal: watch.signal };
    window.addEventListener('pointerdown', begin, options);
    window.addEventListener('pointerup', ({ clientX, clientY }) => rule.end(clientX, clientY), options);
    window.addEventListener('pointercancel', cancel, options);
    window.addEventListener('click', press, options);
    return () => watch.abort();
  }, []);
  return NOTHING;
}

function begin({ isPrimary, pointerId, target, clientX, clientY, timeStamp }: PointerEvent): void {
  if (!isPrimary || !(target instanceof Element)) return;
  // A picture that can be tickled changes its parts at every press.
  const met = target.closest(BUTTONS) ?? target.closest('[role="img"]') ?? target;
  rule.begin(met, clientX, clientY, timeStamp);
  touches.set(pointerId, { met, isStray: rule.isStray });
  const [oldest] = touches.keys();
  if (oldest !== undefined && touches.size > MOST_KEPT) touches.delete(oldest);
}

function cancel({ pointerId }: PointerEvent): void {
  touches.delete(pointerId);
  rule.cancel();
}

function press(event: PointerEvent): void {
  const touch = touches.get(event.pointerId);
  if (!touch || !(event.target instanceof Element)) return;
  touches.delete(event.pointerId);
  // What a gesture or an earlier tap has opened since lies above by now, and gets the click.
  const isElsewhere = !touch.met.contains(event.target) && !event.target.contains(touch.met);
  if (touch.isStray || isElsewhere) {
    event.preventDefault();
    event.stopImmediatePropagation();
    tellOfSlip(event.target);
  } else {
    rule.end(event.clientX, event.clientY); // what it does is still to be drawn
  }
}

const NOTHING: ViewProps = {};
