/*
 * Draws the two corner pieces that lie over a running tour: a late way out at the end side and a
 * row of progress pips at the start side. Both hand their content to Corner, which places it below
 * the safe area, backs it and fades it in. The skip link also waits on useIsPast, so it holds its
 * place empty until the delay is over.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CoachText } from '@/shell/coach/CoachText';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { ONBOARDING_BEAT_COUNT } from '../model/phases';

// What stands in the upper corners while a tour runs.

interface OnboardingSkipLinkProps {
  onSkip: () => void;
  themeColors: PlayerChrome;
  /** It comes when the learner has had the time to begin. */
  delayMs?: number;
}

/** The way out of a tour. */
export function OnboardingSkipLink({ onSkip, themeColors, delayMs = 9_500 }: OnboardingSkipLinkProps) {
  const { t } = useTranslation();
  const isShown = useIsPast(delayMs);
  // Corner mounts only from here on, so its fade plays when the wait ends. The hooks stand above
  // this return because React needs them called in the same order at each render.
  if (!isShown) return null;
  return (
    <Corner side="end" themeColors={themeColors}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('onboarding.skip')}
        hitSlop={12}
        onPress={onSkip}
        className="px-4 py-1.5 active:opacity-70"
      >
        <CoachText className="text-xs font-semibold" color="rgba(255, 255, 255, 0.9)">
          {t('onboarding.skip')}
        </CoachText>
      </Pressable>
    </Corner>
  );
}

interface OnboardingProgressPipsProps {
  /** The beat that the learner is in, from 1. */
  current: number;
  themeColors: PlayerChrome;
}

export function OnboardingProgressPips({ current, themeColors }: OnboardingProgressPipsProps) {
  const { t } = useTranslation();
  // With current at 2, the pips with index 0 and 1 are filled, index 1 is 18 wide and the others
  // 6.
  return (
    <Corner side="start" themeColors={themeColors} isUntouchable>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={t('onboarding.progressLabel', { current, total: ONBOARDING_BEAT_COUNT })}
        aria-valuemin={1}
        aria-valuemax={ONBOARDING_BEAT_COUNT}
        aria-valuenow={current}
        className="flex-row gap-1.5 px-3 py-2.5"
      >
        {Array.from({ length: ONBOARDING_BEAT_COUNT }, (_, beat) => (
          <View
            key={beat}
            className="h-1.5 rounded-full"
            style={{
              width: beat === current - 1 ? 18 : 6,
              backgroundColor: beat < current ? themeColors.primary : 'rgba(255, 255, 255, 0.32)',
            }}
          />
        ))}
      </View>
    </Corner>
  );
}

interface CornerProps {
  /**
   * Used as a style key, so the corner changes sides with the reading direction.
   */
  side: 'start' | 'end';
  themeColors: PlayerChrome;
  /**
   * Lets touches fall through to what lies below; a corner that holds a button must leave it off.
   */
  isUntouchable?: boolean;
  children: ReactNode;
}

function Corner({ side, themeColors: { isDark }, isUntouchable = false, children }: CornerProps) {
  // The inset counts from 12 up: an inset of 0 puts the corner at 18, one of 47 at 53.
  const { top } = useSafeAreaInsets();
  return (
    <Animated.View
      entering={FadeIn.duration(320)}
      pointerEvents={isUntouchable ? 'none' : 'auto'}
      className="absolute z-50 rounded-full border border-[rgba(232,220,196,0.28)]"
      style={{
        [side]: 16,
        top: Math.max(top, 12) + 6,
        backgroundColor: `rgba(10, 22, 40, ${isDark ? 0.72 : 0.62})`,
      }}
    >
      {children}
    </Animated.View>
  );
}

/** Counts from when it appears, and anew for another delay. */
function useIsPast(delayMs: number): boolean {
  // Holds the delay that was last waited out, not a flag. When 9500 has passed and the delay
  // becomes 5000, the two differ, so the answer is false in that same render.
  const [pastDelay, setPastDelay] = useState(0);
  useEffect(() => {
    // No timer is needed, since the return below already answers true for a delay of zero or less.
    if (delayMs <= 0) return undefined;
    const timer = setTimeout(() => setPastDelay(delayMs), delayMs);
    return () => clearTimeout(timer);
  }, [delayMs]);
  return delayMs <= 0 || pastDelay === delayMs;
}
