import { ActivityIndicator, Animated, Pressable } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { usePressScale } from '@/shell/kit/usePressScale';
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
  const { scaleStyle, pressHandlers } = usePressScale();
  const textColor = Colors.noka.text.primary[useIsDark() ? 'dark' : 'light'];
  const isOff = disabled || loading;
  return (
    <Animated.View style={[{ opacity: isOff ? 0.6 : 1 }, scaleStyle]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityState={{ disabled: isOff, busy: loading }}
        disabled={isOff}
        onPress={onPress}
        {...pressHandlers}
        className="min-h-12 flex-row items-center justify-center gap-3 rounded-2xl border border-noka-surface-outlineVariant px-6 py-3"
      >
        {loading ? <ActivityIndicator size="small" color={textColor} /> : <GoogleIcon size={20} />}
        <AppText className="text-base font-semibold">{label}</AppText>
      </Pressable>
    </Animated.View>
  );
}
