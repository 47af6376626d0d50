/*
 * Shows a pulsing badge with a turning sparkle, two lines of text and four shimmering rows in the
 * accent of the chosen category. Each animation is a shared value that an effect sets going and an
 * animated style reads, so the motion runs without React rendering again. The loops have no end of
 * their own and last as long as the component is mounted.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Sparkle from 'lucide-react-native/icons/sparkle';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { AppText } from '@/shell/kit/AppText';
import type { learningCategoryAccent } from '../../model/learningCategories';

/**
 * Taken from the function's return type, so the colours here follow any change made there.
 */
type Accent = ReturnType<typeof learningCategoryAccent>;

const EASED = Easing.inOut(Easing.ease);
/**
 * One row is drawn for each entry. The values also serve as React keys, so they must stay
 * distinct.
 */
const ROW_DELAYS_MS = [0, 180, 360, 540];

/** Stands in the place of the list while the lines of the video are read. */
export function LearningVocabLoading({ accent }: { accent: Accent }) {
  const { t } = useTranslation();
  const scale = useSharedValue(1);
  const turn = useSharedValue(0);
  useEffect(() => {
    // One beat goes up to 1.08 and back to 1, 700 ms each way. Ending at the value it began with
    // lets the endless repeat start over without a jump.
    const beat = (to: number) => withTiming(to, { duration: 700, easing: EASED });
    scale.set(withRepeat(withSequence(beat(1.08), beat(1)), -1));
    // A repeat starts again from 0, which looks the same as 360 degrees. Linear easing matters
    // here: an eased turn would slow down at that seam every 3.2 seconds.
    turn.set(withRepeat(withTiming(360, { duration: 3200, easing: Easing.linear }), -1));
  }, [scale, turn]);
  const badgeStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const sparkleStyle = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get()}deg` }] }));
  return (
    <View accessibilityRole="progressbar" className="items-center gap-2 px-5 pt-6">
      <Animated.View
        className="size-16 items-center justify-center rounded-full border"
        style={[{ backgroundColor: accent.bg, borderColor: accent.border }, badgeStyle]}
      >
        <BookOpen size={28} color={accent.text} />
        <Animated.View className="absolute -end-1 -top-1" style={sparkleStyle}>
          <Sparkle size={16} color={accent.text} />
        </Animated.View>
      </Animated.View>
      <AppText className="pt-2 text-center text-base font-semibold" style={{ color: accent.text }}>
        {t('details.learning.loading')}
      </AppText>
      <AppText className="text-center text-xs text-noka-text-secondary">{t('details.learning.loading_hint')}</AppText>
      <View className="gap-3 self-stretch pt-4">
        {ROW_DELAYS_MS.map((delayMs) => (
          <ShimmerRow key={delayMs} accent={accent} delayMs={delayMs} />
        ))}
      </View>
    </View>
  );
}

/** The delay is part of every round, so that the rows drift apart. */
function ShimmerRow({ accent, delayMs }: { accent: Accent; delayMs: number }) {
  // Each row owns its value; a shared one would make all rows glow in step.
  const shimmer = useSharedValue(0);
  useEffect(() => {
    const glide = (to: number) => withTiming(to, { duration: 900, easing: EASED });
    // A round lasts the delay plus 1800 ms: 1800 for the first row and 2340 for the one with 540.
    // Placed outside the repeat, the delay would count only once and the rows would keep a fixed
    // distance.
    shimmer.set(withRepeat(withSequence(withDelay(delayMs, glide(1)), glide(0)), -1));
  }, [shimmer, delayMs]);
  // Opacity moves between 0.35 and 0.80, so a row never vanishes and never becomes solid.
  const style = useAnimatedStyle(() => ({ opacity: 0.35 + 0.45 * shimmer.get() }));
  const bar = { backgroundColor: accent.border };
  return (
    <Animated.View
      aria-hidden
      className="rounded-2xl border p-4"
      style={[{ backgroundColor: accent.bg, borderColor: accent.border }, style]}
    >
      <View className="h-4 w-[62%] rounded-md opacity-35" style={bar} />
      <View className="mt-2.5 h-3 w-[84%] rounded-md opacity-22" style={bar} />
      <View className="mt-3 flex-row items-center justify-between">
        <View className="h-7 w-16 rounded-full opacity-28" style={bar} />
        <View className="size-8 rounded-full opacity-28" style={bar} />
      </View>
    </Animated.View>
  );
}
