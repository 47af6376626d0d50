/*
 * Draws one pressable tab and animates it through two shared values: `scale` for the whole item
 * and `activeProgress` for the pill. A change of focus drives both from the effect, while pressing
 * and releasing drive `scale` alone. What the icon needs is passed on to `TabIcons` as one bundle.
 */
import { useEffect } from 'react';
import { Pressable } from 'react-native';
import Animated, {
  Easing,
  LinearTransition,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { AppText } from '../kit/AppText';
import { TabIcons, type TabIconsProps } from './TabIcons';

const FOCUS_TIMING = { duration: 240, easing: Easing.out(Easing.cubic) };
const REST_SPRING = { damping: 14, stiffness: 220 };
/**
 * Animates the item's change of width, as the focused look has a larger minimum width and more
 * padding.
 */
const RESIZE = LinearTransition.springify().damping(18).stiffness(220);
const PRESSED_SCALE = 0.96;
/**
 * Both resting sizes, 1 and 0.98, lie above the pressed 0.96, so a press shrinks the item whether
 * it is open or not.
 */
const restingScale = (isFocused: boolean) => (isFocused ? 1 : 0.98);

interface TabButtonProps extends TabIconsProps {
  label: string;
  onPress: () => void;
}

/** One item of the tab bar; the focused one stands on a pill that fades and grows in behind it. */
export function TabButton({ label, onPress, ...icon }: TabButtonProps) {
  const { isFocused, isDark, badgeLabel } = icon;
  const scale = useSharedValue(1);
  // Starts at its final value, so the tab that is open at first shows its pill without a fade.
  const activeProgress = useSharedValue(isFocused ? 1 : 0);

  useEffect(() => {
    activeProgress.set(withTiming(isFocused ? 1 : 0, FOCUS_TIMING));
    scale.set(withSpring(restingScale(isFocused), REST_SPRING));
  }, [isFocused, activeProgress, scale]);

  const itemStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // Halfway, at 0.5, the pill is half opaque and at 0.95 of its size. It is mounted only while the
  // tab is focused, so only the way in can be seen.
  const pillStyle = useAnimatedStyle(() => ({
    opacity: activeProgress.get(),
    transform: [{ scale: 0.9 + 0.1 * activeProgress.get() }],
  }));

  return (
    <Pressable
      accessibilityRole="button"
      // Said in place of the item's texts, one of which is the icon's character.
      accessibilityLabel={badgeLabel ? `${label}, ${badgeLabel}` : label}
      {...openMark(isFocused)}
      onPress={onPress}
      onPressIn={() => {
        scale.set(withTiming(PRESSED_SCALE, { duration: 120 }));
      }}
      onPressOut={() => {
        // Returns to the resting size of the present focus; if the press opens this tab, the
        // effect then springs it on to 1.
        scale.set(withSpring(restingScale(isFocused), REST_SPRING));
      }}
      className="mx-1 flex-1 items-center"
    >
      <Animated.View style={itemStyle}>
        <Animated.View
          layout={RESIZE}
          className={isFocused ? 'min-w-[78px] items-center px-4 py-2' : 'min-w-[72px] items-center px-3 py-2'}
        >
          {isFocused && (
            <Animated.View
              style={pillStyle}
              className="absolute inset-0 rounded-full border border-white bg-white/75 dark:border-0 dark:bg-[#0a1628]/55"
            />
          )}
          <TabIcons {...icon} />
          <AppText
            numberOfLines={1}
            maxFontSizeMultiplier={1}
            className={`mt-1 text-center text-[12px] leading-4 ${
              isFocused
                ? `font-semibold ${isDark ? 'text-noka-primary' : 'text-[#0a1628]'}`
                : 'text-slate-500 dark:text-slate-400'
            }`}
          >
            {label}
          </AppText>
        </Animated.View>
      </Animated.View>
    </Pressable>
  );
}

/** A phone calls the open item "selected"; a browser knows that of tabs only, and calls a button "current". */
const openMark = (isFocused: boolean) => ({
  'aria-selected': isFocused,
  'aria-current': isFocused ? 'page' : undefined,
});
