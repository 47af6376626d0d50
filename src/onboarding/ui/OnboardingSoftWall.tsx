/*
 * Presents the closing card that offers an account, with one filled button and two quieter links
 * under it. It decides nothing itself: each choice goes straight to a handler from the host, which
 * also has to take the card away. OnboardingScreen shows it as the last phase of the first tour,
 * TourEnding after its own overlay.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { ClosingCard } from '@/shell/coach/ClosingCard';
import { CoachText } from '@/shell/coach/CoachText';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

interface OnboardingSoftWallProps {
  themeColors: PlayerChrome;
  onSignUp: () => void;
  /**
   * Separate from onSignUp so that a host can tell the two apart; OnboardingScreen and TourEnding
   * pass the same function for both.
   */
  onSignIn: () => void;
  onLater: () => void;
  /** What the phone's back button does; without it, nothing. */
  onBack?: () => void;
}

/** The offer of an account at the end of a tour. */
export function OnboardingSoftWall({ themeColors, onSignUp, onSignIn, onLater, onBack }: OnboardingSoftWallProps) {
  const { t } = useTranslation();
  // The button takes its fill from the theme but its label from the fixed palette, so a new
  // primary has to stay readable under midnightBase.
  const { primary, textPrimary, textMuted, sheetBorder } = themeColors;
  return (
    <ClosingCard themeColors={themeColors} onBack={onBack}>
      <View className="mt-3 h-1 w-10 rounded-full" style={{ backgroundColor: sheetBorder }} />
      <View className="mt-6 size-12 items-center justify-center rounded-2xl border border-noka-primary/40 bg-noka-primary/15">
        <Sparkles size={24} color={primary} />
      </View>
      <CoachText accessibilityRole="header" className="mt-4 text-2xl font-bold" color={textPrimary}>
        {t('onboarding.wall.title')}
      </CoachText>
      <CoachText className="mt-2 text-base leading-7" color={textMuted}>
        {t('onboarding.wall.subtitle')}
      </CoachText>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('onboarding.wall.cta')}
        onPress={onSignUp}
        className="mt-6 h-13 w-full items-center justify-center rounded-2xl active:opacity-90"
        style={{ backgroundColor: primary }}
      >
        <CoachText className="text-base font-bold" color={nokaPalette.shared.midnightBase}>
          {t('onboarding.wall.cta')}
        </CoachText>
      </Pressable>
      <WallLink label={t('onboarding.wall.haveAccount')} color={textPrimary} onPress={onSignIn} />
      <WallLink label={t('onboarding.wall.later')} color={textMuted} onPress={onLater} isFaint />
    </ClosingCard>
  );
}

interface WallLinkProps {
  label: string;
  color: string;
  onPress: () => void;
  /**
   * Lowers the opacity to 75 percent, which sets the link for later behind the one for an existing
   * account.
   */
  isFaint?: boolean;
}

/**
 * Being a const, it can stand below its user only because it is first read at render time.
 */
const WallLink = ({ label, color, onPress, isFaint = false }: WallLinkProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={8}
    onPress={onPress}
    className={`mt-3 px-4 py-2 active:opacity-60 ${isFaint ? 'opacity-75' : ''}`}
  >
    <CoachText className="text-sm font-semibold" color={color}>
      {label}
    </CoachText>
  </Pressable>
);
