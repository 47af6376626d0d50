/*
 * Draws a round button that shows a microphone at rest and a square while recording, with two
 * rings behind it that beat in the meantime. It keeps no recording state: isRecording comes in and
 * presses go out. One shared value drives both rings on the display thread, so a beat costs no
 * React redraw. With reduced motion the rings stay still and the change of colour and icon tells
 * the state.
 */
import Mic from 'lucide-react-native/icons/mic';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { usePressMotion } from '@/shell/kit/usePressMotion';
import { usePathTheme } from '@/shell/theme/pathTheme';

const BEAT = { duration: 320, easing: Easing.out(Easing.quad) };

/** Starts and ends a recording; while it runs, its rings beat. */
export function RecordButton({ isRecording, onPress }: { isRecording: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { danger, gold, onGold } = usePathTheme();
  // The press gives no haptic of its own, since the recording hook gives one when a take starts,
  // ends or fails.
  const { animatedStyle, onPressIn, onPressOut } = usePressMotion({ scaleTo: 0.93, haptic: 'none' });
  const isReduced = useReducedMotion();
  const pulse = useSharedValue(0);
  useEffect(() => {
    if (isRecording && !isReduced) {
      // One beat is 320 ms out, 520 ms of rest and 320 ms back, 1160 ms in total; -1 repeats it
      // without end.
      pulse.set(withRepeat(withSequence(withTiming(1, BEAT), withDelay(520, withTiming(0, BEAT))), -1));
    } else {
      // The endless repeat is ended first, then the rings ease back from wherever they stand.
      cancelAnimation(pulse);
      pulse.set(withTiming(0, { duration: 160 }));
    }
    return () => cancelAnimation(pulse);
  }, [pulse, isRecording, isReduced]);
  // At the top of a beat this ring has opacity 0.45 × 0.5 = 0.225 and scale 1.16.
  const innerStyle = useAnimatedStyle(() => ({
    opacity: 0.45 * (1 - 0.5 * pulse.get()),
    transform: [{ scale: 1 + 0.16 * pulse.get() }],
  }));
  // Spreads further and fades more than the inner ring: scale 1.3 and opacity 0.22 × 0.4 = 0.088
  // at the top.
  const outerStyle = useAnimatedStyle(() => ({
    opacity: 0.22 * (1 - 0.6 * pulse.get()),
    transform: [{ scale: 1 + 0.3 * pulse.get() }],
  }));
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(isRecording ? 'path.stopRecord' : 'path.record')}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      style={styles.button}
    >
      <Animated.View style={[styles.ring, { borderColor: danger }, outerStyle]} />
      <Animated.View style={[styles.ring, { borderColor: danger }, innerStyle]} />
      <Animated.View style={[styles.face, { backgroundColor: isRecording ? danger : gold }, animatedStyle]}>
        {isRecording ? <View style={styles.square} /> : <Mic size={22} color={onGold} />}
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 58, height: 58, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', width: 58, height: 58, borderRadius: 29, borderWidth: 2 },
  face: { width: 50, height: 50, borderRadius: 25, alignItems: 'center', justifyContent: 'center' },
  square: { width: 18, height: 18, borderRadius: 3, backgroundColor: '#FFFFFF' },
});
