/*
 * Sets the flame components side by side for comparison. A tap on a row raises one shared counter,
 * which the large and small StreakFlame of each row receive as celebrateKey; the icons and the
 * drawn flames do not get it.
 */
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { DrawnFlame } from '@/shell/kit/flame/DrawnFlame';
import { FlameIcon } from '@/shell/kit/flame/FlameIcon';
import { StreakFlame, type FlameState } from '@/shell/kit/flame/StreakFlame';

/**
 * The type does not force this list to be complete, so a new FlameState has to be added by hand.
 */
const STATES: FlameState[] = ['off', 'lit', 'bright', 'frozen'];

/** The streak flame in all states and sizes; a tap makes it celebrate. */
export function FlameSection() {
  // Counts up instead of switching, so each tap gives a new key, 0, 1, 2, and a tap on one row
  // reaches all four.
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
          <StreakFlame size={120} state={state} celebrateKey={party} />
          <StreakFlame size={40} state={state} celebrateKey={party} />
          <FlameIcon size={20} state={state} />
          <FlameIcon size={14} state={state} still />
        </Pressable>
      ))}
      <View className="flex-row items-end justify-center gap-6 pt-4">
        <DrawnFlame size={84} state="active" />
        <DrawnFlame size={84} state="atRisk" />
        <DrawnFlame size={84} state="frozen" />
        <DrawnFlame size={28} state="active" />
      </View>
    </>
  );
}
