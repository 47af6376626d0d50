/*
 * Draws a label between two hairlines; both lines are flex-1 and share the leftover width equally,
 * which keeps the label centred.
 */
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

export function AuthDivider({ label }: { label: string }) {
  return (
    <View className="my-5 flex-row items-center gap-3">
      <View className="h-px flex-1 bg-noka-surface-outlineVariant" />
      <AppText className="text-xs text-center text-noka-text-secondary">{label}</AppText>
      <View className="h-px flex-1 bg-noka-surface-outlineVariant" />
    </View>
  );
}
