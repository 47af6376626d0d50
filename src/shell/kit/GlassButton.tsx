import { useState } from 'react';
import { ActivityIndicator, Animated, Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { Colors } from '@/shell/theme/colors';
import { AppText } from './AppText';

const PRESSED_SCALE = 0.97;

interface GlassButtonProps {
  label: string;
  onPress: () => void;
  loading?: boolean;
  disabled?: boolean;
  /** Fill, border, width and margins. */
  className?: string;
  textClassName?: string;
  /** For the box around the button. */
  style?: StyleProp<ViewStyle>;
}

export function GlassButton({
  label,
  onPress,
  loading = false,
  disabled = false,
  className = '',
  textClassName = '',
  style,
}: GlassButtonProps) {
  const [scale] = useState(() => new Animated.Value(1));
  return (
    <Animated.View style={[style, { transform: [{ scale }] }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityState={{ busy: loading, disabled: disabled || loading }}
        disabled={disabled || loading}
        onPress={onPress}
        onPressIn={() => springTo(scale, PRESSED_SCALE)}
        onPressOut={() => springTo(scale, 1)}
        className={`flex-row items-center justify-center gap-2 overflow-hidden rounded-2xl px-6 py-3.5 active:opacity-95 ${className}`}
      >
        {loading && <ActivityIndicator size="small" color={Colors.noka.text.onPrimary} />}
        <AppText className={`text-center text-base font-semibold ${textClassName}`}>{label}</AppText>
      </Pressable>
    </Animated.View>
  );
}

const springTo = (scale: Animated.Value, toValue: number) =>
  Animated.spring(scale, { toValue, speed: 26, bounciness: 8, useNativeDriver: true }).start();
