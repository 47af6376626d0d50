import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { ForwardChevronIcon } from '../header/DirectionalChevron';
import { useColors } from '../theme/useColors';
import { AppText } from './AppText';
import { SwitchMark } from './Toggle';

interface ListRowProps {
  title: string;
  subtitle?: string;
  /** At the start of the row. */
  icon?: ReactNode;
  /** What is set now, at the end of a settings row, in the place of the chevron. */
  value?: string;
  /** Draws the value in the primary colour: something is on, or to be had. */
  isValueLit?: boolean;
  /** Makes the row a switch that stands at on or off; a press is to turn it. */
  isOn?: boolean;
  /** In the place of the chevron that ends a row that leads somewhere. */
  trailing?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
  /** Deletes or ends something. */
  isDangerous?: boolean;
}

/** One line of a list or of a settings card (`ListCard`). */
export function ListRow(props: ListRowProps) {
  const {
    title,
    subtitle,
    icon,
    value,
    isValueLit = false,
    isOn,
    trailing,
    onPress,
    disabled = false,
    isDangerous,
  } = props;
  const { textSecondary } = useColors();
  const leadsOn = onPress && !value && <ForwardChevronIcon size={18} color={textSecondary} />;
  const end = isOn === undefined ? leadsOn : <SwitchMark isOn={isOn} />;
  const content = (
    <>
      {icon && <View className="min-w-6 shrink-0 items-center">{icon}</View>}
      <View className="grow shrink basis-1/2 gap-0.5">
        <AppText className={`text-base font-medium ${isDangerous ? 'text-noka-danger' : ''}`}>{title}</AppText>
        {subtitle && <AppText className="text-sm text-noka-text-secondary">{subtitle}</AppText>}
      </View>
      {value && (
        <AppText
          numberOfLines={2}
          className={`max-w-[45%] shrink-0 text-end text-sm font-semibold ${isValueLit ? 'text-noka-primary' : 'text-noka-text-secondary'}`}
        >
          {value}
        </AppText>
      )}
      {trailing ?? end}
    </>
  );
  const look = `min-h-14 flex-row items-center gap-3 py-3 ${disabled ? 'opacity-45' : ''}`;
  if (!onPress) return <View className={look}>{content}</View>;
  return (
    <Pressable
      accessibilityRole={isOn === undefined ? 'button' : 'switch'}
      aria-checked={isOn}
      disabled={disabled}
      onPress={onPress}
      className={`${look} active:opacity-60`}
    >
      {content}
    </Pressable>
  );
}
