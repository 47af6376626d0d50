/*
 * Draws a percentage as two circles of the same geometry, a full muted track and a gold dash over
 * it, with the number centred on top. The stroke fits the box only while the radius plus half the
 * stroke width stays within half the size.
 */
import { View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';

interface ProgressRingProps {
  percent: number;
  size: number;
  radius: number;
  strokeWidth: number;
  /** Of the number in the middle. */
  fontSize: number;
}

/** A share as a golden arc that grows clockwise from the top, with its number inside. */
export function ProgressRing({ percent, size, radius, strokeWidth, fontSize }: ProgressRingProps) {
  const { gold, trackMuted } = useGrammarItemTheme();
  // Limits the arc and the number alike: 130 gives a full ring and 100%. Nothing is rounded here.
  const share = Math.min(100, Math.max(0, percent));
  // The circumference: radius 28 gives about 175.9, so 25 percent makes a dash of about 44.
  const length = 2 * Math.PI * radius;
  const ring = { cx: size / 2, cy: size / 2, r: radius, strokeWidth, fill: 'none' };
  return (
    <View style={{ width: size, height: size }} className="items-center justify-center">
      <View className="absolute inset-0">
        <Svg width={size} height={size} viewBox={`0 0 ${size} ${size}`}>
          <Circle {...ring} stroke={trackMuted} />
          {share > 0 && (
            <Circle
              {...ring}
              stroke={gold}
              strokeLinecap="round"
              strokeDasharray={`${(length * share) / 100} ${length}`}
              transform={`rotate(-90 ${size / 2} ${size / 2})`}
            />
          )}
        </Svg>
      </View>
      <AppText keepsLatinDigits className="font-bold" style={{ color: gold, fontSize }}>
        {`${share}%`}
      </AppText>
    </View>
  );
}
