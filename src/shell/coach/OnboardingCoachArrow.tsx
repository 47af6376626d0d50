/*
 * Shows an arrow that swings a short way in its pointing direction, rests and starts again for as
 * long as it is visible.
 */
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { useEffect } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Colors } from '../theme/colors';

/**
 * Half of it centres the arrow, so it has to match the width that the class names give the view.
 */
const SIZE = 56;
const SWING = 12;

interface ArrowProps {
  pointing?: 'down' | 'up';
  /** "inline" puts the arrow beside the parent, on the side that it comes from; "absolute" leaves its place to `style`. */
  layout?: 'absolute' | 'inline';
  style?: StyleProp<ViewStyle>;
}

/** An arrow that bobs towards the control to be tapped. */
export function OnboardingCoachArrow({ visible, ...arrow }: ArrowProps & { visible: boolean }) {
  // The shared value and its loop live in a component of their own, so they exist only while the
  // arrow is visible.
  return visible ? <BobbingArrow {...arrow} /> : null;
}

function BobbingArrow({ pointing = 'down', layout = 'absolute', style }: ArrowProps) {
  const offset = useSharedValue(0);
  // translateY grows downwards: 12 for down, -12 for up.
  const farthest = pointing === 'down' ? SWING : -SWING;

  useEffect(() => {
    // One round takes 420 + 420 + 280 = 1120 ms; the last part holds at 0 as a rest.
    const swing = withSequence(
      withTiming(farthest, { duration: 420, easing: Easing.out(Easing.quad) }),
      withTiming(0, { duration: 420, easing: Easing.out(Easing.back(1.4)) }),
      withTiming(0, { duration: 280 }),
    );
    // After a change of direction the new swing starts from rest, not from where the old one
    // stood.
    offset.set(0);
    offset.set(withRepeat(swing, -1));
  }, [farthest, offset]);

  const bob = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  const Icon = pointing === 'down' ? ArrowDown : ArrowUp;
  return (
    <Animated.View
      aria-hidden
      pointerEvents="none"
      className="absolute h-14 w-14 items-center justify-center rounded-full border-[1.5px] border-noka-primary/45 bg-noka-primary-glow"
      style={[styles.arrow, layout === 'inline' && styles[pointing], style, bob]}
    >
      <Icon size={48} strokeWidth={3} color={Colors.noka.primary.DEFAULT} />
    </Animated.View>
  );
}

/**
 * The left edge goes to the parent's middle, and the margin of -56 / 2 = -28 brings the arrow's
 * centre there.
 */
const BESIDE_PARENT = { left: '50%', marginLeft: -SIZE / 2 } as const;

const styles = StyleSheet.create({
  arrow: { zIndex: 20 },
  down: { ...BESIDE_PARENT, bottom: '100%', marginBottom: 4 },
  up: { ...BESIDE_PARENT, top: '100%', marginTop: 4 },
});
