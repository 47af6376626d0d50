import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

interface StatTileProps {
  value: number | string;
  label: string;
  /** A colour of its own, for the light theme. */
  className?: string;
  /** Makes the tile a button. */
  onPress?: () => void;
  disabled?: boolean;
}

/** A number over its name, in a row of equal tiles. */
export function StatTile({ value, label, className = '', onPress, disabled = false }: StatTileProps) {
  const look = `min-h-[76px] flex-1 items-center gap-0.5 rounded-2xl px-1 pb-2.5 pt-3 dark:bg-noka-surface-container ${className}`;
  const content = (
    <>
      <AppText adjustsFontSizeToFit numberOfLines={1} className="text-center text-2xl font-bold">
        {value}
      </AppText>
      <AppText numberOfLines={2} className="text-center text-xs text-noka-text-secondary">
        {label}
      </AppText>
    </>
  );
  if (!onPress) return <View className={look}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
      className={`${look} ${disabled ? 'opacity-45' : 'active:opacity-70'}`}
    >
      {content}
    </Pressable>
  );
}
