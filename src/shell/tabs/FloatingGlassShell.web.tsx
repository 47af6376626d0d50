import { BlurView } from 'expo-blur';
import { StyleSheet, View } from 'react-native';
import type { FloatingGlassShellProps } from './FloatingGlassShell';
import { floatingGlassShellClassName } from './floatingGlass';

/** A floating bar's body: what lies behind it shines through, blurred. */
export function FloatingGlassShell({ isDark, intensity, className, children }: FloatingGlassShellProps) {
  return (
    <View className={floatingGlassShellClassName(isDark, className)}>
      <BlurView intensity={intensity} tint={isDark ? 'dark' : 'light'} style={StyleSheet.absoluteFill} />
      {/* The blur's own tint is a thin neutral grey: this brings the app's colour, and calm behind the texts. */}
      <View className={`absolute inset-0 ${isDark ? 'bg-[#142a4d]/50' : 'bg-white/45'}`} />
      {children}
    </View>
  );
}
