import { createElement, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { isNokRiveAvailable } from '@/mascot/data/isNokRiveAvailable';
import type { FlameState } from '../model/streak';
import { StreakFlame, type FlameTone } from './StreakFlame';

export interface StreakFireProps {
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
export const StreakFire = (props: StreakFireProps) => createElement(animatedFlame() ?? DrawnStreakFire, props);

function DrawnStreakFire({ size = 120, state = 'lit', paused = false, style }: StreakFireProps) {
  return (
    <View style={[styles.box, { width: size, height: size }, style]}>
      <StreakFlame size={0.7 * size} state={TONES[state]} paused={paused} style={{ marginBottom: 0.08 * size }} />
    </View>
  );
}

export const hasFireRive = (): boolean => animatedFlame() !== null;

let found: ComponentType<StreakFireProps> | null | undefined;

/** The animated flame, or nothing; found out once for the whole run. */
function animatedFlame(): ComponentType<StreakFireProps> | null {
  if (found === undefined) found = isNokRiveAvailable() ? loadAnimatedFlame() : null;
  return found;
}

function loadAnimatedFlame(): ComponentType<StreakFireProps> | null {
  try {
    // eslint-disable-next-line @typescript-eslint/no-require-imports -- loaded only where it can run
    return (require('./StreakFireRive') as typeof import('./StreakFireRive')).StreakFireRive;
  } catch {
    return null;
  }
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'flex-end', pointerEvents: 'none' },
});
