import { useEffect, useState, type ReactNode } from 'react';
import { View } from 'react-native';

const SETTLES_AFTER_MS = 350;

/**
 * Takes no touches in its first moment. It comes in the place of something with a button at the same spot: the second
 * of two quick taps on that was not meant for what stands here now.
 */
export function SettledView({ children }: { children: ReactNode }) {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSettled(true), SETTLES_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View className="flex-1" style={{ pointerEvents: isSettled ? 'auto' : 'none' }}>
      {children}
    </View>
  );
}
