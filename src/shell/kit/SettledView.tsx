import { useEffect, useState, type ReactNode } from 'react';
import { View } from 'react-native';

const SETTLES_AFTER_MS = 350;

/**
 * False in the first moment of a component that comes in the place of another with a button at the same spot: the second
 * of two quick taps on that was not meant for what stands here now.
 */
export function useIsSettled(afterMs = SETTLES_AFTER_MS): boolean {
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSettled(true), afterMs);
    return () => clearTimeout(timer);
  }, [afterMs]);
  return isSettled;
}

/** Takes no touches until it has settled. */
export function SettledView({ children, className = 'flex-1' }: { children: ReactNode; className?: string }) {
  const isSettled = useIsSettled();
  return (
    <View className={className} style={{ pointerEvents: isSettled ? 'auto' : 'none' }}>
      {children}
    </View>
  );
}
