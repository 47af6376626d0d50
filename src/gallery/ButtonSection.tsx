/*
 * Shows the kit's buttons together in their kinds, tones and states, with Persian and English
 * labels of different lengths. Three of them share one loading flag through the load handler, and
 * the toggle has a flag of its own. The others get an empty handler or none, so pressing them
 * shows just the button's own reaction.
 */
import Download from 'lucide-react-native/icons/download';
import Heart from 'lucide-react-native/icons/heart';
import Settings from 'lucide-react-native/icons/settings';
import Trash from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton, OutlineButton } from '@/shell/kit/GoldButton';
import { IconButton } from '@/shell/kit/IconButton';
import { MainButton, PillButton } from '@/shell/kit/MainButton';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { BackButton } from '@/shell/kit/ScreenHeader';
import { SpringButton } from '@/shell/kit/SpringButton';
import { Toggle } from '@/shell/kit/Toggle';
import { useColors } from '@/shell/theme/useColors';

/**
 * One handler for the buttons that have nothing to do: they stay pressable, and no state changes
 * here.
 */
const nothing = () => undefined;

export function ButtonSection() {
  // These colours follow the theme. The heart on the scrim has a fixed white instead, because it
  // has to stand out from the dark scrim and not from a surface of the theme.
  const { text, primary, danger } = useColors();
  // Read by the first MainButton, the secondary one below it and the first GoldButton, so pressing
  // one of them puts all three into loading together. The RaisedButton labelled Loading does not
  // depend on it and stays in that state.
  const [isLoading, setIsLoading] = useState(false);
  // The toggle gets both this value and its setter, so it is controlled from here and starts
  // switched on.
  const [isOn, setIsOn] = useState(true);
  // Imitates a request: the flag goes up at once and comes down after 2_000 ms, so both the change
  // into loading and the way back can be watched.
  const load = () => {
    setIsLoading(true);
    setTimeout(() => setIsLoading(false), 2_000);
  };
  return (
    <>
      <MainButton label="ورود به نوکا" onPress={load} loading={isLoading} />
      <MainButton label="Update now" icon={Download} onPress={nothing} />
      <MainButton kind="secondary" label="چیزی پیچیده‌تر" onPress={load} loading={isLoading} />
      <MainButton kind="danger" icon={Trash} label="Delete 12 cards" onPress={nothing} />
      <MainButton kind="quiet" label="بعداً یادآوری کن" onPress={nothing} />
      <MainButton label="Disabled" onPress={nothing} disabled />
      <MainButton
        icon={Heart}
        label="یک برچسب بسیار بلند که در گوشی‌های باریک به خط دوم می‌رسد و بریده نمی‌شود"
        onPress={nothing}
      />
      <RaisedButton label="One step further" onPress={nothing} />
      <RaisedButton label="ادامه" tone="green" withPlayIcon={false} />
      <RaisedButton label="A label that is much too long to stand whole on its only line" tone="red" />
      <RaisedButton label="Loading" loading />
      <GoldButton label="شروع تمرین" onPress={load} loading={isLoading} />
      <GoldButton label="Disabled" onPress={nothing} disabled />
      <OutlineButton label="یه دور دیگه" onPress={nothing} />
      <SpringButton label="Gives way" onPress={nothing}>
        <AppText className="text-center">Gives way under the finger</AppText>
      </SpringButton>
      <PillButton label="شروع" onPress={nothing} />
      <PillButton kind="secondary" label="Done" onPress={nothing} />
      <View className="flex-row gap-3">
        <MainButton kind="secondary" label="انصراف" onPress={nothing} style={{ flex: 1 }} />
        <MainButton label="ذخیره" onPress={nothing} style={{ flex: 1 }} />
      </View>
      <View className="flex-row items-center gap-3">
        <BackButton onPress={nothing} />
        <IconButton filled label="Settings" onPress={nothing}>
          <Settings size={20} color={text} />
        </IconButton>
        <IconButton label="Like" onPress={nothing}>
          <Heart size={22} color={primary} />
        </IconButton>
        <IconButton label="Delete" onPress={nothing} disabled>
          <Trash size={22} color={danger} />
        </IconButton>
        <IconButton label="On a picture" onPress={nothing} className="bg-noka-scrim-black55">
          <Heart size={20} color="#fff" />
        </IconButton>
        <Toggle label="Reminder" isOn={isOn} onChange={setIsOn} />
      </View>
    </>
  );
}
