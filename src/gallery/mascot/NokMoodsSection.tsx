import { useState } from 'react';
import { View } from 'react-native';
import type { NokView } from '@/mascot/model/nokCrops';
import { Nok } from '@/mascot/ui/Nok';
import { AppText } from '@/shell/kit/AppText';
import { Choices } from './Choices';
import { MOODS } from './NokSection';

/** All moods side by side, in each crop. */
export function NokMoodsSection() {
  const [view, setView] = useState<NokView>('full');
  const [size, setSize] = useState(112);
  return (
    <>
      <Choices label="view" choices={['full', 'head', 'body']} chosen={view} onChoose={setView} />
      <Choices label="size" choices={[24, 32, 40, 64, 112, 168]} chosen={size} onChoose={setSize} />
      <View className="flex-row flex-wrap justify-center gap-1">
        {MOODS.map((mood) => (
          <View key={mood} className="items-center">
            <Nok mood={mood} view={view} size={size} />
            <AppText className="text-xs text-noka-text-secondary">{mood}</AppText>
          </View>
        ))}
      </View>
    </>
  );
}
