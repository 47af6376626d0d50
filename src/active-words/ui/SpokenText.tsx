/*
 * Connects a press to spoken English. `useSpeak` fixes the language and the translated notice, and
 * `SpokenText` wraps its content in a button that passes its own text to that function.
 */
import Volume2 from 'lucide-react-native/icons/volume-2';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { speakWord } from '@/core/speech/speakWord';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

/** Says English texts, and tells the learner when the phone cannot. */
export function useSpeak(): (text: string) => void {
  const { t } = useTranslation();
  // The notice is translated here because `speakWord` is given finished text, not a translation
  // key.
  return (text) => speakWord(text, 'en-US', t('player.pronunciation.unavailable'));
}

interface SpokenTextProps {
  /**
   * This is what is said; the children are only what is seen, so the caller has to keep the two in
   * step.
   */
  text: string;
  children: ReactNode;
}

/** A text with a loudspeaker before it: a press says it. */
export function SpokenText({ text, children }: SpokenTextProps) {
  const { t } = useTranslation();
  const { gold, goldTint } = useGrammarItemTheme();
  const speak = useSpeak();
  // The fixed direction keeps the loudspeaker on the left even when the app's layout runs from
  // right to left.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('active_words.play')}
      onPress={() => speak(text)}
      className="flex-row items-center gap-3 active:opacity-70"
      style={{ direction: 'ltr' }}
    >
      <View className="size-9 items-center justify-center rounded-full" style={{ backgroundColor: goldTint }}>
        <Volume2 size={18} color={gold} />
      </View>
      <View className="shrink">{children}</View>
    </Pressable>
  );
}
