/*
 * Draws a muted prompt and a highlighted action as one button, letting the two wrap when the width
 * is short. The accessibility label joins them with a space, so a screen reader speaks one
 * sentence instead of two loose pieces.
 */
import { Pressable } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

interface AuthModeSwitchProps {
  promptText: string;
  actionText: string;
  onPress: () => void;
}

export function AuthModeSwitch({ promptText, actionText, onPress }: AuthModeSwitchProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${promptText} ${actionText}`}
      onPress={onPress}
      hitSlop={12}
      className="mt-3 min-h-12 flex-row flex-wrap content-center items-center justify-center gap-x-1.5 active:opacity-60"
    >
      <AppText className="text-sm text-noka-text-secondary">{promptText}</AppText>
      <AppText className="text-sm font-semibold text-noka-primary">{actionText}</AppText>
    </Pressable>
  );
}
