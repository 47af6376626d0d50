/*
 * Two buttons that share one set of styles and take their colours from the grammar theme. The
 * golden one is built here: a Pressable takes the touches, and an animated view inside it carries
 * the shadow, the gradient and the motion. The outlined one hands its touches and motion to
 * `SpringButton` and supplies only looks and label.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useGrammarItemTheme } from '../theme/grammarItemTheme';
import { AppText } from './AppText';
import { SpringButton } from './SpringButton';
import { usePressMotion } from './usePressMotion';

interface OutlineButtonProps {
  label: string;
  onPress: () => void;
  disabled?: boolean;
}

interface GoldButtonProps extends OutlineButtonProps {
  /** The action is running: a spinner stands in the label's place. */
  loading?: boolean;
}

/** What the learner does next in a lesson or in practice. */
export function GoldButton({ label, onPress, disabled = false, loading = false }: GoldButtonProps) {
  const theme = useGrammarItemTheme();
  // Running blocks presses just as `disabled` does, but it does not look the same: the dimming and
  // the loss of the shadow hang on `disabled` alone. With `loading` true and `disabled` false the
  // button ignores touches, yet keeps full opacity around its spinner.
  const isInert = disabled || loading;
  // The handlers go on the outer Pressable and the style on the view inside it, so the motion
  // leaves the area that can be touched at its full size.
  const { animatedStyle, onPressIn, onPressOut } = usePressMotion({ scaleTo: 0.97, disabled: isInert });
  // Each stop that is missing falls back to `theme.gold` by itself: a gradient of two colours
  // would end in plain gold.
  const [start, middle, end] = theme.goldGradient;
  // The name for screen readers is set on the Pressable, because the visible label is gone while
  // the spinner turns.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled: isInert }}
      aria-busy={loading}
      disabled={isInert}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      style={[styles.button, disabled && styles.disabled]}
    >
      <Animated.View style={[styles.shape, { backgroundColor: middle }, !disabled && theme.ctaShadow, animatedStyle]}>
        <LinearGradient
          colors={[start ?? theme.gold, middle ?? theme.gold, end ?? theme.gold]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={[styles.shape, styles.goldFace]}
        >
          {loading ? (
            <ActivityIndicator color={theme.onGold} />
          ) : (
            <AppText className="text-center text-base font-extrabold" style={{ color: theme.onGold }}>
              {label}
            </AppText>
          )}
        </LinearGradient>
      </Animated.View>
    </Pressable>
  );
}

/** The other way on, beside or under the golden one. */
export function OutlineButton({ label, onPress, disabled = false }: OutlineButtonProps) {
  const { border, secondarySurface, textSecondary } = useGrammarItemTheme();
  return (
    <SpringButton
      label={label}
      onPress={onPress}
      disabled={disabled}
      scaleTo={0.98}
      style={[styles.button, disabled && styles.disabled]}
      faceStyle={[styles.shape, styles.outlineFace, { borderColor: border, backgroundColor: secondarySurface }]}
    >
      <AppText className="text-center text-[15px] font-semibold" style={{ color: textSecondary }}>
        {label}
      </AppText>
    </SpringButton>
  );
}

/**
 * `shape` is shared by the shadowed view and the gradient in it, so their corners match. The
 * clipping sits on `goldFace` only: on the view with the shadow it would cut the shadow off on
 * iOS. Heights are minimums, so that enlarged text makes a button grow.
 */
const styles = StyleSheet.create({
  button: { alignSelf: 'stretch' },
  disabled: { opacity: 0.55 },
  shape: { borderRadius: 16 },
  goldFace: {
    minHeight: 54,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  outlineFace: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
});
