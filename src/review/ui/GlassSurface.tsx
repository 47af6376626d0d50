import type { ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { useIsDark } from '@/shell/theme/useIsDark';

const DARK: ViewStyle = {
  backgroundColor: 'rgba(17, 24, 39, 0.96)',
  borderColor: 'rgba(255, 255, 255, 0.05)',
  borderWidth: 1,
  elevation: 12,
};
const LIGHT: ViewStyle = {
  backgroundColor: 'rgba(255, 255, 255, 0.98)',
  borderColor: 'rgba(226, 232, 240, 1)',
  borderWidth: 1,
  elevation: 10,
};

/** The raised panel behind the header and the grades of the framed layouts. */
export const GlassSurface = ({ style, children }: { style?: ViewStyle; children: ReactNode }) => (
  <View style={[useIsDark() ? DARK : LIGHT, style]}>{children}</View>
);
