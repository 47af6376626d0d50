import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { getSelectionBand, type TokenRects } from '../model/tokenRects';

interface SelectionBandsProps {
  layoutRectsByIndexSV: SharedValue<TokenRects>;
  selectionStartSV: SharedValue<number>;
  selectionEndSV: SharedValue<number>;
  colors: { backgroundColor: string; borderColor: string };
}

/** No line of a film fills more lines of the screen. */
const LINES_OF_CUE = 4;

/** Marks the words under a dragging finger, one band for each drawn line, without drawing the words again. */
export const SelectionBands = ({ drawnLines = LINES_OF_CUE, ...band }: SelectionBandsProps & { drawnLines?: number }) =>
  Array.from({ length: drawnLines }, (_, line) => <SubtitleSelectionBand key={line} line={line} {...band} />);

function SubtitleSelectionBand({
  line,
  layoutRectsByIndexSV,
  selectionStartSV,
  selectionEndSV,
  colors,
}: SelectionBandsProps & { line: number }) {
  const place = useAnimatedStyle(() => {
    const band = getSelectionBand(layoutRectsByIndexSV.get(), selectionStartSV.get(), selectionEndSV.get(), line);
    return {
      opacity: band ? 1 : 0,
      left: band?.x ?? 0,
      top: band?.y ?? 0,
      width: band?.width ?? 0,
      height: band?.height ?? 0,
    };
  });
  return <Animated.View style={[styles.band, colors, place]} />;
}

const styles = StyleSheet.create({
  band: { position: 'absolute', borderRadius: 6, borderWidth: 1, pointerEvents: 'none' },
});
