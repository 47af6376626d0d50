/*
 * Fills ClosingCard with a title, a text and one button, and leaves what follows to onContinue. It
 * keeps no state of its own and has no visibility flag, so it stands until the caller stops
 * rendering it. The texts go through CoachText, which sets each in the direction of its script.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import type { PlayerChrome } from '../theme/playerChrome';
import { ClosingCard } from './ClosingCard';
import { CoachText } from './CoachText';

interface OnboardingExploreOverlayProps {
  themeColors: PlayerChrome;
  onContinue: () => void;
}

/** The closing card of the learn tour. Its button is the only way on. */
export function OnboardingExploreOverlay({ themeColors, onContinue }: OnboardingExploreOverlayProps) {
  const { t } = useTranslation();
  const { textPrimary, textMuted, primary, onPrimary } = themeColors;
  // The phone's back button also continues, because ClosingCard gives onBack to the modal's
  // onRequestClose.
  return (
    <ClosingCard themeColors={themeColors} onBack={onContinue}>
      <CoachText accessibilityRole="header" className="mt-8 text-2xl font-bold" color={textPrimary}>
        {t('onboarding.explore.title')}
      </CoachText>
      <CoachText className="mt-3 text-base leading-7" color={textMuted}>
        {t('onboarding.explore.body')}
      </CoachText>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('onboarding.continue')}
        onPress={onContinue}
        className="mt-7 h-13 w-full items-center justify-center rounded-2xl active:opacity-90"
        style={{ backgroundColor: primary }}
      >
        <CoachText className="text-base font-semibold" color={onPrimary}>
          {t('onboarding.continue')}
        </CoachText>
      </Pressable>
    </ClosingCard>
  );
}
