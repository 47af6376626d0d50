/*
 * Draws a play triangle that points the way the interface reads, by mirroring the box around it in
 * right to left. In left to right the mirror style is undefined, which a style list skips.
 */
import Play from 'lucide-react-native/icons/play';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { rtlMirrorStyle, useAppRtl } from '../direction/useAppRtl';

interface DirectionalPlayIconProps {
  size?: number;
  color?: string;
  strokeWidth?: number;
  /** Applied after the mirroring: a transform of its own replaces it. */
  style?: StyleProp<ViewStyle>;
}

export function DirectionalPlayIcon({ size = 16, color, strokeWidth, style }: DirectionalPlayIconProps) {
  return (
    <View style={[rtlMirrorStyle(useAppRtl()), style]}>
      <Play size={size} color={color} strokeWidth={strokeWidth} />
    </View>
  );
}
