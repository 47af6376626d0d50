import type { ReactNode } from 'react';
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import type { HapticKind } from '@/shell/kit/haptics';
import { usePressMotion } from './usePressMotion';

interface PathSpringButtonProps extends Pick<PressableProps, 'hitSlop' | 'aria-selected'> {
  'aria-pressed'?: boolean;
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** What the face shrinks to under the finger. */
  scaleTo?: number;
  haptic?: HapticKind;
  /** Its place among others. */
  style?: StyleProp<ViewStyle>;
  faceStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A button whose face gives way under the finger. How it looks, its caller says. */
export function PathSpringButton(props: PathSpringButtonProps) {
  const { label, onPress, disabled = false, scaleTo, haptic = 'none', style, faceStyle, children, ...rest } = props;
  const { animatedStyle, onPressIn, onPressOut } = usePressMotion({ scaleTo, haptic, disabled });
  return (
    <Pressable
      {...rest}
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled, selected: rest['aria-selected'] ?? undefined }}
      disabled={disabled}
      onPress={onPress}
      onPressIn={onPressIn}
      onPressOut={onPressOut}
      style={style}
    >
      <Animated.View style={[faceStyle, animatedStyle]}>{children}</Animated.View>
    </Pressable>
  );
}
