import type { ReactNode } from 'react';
import { Pressable } from 'react-native';
import { AppText } from './AppText';

interface ChipProps {
  label: string;
  isSelected?: boolean;
  onPress: () => void;
  /** Before the label: a dot, a small icon. */
  leading?: ReactNode;
  /** Said by screen readers in the label's place. */
  accessibilityLabel?: string;
  /** Takes an equal share of a row of chips. */
  fills?: boolean;
  disabled?: boolean;
}

/** One of several choices that stand side by side: a filter, a kind, a number. */
export function Chip({ label, isSelected = false, onPress, leading, accessibilityLabel, fills, disabled }: ChipProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-selected={isSelected}
      {...{ 'aria-pressed': isSelected }} // what a browser calls a selected button
      disabled={disabled}
      hitSlop={4}
      onPress={onPress}
      className={`min-h-10 flex-row items-center justify-center gap-2 rounded-full border px-4 active:opacity-70 ${
        isSelected
          ? 'border-noka-primary bg-noka-primary/15'
          : 'border-noka-surface-outlineVariant/60 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow'
      } ${fills ? 'flex-1' : ''} ${disabled ? 'opacity-45' : ''}`}
    >
      {leading}
      <AppText
        numberOfLines={1}
        className={`shrink text-sm ${isSelected ? 'font-semibold' : 'text-noka-text-secondary'}`}
      >
        {label}
      </AppText>
    </Pressable>
  );
}
