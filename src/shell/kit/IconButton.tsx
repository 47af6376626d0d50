import type { ReactNode } from 'react';
import { Pressable } from 'react-native';

interface IconButtonProps {
  /** Said by screen readers: an icon alone says nothing. */
  label: string;
  onPress: () => void;
  children: ReactNode;
  disabled?: boolean;
  /** Fill and border, for a button that stands on a picture. */
  className?: string;
}

/** A round button that holds an icon and nothing else. */
export function IconButton({ label, onPress, children, disabled = false, className = '' }: IconButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      className={`size-10 items-center justify-center rounded-full active:opacity-70 ${disabled ? 'opacity-40' : ''} ${className}`}
    >
      {children}
    </Pressable>
  );
}
