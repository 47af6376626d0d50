/*
 * A button with a loudspeaker that reports a press; the speaking itself is left to the caller.
 * With a phonetic spelling it becomes a pill wide enough for the text, without one a circle.
 */
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import { ltrCenterText } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';

interface SpeakButtonProps {
  /** How the word is said. Without it the button is a round one. */
  phonetic?: string | null;
  /**
   * Called on each press, also while a word is still being spoken.
   */
  onPress: () => void;
}

/** Says the word of the card in the American way. */
export function SpeakButton({ phonetic, onPress }: SpeakButtonProps) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  // Null, undefined and an empty string all give the round shape. The fixed direction keeps the
  // icon to the left of the spelling in right-to-left languages too.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${t('review.pronunciation.us')} ${t('details.actions.play')}`}
      hitSlop={6}
      onPress={onPress}
      className={`min-h-9 flex-row items-center justify-center gap-2 rounded-full bg-noka-text-secondary/10 active:opacity-60 ${phonetic ? 'px-4' : 'size-10'}`}
      style={{ direction: 'ltr' }}
    >
      <Volume2 size={16} color={textSecondary} />
      {phonetic && (
        <AppText className="text-base text-noka-text-secondary" style={ltrCenterText}>
          {phonetic}
        </AppText>
      )}
    </Pressable>
  );
}
