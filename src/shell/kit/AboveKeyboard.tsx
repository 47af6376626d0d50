import { type ReactNode, useEffect, useState } from 'react';
import { Keyboard, KeyboardAvoidingView, type ViewStyle } from 'react-native';

interface AboveKeyboardProps {
  children: ReactNode;
  className?: string;
  style?: ViewStyle;
}

/**
 * Leaves the keyboard its room while it is open. When it closes, Android tells of a screen without the phone's own bars,
 * for which React Native would go on leaving room.
 */
export function AboveKeyboard(props: AboveKeyboardProps) {
  const [isOpen, setOpen] = useState(() => Keyboard.isVisible());
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', () => setOpen(true)),
      Keyboard.addListener('keyboardDidHide', () => setOpen(false)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return <KeyboardAvoidingView behavior="padding" enabled={isOpen} {...props} />;
}
