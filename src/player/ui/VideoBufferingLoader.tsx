/*
 * Draws a turning ring over a video for as long as it is marked visible. The ring is mounted only
 * then, so each showing begins transparent and at zero degrees, and two animations started on
 * mount drive its angle and its opacity.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Colors } from '@/shell/theme/colors';

const TURN_MS = 800;
/** After a seek the picture is mostly back within this time: the ring would only flicker. */
const PATIENCE_MS = 150;

interface VideoBufferingLoaderProps {
  visible: boolean;
  accentColor?: string;
}

/** A turning ring over a video that loads. Touches go through it. */
export const VideoBufferingLoader = ({
  visible,
  accentColor = Colors.noka.primary.DEFAULT,
}: VideoBufferingLoaderProps) => (visible ? <TurningRing accentColor={accentColor} /> : null);

function TurningRing({ accentColor }: { accentColor: string }) {
  const degrees = useSharedValue(0);
  const opacity = useSharedValue(0);
  useEffect(() => {
    // Repeats without end and without turning back: each round jumps from 360 to 0 degrees, which
    // look alike, and linear easing keeps the speed even across that seam.
    degrees.set(withRepeat(withTiming(360, { duration: TURN_MS, easing: Easing.linear }), -1, false));
    // A load of 100 ms shows nothing; a longer one starts to fade in at 150 ms and is fully there
    // at 270 ms.
    opacity.set(withDelay(PATIENCE_MS, withTiming(1, { duration: 120 })));
    return () => {
      cancelAnimation(degrees);
      cancelAnimation(opacity);
    };
  }, [degrees, opacity]);
  const turn = useAnimatedStyle(() => ({ transform: [{ rotate: `${degrees.get()}deg` }] }));
  const appear = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View
      role="progressbar"
      aria-busy
      className="pointer-events-none absolute inset-0 z-50 items-center justify-center"
      style={appear}
    >
      <View className="size-18 items-center justify-center rounded-full bg-black/55">
        <Animated.View
          className="size-12 rounded-full border-[3px] border-white/10"
          style={[{ borderTopColor: accentColor }, turn]}
        />
      </View>
    </Animated.View>
  );
}
