import { useState } from 'react';
import { ActivityIndicator, Animated, Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { Colors } from '../theme/colors';
import { AppText } from './AppText';
import type { KitIcon } from './icon';

export interface GlassButtonProps {
  label: string;
  onPress: () => void;
  /** Before the label; the spinner takes its place. */
  icon?: KitIcon;
  loading?: boolean;
  disabled?: boolean;
  /** Fill, border, width and margins. */
  className?: string;
  textClassName?: string;
  /** Round at both ends; its height, and how it looks under the finger, come from `className`. */
  isPill?: boolean;
  /** For the box around the button. */
  style?: StyleProp<ViewStyle>;
  /** Of the icon and the spinner. */
  contentColor?: string;
}

/** The shape of the app's buttons. `MainButton` has their looks. */
export function GlassButton({
  label,
  onPress,
  icon: Icon,
  loading = false,
  disabled = false,
  className = '',
  textClassName = '',
  isPill = false,
  style,
  contentColor = Colors.noka.text.onPrimary,
}: GlassButtonProps) {
  const { scaleStyle, pressHandlers } = usePressScale();
  return (
    <Animated.View style={[style, scaleStyle]}>
      <Pressable
        accessibilityRole="button"
        aria-busy={loading}
        disabled={disabled || loading}
        onPress={onPress}
        {...pressHandlers}
        className={`flex-row items-center justify-center gap-2 overflow-hidden ${isPill ? 'rounded-full px-6' : 'rounded-2xl px-5 py-3.5 active:opacity-95'} ${className}`}
      >
        {loading ? (
          <ActivityIndicator size="small" color={contentColor} />
        ) : (
          Icon && <Icon size={20} color={contentColor} />
        )}
        <AppText className={`shrink text-center text-base font-semibold ${textClassName}`}>{label}</AppText>
      </Pressable>
    </Animated.View>
  );
}

const PRESSED_SCALE = 0.97;

/** Lets a button give way under the finger: the style is for the animated box around it. */
function usePressScale() {
  const [scale] = useState(() => new Animated.Value(1));
  const springTo = (toValue: number) =>
    Animated.spring(scale, { toValue, speed: 26, bounciness: 8, useNativeDriver: true }).start();
  return {
    scaleStyle: { transform: [{ scale }] },
    pressHandlers: { onPressIn: () => springTo(PRESSED_SCALE), onPressOut: () => springTo(1) },
  };
}
