import { View } from 'react-native';

/** What a route shows when its address names nothing. */
export function EmptyDarkScreen() {
  return <View testID="empty-screen" className="flex-1 bg-noka-background-dark" />;
}
