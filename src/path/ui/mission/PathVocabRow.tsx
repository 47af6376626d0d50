/*
 * Shows a word and its meaning as one pressable row that acts as a checkbox. The row keeps no
 * checked state of its own: a press calls `onToggle`, and the box changes when the parent passes
 * the new `checked` back. `useTick` turns that flag into two animated values, one for the fill and
 * the mark, one for the bounce of the box.
 */
import Check from 'lucide-react-native/icons/check';
import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { usePathTheme } from '@/shell/theme/pathTheme';

interface PathVocabRowProps {
  term: string;
  meaning: string;
  checked: boolean;
  onToggle: () => void;
}

/** A word of the clip that the learner can take along as a flashcard. */
export function PathVocabRow({ term, meaning, checked, onToggle }: PathVocabRowProps) {
  const { border, glassBorder, glassFill, nodeCurrent, onNodeCurrent, textMuted, textPrimary } = usePathTheme();
  const { tick, pop } = useTick(checked);
  // Colour follows `tick` and size follows `pop`, so the box can bounce without disturbing the
  // fade.
  const boxStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(tick.get(), [0, 1], ['rgba(0,0,0,0)', nodeCurrent]),
    borderColor: interpolateColor(tick.get(), [0, 1], [border, nodeCurrent]),
    transform: [{ scale: pop.get() }],
  }));
  // The mark grows from half to full size as it appears; at `tick` 0.5 it is half opaque and at
  // 0.75 scale.
  const markStyle = useAnimatedStyle(() => ({
    opacity: tick.get(),
    transform: [{ scale: 0.5 + 0.5 * tick.get() }],
  }));
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityState={{ checked }}
      aria-checked={checked}
      accessibilityLabel={`${term} — ${meaning}`}
      onPress={() => {
        haptics.select();
        onToggle();
      }}
      style={[styles.row, { backgroundColor: glassFill, borderColor: glassBorder }]}
    >
      <Animated.View style={[styles.box, boxStyle]}>
        <Animated.View style={markStyle}>
          <Check size={12} strokeWidth={3.4} color={onNodeCurrent} />
        </Animated.View>
      </Animated.View>
      <AppText className="text-[13px] font-bold" style={[styles.term, { color: textPrimary }]}>
        {term}
      </AppText>
      <AppText numberOfLines={1} className="flex-1 text-[12px]" style={[styles.meaning, { color: textMuted }]}>
        {meaning}
      </AppText>
    </Pressable>
  );
}

function useTick(checked: boolean) {
  const isReduced = useReducedMotion();
  // A row that mounts checked starts at 0 and plays its tick, unless motion is reduced: then it
  // starts at 1.
  const tick = useSharedValue(isReduced && checked ? 1 : 0);
  const pop = useSharedValue(1);
  useEffect(() => {
    const level = checked ? 1 : 0;
    // Reduced motion sets the level at once; otherwise it takes 150 ms in either direction.
    tick.set(isReduced ? level : withTiming(level, { duration: 150 }));
    // Only checking bounces: the box swells to 1.18 and springs back to 1. Unchecking just fades,
    // and a bounce already under way is left to finish.
    if (checked && !isReduced) {
      pop.set(
        withSequence(withTiming(1.18, { duration: 100 }), withSpring(1, { damping: 12, stiffness: 320, mass: 0.5 })),
      );
    }
  }, [tick, pop, checked, isReduced]);
  return { tick, pop };
}

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    borderRadius: 12,
    borderWidth: 1,
  },
  box: { width: 21, height: 21, alignItems: 'center', justifyContent: 'center', borderRadius: 7, borderWidth: 1.5 },
  term: { writingDirection: 'ltr' },
  meaning: { textAlign: 'left' },
});
