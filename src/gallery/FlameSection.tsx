import { useState } from 'react';
import { Pressable, View } from 'react-native';
import type { FlameState } from '@/path/model/streak';
import { StreakFire } from '@/path/ui/StreakFire';
import { StreakFireIcon } from '@/path/ui/StreakFireIcon';
import { StreakFlame } from '@/path/ui/StreakFlame';
import { AppText } from '@/shell/kit/AppText';

const STATES: FlameState[] = ['off', 'lit', 'bright', 'frozen'];

/** The streak flame in all states and sizes; a tap makes it celebrate. */
export function FlameSection() {
  const [party, setParty] = useState(0);
  return (
    <>
      {STATES.map((state) => (
        <Pressable
          key={state}
          onPress={() => setParty(party + 1)}
          className="flex-row items-center justify-between gap-3"
          style={{ direction: 'ltr' }}
        >
          <AppText className="w-12 text-xs text-noka-text-secondary">{state}</AppText>
          <StreakFire size={120} state={state} celebrateKey={party} />
          <StreakFire size={40} state={state} celebrateKey={party} />
          <StreakFireIcon size={20} state={state} />
          <StreakFireIcon size={14} state={state} still />
        </Pressable>
      ))}
      <View className="flex-row items-end justify-center gap-6 pt-4">
        <StreakFlame size={84} state="active" />
        <StreakFlame size={84} state="atRisk" />
        <StreakFlame size={84} state="frozen" />
        <StreakFlame size={28} state="active" />
      </View>
    </>
  );
}
