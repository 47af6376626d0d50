import { View } from 'react-native';
import { AppText } from './AppText';

interface NotBuiltScreenProps {
  route: string;
  params?: Record<string, string | undefined>;
}

/** Stands where a screen is still to come, so that its route can be tried. */
export function NotBuiltScreen({ route, params = {} }: NotBuiltScreenProps) {
  const given = Object.entries(params).filter(([, value]) => value !== undefined);
  return (
    <View testID="not-built" className="flex-1 items-center justify-center gap-2 px-8">
      <AppText className="text-lg font-semibold text-center">{route}</AppText>
      <AppText className="text-sm text-center text-noka-text-secondary">Not built yet</AppText>
      {given.map(([name, value]) => (
        <AppText key={name} className="text-sm text-center text-noka-text-secondary">{`${name}: ${value}`}</AppText>
      ))}
    </View>
  );
}
