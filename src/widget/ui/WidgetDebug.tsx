/*
 * Lets a developer force the looks of the widget and the launcher icon, by parameters of the route
 * or by buttons. Both ways call the functions of `widgetDebug` and then report in the status box
 * what was done. `status` and `icon` are this screen's own notes: the heading and the marked icon
 * button follow `icon`, so code that forces an icon here has to set it as well.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppText } from '@/shell/kit/AppText';
import { useGoBack } from '@/shell/routing/useGoBack';
import { currentAppIcon } from '../data/appIconSync';
import {
  applyWidgetDebugLink,
  applyWidgetDebugPreset,
  forceAppIcon,
  resetWidgetDebug,
  type WidgetDebugLink,
  type WidgetDebugPreset,
} from '../data/widgetDebug';
import type { AppIconName } from '../model/appIconSchedule';

// For developers only, who read Persian: these texts are in no table.

const PRESETS: readonly WidgetDebugPreset[] = [
  { id: 'done', label: '✅ انجام‌شده (DONE_TODAY · لبخند/چشمک/عینک)', streak: 7, lastOffsetDays: 0, aliveOffsetDays: 1 },
  {
    id: 'pending',
    label: '💙 در انتظار تمرین (PENDING · عادی)',
    streak: 7,
    lastOffsetDays: -1,
    aliveOffsetDays: 0,
    fakeHourTehran: 11,
  },
  {
    id: 'at_risk',
    label: '😟 در خطر (AT_RISK · نگران)',
    streak: 7,
    lastOffsetDays: -1,
    aliveOffsetDays: 0,
    fakeHourTehran: 20,
  },
  { id: 'sad', label: '😢 شکسته روز ۰ (BROKEN · ناراحت)', streak: 0, lastOffsetDays: -2, aliveOffsetDays: -1 },
  { id: 'longing', label: '🥺 شکسته روز ۱ (BROKEN · گریه و اشک)', streak: 0, lastOffsetDays: -3, aliveOffsetDays: -2 },
  { id: 'sulk', label: '😤 شکسته روز ۳ (BROKEN · قهر)', streak: 0, lastOffsetDays: -5, aliveOffsetDays: -4 },
  { id: 'angry', label: '🔥 شکسته روز ۶ (BROKEN · عصبانی)', streak: 0, lastOffsetDays: -8, aliveOffsetDays: -7 },
  { id: 'frozen', label: '❄️ فریز شده (FROZEN · چشمک)', streak: 7, lastOffsetDays: -2, aliveOffsetDays: 1 },
  {
    id: 'off',
    label: '🪫 بدون دیتا / باتری کم (NO_DATA · Fading)',
    streak: 0,
    lastOffsetDays: null,
    aliveOffsetDays: null,
    clearSnapshot: true,
  },
];

/**
 * The type checks each id here, but not that every `AppIconName` is listed: a name that is left
 * out simply has no button. If `icon` holds such a name, the heading still shows it while no
 * button is marked.
 */
const ICONS: readonly { id: AppIconName; label: string }[] = [
  { id: 'default', label: 'اصلی (Default)' },
  { id: 'worried', label: 'نگران (Worried)' },
  { id: 'sad', label: 'ناراحت (Sad)' },
  { id: 'longing', label: 'گریه (Pleading)' },
  { id: 'sulk', label: 'قهر (Offended)' },
  { id: 'angry', label: 'عصبانی (Angry)' },
  { id: 'off', label: 'باتری کم (Fading)' },
];

