import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

/** The latest levels of a sound, from 0 to 1, the newest last. */
type LevelBuffer = SharedValue<number[]>;

const silence = (length: number): number[] => new Array<number>(length).fill(0);

export const settleLevels = (levels: LevelBuffer, length: number): void => levels.set(silence(length));

/** Always gives the buffer a whole new list: the display thread reads the old one meanwhile. */
export function pushLevel(levels: LevelBuffer, level: number, length: number): void {
  const next = [...levels.get().slice(1), level];
  levels.set([...silence(Math.max(0, length - next.length)), ...next]);
}

interface PathLevelBarsProps {
  levels: LevelBuffer;
  count: number;
  height?: number;
  color: string;
  /** What a bar shows of silence. */
  floor?: number;
}

/** Bars that move with a sound, without a redraw. */
export function PathLevelBars({ levels, count, height = 34, color, floor = 0.08 }: PathLevelBarsProps) {
  return (
    <View style={[styles.row, { height }]}>
      {Array.from({ length: count }, (_, place) => (
        <LevelBar key={place} levels={levels} place={place} height={height} color={color} floor={floor} />
      ))}
    </View>
  );
}

type LevelBarProps = Required<Omit<PathLevelBarsProps, 'count'>> & { place: number };

function LevelBar({ levels, place, height, color, floor }: LevelBarProps) {
  const level = useAnimatedStyle(() => ({ transform: [{ scaleY: Math.max(floor, levels.get()[place] ?? 0) }] }));
  return <Animated.View style={[styles.bar, { height, borderRadius: height / 2, backgroundColor: color }, level]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 3, pointerEvents: 'none' },
  bar: { flex: 1, minWidth: 2 },
});
