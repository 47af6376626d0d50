/*
 * Shows the offer to add the widget as a dialog at the lower edge of the screen. It keeps no state
 * of its own: `phase` picks the content, and the buttons and the back button report to the
 * callbacks, whose owner moves the phase on. 'idle' and 'waiting' show the preview with the offer,
 * 'added' a confirmation, and any other phase the steps for adding it by hand.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { Easing, FadeIn, withTiming, type EntryAnimationsValues } from 'react-native-reanimated';
import { NokaMascot } from '@/mascot/ui/NokaMascot';
import { ReadAlone } from '@/platform/readAlone';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { BackButtonHold } from '@/shell/kit/sheetParts';
import { usePathTheme } from '@/shell/theme/pathTheme';
import type { WidgetSheetInputs } from '../data/widgetPrompt';
import { NokWidgetPreviewCard } from './NokWidgetPreviewCard';

interface Props extends WidgetSheetInputs {
  /** The screen's lower edge, which the system's bar covers. */
  bottomInset: number;
}

/** Offers to put Nok on the home screen, and says how it went. */
export function NokWidgetSheet({ phase, onAdd, onLater, onClose, bottomInset }: Props) {
  const { t } = useTranslation();
  const { surface, nodeCurrent } = usePathTheme();
  // With reduced motion both entrances are left out, so the backdrop and the sheet stand in place
  // from the first frame.
  const isReduced = useReducedMotion();

  // What the back button does depends on the phase. In 'idle' it postpones, like the later button,
  // and once there is an outcome it closes. In 'waiting' it does nothing, but the press is still
  // held here, so the learner can't leave while the launcher's answer is open.
  const goBack = () => {
    if (phase === 'idle') onLater();
    else if (phase !== 'waiting') onClose();
  };
  // Both phases share one branch, so the preview card stays mounted when the learner taps add and
  // doesn't read its data again. Only the buttons change: the first shows that it is loading, the
  // second is disabled.
  const isAsking = phase === 'idle' || phase === 'waiting';
  return (
    <ReadAlone style={styles.overlay}>
      <Animated.View entering={isReduced ? undefined : FadeIn.duration(200)} style={styles.backdrop}>
        <BackButtonHold onPress={goBack} />
        <Animated.View
          accessibilityViewIsModal
          role="dialog"
          aria-modal
          entering={isReduced ? undefined : slideIn}
          style={[
            styles.sheet,
            { backgroundColor: surface, borderTopColor: nodeCurrent, paddingBottom: bottomInset + 20 },
          ]}
        >
          {isAsking ? (
            <>
              <View className="gap-2">
                <NokWidgetPreviewCard />
                <Line text={t('widget.previewCaption')} look="text-xs font-semibold" isSecondary />
              </View>
              <View className="gap-1.5">
                <Line text={t('widget.prompt')} look="text-[18px] font-extrabold leading-[30px]" />
                <Line text={t('widget.promptBody')} look="text-sm font-semibold leading-6" isSecondary />
              </View>
              <View className="gap-1">
                <RaisedButton
                  label={t(phase === 'waiting' ? 'widget.adding' : 'widget.add')}
                  withPlayIcon={false}
                  loading={phase === 'waiting'}
                  onPress={onAdd}
                />
                <LaterButton onPress={onLater} disabled={phase === 'waiting'} />
              </View>
            </>
          ) : (
            <>
              <View className="items-center">
                <NokaMascot emotion={phase === 'added' ? 'love' : 'wink'} size={120} variant="head" />
              </View>
              {phase === 'added' ? (
                <Line text={t('widget.added')} look="text-[18px] font-extrabold leading-[30px]" />
              ) : (
                <View className="gap-1.5">
                  <Line text={t('widget.guideTitle')} look="text-sm font-semibold" isSecondary />
                  <Line text={t('widget.guide')} look="text-base font-extrabold leading-7" />
                </View>
              )}
              <RaisedButton label={t('widget.ok')} withPlayIcon={false} onPress={onClose} />
            </>
          )}
        </Animated.View>
      </Animated.View>
    </ReadAlone>
  );
}

/**
 * A centred line of text. `look` carries the classes for size and weight, while the colour comes
 * from the theme at run time and so goes through `style`.
 */
const Line = ({ text, look, isSecondary }: { text: string; look: string; isSecondary?: boolean }) => {
  const { textPrimary, textSecondary } = usePathTheme();
  return (
    <AppText className={`text-center ${look}`} style={{ color: isSecondary ? textSecondary : textPrimary }}>
      {text}
    </AppText>
  );
};

/**
 * The row is 44 high and `hitSlop` adds 8 on each side, so it answers to touches over a height of
 * 60. While disabled it stays in place, dimmed, and the layout doesn't shift.
 */
function LaterButton({ onPress, disabled }: { onPress: () => void; disabled: boolean }) {
  const { t } = useTranslation();
  const { textSecondary } = usePathTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('widget.later')}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={{ height: 44, justifyContent: 'center', opacity: disabled ? 0.4 : 1 }}
    >
      <AppText className="text-center text-[15px] font-bold" style={{ color: textSecondary }}>
        {t('widget.later')}
      </AppText>
    </Pressable>
  );
}

/**
 * Entrance of the sheet: it rises by 120 while it fades in. Reanimated runs this on the UI thread,
 * which is why the 'worklet' directive must stay the first statement. The measured values go
 * unused, as the distance is fixed.
 */
function slideIn(_values: EntryAnimationsValues) {
  'worklet';
  // Shared by both animations so that they end together. At 320 ms they outlast the backdrop's
  // fade of 200 ms.
  const motion = { duration: 320, easing: Easing.out(Easing.cubic) };
  return {
    initialValues: { opacity: 0, transform: [{ translateY: 120 }] },
    animations: { opacity: withTiming(1, motion), transform: [{ translateY: withTiming(0, motion) }] },
  };
}

/**
 * The overlay covers its parent, and the backdrop fills it and pushes the sheet to the bottom. The
 * sheet's lower padding is missing here because it depends on `bottomInset`: an inset of 34 makes
 * it 54.
 */
const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, zIndex: 10 },
  backdrop: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(3,8,18,0.6)' },
  sheet: {
    gap: 20,
    paddingTop: 24,
    paddingHorizontal: 24,
    borderTopWidth: 2,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
  },
});
