import { StatusBar } from 'expo-status-bar';
import { useAppStore } from '@/shell/preferences/appStore';

export function ThemedStatusBar() {
  const theme = useAppStore((state) => state.theme);
  return <StatusBar style={theme === 'dark' ? 'light' : 'dark'} />;
}
