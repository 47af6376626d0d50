/*
 * Fills the wait before an answer has a translation to show. NokThinking is drawn where
 * canNokThink allows it, and a pulsing icon elsewhere. The changing messages are left out only
 * when Nok is there and the app runs right to left, since his own lines are then switched on.
 */
import Brain from 'lucide-react-native/icons/brain';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import { canNokThink, NokThinking } from '@/mascot/ui/NokThinking';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';

/**
 * Shown in this order and then from the start again. Each entry is the last part of a translation
 * key, so a new one needs its text there.
 */
const MESSAGES = ['analyzing', 'consulting', 'polishing', 'extracting'] as const;
const MESSAGE_MS = 1_500;

/** Until the first words of an answer. Nok tells in Persian what he does; elsewhere the messages do. */
export function AiScholarLoadingView() {
  const isPersian = useAppRtl();
  const { text } = useColors();
  const hasNok = canNokThink();
  return (
    <View className="items-center gap-4 py-6">
      {hasNok ? <NokThinking size={190} lines={isPersian} textColor={text} /> : <PulsingBrain />}
      {!(hasNok && isPersian) && <LoadingMessages />}
    </View>
  );
}

function LoadingMessages() {
  const { t } = useTranslation();
  const [index, setIndex] = useState(0);
  useEffect(() => {
    // The updater gets the current index, so the effect can run once and keep a single timer.
    // After index 3 comes (3 + 1) % 4 = 0; a full round takes 6 seconds.
    const timer = setInterval(() => setIndex((current) => (current + 1) % MESSAGES.length), MESSAGE_MS);
    return () => clearInterval(timer);
  }, []);
  return (
    <View accessibilityLiveRegion="polite" className="items-center gap-1">
      <AppText className="text-center text-base font-medium">
        {t(`player.ai_scholar.loading.${MESSAGES[index] ?? MESSAGES[0]}`)}
      </AppText>
      <AppText className="text-center text-sm text-noka-text-secondary">{t('player.ai_scholar.loading.hint')}</AppText>
    </View>
  );
}

function PulsingBrain() {
  const scale = useSharedValue(1);
  useEffect(() => {
    // -1 repeats without end and true runs every second pass backwards: 900 ms up to 1.08 and 900
    // ms back to 1, with no jump between.
    scale.set(withRepeat(withTiming(1.08, { duration: 900, easing: Easing.inOut(Easing.ease) }), -1, true));
  }, [scale]);
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Animated.View
      aria-hidden
      className="size-20 items-center justify-center rounded-full border border-indigo-400/45 bg-indigo-500/12"
      style={pulse}
    >
      <Brain size={36} color="rgba(129, 140, 248, 0.95)" />
    </Animated.View>
  );
}
