/*
 * Draws a rounded button that is either lit or plain, for the type row and the filter sheet. It
 * holds no state, so it lights up only when the parent passes a new isActive after onPress.
 */
import { Pressable } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { useColors } from '@/shell/theme/useColors';

interface FilterPillProps {
  label: string;
  isActive: boolean;
  onPress: () => void;
  /**
   * Left out by the filter sheet, whose pills show text alone.
   */
  icon?: KitIcon;
}

/** One choice among several that stand side by side. */
export function FilterPill({ label, isActive, onPress, icon: Icon }: FilterPillProps) {
  // The icon takes its colour as a prop and not from a class name, so both colours are read here.
  const { text, onPrimary } = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={isActive}
      hitSlop={4}
      onPress={onPress}
      className={`min-h-10 flex-row items-center gap-1.5 rounded-full border px-4 py-2 active:opacity-85 ${
        isActive
          ? 'border-noka-primary bg-noka-primary'
          : 'border-noka-glass-lightBorder bg-noka-glass-light dark:border-noka-glass-darkBorder dark:bg-white/5'
      }`}
      style={isActive ? GLOW : undefined}
    >
      {Icon && <Icon size={15} color={isActive ? onPrimary : text} />}
      <AppText className={`text-sm font-semibold ${isActive ? 'text-noka-text-onPrimary' : ''}`}>{label}</AppText>
    </Pressable>
  );
}

/**
 * A constant outside the component, so each lit pill shares one style object.
 */
const GLOW = { boxShadow: '0 2px 10px rgba(201, 169, 98, 0.34)' };
