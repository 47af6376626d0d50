import { StatusBar } from 'expo-status-bar';
import { ActivityIndicator, View } from 'react-native';
import { nokaPalette } from '@/shell/theme/nokaPalette';

/** Stands under the splash screen until the app is ready. */
export function StartSpinner() {
  return (
    <View className="flex-1 items-center justify-center bg-[#162133]">
      <StatusBar style="light" />
      <ActivityIndicator size="large" color={nokaPalette.shared.primary} />
    </View>
  );
}
