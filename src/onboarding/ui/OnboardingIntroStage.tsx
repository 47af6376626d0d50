/*
 * Shows the opening page of the first run: a picture with a sample line on top, a scrolling list
 * of what the app offers, and two buttons that stay at the foot. It keeps no state; each choice
 * plays a haptic and then calls the handler that it was given. One background colour is shared by
 * the page and the picture's scrim, which is how the two run into each other. The pieces enter one
 * after another through growing delays.
 */
import { Image } from 'expo-image';
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import Flame from 'lucide-react-native/icons/flame';
import Play from 'lucide-react-native/icons/play';
import Sparkles from 'lucide-react-native/icons/sparkles';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';
import Animated, { FadeIn, FadeInDown, FadeInUp } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { faCenterText, ltrCenterText } from '@/core/text/textStyles';
import { Scrim } from '@/platform/scrim';
import { CoachText } from '@/shell/coach/CoachText';
import { rtlMirrorStyle, useAppRtl } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { playHaptic } from '@/shell/kit/haptics';
import { appScreenBackground } from '@/shell/theme/navigationThemes';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

/**
 * Text and icons on the start button take this colour in the light and the dark theme alike,
 * because the button's own colour class does not depend on themeColors.
 */
const { midnightBase } = nokaPalette.shared;
/**
 * The top inset lies inside this height: a larger inset moves the row with the skip button down,
 * but does not make the picture taller.
 */
const HERO_HEIGHT = 295;

/** The line of the clip at which the demo waits, around the word to tap. */
const HINT = { before: 'You really', word: 'remembered', after: 'my birthday, Ruby!', meaning: 'یادت بود' };

/**
 * The ids are parts of translation keys, so a new entry needs a title and a subtitle under
 * onboarding.intro.highlights. An accent must be a six-digit hex colour, since two alpha digits
 * are appended to it: #c9a962 becomes #c9a96226, about 15 percent opaque.
 */
const HIGHLIGHTS = [
  { id: 'films', Icon: Clapperboard, accent: '#c9a962' },
  { id: 'challenge', Icon: Flame, accent: '#2ED573' },
  { id: 'bubble', Icon: Sparkles, accent: '#67E8F9' },
] as const;

interface OnboardingIntroStageProps {
  themeColors: PlayerChrome;
  onStartDemo: () => void;
  onSignIn: () => void;
  /**
   * Handed on to Hero, which adds the haptic itself; wrapping it here too would play it twice.
   */
  onSkip: () => void;
}

/** The first thing that a new user sees: what the app is for, and a scene to try it with. */
export function OnboardingIntroStage({ themeColors, onStartDemo, onSignIn, onSkip }: OnboardingIntroStageProps) {
  const { t } = useTranslation();
  // The foot keeps at least 20 below the buttons: an inset of 0 gives 16 + 4, one of 34 gives 38.
  const { bottom } = useSafeAreaInsets();
  // Needed for the arrow on the start button alone, whose icon has a fixed direction and has to be
  // mirrored.
  const isRtl = useAppRtl();
  // Goes to the page and to Hero. If they got different colours, a hard edge would show where the
  // picture ends.
  const background = appScreenBackground(themeColors.isDark ? 'dark' : 'light');
  // The main choice gets the 'press' haptic, the lesser ones 'tap'. The haptic comes first, before
  // the handler can take this page away.
  const start = () => {
    playHaptic('press');
    onStartDemo();
  };
  const signIn = () => {
    playHaptic('tap');
    onSignIn();
  };
  // Only the middle part scrolls, so on a short screen or with large text the buttons remain in
  // reach. On wide screens the content stops growing at 560 and stays centred.
  return (
    <View className="flex-1" style={{ backgroundColor: background }}>
      <Hero background={background} onSkip={onSkip} />
      <ScrollView
        bounces={false}
        showsVerticalScrollIndicator={false}
        contentContainerClassName="gap-2.5 self-center w-full max-w-[560px] px-5 pb-4 pt-5"
      >
        <Animated.View entering={FadeInDown.delay(80).duration(340)} className="mb-2.5 gap-1.5">
          <CoachText accessibilityRole="header" className="text-xl font-bold leading-8" color={themeColors.textPrimary}>
            {t('onboarding.intro.title')}
          </CoachText>
          <CoachText className="text-sm leading-6" color={themeColors.textMuted}>
            {t('onboarding.intro.subtitle')}
          </CoachText>
        </Animated.View>
        {HIGHLIGHTS.map(({ id, Icon, accent }, index) => {
          const title = t(`onboarding.intro.highlights.${id}.title`);
          const subtitle = t(`onboarding.intro.highlights.${id}.subtitle`);
          // The rows follow each other by 65 ms: they start at 150, 215 and 280 ms, after the
          // heading at 80.
          return (
            <Animated.View
              key={id}
              entering={FadeInDown.delay(150 + 65 * index).duration(320)}
              className="flex-row items-center gap-3"
            >
              <View
                className="size-10 items-center justify-center rounded-xl"
                style={{ backgroundColor: `${accent}26` }}
              >
                <Icon size={20} color={accent} />
              </View>
              <View className="flex-1 gap-0.5">
                <AppText className="text-sm font-bold">{title}</AppText>
                <AppText className="text-xs leading-5 text-noka-text-secondary">{subtitle}</AppText>
              </View>
            </Animated.View>
          );
        })}
      </ScrollView>
      <Animated.View
        entering={FadeInUp.delay(220).duration(340)}
        className="w-full max-w-[560px] items-center gap-3 self-center px-5 pt-2"
        style={{ paddingBottom: Math.max(bottom, 16) + 4 }}
      >
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('onboarding.intro.cta')}
          onPress={start}
          className="h-14 w-full flex-row items-center justify-center gap-2.5 rounded-2xl bg-noka-primary active:opacity-90"
        >
          <Play size={18} color={midnightBase} fill={midnightBase} />
          <CoachText className="text-base font-bold" color={midnightBase}>
            {t('onboarding.intro.cta')}
          </CoachText>
          <View style={rtlMirrorStyle(isRtl)}>
            <ArrowRight size={18} color={midnightBase} strokeWidth={2.5} />
          </View>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('onboarding.wall.haveAccount')}
          hitSlop={10}
          onPress={signIn}
          className="px-4 py-1 active:opacity-60"
        >
          <CoachText className="text-sm font-medium" color={themeColors.textMuted}>
            {t('onboarding.wall.haveAccount')}
          </CoachText>
        </Pressable>
      </Animated.View>
    </View>
  );
}

