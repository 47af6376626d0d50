import ChevronsLeft from 'lucide-react-native/icons/chevrons-left';
import ChevronsRight from 'lucide-react-native/icons/chevrons-right';
import type { StyleProp, ViewStyle } from 'react-native';
import { Gesture } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { PAST_TAP } from '@/platform/tapGesture';

interface SideSwipeOptions {
  /** To the next line (1) or the one before (−1). Without it nothing can be swiped. */
  onStep: ((step: 1 | -1) => void) | undefined;
  /** A finger has come down; it may become a swipe. */
  onTouch?: () => void;
  /** For a picture that fills the screen: where a swipe may begin, from the top. A phone's own gestures begin at its edges. */
  band?: { from: number; to: number };
}

const FAR_ENOUGH_PX = 50;
const FAST_ENOUGH = 500;

/** Swipes over a film that step through its lines. `left` and `right` are for the badges that flash there. */
export function useSideSwipe({ onStep, onTouch, band }: SideSwipeOptions) {
  const left = useSharedValue(0);
  const right = useSharedValue(0);
  const touch = useSharedValue({ x: 0, y: 0 });
  const gesture = Gesture.Pan()
    .enabled(onStep !== undefined)
    .activeOffsetX(PAST_TAP)
    .failOffsetY(band ? [-40, 40] : [-30, 30])
    .onBegin(({ x, y }) => {
      touch.set({ x, y });
      if (onTouch) scheduleOnRN(onTouch);
    })
    .onEnd(({ x, velocityX }, hasSucceeded) => {
      if (!onStep || !hasSucceeded) return;
      const from = touch.get();
      if (band && (from.y < band.from || from.y > band.to)) return;
      if (Math.abs(x - from.x) <= FAR_ENOUGH_PX && Math.abs(velocityX) <= FAST_ENOUGH) return;
      const isToNext = x < from.x;
      (isToNext ? right : left).set(
        withSequence(withTiming(1, { duration: 110 }), withDelay(180, withTiming(0, { duration: 360 }))),
      );
      scheduleOnRN(onStep, isToNext ? 1 : -1);
    });
  return { gesture, left, right };
}

interface SwipeBadgeProps {
  side: 'left' | 'right';
  flash: SharedValue<number>;
  size: number;
  strokeWidth?: number;
  color: string;
  className?: string;
  style?: StyleProp<ViewStyle>;
}

/** Says for a moment where the swipe led. */
export function SwipeBadge({ side, flash, className, style, ...icon }: SwipeBadgeProps) {
  const Icon = side === 'left' ? ChevronsLeft : ChevronsRight;
  const flashStyle = useAnimatedStyle(() => ({
    opacity: flash.get(),
    transform: [{ scale: 0.85 + 0.15 * flash.get() }],
  }));
  return (
    <Animated.View className={className} style={[style, flashStyle]}>
      <Icon {...icon} />
    </Animated.View>
  );
}
