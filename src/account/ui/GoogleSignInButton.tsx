import { useState } from 'react';
import { ActivityIndicator, Animated, Pressable } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { Colors } from '@/shell/theme/colors';
import { useIsDark } from '@/shell/theme/useIsDark';
import { GoogleIcon } from './GoogleIcon';

interface GoogleSignInButtonProps {
  label: string;
  onPress: () => void;
  loading?: boolean;
  disabled?: boolean;
}

export function GoogleSignInButton({ label, onPress, loading = false, disabled = false }: GoogleSignInButtonProps) {
  const [scale] = useState(() => new Animated.Value(1));
  const textColor = Colors.noka.text.primary[useIsDark() ? 'dark' : 'light'];
  const isOff = disabled || loading;
  return (
    <Animated.View style={{ opacity: isOff ? 0.6 : 1, transform: [{ scale }] }}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityState={{ disabled: isOff, busy: loading }}
        disabled={isOff}
        onPress={onPress}
        onPressIn={() => springTo(scale, 0.97)}
        onPressOut={() => springTo(scale, 1)}
        className="min-h-12 flex-row items-center justify-center gap-3 rounded-2xl border border-noka-surface-outlineVariant px-6 py-3"
      >
        {loading ? <ActivityIndicator size="small" color={textColor} /> : <GoogleIcon size={20} />}
        <AppText className="text-base font-semibold">{label}</AppText>
      </Pressable>
    </Animated.View>
  );
}

const springTo = (scale: Animated.Value, toValue: number) =>
  Animated.spring(scale, { toValue, speed: 26, bounciness: 8, useNativeDriver: true }).start();
