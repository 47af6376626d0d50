/*
 * Provides the movement and the look of a clip's play button as two separate pieces. The hook owns
 * three shared values and the functions that move them; the component turns those values into
 * opacity, scale and offset, and takes no presses itself. Whoever handles the presses calls the
 * hook, passes its result down as motion and triggers pop, shake and sinkTo. With reduced motion,
 * fading and sinking jump to their end and the other two do nothing.
 */
import Lock from 'lucide-react-native/icons/lock';
import Play from 'lucide-react-native/icons/play';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';

const SIZE = 68;
/** How far the disc stands above its edge, and sinks. */
const BUTTON_EDGE = 5;
/**
 * Damping against stiffness and mass sets the bounce: the ratio is about 0.36 here, 0.77 for SINK
 * and 0.63 for RISE. So a pop swings visibly past its end, while a press goes down almost without
 * overshoot.
 */
const SETTLE = { damping: 9, stiffness: 320, mass: 0.5 };
const SINK = { damping: 20, stiffness: 340, mass: 0.5 };
const RISE = { damping: 15, stiffness: 240, mass: 0.6 };

/** What moves of a clip's play button; it makes way for the moving picture. */
export function useClipButtonMotion(isHidden: boolean) {
  const isReduced = useReducedMotion();
  // Starts at the value the effect will aim for, so a button mounted hidden does not flash and one
  // mounted visible does not fade in.
  const overlay = useSharedValue(isHidden ? 0 : 1);
  const scale = useSharedValue(1);
  const sink = useSharedValue(0);
  useEffect(() => {
    const target = isHidden ? 0 : 1;
    overlay.set(isReduced ? target : withTiming(target, { duration: 160 }));
  }, [isHidden, isReduced, overlay]);

  // Ends at scale 1, as shake does, so a new call may cut off a running one without leaving the
  // button at a wrong size.
  const pop = () => {
    if (!isReduced) scale.set(withSequence(withTiming(0.9, { duration: 80 }), withSpring(1, SETTLE)));
  };
  const shake = () => {
    if (isReduced) return;
    scale.set(
      withSequence(withTiming(1.08, { duration: 70 }), withTiming(0.94, { duration: 70 }), withSpring(1, SETTLE)),
    );
  };
  // 1 presses the disc down and 0 lets it up; the target also picks the spring, since 0 is falsy.
  const sinkTo = (target: 0 | 1) => sink.set(isReduced ? target : withSpring(target, target ? SINK : RISE));
  return { overlay, scale, sink, pop, shake, sinkTo };
}

interface ClipPlayButtonProps {
  /**
   * Only the values are needed, not the functions that move them.
   */
  motion: Pick<ReturnType<typeof useClipButtonMotion>, 'overlay' | 'scale' | 'sink'>;
  isBusy: boolean;
  isBlocked: boolean;
  blockedLabel?: string | null;
}

/** The look of the button; the whole picture takes its presses. */
export function ClipPlayButton({ motion, isBusy, isBlocked, blockedLabel }: ClipPlayButtonProps) {
  const { overlay, scale, sink } = motion;
  const { nodeCurrent, onNodeCurrent, ctaEdge } = usePathTheme();
  // Hiding shrinks the button as it fades: overlay 1 gives scale 1, 0.5 gives 0.93 and 0 gives
  // 0.86. This is multiplied by the pop or shake, so the two can run together.
  const boxStyle = useAnimatedStyle(() => ({
    opacity: overlay.get(),
    transform: [{ scale: (0.86 + 0.14 * overlay.get()) * scale.get() }],
  }));
  // At sink 1 the disc lies 5 lower, exactly over the edge disc, whose top is the same
  // BUTTON_EDGE; the edge vanishes and the button looks pressed in.
  const discStyle = useAnimatedStyle(() => ({ transform: [{ translateY: sink.get() * BUTTON_EDGE }] }));
  return (
    <>
      <Animated.View style={[styles.box, boxStyle]}>
        <View style={[styles.disc, { top: BUTTON_EDGE, backgroundColor: ctaEdge }]} />
        <Animated.View style={[styles.disc, { backgroundColor: nodeCurrent }, discStyle]}>
          {isBusy ? (
            <ActivityIndicator color={onNodeCurrent} />
          ) : isBlocked ? (
            <Lock size={26} color={onNodeCurrent} />
          ) : (
            <Play size={30} color={onNodeCurrent} fill={onNodeCurrent} style={styles.triangle} />
          )}
        </Animated.View>
      </Animated.View>
      {isBlocked && blockedLabel && (
        <View style={styles.pill}>
          <AppText className="font-bold" style={styles.label}>
            {blockedLabel}
          </AppText>
        </View>
      )}
    </>
  );
}

/**
 * The discs are absolutely placed and take no room, so the box reserves 68 by 73 for the face and
 * the edge beneath it.
 */
const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE + BUTTON_EDGE },
  disc: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  triangle: { marginLeft: 4 },
  pill: {
    marginTop: 10,
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 999,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  label: { fontSize: 12, color: '#FFFFFF' },
});
