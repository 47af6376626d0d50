import { LinearGradient } from 'expo-linear-gradient';
import type { ViewStyle } from 'react-native';
import type { ScrimProps } from './scrimProps';

/** A gradient from top to bottom that lets touches through. It fills its parent unless its style says otherwise. */
export const Scrim = ({ colors, locations, style }: ScrimProps) => (
  <LinearGradient colors={colors} locations={locations} style={[FILL, style]} />
);

const FILL: ViewStyle = { position: 'absolute', inset: 0, pointerEvents: 'none' };
