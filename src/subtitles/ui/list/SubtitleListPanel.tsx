/*
 * Frames the list in layers that lie in the order they are written: a coloured gradient at the
 * back, a bordered glass layer that holds the children, and two gradients on top into which the
 * lines fade. It keeps no state. Each layout of the outer view is told to the caller as a height
 * and, if asked for, as a rectangle in the window.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRef, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { DirectionView } from '@/shell/direction/DirectionView';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import type { WindowRect } from './SubtitleRow';

const { playerMeshPrimary, playerMeshAccent, playerMeshTransparent } = nokaPalette.shared;
/**
 * Both ends have the same red, green and blue and differ in alpha only, so the fade does not pass
 * through another tint on its way.
 */
const DARK_FADE = { solid: 'rgba(15, 23, 42, 0.92)', clear: 'rgba(15, 23, 42, 0)' };
const LIGHT_FADE = { solid: 'rgba(248, 250, 252, 0.96)', clear: 'rgba(248, 250, 252, 0)' };

interface SubtitleListPanelProps {
  themeColors: PlayerChrome;
  onListLayout: (height: number) => void;
  onPanelWindowRect?: (rect: WindowRect) => void;
  /** The list. */
  children: ReactNode;
}

/** The glass panel under the film, at whose edges the lines dissolve. */
export function SubtitleListPanel({ themeColors, onListLayout, onPanelWindowRect, children }: SubtitleListPanelProps) {
  const panel = useRef<View>(null);
  const fade = themeColors.isDark ? DARK_FADE : LIGHT_FADE;
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // A height of 0 is held back, so the caller hears of real heights only.
    if (layout.height > 0) onListLayout(layout.height);
    if (!onPanelWindowRect) return;
    // The layout event counts x and y from the parent, so the place in the window has to be asked
    // for separately. The answer comes in a callback, and an empty one is dropped. A move that
    // leaves the panel's own layout as it was fires no event and so sends no new rectangle.
    panel.current?.measureInWindow((x, y, width, height) => {
      if (width > 0 && height > 0) onPanelWindowRect({ x, y, width, height });
    });
  };
  return (
    <View ref={panel} onLayout={onLayout} style={styles.panel}>
      <LinearGradient
        colors={[playerMeshPrimary, playerMeshAccent, playerMeshTransparent]}
        start={{ x: 0.1, y: 0 }}
        end={{ x: 0.9, y: 1 }}
        style={styles.mesh}
      />
      {/* Not blurred: nothing behind it has an edge to soften, and a browser would work at that with every picture. */}
      <View
        style={[
          styles.glass,
          { borderColor: themeColors.glassBorder, backgroundColor: themeColors.subtitlePanelGlassBg },
        ]}
      >
        {/* The lines are English, and so is the layout around them. */}
        <DirectionView rtl={false}>{children}</DirectionView>
      </View>
      <LinearGradient colors={[fade.solid, fade.clear]} style={styles.topFade} />
      <LinearGradient colors={[fade.clear, themeColors.bg]} style={styles.bottomFade} />
    </View>
  );
}

/**
 * The gradients lie over or under the whole width but take no touches: otherwise the lowest 92
 * points of the list could not be tapped or dragged. `minHeight: 0` lets the panel become smaller
 * than its content.
 */
const styles = StyleSheet.create({
  panel: { flex: 1, minHeight: 0, overflow: 'hidden', pointerEvents: 'box-none' },
  mesh: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, pointerEvents: 'none' },
  glass: { flex: 1, borderWidth: 1, overflow: 'hidden' },
  topFade: { position: 'absolute', top: 0, left: 0, right: 0, height: 44, pointerEvents: 'none' },
  bottomFade: { position: 'absolute', bottom: 0, left: 0, right: 0, height: 92, pointerEvents: 'none' },
});
