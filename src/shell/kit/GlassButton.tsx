import { ActivityIndicator, Animated, Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { Colors } from '@/shell/theme/colors';
import { AppText } from './AppText';
import type { KitIcon } from './icon';
import { usePressScale } from './usePressScale';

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
