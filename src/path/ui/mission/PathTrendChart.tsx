/*
 * Draws first scores as a line with dots over three grid lines, and the same scores as percentages
 * below. Points are spaced evenly in the order given, and both the grid and the line get their
 * heights from `heightOf`, which keeps them on one scale.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Line, Polyline } from 'react-native-svg';
import type { TrendPoint } from '@/api/shapes/missions';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

const WIDTH = 320;
const HEIGHT = 140;
const SIDE = 16;

/**
 * SVG's y grows downwards, so a higher score gives a smaller y: 0 lies at 124, 50 at 70 and 100 at
 * 16. Scores outside 0 to 100 are drawn at the edge.
 */
const heightOf = (score: number) => HEIGHT - SIDE - (Math.min(100, Math.max(0, score)) / 100) * (HEIGHT - 2 * SIDE);

interface PathTrendChartProps {
  points: TrendPoint[];
  color: string;
  gridColor: string;
}

/** The first scores along the challenge, the latest at the right in every language. */
export function PathTrendChart({ points, color, gridColor }: PathTrendChartProps) {
  const { textMuted } = useGrammarItemTheme();
  // One point makes no line, and the spacing below would divide by zero.
  if (points.length < 2) return null;
  // Three points land at x 16, 160 and 304. `orderIndex` serves only as key, so it must be unique.
  const places = points.map(({ orderIndex, preScore }, place) => ({
    orderIndex,
    x: SIDE + (place * (WIDTH - 2 * SIDE)) / (points.length - 1),
    y: heightOf(preScore),
  }));
  return (
    <View style={styles.chart}>
      <Svg width={WIDTH} height={HEIGHT}>
        {[0, 50, 100].map((score) => (
          <Line
            key={score}
            x1={SIDE}
            x2={WIDTH - SIDE}
            y1={heightOf(score)}
            y2={heightOf(score)}
            stroke={gridColor}
            strokeWidth={1}
          />
        ))}
        <Polyline points={places.map(({ x, y }) => `${x},${y}`).join(' ')} fill="none" stroke={color} strokeWidth={3} />
        {places.map(({ orderIndex, x, y }) => (
          <Circle key={orderIndex} cx={x} cy={y} r={4} fill={color} />
        ))}
      </Svg>
      <View style={styles.labels}>
        {points.map(({ orderIndex, preScore }) => (
          <AppText key={orderIndex} className="text-[11px]" style={{ color: textMuted }}>
            {`${preScore}%`}
          </AppText>
        ))}
      </View>
    </View>
  );
}

/**
 * The plot has fixed coordinates; `ltr` keeps the labels in the same order beneath it.
 */
const styles = StyleSheet.create({
  chart: { alignItems: 'center', direction: 'ltr' },
  labels: { width: WIDTH, flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: SIDE },
});
