/*
 * Two full-width buttons that differ only in weight: a filled one for the main step and a lower,
 * outlined one for the alternative. Both take the same props, keep no state and hand every press
 * straight to the caller.
 */
import { Pressable } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

interface PillProps {
  /**
   * Kept to one line by both buttons, so a long translation is cut off instead of making the
   * button taller.
   */
  label: string;
  onPress: () => void;
}

/** What a review wants to be done next. */
export const GoldButton = ({ label, onPress }: PillProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    className="h-14 w-full items-center justify-center rounded-full bg-noka-primary px-6 active:opacity-85"
  >
    <AppText numberOfLines={1} className="text-lg font-bold text-noka-text-onSecondary">
      {label}
    </AppText>
  </Pressable>
);

/** What else can be done. */
export const OutlinedPill = ({ label, onPress }: PillProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    className="h-[52px] w-full items-center justify-center rounded-full border border-noka-surface-outlineVariant px-6 active:opacity-80"
  >
    <AppText numberOfLines={1} className="text-base font-semibold">
      {label}
    </AppText>
  </Pressable>
);