/** Puts the home-screen widget and the launcher icon into any of their looks, without waiting for days to pass. */
export function WidgetDebug() {
  const goBack = useGoBack();
  const insets = useSafeAreaInsets();
  const link = useLocalSearchParams<WidgetDebugLink>();
  const [status, setStatus] = useState('آماده برای تست ویجت و آیکون');
  // The function form asks for the current icon on the first render only. When there is none to
  // tell, the default one counts as current.
  const [icon, setIcon] = useState(() => currentAppIcon() ?? 'default');

  // The effect below depends on this text rather than on the object, so that a new object with the
  // same parameters does not apply the link again. `{"icon":"sad"}` stays equal to itself across
  // renders; another icon gives another text and a new run.
  const request = JSON.stringify(link);
  // An effect event reads `link` and `request` as of the latest render, without becoming a
  // dependency that would restart the effect.
  const showApplied = useEffectEvent((isApplied: boolean) => {
    if (!isApplied) return;
    // A link that names no icon leaves the marked choice as it is.
    if (link.icon) setIcon(link.icon);
    setStatus(`اعمال شد: ${request}`);
  });
  useEffect(() => {
    void applyWidgetDebugLink(JSON.parse(request)).then(showApplied);
  }, [request]);

  // The status waits for the preset to be applied, so the text never announces a look that is
  // still being set.
  async function applyPreset(preset: WidgetDebugPreset) {
    await applyWidgetDebugPreset(preset);
    setStatus(`ویجت روی «${preset.label}» قرار گرفت — هوم‌اسکرین رو ببین!`);
  }

  // Nothing is awaited here: the mark and the text change at once, while the launcher may follow
  // later, as the message tells the developer.
  function applyIcon({ id, label }: (typeof ICONS)[number]) {
    forceAppIcon(id);
    setIcon(id);
    setStatus(`آیکون لانچر روی «${label}» ست شد (ممکنه لانچر ۲ ثانیه طول بکشه آپدیت شه)`);
  }

  async function reset() {
    await resetWidgetDebug();
    setIcon('default');
    setStatus('به حالت واقعی برگشت ✅');
  }

  // The insets are added to the screen's own spacing: a top inset of 47 gives a `paddingTop` of
  // 63, which takes the place of the general 20 on that side. With `direction: 'rtl'`, rows begin
  // at the right, so the title stands right and the way back left.
  return (
    <ScrollView
      style={{ backgroundColor: '#0A1628' }}
      contentContainerStyle={{
        direction: 'rtl',
        gap: 12,
        padding: 20,
        paddingTop: insets.top + 16,
        paddingBottom: insets.bottom + 24,
      }}
    >
      <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }}>
        <Text look="text-lg font-bold">تست ویجت و آیکون نوک</Text>
        <Pressable accessibilityRole="button" hitSlop={10} onPress={goBack}>
          <Text look="text-sm text-[#C9A962]">بازگشت</Text>
        </Pressable>
      </View>
      <View className="rounded-2xl bg-[#12203A] p-4">
        <Text look="text-sm">{status}</Text>
      </View>
      <Text look="text-base font-semibold">حالت‌های ویجت هوم‌اسکرین</Text>
      {PRESETS.map((preset) => (
        <Button key={preset.id} label={preset.label} onPress={() => void applyPreset(preset)} />
      ))}
      <Text look="text-base font-semibold">{`آیکون لانچر (فعلی: ${icon})`}</Text>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
        {ICONS.map((choice) => (
          <Button
            key={choice.id}
            label={choice.label}
            isSelected={choice.id === icon}
            onPress={() => applyIcon(choice)}
          />
        ))}
      </View>
      <Button label="🔄 بازگشت به حالت واقعی" onPress={() => void reset()} />
    </ScrollView>
  );
}

/**
 * Takes one string only, which is why the heading with the current icon is a single template
 * string and not text mixed with an expression.
 */
const Text = ({ children, look }: { children: string; look: string }) => (
  <AppText className={`text-white ${look}`} style={{ writingDirection: 'rtl', textAlign: 'right' }}>
    {children}
  </AppText>
);

interface ButtonProps {
  label: string;
  /**
   * Only the icon buttons pass this; presets and the reset are actions and are never shown as
   * chosen.
   */
  isSelected?: boolean;
  onPress: () => void;
}

const Button = ({ label, isSelected = false, onPress }: ButtonProps) => (
  <Pressable
    accessibilityRole="button"
    aria-selected={isSelected}
    onPress={onPress}
    className={`min-h-11 justify-center rounded-xl border px-4 py-2 active:opacity-70 ${isSelected ? 'border-[#C9A962] bg-[#C9A962]/20' : 'border-white/15 bg-[#12203A]'}`}
  >
    <Text look="text-sm">{label}</Text>
  </Pressable>
);
