import type { ReactElement } from 'react';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { isCatchingSV } from './tapGesture';

/**
 * Around what scrolls and holds words that are tapped by gestures. Else it takes the finger from them after 8 px, by the
 * phone's own rule. As a gesture itself it scrolls from there, too, but leaves them the finger as far as a tap may slip.
 */
export function LateScroll({ children }: { children: ReactElement }) {
  const isAtRest = useSharedValue(false);
  const scroll = Gesture.Native()
    .shouldCancelWhenOutside(false)
    .onBegin(() => isAtRest.set(true))
    .onStart(() => {
      // What flies past scrolls at the first touch, and has no beginning.
      if (!isAtRest.get()) isCatchingSV.set(true);
    })
    .onFinalize(() => isAtRest.set(false));
  return <GestureDetector gesture={scroll}>{children}</GestureDetector>;
}
