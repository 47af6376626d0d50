import { useTranslation } from 'react-i18next';
import { Modal, Pressable, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { webPanelStyle } from '@/shell/kit/webPanel';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { CoachText } from './CoachText';

interface OnboardingExploreOverlayProps {
  themeColors: PlayerChrome;
  onContinue: () => void;
}

/** The closing card of the learn tour. Its button is the only way on. */
export function OnboardingExploreOverlay({ themeColors, onContinue }: OnboardingExploreOverlayProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { isDark, sheetSurfaceBg, sheetBorder, textPrimary, textMuted, primary, onPrimary } = themeColors;
  return (
    <Modal transparent animationType="fade" statusBarTranslucent navigationBarTranslucent>
      <View className={`flex-1 justify-end ${isDark ? 'bg-[#050a14]/92' : 'bg-[#0a1628]/72'}`}>
        <Animated.View
          entering={FadeInDown.duration(360)}
          className="items-center rounded-t-[28px] border-t px-6 pt-8"
          style={[
            { backgroundColor: sheetSurfaceBg, borderColor: sheetBorder },
            { paddingBottom: Math.max(insets.bottom, 20) + 12 },
            webPanelStyle,
          ]}
        >
          <CoachText accessibilityRole="header" className="text-2xl font-bold" color={textPrimary}>
            {t('onboarding.explore.title')}
          </CoachText>
          <CoachText className="mt-3 text-base leading-7" color={textMuted}>
            {t('onboarding.explore.body')}
          </CoachText>
          <Pressable
            accessibilityRole="button"
            onPress={onContinue}
            className="mt-7 h-13 w-full items-center justify-center rounded-2xl active:opacity-90"
            style={{ backgroundColor: primary }}
          >
            <CoachText className="text-base font-semibold" color={onPrimary}>
              {t('onboarding.continue')}
            </CoachText>
          </Pressable>
        </Animated.View>
      </View>
    </Modal>
  );
}
