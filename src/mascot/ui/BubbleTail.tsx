import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export type TailSide = 'down' | 'left' | 'right';

interface BubbleTailProps {
  side: TailSide;
  color: string;
  style?: StyleProp<ViewStyle>;
}

const LENGTH = 11;
const BREADTH = 20;
const SHAPES: Record<TailSide, string> = {
  down: 'M0 0H20C15 1 13 9 11 10.5Q10 11.4 9 10.5C7 9 5 1 0 0Z',
  left: 'M11 0V20C10 15 2 13 0.5 11Q-0.4 10 0.5 9C2 7 10 5 11 0Z',
  right: 'M0 0V20C1 15 9 13 10.5 11Q11.4 10 10.5 9C9 7 1 5 0 0Z',
};

/** The corner of a speech bubble that points at who speaks; it sits on the bubble's edge, centred. */
export function BubbleTail({ side, color, style }: BubbleTailProps) {
  const [width, height] = side === 'down' ? [BREADTH, LENGTH] : [LENGTH, BREADTH];
  return (
    <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`} style={[styles.tail, styles[side], style]}>
      <Path d={SHAPES[side]} fill={color} />
    </Svg>
  );
}

// A hair of overlap closes the seam between bubble and tail.
const styles = StyleSheet.create({
  tail: { position: 'absolute', pointerEvents: 'none' },
  down: { bottom: 1 - LENGTH, left: '50%', marginLeft: -BREADTH / 2 },
  left: { left: 1 - LENGTH, top: '50%', marginTop: -BREADTH / 2 },
  right: { right: 1 - LENGTH, top: '50%', marginTop: -BREADTH / 2 },
});
