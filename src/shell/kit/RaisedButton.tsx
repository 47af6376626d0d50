/*
 * Draws a button from two plates of equal size: a still one, the edge, and a face that lies higher
 * and covers most of it. One shared value, `sink`, runs from 0 at rest to 1 when pressed and
 * drives the face's whole motion. Touching down plays the haptic and sends it to 1, letting go
 * sends it back to 0. The outer Pressable keeps its height throughout, so nothing around the
 * button moves.
 */
import Play from 'lucide-react-native/icons/play';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { usePathTheme, type PathTheme } from '../theme/pathTheme';
import { AppText } from './AppText';
import { playHaptic, type HapticKind } from './haptics';

interface RaisedButtonProps {
  label: string;
  /**
   * Without it the button still sinks and plays its haptic; only `disabled` and `loading` stop
   * that.
   */
  onPress?: () => void;
  disabled?: boolean;
  loading?: boolean;
  withPlayIcon?: boolean;
  /** Felt when the finger comes down. */
  haptic?: HapticKind;
  tone?: 'gold' | 'green' | 'red';
}

/**
 * Going down is damped more than coming up. By damping / (2 × √(stiffness × mass)) the ratio is
 * about 0.77 here and 0.63 for `RISE`, so the face overshoots a little more when it returns.
 */
const SINK = { damping: 20, stiffness: 340, mass: 0.5 };
const RISE = { damping: 15, stiffness: 240, mass: 0.6 };
/** How far the edge shows below the face at rest. */
const DEPTH = 4;

/** What the learner does next on the path: a raised face that sinks onto its edge. */
export function RaisedButton(props: RaisedButtonProps) {
  const { label, onPress, loading = false, withPlayIcon = true, haptic = 'tap', tone = 'gold' } = props;
  const isDisabled = loading || props.disabled === true;
  const { face, edge, content } = toneColors(usePathTheme(), tone);
  const isReduced = useReducedMotion();
  const sink = useSharedValue(0);
  // At 1 the face has moved down by the full `DEPTH` and hides the edge, while its width shrinks
  // to 0.988. At 0.5 it stands 2 points down at 0.994.
  const faceStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: sink.get() * DEPTH }, { scaleX: 1 - 0.012 * sink.get() }],
  }));

  // This runs at touch down, so the haptic is felt even if the finger then slides away and no
  // press follows. With reduced motion the face still sinks, but in one jump.
  const onPressIn = () => {
    playHaptic(haptic);
    sink.set(isReduced ? 1 : withSpring(1, SINK));
  };
  const onPressOut = () => sink.set(isReduced ? 0 : withSpring(0, RISE));
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled: isDisabled }}
      aria-busy={loading}
      disabled={isDisabled}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      style={[styles.button, isDisabled && styles.disabled]}
    >
      <View style={[styles.plate, styles.edge, { backgroundColor: edge }]} />
      <Animated.View style={[styles.plate, styles.face, { backgroundColor: face }, faceStyle]}>
        {loading ? (
          <ActivityIndicator color={content} />
        ) : (
          <>
            {withPlayIcon && <Play size={18} color={content} fill={content} />}
            <AppText
              numberOfLines={1}
              className="shrink text-center text-[17px] font-extrabold"
              style={{ color: content }}
            >
              {label}
            </AppText>
          </>
        )}
      </Animated.View>
    </Pressable>
  );
}

function toneColors(theme: PathTheme, tone: RaisedButtonProps['tone']) {
  if (tone === 'green') return { face: theme.nodeDone, edge: theme.nodeDoneEdge, content: theme.onNodeDone };
  if (tone === 'red') return { face: theme.wrong, edge: theme.wrongEdge, content: '#FFFFFF' };
  // Gold also serves a tone that is undefined.
  return { face: theme.nodeCurrent, edge: theme.ctaEdge, content: theme.onNodeCurrent };
}

/**
 * The plates are positioned absolutely and give the button no height, so it is set here: 54 + 4 =
 * 58. The face covers 0 to 54 and the edge 4 to 58, which leaves the lowest 4 points of the edge
 * in view.
 */
const styles = StyleSheet.create({
  button: { alignSelf: 'stretch', height: 54 + DEPTH },
  disabled: { opacity: 0.55 },
  plate: { position: 'absolute', left: 0, right: 0, height: 54, borderRadius: 16 },
  edge: { top: DEPTH },
  face: {
    top: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
});
