import { useState } from 'react';
import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

interface PathPressableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  /** Laid over `style` while a finger is down; paler unless given. */
  pressedStyle?: StyleProp<ViewStyle>;
}

const PALER: ViewStyle = { opacity: 0.8 };

/** A pressable that shows that it is held. */
export function PathPressable({ style, pressedStyle = PALER, onPressIn, onPressOut, ...rest }: PathPressableProps) {
  const [isPressed, setPressed] = useState(false);
  return (
    <Pressable
      {...rest}
      onPressIn={(event) => {
        setPressed(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        setPressed(false);
        onPressOut?.(event);
      }}
      style={[style, isPressed && pressedStyle]}
    />
  );
}
