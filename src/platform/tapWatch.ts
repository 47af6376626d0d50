import type { GestureResponderEvent, ViewProps } from 'react-native';
import { TapRule } from './tapRule';

/** What React knows of a view, and of the one around it. */
interface DrawnView {
  return: DrawnView | null;
  memoizedProps: { onClick?: unknown } | null;
  stateNode: { canonical?: unknown } | null;
}

const rule = new TapRule();

export const acceptsTap = (): boolean => rule.accepts();

/**
 * For the view around the whole app, which React asks first who takes a touch, also for one in a window above it: it
 * takes what follows another tap by mistake. Scrolling and gestures don't ask, and go on.
 */
export const useTapWatch = (): ViewProps => WATCH;

const WATCH: ViewProps = {
  onStartShouldSetResponderCapture: (event) => {
    const { touches, pageX, pageY, timestamp } = event.nativeEvent;
    if (touches.length === 1) rule.begin(findTouched(event), pageX, pageY, timestamp);
    return rule.isStray;
  },
  onTouchEndCapture: ({ nativeEvent: { pageX, pageY } }) => rule.end(pageX, pageY),
  onTouchCancel: () => rule.cancel(),
};

/** The button around the touched view, which may change its own content at every press. */
function findTouched({ _targetInst: touched }: GestureResponderEvent & { _targetInst?: DrawnView | null }): unknown {
  let view = touched;
  while (view && !view.memoizedProps?.onClick) view = view.return;
  return (view ?? touched)?.stateNode?.canonical;
}
