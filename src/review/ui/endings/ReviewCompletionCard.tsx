/*
 * Draws the closing card of a review: a check mark, a title, a body text and whatever control the
 * caller passes as its cta. It keeps no review state and handles no press itself; wording and
 * button behaviour come in as props, and only the colours depend on the theme.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useColors } from '@/shell/theme/useColors';
import { useIsDark } from '@/shell/theme/useIsDark';

const { glassDark, glassBorderDark } = nokaPalette.shared;

interface ReviewCompletionCardProps {
  /**
   * Title and body are shown exactly as given, so they must arrive translated; a translation key
   * passed here would appear on screen as it is.
   */
  title: string;
  body: string;
  /** What the learner can do now. */
  cta: ReactNode;
}

/** The quiet end of a review, without Nok. */
export function ReviewCompletionCard({ title, body, cta }: ReviewCompletionCardProps) {
  const { success } = useColors();
  // Chooses background and border together in the inline style below, while the ring round the
  // check mark follows the theme through its dark: classes.
  const isDark = useIsDark();
  return (
    <View
      accessibilityLiveRegion="polite"
      className="items-center gap-5 rounded-[28px] border px-6 py-8"
      style={
        isDark
          ? { backgroundColor: glassDark, borderColor: glassBorderDark }
          : { backgroundColor: '#ffffff', borderColor: '#e2e8f0' }
      }
    >
      <View className="size-20 items-center justify-center rounded-full border border-[#a7f3d0] bg-[#ecfdf5] dark:border-[#10b981]/30 dark:bg-[#10b981]/15">
        <CircleCheck size={44} strokeWidth={2.4} color={success} />
      </View>
      <View className="items-center gap-2">
        <AppText accessibilityRole="header" className="text-center text-[30px] font-bold leading-[42px]">
          {title}
        </AppText>
        <AppText className="text-center text-sm leading-6 text-noka-text-secondary">{body}</AppText>
      </View>
      <View className="self-stretch">{cta}</View>
    </View>
  );
}
