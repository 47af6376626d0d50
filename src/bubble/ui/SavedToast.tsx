/*
 * Shows a small notice with the saved word and a button that leads to the flashcards. It keeps no
 * state and sets no timer: the parent decides how long it is mounted, and `onHide` is called from
 * here only when the button is pressed. The entering and exiting animations follow mounting and
 * unmounting.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Nok } from '@/mascot/ui/Nok';
import { AppText } from '@/shell/kit/AppText';

/** Floats over every screen when a word that was saved over another app has become a flashcard. */
export function SavedToast({ word, onHide }: { word: string; onHide: () => void }) {
  // Adds the safe area to the 24 below the toast, so an inset of 34 puts it 58 from the bottom.
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  // Asks the parent to hide the toast before navigating, since it floats above screens and would
  // otherwise remain over the one being opened.
  const open = () => {
    onHide();
    router.push('/leitner-words');
  };
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      entering={FadeInDown.duration(220)}
      exiting={FadeOutDown.duration(180)}
      className="rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh"
      style={[styles.toast, { bottom: bottom + 24 }]}
    >
      <Nok mood="happy" view="body" size={40} />
      <View className="flex-1 gap-0.5">
        <AppText numberOfLines={1} className="text-right text-sm font-semibold">
          {`\u2068${word}\u2069 به لایتنر اضافه شد`}
        </AppText>
        <AppText numberOfLines={1} className="text-right text-xs text-noka-text-secondary">
          {'فردا برای مرور می\u200cآد'}
        </AppText>
      </View>
      <Pressable accessibilityRole="button" hitSlop={8} onPress={open} className="px-2 py-1 active:opacity-60">
        <AppText className="text-sm font-bold text-noka-text-gold">دیدن</AppText>
      </Pressable>
    </Animated.View>
  );
}

/**
 * The fixed `ltr` with `row-reverse` puts the mascot on the right and the button on the left,
 * whatever the app's layout direction.
 */
const styles = StyleSheet.create({
  toast: {
    position: 'absolute',
    left: 14,
    right: 14,
    direction: 'ltr',
    flexDirection: 'row-reverse',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 10,
    boxShadow: '0px 10px 24px rgba(0, 0, 0, 0.35)',
  },
});
