import { View, type ViewStyle } from 'react-native';
import type { ScrimProps } from './scrimProps';

/** A style alone: the phone's gradient component measures itself in a browser and draws twice, on every poster. */
export function Scrim({ colors, locations, style }: ScrimProps) {
  const stops = colors.map((color, index) => (locations ? `${color} ${(locations[index] ?? 1) * 100}%` : color));
  return <View style={[FILL, { backgroundImage: `linear-gradient(${stops.join(', ')})` } as ViewStyle, style]} />;
}

const FILL: ViewStyle = { position: 'absolute', inset: 0, pointerEvents: 'none' };
