/*
 * Fills the screen with a message and a button, and leaves the wording and what a press does to
 * its caller.
 */
import { StatusBar } from 'expo-status-bar';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

/** A start-up failure: one message and one button on the colour of the splash screen. */
export function FullScreenNotice({
  message,
  action,
  onPress,
}: {
  message: string;
  action: string;
  onPress: () => void;
}) {
  // The background is fixed and ignores the app's theme, so the light status bar and the pale
  // message are fixed too.
  return (
    <View className="flex-1 items-center justify-center bg-[#162133] px-8">
      <StatusBar style="light" />
      <AppText className="max-w-xs text-base text-center text-slate-300">{message}</AppText>
      <Pressable
        accessibilityRole="button"
        onPress={onPress}
        className="mt-6 rounded-2xl bg-white px-6 py-3 active:opacity-90"
      >
        <AppText className="text-base font-semibold text-center text-slate-900">{action}</AppText>
      </Pressable>
    </View>
  );
}
