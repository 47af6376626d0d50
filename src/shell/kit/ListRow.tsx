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
  /** What is set now, at the end of a settings row. */
  value?: string;
  /** In the place of the chevron that ends a row that leads somewhere. */
  trailing?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
}

/** One line of a list or of a settings card (`ListCard`). */
export function ListRow({ title, subtitle, icon, value, trailing, onPress, disabled = false }: ListRowProps) {
  const { textSecondary } = useColors();
  const content = (
    <>
      {icon && <View className="min-w-6 shrink-0 items-center">{icon}</View>}
      <View className="grow shrink basis-1/2 gap-0.5">
        <AppText className="text-base font-medium">{title}</AppText>
        {subtitle && <AppText className="text-sm text-noka-text-secondary">{subtitle}</AppText>}
      </View>
      {value && <AppText className="shrink text-end text-sm text-noka-text-secondary">{value}</AppText>}
      {trailing ?? (onPress && <ForwardChevronIcon size={18} color={textSecondary} />)}
    </>
  );
  const look = `min-h-14 flex-row items-center gap-3 py-3 ${disabled ? 'opacity-45' : ''}`;
  if (!onPress) return <View className={look}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" disabled={disabled} onPress={onPress} className={`${look} active:opacity-60`}>
      {content}
    </Pressable>
  );
}
