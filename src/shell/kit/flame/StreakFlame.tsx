import { createElement, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { canPlayAnimations } from '@/core/animation/canPlayAnimations';
import { DrawnFlame, type FlameTone } from './DrawnFlame';

/** Out, burning, burning since today, or kept by a freeze. */
export type FlameState = 'off' | 'lit' | 'bright' | 'frozen';

export interface StreakFlameProps {
  size?: number;
  state?: FlameState;
  paused?: boolean;
  /** A new value makes the flame celebrate once; the value it is first shown with does not. */
  celebrateKey?: unknown;
  /** Shown until the animation has loaded. */
  placeholder?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

const TONES: Record<FlameState, FlameTone> = { off: 'atRisk', lit: 'active', bright: 'active', frozen: 'frozen' };

/** The learner's streak as a flame: the animated one where the phone can play it, else a drawn one. */
export const StreakFlame = (props: StreakFlameProps) => createElement(animatedFlame() ?? DrawnInBox, props);

function DrawnInBox({ size = 120, state = 'lit', paused = false, style }: StreakFlameProps) {
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <DrawnFlame size={0.7 * size} state={TONES[state]} paused={paused} style={{ marginBottom: 0.08 * size }} />
    </View>
  );
}

export const isFlameAnimated = (): boolean => animatedFlame() !== null;

let found: ComponentType<StreakFlameProps> | null | undefined;

/** The animated flame, or nothing; found out once for the whole run. */
function animatedFlame(): ComponentType<StreakFlameProps> | null {
  if (found === undefined) found = canPlayAnimations() ? loadAnimatedFlame() : null;
  return found;
}

function loadAnimatedFlame(): ComponentType<StreakFlameProps> | null {
  try {
    // eslint-disable-next-line @typescript-eslint/no-require-imports -- loaded only where it can run
    return (require('./AnimatedFlame') as typeof import('./AnimatedFlame')).AnimatedFlame;
  } catch {
    return null;
  }
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'none' },
});
