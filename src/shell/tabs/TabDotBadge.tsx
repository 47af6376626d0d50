/*
 * Draws a small red dot that lets touches through.
 */
import { View } from 'react-native';

export function TabDotBadge() {
  return (
    <View
      testID="dot-badge"
      className="pointer-events-none absolute -end-1 -top-0.5 size-2.5 rounded-full bg-red-500"
    />
  );
}
