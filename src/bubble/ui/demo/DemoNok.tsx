/*
 * Draws the round, pressable mascot at the right of a demo's phone and reports where it lies
 * through onPlaced, so that a scripted finger can be sent there. Its size follows from the phone's
 * width, and its ring follows the demo's shared pulse. Touches get through only while isCalling is
 * true: pointerEvents and disabled both hang on that flag.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type PressableProps } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import type { NokMood } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { useInFront } from '@/shell/routing/useInFront';
import { DEMO_COLORS } from './DemoPhone';
import { demoSizes, type Demo, type Place } from './useDemo';

interface DemoNokProps extends Pick<PressableProps, 'onPress' | 'onLongPress' | 'delayLongPress'> {
  demo: Demo;
  width: number;
  label: string;
  mood: NokMood;
  /** He waits to be touched. */
  isCalling: boolean;
  /**
   * Hidden by opacity alone: the view stays mounted, keeps its place and its layout, and the
   * mascot's animation is paused. Touches still depend on isCalling.
   */
  isHidden?: boolean;
  onPlaced: (place: Place) => void;
  /** Around him, behind his face. */
  children?: ReactNode;
}

/** The bubble: Nok at the edge of the phone's screen. */
export function DemoNok({
  demo,
  width,
  label,
  mood,
  isCalling,
  isHidden = false,
  onPlaced,
  children,
  ...presses
}: DemoNokProps) {
  const { video, nok: size } = demoSizes(width);
  const isActive = useInFront();
  const { pulse } = demo;
  // As the pulse goes from 0 to 1, the ring grows and fades: at 0.5 it has 1.3 times its size and
  // half its opacity. At 0 it lies fully visible on the face's edge.
  const ring = useAnimatedStyle(() => ({ opacity: 1 - pulse.get(), transform: [{ scale: 1 + 0.6 * pulse.get() }] }));
  const round = { width: size, height: size, borderRadius: size / 2 };
  return (
    <View
      onLayout={({ nativeEvent }) => onPlaced(nativeEvent.layout)}
      style={[styles.slot, { top: video * 0.3, opacity: isHidden ? 0 : 1, pointerEvents: isCalling ? 'auto' : 'none' }]}
    >
      <Pressable accessibilityRole="button" accessibilityLabel={label} disabled={!isCalling} style={round} {...presses}>
        {isCalling && <Animated.View style={[styles.ring, round, ring]} />}
        {children}
        <View style={[styles.face, round]}>
          <Nok view="head" mood={mood} size={size} paused={!isActive || isHidden} />
        </View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { position: 'absolute', right: 8 },
  ring: { position: 'absolute', borderWidth: 2, borderColor: DEMO_COLORS.gold },
  face: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 2,
    borderColor: DEMO_COLORS.gold,
    backgroundColor: '#16263F',
  },
});
