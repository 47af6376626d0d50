/*
 * Draws a dashed box with an icon, a title, a line of text and one action, all supplied by the
 * caller.
 */
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { useColors } from '@/shell/theme/useColors';

interface EmptySectionProps {
  icon: KitIcon;
  title: string;
  body: string;
  actionLabel: string;
  /**
   * Runs only from the action label, as the box around it is not pressable. The label's touch area
   * reaches 12 points beyond its text on each side, which makes up for its small size.
   */
  onAction: () => void;
}

/** Stands in the place of a rail or a grid that has nothing to show yet. */
export function EmptySection({ icon: Icon, title, body, actionLabel, onAction }: EmptySectionProps) {
  // The icon takes its colour as a prop and not through a class name, so the theme value has to be
  // read here.
  const { primary } = useColors();
  return (
    <View className="mx-4 flex-row items-center gap-3 rounded-2xl border border-dashed border-noka-surface-outlineVariant p-4">
      <View className="size-11 items-center justify-center rounded-full bg-noka-primary/12">
        <Icon size={20} color={primary} />
      </View>
      <View className="flex-1 gap-0.5">
        <AppText className="text-sm font-bold">{title}</AppText>
        <AppText className="text-[13px] leading-5 text-noka-text-secondary">{body}</AppText>
      </View>
      <Pressable accessibilityRole="button" hitSlop={12} onPress={onAction} className="active:opacity-70">
        <AppText className="text-sm font-semibold text-noka-text-gold">{actionLabel}</AppText>
      </Pressable>
    </View>
  );
}
