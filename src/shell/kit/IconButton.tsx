import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';

interface IconButtonProps {
  /** Said by screen readers: an icon alone says nothing. */
  label: string;
  onPress: () => void;
  /** The icon, at a size of 20 to 24. */
  children: ReactNode;
  disabled?: boolean;
  /** Stands on a faint round fill, like the back button. */
  filled?: boolean;
  /** Fill and border of its own, for a button that stands on a picture. */
  className?: string;
}

const FILL = 'border border-white bg-white/75 dark:border-white/15 dark:bg-white/10';

/** A round button that holds an icon and nothing else. It takes 40 points of room and touches in 48. */
export function IconButton({
  label,
  onPress,
  children,
  disabled = false,
  filled = false,
  className = '',
}: IconButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      className={`-m-1 size-12 shrink-0 items-center justify-center active:opacity-60 ${disabled ? 'opacity-40' : ''}`}
    >
      <View className={`size-10 items-center justify-center rounded-full ${filled ? FILL : ''} ${className}`}>
        {children}
      </View>
    </Pressable>
  );
}
