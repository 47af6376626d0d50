/*
 * Shows a small panel over the player in which a finger strokes to the right and leaves a golden
 * trail, again and again. One progress value from 0 to 1 drives finger and trail alike. The panel
 * takes no touches and is hidden from screen readers.
 */
import { LinearGradient } from 'expo-linear-gradient';
import Pointer from 'lucide-react-native/icons/pointer';
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  FadeIn,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

/**
 * Shared by the finger's travel and the trail's full width, so the trail ends where the finger
 * does.
 */
const WAY = 168;
const STROKE_MS = 1150;
const REST_MS = 550;

interface SwipeTranslateHintProps {
  visible: boolean;
  themeColors: PlayerChrome;
}

/** A finger that strokes to the right: drag across a line, and its phrase is explained. */
export function SwipeTranslateHint({ visible, themeColors }: SwipeTranslateHintProps) {
  // This unmounts Stroke as well, whose cleanup stops the endless loop; the next showing starts
  // from 0.
  if (!visible) return null;
  const { sheetSurfaceBg: backgroundColor, sheetBorder: borderColor, textPrimary } = themeColors;
  return (
    <Animated.View
      aria-hidden
      entering={FadeIn.duration(260)}
      exiting={FadeOut.duration(200)}
      className="pointer-events-none absolute inset-x-4 bottom-[110px] z-50 items-center"
    >
      <View
        className="max-w-[340px] rounded-[20px] border px-5 py-3.5"
        style={{ backgroundColor, borderColor, elevation: 10, boxShadow: '0 8px 18px rgba(0, 0, 0, 0.32)' }}
      >
        <Stroke color={textPrimary} />
      </View>
    </Animated.View>
  );
}

function Stroke({ color }: { color: string }) {
  const progress = useSharedValue(0);
  useEffect(() => {
    const stroke = withTiming(1, { duration: STROKE_MS, easing: Easing.inOut(Easing.cubic) });
    // A cycle lasts 1150 + 550 = 1700 ms. The jump back to 0 is not seen, because finger and trail
    // both have opacity 0 at either end of the way.
    progress.set(withRepeat(withSequence(stroke, withDelay(REST_MS, withTiming(0, { duration: 0 }))), -1));
    return () => cancelAnimation(progress);
  }, [progress]);
  // The smallest term wins: the finger fades in over the first 8% and out over the last 10%, so
  // progress 0.04 and 0.95 both give opacity 0.5.
  const finger = useAnimatedStyle(() => ({
    opacity: Math.min(1, progress.value / 0.08, (1 - progress.value) / 0.1),
    transform: [{ translateX: progress.value * WAY }],
  }));
  const trail = useAnimatedStyle(() => ({
    opacity: Math.min(1, 4 * progress.value, (1 - progress.value) / 0.08),
    transform: [{ scaleX: progress.value }],
  }));
  return (
    <View className="h-[34px] justify-center" style={{ width: WAY + 34 }}>
      <Animated.View className="absolute left-2 h-[22px] overflow-hidden rounded-md" style={[styles.trail, trail]}>
        <LinearGradient
          colors={['rgba(201, 169, 98, 0)', 'rgba(201, 169, 98, 0.55)']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={{ flex: 1 }}
        />
      </Animated.View>
      <Animated.View className="absolute left-1" style={finger}>
        <Pointer size={26} color={color} />
      </Animated.View>
    </View>
  );
}

/**
 * Without the left origin, scaleX would grow the trail from its middle instead of behind the
 * finger.
 */
const styles = { trail: { width: WAY, transformOrigin: 'left' } } as const;
