import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { useIsDark } from '@/shell/theme/useIsDark';

interface PathGlassProps {
  /** Size, corners and inner space. */
  style?: StyleProp<ViewStyle>;
  /** The panel lies over a poster or a picture. */
  onPoster?: boolean;
  children?: ReactNode;
}

const OVER_POSTER: ViewStyle = { borderColor: 'rgba(255,255,255,0.22)', backgroundColor: 'rgba(10,18,34,0.32)' };

/** The frosted panel that path screens put their content on. */
export function PathGlass({ style, onPoster = false, children }: PathGlassProps) {
  const { glassBorder, glassFill } = usePathTheme();
  const isDark = useIsDark();
  const colors = onPoster ? OVER_POSTER : { borderColor: glassBorder, backgroundColor: glassFill };
  return (
    <View style={[styles.panel, colors, style]}>
      <BlurView intensity={onPoster ? 30 : 20} tint={isDark || onPoster ? 'dark' : 'light'} style={styles.blur} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { overflow: 'hidden', borderWidth: 1 },
  blur: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
