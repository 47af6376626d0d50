/*
 * Gives the status bar the shade opposite to the theme: light content on dark, dark on light.
 */
import { StatusBar } from 'expo-status-bar';
import { useIsDark } from '../theme/useIsDark';

export function ThemedStatusBar() {
  return <StatusBar style={useIsDark() ? 'light' : 'dark'} />;
}
