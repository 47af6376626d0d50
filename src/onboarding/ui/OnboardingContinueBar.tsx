/*
 * Draws a floating button near the lower edge that hands each press to its caller. The safe area
 * and the chosen clearance set its height, the theme its colours, and the app's direction which
 * way the arrow faces.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CoachText } from '@/shell/coach/CoachText';
import { rtlMirrorStyle, useAppRtl } from '@/shell/direction/useAppRtl';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

/**
 * Added to the bottom inset, which counts as at least 16. An inset of 34 gives 46 with 'safe' and
 * 134 with 'tabs'; an inset of 0 gives 28 and 116.
 */
const CLEARANCE = { safe: 12, tabs: 100 };

interface OnboardingContinueBarProps {
  /**
   * Runs on every press; the bar neither disables nor hides itself, so the caller must bear
   * repeats.
   */
  onContinue: () => void;
  themeColors: PlayerChrome;
  /** "tabs" keeps it above the tab bar. */
  clearance?: keyof typeof CLEARANCE;
}

/** The way on, over the lower edge of the screen that holds it; touches beside the button go through. */
export function OnboardingContinueBar({ onContinue, themeColors, clearance = 'safe' }: OnboardingContinueBarProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const isRtl = useAppRtl();
  // The dark flag only sets the shadow's strength, 0.5 against 0.25; label and arrow share one
  // colour.
  const { isDark, primary, onPrimary } = themeColors;
  return (
    <Animated.View
      entering={FadeInDown.duration(280)}
      pointerEvents="box-none"
      className="absolute inset-x-0 bottom-0 z-50 items-center"
      style={{ paddingBottom: Math.max(bottom, 16) + CLEARANCE[clearance] }}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('onboarding.continue')}
        hitSlop={12}
        onPress={onContinue}
        className="flex-row items-center gap-2 rounded-full px-6 py-3 active:opacity-85"
        style={{
          backgroundColor: primary,
          boxShadow: `0px 8px 20px rgba(4, 10, 22, ${isDark ? 0.5 : 0.25})`,
        }}
      >
        <CoachText className="text-sm font-bold" color={onPrimary}>
          {t('onboarding.continue')}
        </CoachText>
        <View style={rtlMirrorStyle(isRtl)}>
          <ArrowRight size={15} color={onPrimary} strokeWidth={2.5} />
        </View>
      </Pressable>
    </Animated.View>
  );
}
