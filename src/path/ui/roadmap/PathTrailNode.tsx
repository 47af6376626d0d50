/*
 * Draws one round or square button of a trail, and the mascot that can stand beside it. The state
 * of a node chooses its colours and icon, while being current changes only its size, its depth and
 * the glow behind it. The glow and the mascot both watch whether the screen is in front, and rest
 * when it is not. Whether a node can be pressed is decided by the caller through disabled, not
 * derived from the state.
 */
import Check from 'lucide-react-native/icons/check';
import Lock from 'lucide-react-native/icons/lock';
import Play from 'lucide-react-native/icons/play';
import Trophy from 'lucide-react-native/icons/trophy';
import { useEffect } from 'react';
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
import { NokaMascot } from '@/mascot/ui/NokaMascot';
import type { NokEmotion } from '@/mascot/ui/NokRive';
import { useReducedMotion } from '@/platform/reducedMotion';
import { usePressMotion } from '@/shell/kit/usePressMotion';
import { useInFront } from '@/shell/routing/useInFront';
import { usePathTheme, type PathTheme } from '@/shell/theme/pathTheme';
import { PATH_NODE_SIZES, type TrailNodeState } from '../../model/roadmap/trailNode';
import { NokaBubble } from '../kit/NokaBubble';

interface PathTrailNodeProps {
  state: TrailNodeState;
  isAssessment?: boolean;
  /** The one to go on with: it is larger, and glows. */
  isCurrent?: boolean;
  onPress?: () => void;
  accessibilityLabel: string;
  disabled?: boolean;
}

/** A mission or a day on a trail. One that is disabled still gives way a little, and refuses. */
export function PathTrailNode(props: PathTrailNodeProps) {
  const { state, isAssessment = false, isCurrent = false, onPress, accessibilityLabel, disabled = false } = props;
  const [face, edge, content] = nodeColors(usePathTheme(), state);
  const { animatedStyle, onPressIn, onPressOut } = usePressMotion(
    disabled ? { scaleTo: 0.98, haptic: 'warning' } : { scaleTo: 0.92, haptic: 'tap', bounce: true },
  );
  const size = isCurrent ? PATH_NODE_SIZES.current : PATH_NODE_SIZES.base;
  // The edge lies this much lower than the face and shows beneath it as a rim. The outer box is
  // taller by the same amount, so the rim stays inside.
  const depth = isCurrent ? 6 : 5;
  const borderRadius = isAssessment ? 16 : size / 2;
  const shape = { width: size, height: size, borderRadius };
  // The disabled prop of Pressable is not set, since it would also silence the press-in that gives
  // the small movement and the warning haptic. Only onPress is withheld, and aria-disabled tells
  // screen readers. Inside, the order is the stacking: glow, edge, then face.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-disabled={disabled}
      onPress={disabled ? undefined : onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
    >
      <Animated.View style={[{ width: size, height: size + depth }, animatedStyle]}>
        {isCurrent && <Glow size={size} radius={borderRadius} />}
        <View style={[styles.layer, shape, { top: depth, backgroundColor: edge }]} />
        <View style={[styles.layer, styles.face, shape, { backgroundColor: face }]}>
          <NodeIcon
            state={state}
            isAssessment={isAssessment}
            size={isCurrent ? 30 : isAssessment ? 24 : 26}
            color={content}
          />
        </View>
      </Animated.View>
    </Pressable>
  );
}

/**
 * Gives face, edge and content colours, in the order the caller unpacks them. A state other than
 * completed or available takes the locked colours.
 */
function nodeColors(theme: PathTheme, state: TrailNodeState): [string, string, string] {
  if (state === 'completed') return [theme.nodeDone, theme.nodeDoneEdge, theme.onNodeDone];
  if (state === 'available') return [theme.nodeCurrent, theme.nodeCurrentEdge, theme.onNodeCurrent];
  return [theme.nodeLocked, theme.nodeLockedEdge, theme.onNodeLocked];
}

interface NodeIconProps {
  state: TrailNodeState;
  isAssessment: boolean;
  size: number;
  color: string;
}

/**
 * The order of the tests matters: a completed assessment shows the check, but an unfinished one
 * shows the trophy even while locked, and only its colours tell that it is.
 */
function NodeIcon({ state, isAssessment, size, color }: NodeIconProps) {
  if (state === 'completed') return <Check size={size} color={color} strokeWidth={3} />;
  if (isAssessment) return <Trophy size={size} color={color} />;
  if (state === 'available') return <Play size={size} color={color} fill={color} />;
  return <Lock size={size} color={color} />;
}

const PULSE = { duration: 320, easing: Easing.out(Easing.quad) };
/**
 * With 320 ms up and 320 ms down, one beat lasts 1160 ms.
 */
const PULSE_REST_MS = 520;
const { glowRing } = PATH_NODE_SIZES;

/** Breathes around the current node while its screen is in front: it costs nothing but the display thread's time. */
function Glow({ size, radius }: { size: number; radius: number }) {
  const { nodeCurrentGlow } = usePathTheme();
  const isReduced = useReducedMotion();
  const isActive = useInFront();
  const isStill = isReduced || !isActive;
  const pulse = useSharedValue(0);
  // The beat ends at 0, where the next one begins, so the endless repeat does not jump. When the
  // glow becomes still or unmounts, the cleanup stops the animation and returns it to 0, so a
  // later start begins from rest.
  useEffect(() => {
    if (isStill) return undefined;
    const beat = withSequence(withTiming(1, PULSE), withDelay(PULSE_REST_MS, withTiming(0, { duration: 320 })));
    pulse.set(withRepeat(beat, -1));
    return () => {
      cancelAnimation(pulse);
      pulse.set(0);
    };
  }, [isStill, pulse]);
  // At rest the glow has opacity 0.55 and its plain size; at the peak, opacity 1 and 1.12 times
  // the size.
  const glowStyle = useAnimatedStyle(() => ({
    opacity: 0.55 + 0.45 * pulse.get(),
    transform: [{ scale: 1 + 0.12 * pulse.get() }],
  }));
  // The ring is added on both sides, and once to the radius, which keeps the corners concentric
  // with the node. The negative top and left in the styles shift it back by one ring.
  const side = size + 2 * glowRing;
  return (
    <Animated.View
      style={[
        styles.glow,
        { width: side, height: side, borderRadius: radius + glowRing, backgroundColor: nodeCurrentGlow },
        glowStyle,
      ]}
    />
  );
}

interface PathMascotProps {
  size?: number;
  bubble?: string;
  emotion?: NokEmotion;
  paused?: boolean;
}

/** Nok's head beside a trail, with what he says above it. */
export function PathMascot({ size = 80, bubble, emotion = 'idle', paused = false }: PathMascotProps) {
  // The caller can pause the mascot, but cannot keep it moving on a screen that is not in front.
  const isActive = useInFront();
  return (
    <View style={styles.mascot}>
      {bubble ? <NokaBubble text={bubble} tail="bottom" centered style={styles.bubble} /> : null}
      <NokaMascot variant="head" size={size} emotion={emotion} paused={paused || !isActive} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0 },
  face: { top: 0, alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute', top: -glowRing, left: -glowRing, pointerEvents: 'none' },
  mascot: { alignItems: 'center', gap: 8, pointerEvents: 'none' },
  bubble: { maxWidth: 160, marginBottom: 6 },
});
