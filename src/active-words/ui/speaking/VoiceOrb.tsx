/*
 * Draws a round microphone button whose look follows the phase of a speech input, and keeps no
 * recording state of its own. The phase picks the icon, the gradient and whether presses count.
 * The loudness in level and a slow breathing value drive the sizes through animated styles, so the
 * voice can move the orb without a React render per change. The breathing value is made once in
 * the button and shared with the halo, which keeps both in step. Transforms take no layout space,
 * so the outer view reserves the halo's room beforehand.
 */
import { LinearGradient } from 'expo-linear-gradient';
import Mic from 'lucide-react-native/icons/mic';
import { useEffect } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { usePressMotion } from '@/shell/kit/usePressMotion';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { SpeechInputPhase } from './useSpeechInput';

/**
 * Half a breath: the loop runs back and forth, so in and out together take 2.2 seconds.
 */
const BREATH = { duration: 1_100, easing: Easing.inOut(Easing.sin) };
const LISTENING_GRADIENT = ['#f0c56a', '#d4a84b', '#b7954e'] as const;
/** The room that an orb takes with its halo, in sizes of its core. */
const HALO_ROOM = 1.9;
/**
 * Added once in all, not per side: a core of 88 without a halo takes 112, and with one 167.2.
 */
const BARE_MARGIN = 24;

interface VoiceOrbProps {
  phase: SpeechInputPhase;
  /** How loud the voice is, from 0 to 1. */
  level: SharedValue<number>;
  onPress: () => void;
  accessibilityLabel: string;
  /** Of its core. */
  size?: number;
  disabled?: boolean;
  /** Rings that swell with the voice. */
  halo?: boolean;
}

/** The microphone's button: starts and ends a recording, and shows that it hears something. */
export function VoiceOrb({
  phase,
  level,
  onPress,
  accessibilityLabel,
  size = 88,
  disabled = false,
  halo = true,
}: VoiceOrbProps) {
  const theme = useGrammarItemTheme();
  const isListening = phase === 'listening';
  // While busy the orb shows a spinner and takes no press, so one recording cannot be stopped
  // twice from here. The phases "idle" and "done" both show the microphone again.
  const isBusy = phase === 'starting' || phase === 'settling' || phase === 'correcting';
  const isInert = disabled || isBusy;
  // No haptic from the press itself, as useSpeechInput plays its own on start and stop.
  const press = usePressMotion({ scaleTo: 0.94, haptic: 'none', disabled: isInert });
  const breath = useBreath(isListening);
  const pressScale = press.scale;
  // At full level and full breath the listening core grows to 1 + 0.06 + 0.02 = 1.08. A held press
  // multiplies that by its own scale, so both effects can show together.
  const coreStyle = useAnimatedStyle(() => ({
    transform: [{ scale: pressScale.get() * (isListening ? 1 + level.get() * 0.06 + breath.get() * 0.02 : 1) }],
  }));
  const room = halo ? size * HALO_ROOM : size + BARE_MARGIN;
  const circle = { width: size, height: size, borderRadius: size / 2 };
  // The defaults fill in for a theme gradient with fewer than three colours, so the gradient gets
  // three in either case.
  const [start = theme.gold, middle = theme.gold, end = theme.gold] = theme.goldGradient;
  return (
    <View style={[styles.room, { width: room, height: room }, disabled && styles.disabled]}>
      {halo && <Halo {...{ size, level, breath, isListening }} />}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel}
        accessibilityState={{ disabled: isInert, busy: isBusy }}
        aria-busy={isBusy}
        disabled={isInert}
        hitSlop={12}
        onPress={onPress}
        onPressIn={press.onPressIn}
        onPressOut={press.onPressOut}
      >
        <Animated.View style={[circle, { backgroundColor: theme.gold }, theme.ctaShadow, coreStyle]}>
          <LinearGradient
            colors={isListening ? LISTENING_GRADIENT : [start, middle, end]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={[circle, styles.core]}
          >
            {isBusy ? (
              <ActivityIndicator color={theme.onGold} />
            ) : isListening ? (
              <View style={[styles.stop, { width: size * 0.28, height: size * 0.28, backgroundColor: theme.onGold }]} />
            ) : (
              <Mic size={size * 0.4} strokeWidth={2.4} color={theme.onGold} />
            )}
          </LinearGradient>
        </Animated.View>
      </Pressable>
    </View>
  );
}

/** Keeps the room of an orb with its halo free. */
export const VoiceOrbSpacer = ({ size = 88 }: { size?: number }) => (
  <View style={{ width: size * HALO_ROOM, height: size * HALO_ROOM }} />
);

/**
 * Swings between 0 and 1 while listening, and otherwise settles at 0. With reduced motion it stays
 * at rest, while whatever follows level still moves.
 */
function useBreath(isListening: boolean): SharedValue<number> {
  const isReduced = useReducedMotion();
  const breath = useSharedValue(0);
  useEffect(() => {
    if (isListening && !isReduced) breath.set(withRepeat(withTiming(1, BREATH), -1, true));
    else {
      // Cancelling leaves the value wherever the swing had got to, so a short fade brings it back
      // to 0 without a jump.
      cancelAnimation(breath);
      breath.set(withTiming(0, { duration: 200 }));
    }
    // The repeat has no end of its own. This stops it when the orb goes, and before the effect
    // runs again.
    return () => cancelAnimation(breath);
  }, [breath, isListening, isReduced]);
  return breath;
}

interface HaloProps {
  size: number;
  level: SharedValue<number>;
  breath: SharedValue<number>;
  isListening: boolean;
}

/**
 * Two circles drawn before the button, and so behind it. They stay mounted when nobody is
 * listening, with opacity 0, and let touches through.
 */
function Halo({ size, level, breath, isListening }: HaloProps) {
  const { gold, goldGlow } = useGrammarItemTheme();
  // Only the opacity clamps the level: it stays between 0.12 and 0.38. At level 0.5 without breath
  // the glow has opacity 0.25 and scale 1.55.
  const glowStyle = useAnimatedStyle(() => ({
    opacity: isListening ? 0.12 + 0.26 * Math.max(0, Math.min(1, level.get())) : 0,
    transform: [{ scale: 1.25 + level.get() * 0.6 + breath.get() * 0.08 }],
  }));
  const ringStyle = useAnimatedStyle(() => ({
    opacity: isListening ? 0.35 + level.get() * 0.45 : 0,
    transform: [{ scale: 1.08 + level.get() * 0.32 + breath.get() * 0.04 }],
  }));
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <>
      <Animated.View style={[styles.ring, circle, { backgroundColor: goldGlow }, glowStyle]} />
      <Animated.View style={[styles.ring, circle, { borderWidth: 2, borderColor: gold }, ringStyle]} />
    </>
  );
}

const styles = StyleSheet.create({
  room: { alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.45 },
  ring: { position: 'absolute', pointerEvents: 'none' },
  core: { alignItems: 'center', justifyContent: 'center' },
  stop: { borderRadius: 4 },
});
