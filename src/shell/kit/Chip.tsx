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
  /** The selected one is filled with gold: a setting that is in force, rather than a filter. */
  isSolid?: boolean;
  /** Takes an equal share of a row of chips. */
  fills?: boolean;
  disabled?: boolean;
}

/** One of several choices that stand side by side: a filter, a kind, a number. */
export function Chip(props: ChipProps) {
  const { label, isSelected = false, onPress, leading, accessibilityLabel, isSolid, fills, disabled } = props;
  const selected = isSolid
    ? { box: 'border-noka-primary bg-noka-primary', text: 'font-semibold text-[#0a1628]' }
    : { box: 'border-noka-primary bg-noka-primary/15', text: 'font-semibold' };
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
          ? selected.box
          : 'border-noka-surface-outlineVariant/60 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow'
      } ${fills ? 'flex-1' : ''} ${disabled ? 'opacity-45' : ''}`}
    >
      {leading}
      <AppText
        numberOfLines={1}
        className={`shrink text-sm ${isSelected ? selected.text : 'text-noka-text-secondary'}`}
      >
        {label}
      </AppText>
    </Pressable>
  );
}
