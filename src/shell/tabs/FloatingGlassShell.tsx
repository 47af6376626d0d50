import type { ReactNode } from 'react';
import { View } from 'react-native';
import { floatingGlassAndroidStyle, floatingGlassShellClassName } from './floatingGlass';

export interface FloatingGlassShellProps {
  isDark: boolean;
  /** How strongly the content behind is blurred, up to 100. */
  intensity: number;
  className: string;
  children: ReactNode;
}

/** A floating bar's body. Blur costs a cheap phone too much on every frame, so that the phone gets the solid look. */
export function FloatingGlassShell({ isDark, className, children }: FloatingGlassShellProps) {
  return (
    <View className={floatingGlassShellClassName(isDark, className)} style={floatingGlassAndroidStyle(isDark)}>
      {children}
    </View>
  );
}
