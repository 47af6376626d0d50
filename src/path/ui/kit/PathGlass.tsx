import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { usePathTheme } from '@/shell/theme/pathTheme';

interface PathGlassProps {
  /** Size, corners and inner space. */
  style?: StyleProp<ViewStyle>;
  /** The panel lies over a poster or a picture. */
  onPoster?: boolean;
  children?: ReactNode;
}

const OVER_POSTER: ViewStyle = { borderColor: 'rgba(255,255,255,0.22)', backgroundColor: 'rgba(10,18,34,0.32)' };

/** The panel that path screens put their content on. It is frosted where there is something to see through it. */
export function PathGlass({ style, onPoster = false, children }: PathGlassProps) {
  const { glassBorder, glassFill } = usePathTheme();
  const colors = onPoster ? OVER_POSTER : { borderColor: glassBorder, backgroundColor: glassFill };
  const { borderRadius } = StyleSheet.flatten(style) ?? {};
  return (
    <View style={[styles.panel, colors, style]}>
      {/* A browser does not cut what is frosted at the panel's corners. */}
      {onPoster && <BlurView intensity={30} tint="dark" style={[styles.blur, { borderRadius }]} />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { overflow: 'hidden', borderWidth: 1 },
  blur: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
