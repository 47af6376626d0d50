/*
 * Puts the building blocks of the path's screens one below the other: toasts, headers, buttons,
 * posters, notes and the speaking mascot. Most are drawn with fixed props. Two parts react: the
 * chips call the toast host through its ref, and the raised button moves the step counter that the
 * first header displays. Buttons with nothing to do get an empty handler.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { GrammarNokAvatar } from '@/path/ui/kit/GrammarNokAvatar';
import { NokaBubble } from '@/path/ui/kit/NokaBubble';
import { NokaTalk } from '@/path/ui/kit/NokaTalk';
import { PathGhostButton } from '@/path/ui/kit/PathGhostButton';
import { PathGlass } from '@/path/ui/kit/PathGlass';
import { PathNote } from '@/path/ui/kit/PathNote';
import { PathPoster } from '@/path/ui/kit/PathPoster';
import { PathScreenHeader } from '@/path/ui/kit/PathScreenHeader';
import { PathToastHost, type PathToastHandle } from '@/path/ui/kit/PathToastHost';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { RaisedButton } from '@/shell/kit/RaisedButton';

/**
 * The genres serve as React keys and must stay distinct. The empty one at the end exercises a
 * poster without a category, and its caption falls back to '?'.
 */
const GENRES = ['teen', 'sitcom', 'workplace', 'Daily Life', 'animation', ''];
const LONG_TITLE = 'A very long title of a mission that has no room on one line';

/** What the path's screens are made of. */
export function PathKitSection() {
  // The button adds one and takes the remainder by 6, so the values run 1, 2, 3, 4, 5, 0, 1. With
  // a total of 5, that also covers the header before the first step and at the last one. The
  // fraction stays at 0.4 throughout.
  const [step, setStep] = useState(1);
  // Toasts are shown by a call and not by state, so pressing a chip does not re-render the
  // section. The optional chaining lets a press pass without effect while the host is not mounted.
  const toasts = useRef<PathToastHandle>(null);
  // In the posters, marginTop overrides the general margin of 10 for the top edge. In a square of
  // 100 the glass therefore begins at 62, and with 10 kept free below, 28 are left for the
  // caption. Changing the poster's height means adjusting these numbers with it.
  return (
    <View className="gap-4">
      <PathToastHost ref={toasts} topOffset={0} />
      <View className="flex-row flex-wrap gap-2">
        <Chip label="Success" onPress={() => toasts.current?.show({ tone: 'success', title: 'کلمه‌ها اضافه شدند' })} />
        <Chip
          label="Error"
          onPress={() =>
            toasts.current?.show({ tone: 'error', title: "Couldn't send", body: 'Check your connection and try again' })
          }
        />
        <Chip
          label="With an action"
          onPress={() =>
            toasts.current?.show({
              tone: 'warning',
              title: 'برای ضبط، اجازهٔ میکروفون لازم است',
              action: { label: 'تنظیمات', onPress: () => undefined },
            })
          }
        />
      </View>
      <PathScreenHeader
        title={LONG_TITLE}
        onBack={() => undefined}
        steps={{ total: 5, current: step, fraction: 0.4 }}
      />
      <PathScreenHeader title="مسیر" subtitle="قدم ۳ از ۲۸" size="large" onBack={() => undefined} />
      <RaisedButton label="One step further" onPress={() => setStep((step + 1) % 6)} />
      <PathGhostButton label="باشه برای بعد" onPress={() => undefined} />
      <PathGhostButton label="Not now" disabled onPress={() => undefined} />
      <View className="flex-row flex-wrap gap-3">
        {GENRES.map((genre) => (
          <PathPoster key={genre} category={genre} artSize={40} style={{ width: 100, height: 100, borderRadius: 20 }}>
            <PathGlass onPoster style={{ borderRadius: 12, margin: 10, marginTop: 62, alignItems: 'center' }}>
              <AppText className="text-xs text-white">{genre || '?'}</AppText>
            </PathGlass>
          </PathPoster>
        ))}
      </View>
      <PathNote title="سلام!" text="امروز یک صحنهٔ کوتاه داریم." nok="happy" />
      <PathNote title="Meet Path" text="A short daily mission on a real scene." />
      <NokaTalk mood="wink" title="چقدر در روز؟" text="هر کدام را بگیری، من هستم! یکی را انتخاب کن." />
      <View className="flex-row items-center justify-around">
        <GrammarNokAvatar mood="idle" />
        <NokaBubble text="Hello!" tail="start" />
        <NokaBubble text="سلام!" tail="bottom" centered />
      </View>
    </View>
  );
}
