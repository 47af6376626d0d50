import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { ForwardChevronIcon } from '@/shell/header/ForwardChevronIcon';
import { useColors } from '@/shell/theme/useColors';
import { AppText } from './AppText';

interface ListRowProps {
  title: string;
  subtitle?: string;
  /** At the start of the row. */
  icon?: ReactNode;
  /** At its end; a row that leads somewhere has a chevron there unless given. */
  trailing?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
}

/** One line of a list or of a settings card. */
export function ListRow({ title, subtitle, icon, trailing, onPress, disabled = false }: ListRowProps) {
  const { textSecondary } = useColors();
  const content = (
    <>
      {icon}
      <View className="flex-1 gap-0.5">
        <AppText className="text-base font-semibold">{title}</AppText>
        {subtitle && <AppText className="text-sm text-noka-text-secondary">{subtitle}</AppText>}
      </View>
      {trailing ?? (onPress && <ForwardChevronIcon size={18} color={textSecondary} />)}
    </>
  );
  const look = `min-h-14 flex-row items-center gap-3 py-2 ${disabled ? 'opacity-45' : ''}`;
  if (!onPress) return <View className={look}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      className={`${look} active:opacity-70`}
    >
      {content}
    </Pressable>
  );
}
