/*
 * Lays fixed, rotated pieces of colour over the whole parent, hidden from screen readers and
 * letting touches through to what lies beneath.
 */
import { View, type ViewStyle } from 'react-native';

/** One piece, which lies still. Its side follows the direction of the interface. */
export interface Snippet extends Pick<ViewStyle, 'top' | 'start' | 'end'> {
  /**
   * Also serves as the height when none is given, which makes the piece a square.
   */
  width: number;
  height?: number;
  color: string;
  degrees: number;
}

export const Confetti = ({ snippets }: { snippets: readonly Snippet[] }) => (
  <View aria-hidden className="pointer-events-none absolute inset-0">
    {snippets.map(({ width, height = width, color, degrees, ...place }, index) => (
      <View
        key={index}
        className="absolute rounded-[2px]"
        style={[place, { width, height, backgroundColor: color, transform: [{ rotate: `${degrees}deg` }] }]}
      />
    ))}
  </View>
);
