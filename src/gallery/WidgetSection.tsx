import { useState } from 'react';
import { View } from 'react-native';
import { HomeWidgetPreview } from '@/platform/homeWidget';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { nokWidgetTree } from '@/widget/data/nokWidgetTree';
import type { CommonWidgetState } from '@/widget/model/widgetContent';
import { NOK_POSE, type WidgetStateName } from '@/widget/model/widgetState';

/** The sizes that launchers give, with the narrowest and the lowest of each arrangement. */
export const SIZES = [
  [200, 110],
  [250, 110],
  [320, 132],
  [360, 230],
  [110, 110],
  [180, 180],
  [120, 200],
  [200, 250],
  [320, 320],
] as const;
const DAYS = ['2025-03-10', '2025-03-11'];

interface WidgetLook extends CommonWidgetState {
  name: string;
}

const look = (state: WidgetStateName, today: string, changes: Partial<WidgetLook> = {}, brokenDay = 0): WidgetLook => ({
  name: state,
  derived: {
    state,
    brokenDay,
    today,
    hasMission: true,
    streak: state === 'NO_DATA' || state === 'NO_CHALLENGE' || state === 'BROKEN' ? 0 : 112,
    target: state === 'NO_DATA' || state === 'NO_CHALLENGE' ? null : { kind: 'day', challengeId: 'c', dayIndex: 2 },
  },
  review: null,
  cheer: null,
  uri: 'vuzozez://',
  ...changes,
});

export const LOOKS: WidgetLook[] = DAYS.flatMap((today) => [
  ...(Object.keys(NOK_POSE) as WidgetStateName[]).map((state) => look(state, today)),
  ...[1, 3, 6].map((day) => look('BROKEN', today, { name: `BROKEN, day ${day}` }, day)),
]).concat(
  look('DONE_TODAY', '', {
    name: 'Cards wait',
    review: { message: '۱۲ تا کارت منتظرمونه', button: 'مرور', pose: 'idle', limit: null },
  }),
  look('AT_RISK', '', {
    name: 'Reviewed today',
    cheer: { pose: 'wink', message: 'مرسی که مرور کردی! فقط مأموریت امروز مونده' },
  }),
);

/** The home-screen widget in all its states and sizes. */
export function WidgetSection() {
  const [size, setSize] = useState<(typeof SIZES)[number]>(SIZES[0]);
  const [width, height] = size;
  return (
    <>
      <View className="flex-row flex-wrap gap-2">
        {SIZES.map((choice) => (
          <Chip
            key={choice.join()}
            label={choice.join(' x ')}
            isSelected={choice === size}
            onPress={() => setSize(choice)}
          />
        ))}
      </View>
      <View className="flex-row flex-wrap gap-4">
        {LOOKS.map((shown, index) => (
          <View key={index} className="gap-1">
            <AppText className="text-xs text-noka-text-secondary">{shown.name}</AppText>
            <HomeWidgetPreview width={width} height={height} tree={nokWidgetTree({ ...shown, width, height })} />
          </View>
        ))}
      </View>
    </>
  );
}
