import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useShallow } from 'zustand/react/shallow';
import type { PlayerChrome } from '../theme/playerChrome';
import { CoachBubble } from './CoachBubble';
import { useOnboardingCoachStore, type OnboardingCoachTarget } from './coachStore';
import { CoachText } from './CoachText';

interface SheetCoachMarkProps {
  /** The control in this sheet that can be pointed at. */
  target: OnboardingCoachTarget;
  themeColors: PlayerChrome;
  placement?: keyof typeof PLACES;
}

const PLACES = {
  belowHeader: { top: 72 },
  aboveFooter: { bottom: 64 },
  /** Outside, for a card that has no room. */
  above: { bottom: '100%', marginBottom: 12 },
} as const;

/** The caption of the current step over a sheet, which stays usable below. Stands last in the sheet's body. */
export function SheetCoachMark({ target, themeColors, placement = 'belowHeader' }: SheetCoachMarkProps) {
  const { t } = useTranslation();
  const { caption, onSkip } = useOnboardingCoachStore(
    useShallow((state) => ({ caption: state.target === target ? state.caption : null, onSkip: state.onSkip })),
  );
  if (!caption) return null;
  return (
    <Animated.View
      entering={FadeIn.duration(220)}
      exiting={FadeOut.duration(160)}
      pointerEvents="box-none" // in the style of an animated view, a browser does not know this value
      className={`absolute inset-0 bg-black/18 ${placement === 'above' ? 'rounded-3xl' : ''}`}
    >
      <View style={[styles.column, PLACES[placement]]}>
        <View accessibilityLiveRegion="polite" className="w-full max-w-[340px]">
          <CoachBubble
            caption={caption}
            themeColors={themeColors}
            border={{ borderWidth: 1.5, borderColor: themeColors.primary }}
          />
        </View>
        {onSkip && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('onboarding.skip')}
            hitSlop={12}
            onPress={onSkip}
            className="mt-2.5 rounded-full px-4 py-1.5 active:opacity-80"
            style={{ backgroundColor: themeColors.primary }}
          >
            <CoachText className="text-sm font-semibold" color={themeColors.onPrimary}>
              {t('onboarding.skip')}
            </CoachText>
          </Pressable>
        )}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  column: { position: 'absolute', start: 16, end: 16, alignItems: 'center', pointerEvents: 'box-none' },
});
