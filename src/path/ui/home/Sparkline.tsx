import Svg, { Circle, Path } from 'react-native-svg';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { sparklinePoints } from '../../model/sparkline';

interface SparklineProps {
  /** From 0 to 100; the last six are drawn. */
  values: readonly number[];
  color: string;
  /** Of the dots before the last. */
  track: string;
}

/** A few scores as a line that reads in the interface's direction. */
export function Sparkline({ values, color, track }: SparklineProps) {
  const points = sparklinePoints(values, useAppRtl());
  const line = points.map(({ x, y }, index) => `${index === 0 ? 'M' : 'L'}${x},${y}`).join(' ');
  return (
    <Svg width={120} height={56}>
      <Path d={line} stroke={color} strokeWidth={3.5} strokeLinecap="round" strokeLinejoin="round" fill="none" />
      {points.map(({ x, y }, index) => {
        const isLast = index === points.length - 1;
        return <Circle key={x} cx={x} cy={y} r={isLast ? 6 : 3.5} fill={isLast ? color : track} />;
      })}
    </Svg>
  );
}
