import type { ViewProps } from 'react-native';
import { Gesture, type TapGesture } from 'react-native-gesture-handler';
import { makeMutable } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { TAP_TRAVEL_PX } from './tapRule';
import { acceptsTap } from './tapWatch';

/**
 * Where a drag is known for one on what can be tapped, too: nothing lies between the two. It begins where the finger came
 * down, though: keep that place in `onBegin`, as the library counts from here.
 */
export const PAST_TAP: [number, number] = [-TAP_TRAVEL_PX, TAP_TRAVEL_PX];

/** The finger has only stopped a list that flew past. */
export const isCatchingSV = makeMutable(false);

type Find = (place: { x: number; y: number }) => number;

/**
 * A tap on what has other gestures, too. These ask nobody whether the finger meant what it met, so this one asks itself.
 * `find` works out on the display thread what lies under the finger.
 */
export function tapGesture(onTap: (found: number) => void, find: Find = anything): TapGesture {
  const tell = (found: number) => {
    if (acceptsTap()) onTap(found);
  };
  // eslint-disable-next-line no-restricted-syntax -- the one place for it
  return Gesture.Tap()
    .maxDeltaX(TAP_TRAVEL_PX)
    .maxDeltaY(TAP_TRAVEL_PX)
    .maxDuration(HOWEVER_SLOW_MS)
    .shouldCancelWhenOutside(false)
    .onBegin(() => isCatchingSV.set(false))
    .onEnd((place, isTap) => {
      if (isTap && !isCatchingSV.get()) scheduleOnRN(tell, find(place));
    });
}

/** Buttons wait for a slow finger, too. */
const HOWEVER_SLOW_MS = 60_000;

/** For the view that is tapped: a screen reader makes no gesture, but calls an action of a button. */
export const tappedByEar = (onTap: () => void): ViewProps => ({
  accessible: true,
  accessibilityRole: 'button',
  accessibilityActions: PRESS,
  onAccessibilityAction: onTap,
});

const PRESS = [{ name: 'activate' }];

const anything: Find = () => {
  'worklet';
  return 0;
};
