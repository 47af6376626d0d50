/*
 * Shows a modal question over a blurred backdrop before the Persian line is switched on. It keeps
 * no state of its own: the caller decides through isVisible when it appears, and has to change
 * that value in answer to either callback, because no press closes the dialog by itself. The
 * backdrop is a button lying behind the card, and the layer that centres the card is styled with
 * boxNone.
 */
import { BlurView } from 'expo-blur';
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DirectionView } from '@/shell/direction/DirectionView';
import { AppText } from '@/shell/kit/AppText';
import { boxNone } from '@/shell/kit/boxNone';
import { Colors } from '@/shell/theme/colors';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useIsDark } from '@/shell/theme/useIsDark';

/**
 * These tones colour the strip on top of the card and the main button. The last one goes into a
 * boxShadow string, so it has to be a colour that can be written there.
 */
const { dim, DEFAULT: gold, fixed, glow } = Colors.noka.primary;
/**
 * Only x changes, so the colours run straight across. The strip lists its colours symmetrically
 * and looks the same from either side. The main button runs diagonally and has points of its own.
 */
const LEFT_TO_RIGHT = { start: { x: 0, y: 0 }, end: { x: 1, y: 0 } };

interface DualSubtitleEnableDialogProps {
  isVisible: boolean;
  /**
   * Called from three places: the system's request to close, such as the Android back button, a
   * press on the backdrop, and the main button.
   */
  onKeepLearning: () => void;
  /**
   * Called only by the lower, plainer button.
   */
  onEnableTranslation: () => void;
}

/** Asks whether the Persian line is really wanted. Every way out but one keeps it off. */
export function DualSubtitleEnableDialog({
  isVisible,
  onKeepLearning,
  onEnableTranslation,
}: DualSubtitleEnableDialogProps) {
  const { t } = useTranslation();
  // Keeps the card off the lower edge by at least 12: an inset of 34 gives a margin of 34, an
  // inset of 0 gives 12.
  const { bottom } = useSafeAreaInsets();
  const isDark = useIsDark();
  // Used both as the label of the backdrop and as the text of the main button, so a screen reader
  // gives the same name to two controls that do the same.
  const keepLearning = t('player.dual_subtitle_enable_dialog.keep_learning');
  return (
    <Modal
      visible={isVisible}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onKeepLearning}
    >
      <DirectionView>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={keepLearning}
          onPress={onKeepLearning}
          style={StyleSheet.absoluteFill}
        >
          <BlurView intensity={48} tint={isDark ? 'dark' : 'light'} style={StyleSheet.absoluteFill} />
          <View className="absolute inset-0 bg-noka-scrim-black55" />
        </Pressable>
        <View className="flex-1 items-center justify-center px-5" style={boxNone}>
          <View
            accessibilityViewIsModal
            className={`w-full max-w-[420px] overflow-hidden rounded-3xl border bg-noka-surface-containerHigh ${isDark ? 'border-noka-glass-darkBorder' : 'border-noka-glass-lightBorder'}`}
            style={{ marginBottom: Math.max(bottom, 12) }}
          >
            <LinearGradient colors={[dim, gold, fixed, gold, dim]} {...LEFT_TO_RIGHT} style={{ height: 3 }} />
            <View className="p-6">
              <AppText accessibilityRole="header" className="text-center text-xl font-bold">
                {t('player.dual_subtitle_enable_dialog.title')}
              </AppText>
              <AppText className="mt-4 text-base leading-7 text-noka-text-secondary">
                {t('player.dual_subtitle_enable_dialog.body')}
              </AppText>
              <Pressable
                accessibilityRole="button"
                onPress={onKeepLearning}
                className="mt-8 overflow-hidden rounded-full active:opacity-90"
                style={{ boxShadow: `0 6px 18px ${glow}` }}
              >
                <LinearGradient
                  colors={[dim, gold, fixed]}
                  start={{ x: 0, y: 0 }}
                  end={{ x: 1, y: 1 }}
                  style={{ paddingVertical: 14, paddingHorizontal: 20 }}
                >
                  <AppText
                    className="text-center text-base font-bold"
                    style={{ color: nokaPalette.shared.midnightBase }}
                  >
                    {keepLearning}
                  </AppText>
                </LinearGradient>
              </Pressable>
              <Pressable
                accessibilityRole="button"
                onPress={onEnableTranslation}
                className="mt-3 rounded-full border border-noka-surface-outlineVariant px-5 py-3 active:opacity-80"
              >
                <AppText className="text-center text-sm font-semibold text-noka-text-secondary">
                  {t('player.dual_subtitle_enable_dialog.enable_translation')}
                </AppText>
              </Pressable>
            </View>
          </View>
        </View>
      </DirectionView>
    </Modal>
  );
}
