/*
 * Shows cards, chips and list rows in their different states. The filter chips share one chosen
 * value, and the Dark theme row flips a local flag that leaves the app's real theme alone. The
 * remaining pressable pieces get an empty handler, and the three amount chips keep fixed states:
 * selected, plain and disabled.
 */
import Bell from 'lucide-react-native/icons/bell';
import Globe from 'lucide-react-native/icons/globe';
import Lock from 'lucide-react-native/icons/lock';
import Moon from 'lucide-react-native/icons/moon';
import { useState } from 'react';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { Card, ListCard } from '@/shell/kit/Card';
import { Chip } from '@/shell/kit/Chip';
import { ListRow } from '@/shell/kit/ListRow';
import { useColors } from '@/shell/theme/useColors';

const nothing = () => undefined;
/**
 * Each text serves as label, React key and identity of its chip, so none may occur twice.
 */
const FILTERS = ['همه', 'New', 'یادگیری', 'مرور', 'Mastered'] as const;

export function CardSection() {
  const [isOn, setIsOn] = useState(true);
  // Holds a single filter, so one chip is always selected and tapping it again keeps it. The
  // explicit string type is needed: as const makes FILTERS[0] a literal type, and the state would
  // then accept no other filter.
  const [chosen, setChosen] = useState<string>(FILTERS[0]);
  // Spread into the four row icons, which keeps their size and colour alike.
  const icon = { size: 20, color: useColors().primary };
  return (
    <>
      <Card title="معنی فارسی">
        <AppText className="text-lg font-semibold">پیچیدن؛ گره خوردن</AppText>
      </Card>
      <Card onPress={nothing}>
        <AppText className="text-lg font-semibold">look after</AppText>
        <AppText className="text-sm text-noka-text-secondary">مراقبت کردن</AppText>
      </Card>
      <View className="flex-row flex-wrap gap-2">
        {FILTERS.map((filter) => (
          <Chip key={filter} label={filter} isSelected={filter === chosen} onPress={() => setChosen(filter)} />
        ))}
      </View>
      <View className="flex-row gap-2">
        <Chip fills label="۱۰ تا" onPress={nothing} isSelected />
        <Chip fills label="۲۰ تا" onPress={nothing} />
        <Chip fills label="۳۰ تا" onPress={nothing} disabled />
      </View>
      <ListCard title="تنظیمات">
        <ListRow icon={<Globe {...icon} />} title="زبان برنامه" value="فارسی" onPress={nothing} />
        <ListRow icon={<Moon {...icon} />} title="Dark theme" isOn={isOn} onPress={() => setIsOn(!isOn)} />
        <ListRow
          icon={<Bell {...icon} />}
          title="یادآوری روزانه"
          subtitle="هر روز ساعت ۲۱، اگر هنوز چیزی مرور نکرده باشی"
          onPress={nothing}
        />
        <ListRow icon={<Lock {...icon} />} title="رمز عبور" value="Not available offline" onPress={nothing} disabled />
        <ListRow title="Version" value="1.0.0" />
      </ListCard>
    </>
  );
}
