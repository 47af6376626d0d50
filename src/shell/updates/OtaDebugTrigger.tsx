import { useState } from 'react';
import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { OtaDebugInfo } from './OtaDebugInfo';

/** A long press on the children opens or closes the facts about the running build below them. */
export function OtaDebugTrigger({ children }: { children: ReactNode }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View className="w-full gap-3">
      <Pressable delayLongPress={500} onLongPress={() => setIsOpen(!isOpen)}>
        {children}
      </Pressable>
      {isOpen && <OtaDebugInfo />}
    </View>
  );
}
