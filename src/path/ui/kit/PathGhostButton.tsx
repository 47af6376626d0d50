import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { usePressMotion } from './usePressMotion';

interface PathGhostButtonProps {
  label: string;
  onPress: () => void;
  disabled?: boolean;
}

/** What the learner may do instead: an outline beside the primary button. */
export function PathGhostButton({ label, onPress, disabled = false }: PathGhostButtonProps) {
  const { nodeCurrent } = usePathTheme();
  const { animatedStyle, onPressIn, onPressOut } = usePressMotion({ scaleTo: 0.98, haptic: 'none', disabled });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
    >
      <Animated.View style={[styles.face, { borderColor: nodeCurrent }, disabled && styles.disabled, animatedStyle]}>
        <AppText numberOfLines={1} className="text-center text-[14px] font-bold" style={{ color: nodeCurrent }}>
          {label}
        </AppText>
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  face: {
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1.5,
  },
  disabled: { opacity: 0.45 },
});
