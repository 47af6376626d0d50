/*
 * Shows the headword with its phonetic text, one pronunciation button for each accent, and the
 * buttons for saving and for full details. Saving and opening are handed to the parent; only
 * speaking happens here. Coaching narrows the sheet to the save button: the pronunciation and
 * details buttons are disabled while the save button grows and, when it can be used, gets a ring
 * and an arrow. The saved state changes just the look of the bookmark, so pressing it still calls
 * onSave.
 */
import Bookmark from 'lucide-react-native/icons/bookmark';
import ExternalLink from 'lucide-react-native/icons/external-link';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { speakWord } from '@/core/speech/speakWord';
import { enContentText } from '@/core/text/textStyles';
import { betweenSlashes } from '@/dictionary/model/wordContent';
import { AttentionRing } from '@/shell/coach/AttentionRing';
import {
  useIsAddToLeitnerCoached,
  useIsAddToLeitnerRingActive,
  useIsOnboardingSessionActive,
} from '@/shell/coach/coachStore';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { AppText, wordTitle } from '@/shell/kit/AppText';
import { IconButton } from '@/shell/kit/IconButton';
import { useColors } from '@/shell/theme/useColors';

const SAVED = 'rgba(16, 185, 129, 0.95)';
/**
 * The locale goes to the speech call and also serves as the React key, so it must be unique. The
 * label is a translation key, resolved on render.
 */
const ACCENTS = [
  { locale: 'en-US', label: 'review.pronunciation.us' },
  { locale: 'en-GB', label: 'review.pronunciation.uk' },
] as const;

interface WordSheetHeaderProps {
  /** Empty while no word is selected. */
  headword: string;
  /**
   * Shown between slashes when present; null, undefined and an empty string all give the
   * placeholder instead.
   */
  phonetic: string | null | undefined;
  /**
   * Colours and fills the bookmark. It does not disable the button, which depends on canSave
   * alone.
   */
  isSaved: boolean;
  canSave: boolean;
  onSave: () => void;
  onOpenFullDetails: () => void;
}

/** The word as a title with its sound, read from the left in every interface, and what can be done with it. */
export function WordSheetHeader({
  headword,
  phonetic,
  isSaved,
  canSave,
  onSave,
  onOpenFullDetails,
}: WordSheetHeaderProps) {
  const { t } = useTranslation();
  const { text } = useColors();
  const isCoached = useIsAddToLeitnerCoached();
  // The hook is called first and canSave joined afterwards, so the hook runs on each render.
  // Without canSave the ring and the arrow could point at a disabled button.
  const isRinged = useIsAddToLeitnerRingActive() && canSave;
  // Covers more than the coached step: during the whole onboarding session the full details stay
  // closed, while the pronunciation buttons are disabled by coaching only.
  const isOnboarding = useIsOnboardingSessionActive();
  return (
    <View className="flex-row items-start gap-2" style={{ direction: 'ltr' }}>
      <View className="flex-1 gap-2">
        <AppText
          {...wordTitle(headword, 2)}
          accessibilityRole="header"
          style={enContentText}
          className="text-3xl font-bold"
        >
          {headword || '-'}
        </AppText>
        <View className="flex-row flex-wrap items-center gap-2">
          <AppText style={enContentText} className="text-base text-noka-text-secondary">
            {phonetic ? betweenSlashes(phonetic) : t('player.modal.ipa_placeholder')}
          </AppText>
          {ACCENTS.map(({ locale, label }) => (
            <Pressable
              key={locale}
              accessibilityRole="button"
              accessibilityLabel={`${t(label)} ${t('player.accessibility.play_pronunciation')}`}
              accessibilityState={{ disabled: isCoached }}
              disabled={isCoached}
              hitSlop={8}
              onPress={() => speakWord(headword, locale, t('player.pronunciation.unavailable'))}
              className={`flex-row items-center gap-1.5 rounded-full border border-noka-surface-outlineVariant px-2.5 py-1 active:opacity-70 ${isCoached ? 'opacity-45' : ''}`}
            >
              <Volume2 size={14} color={text} />
              <AppText className="text-xs font-semibold">{t(label)}</AppText>
            </Pressable>
          ))}
        </View>
      </View>
      <View className={isCoached ? 'mx-3 scale-125' : ''}>
        <AttentionRing active={isRinged} />
        <OnboardingCoachArrow visible={isRinged} layout="inline" pointing="up" />
        <IconButton label={t('player.modal.add_to_leitner')} disabled={!canSave} onPress={onSave}>
          <Bookmark size={24} color={isSaved ? SAVED : text} fill={isSaved ? SAVED : 'none'} />
        </IconButton>
      </View>
      <IconButton
        label={t('player.word_sheet.open_full_details')}
        disabled={isCoached || isOnboarding}
        onPress={onOpenFullDetails}
      >
        <ExternalLink size={22} color={text} />
      </IconButton>
    </View>
  );
}
