import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { usePressMotion } from '@/path/ui/kit/usePressMotion';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { usePathTheme } from '@/shell/theme/pathTheme';

interface PathControlChipProps {
  label: string;
  icon?: KitIcon;
  active?: boolean;
  disabled?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A small switch of the mission screen. */
export function PathControlChip(props: PathControlChipProps) {
  const { label, icon: Icon, active = false, disabled = false, onPress, style } = props;
  const theme = usePathTheme();
  const { animatedStyle, onPressIn, onPressOut } = usePressMotion({ haptic: 'select', disabled });
  const color = active ? theme.gold : theme.textSecondary;
  const colors = active
    ? { backgroundColor: theme.goldTint, borderColor: theme.goldTintBorder }
    : { backgroundColor: theme.glassFill, borderColor: theme.glassBorder };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ selected: active, disabled }}
      aria-pressed={active}
      disabled={disabled}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      style={style}
    >
      <Animated.View style={[styles.chip, colors, disabled && styles.disabled, animatedStyle]}>
        {Icon && <Icon size={14} color={color} />}
        <AppText
          numberOfLines={1}
          className={`shrink text-[12px] ${active ? 'font-bold' : 'font-medium'}`}
          style={{ color }}
        >
          {label}
        </AppText>
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: {
    height: 38,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 8,
    borderRadius: 12,
    borderWidth: 1,
  },
  disabled: { opacity: 0.5 },
});
