import type { StyleProp, ViewStyle } from 'react-native';

type GradientStops<T> = readonly [T, T, ...T[]];

export interface ScrimProps {
  /** From top to bottom. */
  colors: GradientStops<string>;
  /** Where each colour stands, from 0 to 1; evenly spread when not given. */
  locations?: GradientStops<number>;
  style?: StyleProp<ViewStyle>;
}