/** A picture of the scene that melts into the page, with its line and what one word of it means. */
function Hero({ background, onSkip }: { background: string; onSkip: () => void }) {
  const { t } = useTranslation();
  // The row of pills starts at least 18 from the top: an inset of 0 gives 14 + 4, one of 47 gives
  // 51.
  const { top } = useSafeAreaInsets();
  // This way out is there from the start, unlike OnboardingSkipLink, which waits for its delay.
  const skip = () => {
    playHaptic('tap');
    onSkip();
  };
  // The scrim's last stop is the page's own colour, reached at the lower edge. The sample line is
  // laid out left to right whatever the app's direction is, or its three parts would stand in the
  // wrong order in a right-to-left layout.
  return (
    <View className="overflow-hidden" style={{ height: HERO_HEIGHT }}>
      <Image
        source={require('@assets/images/onboarding-hero.webp')}
        contentFit="cover"
        contentPosition="top"
        style={{ position: 'absolute', inset: 0 }}
      />
      <Scrim colors={['rgba(10, 22, 40, 0.35)', 'rgba(10, 22, 40, 0.08)', background]} locations={[0, 0.62, 1]} />
      <Animated.View
        entering={FadeIn.duration(300)}
        className="flex-row items-center justify-between px-4"
        style={{ marginTop: Math.max(top, 14) + 4 }}
      >
        <View className={PILL}>
          <Image source={require('@assets/icons/icon.png')} style={{ width: 22, height: 22, borderRadius: 6 }} />
          <AppText className="text-xs font-bold tracking-[2px] text-white" style={ltrCenterText}>
            NOKA
          </AppText>
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('onboarding.skip')}
          hitSlop={12}
          onPress={skip}
          className={`${PILL} active:opacity-70`}
        >
          <CoachText className="text-xs font-semibold" color="#FFFFFF">
            {t('onboarding.skip')}
          </CoachText>
        </Pressable>
      </Animated.View>
      <Animated.View
        entering={FadeInDown.delay(120).duration(360)}
        className="absolute inset-x-5 bottom-4 max-w-[440px] items-center gap-2 self-center rounded-2xl border border-noka-primary/60 bg-[#0a1628]/88 px-3 py-3"
      >
        <View className="flex-row flex-wrap items-center justify-center gap-1.5" style={{ direction: 'ltr' }}>
          <AppText className="text-[13px] font-medium text-white" style={ltrCenterText}>
            {HINT.before}
          </AppText>
          <View className="rounded-lg bg-noka-primary px-2 py-0.5">
            <AppText className="text-[13px] font-bold text-[#0a1628]" style={ltrCenterText}>
              {HINT.word}
            </AppText>
          </View>
          <AppText className="text-[13px] font-medium text-white" style={ltrCenterText}>
            {HINT.after}
          </AppText>
        </View>
        <AppText className="text-xs text-[#e8dcc4]" style={faCenterText}>
          {HINT.meaning}
        </AppText>
      </Animated.View>
    </View>
  );
}

/**
 * Shared by the name plate and the skip button, so that they match in height and outline. It may
 * stand below Hero because it is read only when Hero renders, after the module has run.
 */
const PILL =
  'min-h-8 flex-row items-center gap-2 rounded-full border border-[rgba(232,220,196,0.28)] bg-[#0a1628]/70 px-3';
