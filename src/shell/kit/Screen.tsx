import type { ReactNode } from 'react';
import { Keyboard, ScrollView, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AboveKeyboard } from './AboveKeyboard';

interface ScreenProps {
  children: ReactNode;
  /** The content runs on under the phone's bottom bar, and leaves room for it itself. */
  toTheBottom?: boolean;
  /** Gives way to the keyboard: for screens with text fields. */
  avoidsKeyboard?: boolean;
}

/** A whole screen within the safe area, over the theme's background. */
export function Screen({ children, toTheBottom = false, avoidsKeyboard = false }: ScreenProps) {
  const { top, right, bottom, left } = useSafeAreaInsets();
  return (
    <View
      className="flex-1 bg-noka-background"
      style={{ paddingTop: top, paddingRight: right, paddingBottom: toTheBottom ? 0 : bottom, paddingLeft: left }}
    >
      {avoidsKeyboard ? <AboveKeyboard className="flex-1">{children}</AboveKeyboard> : children}
    </View>
  );
}

interface ScreenBodyProps {
  children: ReactNode;
  /** Where a screen's own padding or gap differs. */
  style?: ViewStyle;
}

/** The scrolling part of a screen, with the margins and gaps that all screens share. A notice in it fills it. */
export function ScreenBody({ children, style }: ScreenBodyProps) {
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      // The browser's stand-in for `keyboardDismissMode` also fires when a focused field is scrolled into view.
      onScrollBeginDrag={Keyboard.dismiss}
      showsVerticalScrollIndicator={false}
      contentContainerClassName="grow gap-4 px-5 pb-8 pt-2"
      contentContainerStyle={style}
    >
      {children}
    </ScrollView>
  );
}
