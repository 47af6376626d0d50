import { useState } from 'react';
import { View } from 'react-native';
import { HomeWidgetPreview } from '@/platform/homeWidget';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { nokWidgetTree } from '@/widget/data/nokWidgetTree';
import type { CommonWidgetState } from '@/widget/model/widgetContent';
import { NOK_POSE, type WidgetStateName } from '@/widget/model/widgetState';

/** One for each arrangement, at the sizes that launchers give. */
const SIZES = [
  [250, 110],
  [320, 132],
  [110, 110],
  [180, 180],
  [200, 250],
  [320, 320],
] as const;
const DAYS = ['2025-03-10', '2025-03-11'];

interface Look {
  name: string;
  state: WidgetStateName;
  brokenDay?: number;
  review?: CommonWidgetState['review'];
}

const LOOKS: Look[] = [
  ...(Object.keys(NOK_POSE) as WidgetStateName[]).map((state) => ({ name: state, state })),
  ...[1, 3, 6].map((brokenDay) => ({ name: `BROKEN, day ${brokenDay}`, state: 'BROKEN' as const, brokenDay })),
  {
    name: 'Cards wait',
    state: 'DONE_TODAY',
    review: { message: '۱۲ تا کارت منتظرمونه', button: 'مرور', pose: 'idle', limit: null },
  },
];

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
        {LOOKS.flatMap(({ name, state, brokenDay, review = null }) =>
          DAYS.map((today) => (
            <View key={`${name} ${today}`} className="gap-1">
              <AppText className="text-xs text-noka-text-secondary">{name}</AppText>
              <HomeWidgetPreview
                width={width}
                height={height}
                tree={nokWidgetTree({
                  derived: {
                    state,
                    brokenDay,
                    today,
                    streak: 12,
                    target: { kind: 'day', challengeId: 'c', dayIndex: 2 },
                  },
                  review,
                  cheer: null,
                  uri: 'vuzozez://',
                  width,
                  height,
                })}
              />
            </View>
          )),
        )}
      </View>
    </>
  );
}
