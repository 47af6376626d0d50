/*
 * Gives the error boundary a child that works until its button is pressed.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ErrorBoundary } from '@/shell/errors/ErrorBoundary';
import { MainButton } from '@/shell/kit/MainButton';

/** A screen that fails on request, inside its boundary. */
export function ErrorSection() {
  return (
    <View className="min-h-[600px] flex-1">
      <ErrorBoundary onBack={() => undefined} onGoHome={() => undefined}>
        <FailingScreen />
      </ErrorBoundary>
    </View>
  );
}

function FailingScreen() {
  const [hasFailed, setHasFailed] = useState(false);
  // Thrown while rendering, because React's error boundaries do not catch what an event handler
  // throws; the press therefore only sets the flag.
  if (hasFailed) throw new Error('The gallery asked for this failure');
  return <MainButton label="Fail" onPress={() => setHasFailed(true)} />;
}
