import { useEffect } from 'react';
import { Pressable } from 'react-native';
import Animated, { interpolateColor, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTreeRtl } from '../direction/DirectionView';
import { useColors } from '../theme/useColors';
import { useIsDark } from '../theme/useIsDark';

interface ToggleProps {
  /** What it switches, for screen readers. */
  label: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
  /** In place of the app's own. */
  colors?: SwitchColors;
}

interface SwitchColors {
  on: string;
  off: string;
}

/** A switch on its own. In a list, the whole row is one: `ListRow` with `isOn`. */
export const Toggle = ({ label, isOn, onChange, colors }: ToggleProps) => (
  <Pressable
    accessibilityRole="switch"
    accessibilityLabel={label}
    aria-checked={isOn}
    hitSlop={10}
    onPress={() => onChange(!isOn)}
    className="active:opacity-80"
  >
    <SwitchMark isOn={isOn} colors={colors} />
  </Pressable>
);

const THUMB_WAY = 18;
const OFF = { dark: '#334155', light: '#cbd5e1' };

/** How a switch looks; what holds it takes the press. */
export function SwitchMark({ isOn, colors }: { isOn: boolean; colors?: SwitchColors }) {
  const { primary } = useColors();
  const isDark = useIsDark();
  const { on, off } = colors ?? { on: primary, off: OFF[isDark ? 'dark' : 'light'] };
  const isRtl = useTreeRtl();
  const position = useSharedValue(isOn ? 1 : 0);
  useEffect(() => {
    position.set(withTiming(isOn ? 1 : 0, { duration: 160 }));
  }, [isOn, position]);
  const track = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(position.get(), [0, 1], [off, on]),
  }));
  const thumb = useAnimatedStyle(() => ({
    transform: [{ translateX: position.get() * (isRtl ? -THUMB_WAY : THUMB_WAY) }],
  }));
  return (
    <Animated.View style={track} className="h-7 w-[46px] shrink-0 justify-center rounded-full px-[3px]">
      <Animated.View style={thumb} className="size-[22px] rounded-full bg-white" />
    </Animated.View>
  );
}
