import type { ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import type { HapticKind } from './haptics';
import { usePressMotion } from './usePressMotion';

interface SpringButtonProps extends Pick<PressableProps, 'hitSlop'> {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** For a button that chooses or switches something. */
  isOn?: boolean;
  /** What the face shrinks to under the finger. */
  scaleTo?: number;
  haptic?: HapticKind;
  /** Its place among others. */
  style?: StyleProp<ViewStyle>;
  faceStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A button whose face gives way under the finger. How it looks, its caller says. */
export function SpringButton(props: SpringButtonProps) {
  const { label, onPress, disabled = false, isOn, scaleTo, haptic = 'none', hitSlop } = props;
  const { animatedStyle, onPressIn, onPressOut } = usePressMotion({ scaleTo, haptic, disabled });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={isOn}
      aria-pressed={isOn}
      disabled={disabled}
      hitSlop={hitSlop}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      style={props.style}
    >
      <Animated.View style={[props.faceStyle, animatedStyle]}>{props.children}</Animated.View>
    </Pressable>
  );
}
