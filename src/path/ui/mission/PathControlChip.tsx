/*
 * A small labelled button with an optional icon, drawn in gold while it is on and in glass colors
 * otherwise. It keeps no state: the parent passes `active` and changes it after `onPress`.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { SpringButton } from '@/shell/kit/SpringButton';
import { usePathTheme } from '@/shell/theme/pathTheme';

interface PathControlChipProps {
  label: string;
  icon?: KitIcon;
  /**
   * Being on and being disabled are independent; a used hint is both, and then shows gold at half
   * strength.
   */
  active?: boolean;
  disabled?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A small switch of the mission screen. */
export function PathControlChip(props: PathControlChipProps) {
  // The icon is renamed with a capital because JSX takes a lower-case tag for a built-in element
  // and not for a variable.
  const { label, icon: Icon, active = false, disabled = false, onPress, style } = props;
  const theme = usePathTheme();
  // One color for icon and label, so they cannot drift apart.
  const color = active ? theme.gold : theme.textSecondary;
  const colors = active
    ? { backgroundColor: theme.goldTint, borderColor: theme.goldTintBorder }
    : { backgroundColor: theme.glassFill, borderColor: theme.glassBorder };
  return (
    <SpringButton
      label={label}
      onPress={onPress}
      disabled={disabled}
      haptic="select"
      isOn={active}
      style={style}
      faceStyle={[styles.chip, colors, disabled && styles.disabled]}
    >
      {Icon && <Icon size={14} color={color} />}
      <AppText
        numberOfLines={1}
        className={`shrink text-[12px] ${active ? 'font-bold' : 'font-medium'}`}
        style={{ color }}
      >
        {label}
      </AppText>
    </SpringButton>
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
