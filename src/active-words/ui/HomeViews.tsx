/*
 * Draws the two faces of the practice before a session starts: a locked view with progress towards
 * the unlock threshold, and an intro with counts and the three kinds of task. Both get their
 * numbers from the parent, which also chooses between them and draws the start button outside the
 * intro. The locked view brings its own button, which leads to the review instead.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import { Nok } from '@/mascot/ui/Nok';
import { buildReviewHref } from '@/review/model/reviewParams';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { GoldButton } from '@/shell/kit/GoldButton';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { ActiveWordsOverview } from '../data/overview';
import { ACTIVE_UNLOCK_MASTERED, todayWordCount } from '../model/practiceRules';
import { TASK_ICONS } from './TaskHeader';

/** The practice opens once the learner has mastered enough words. */
export function LockedView({ masteredCount }: { masteredCount: number }) {
  const { t } = useTranslation();
  // The button uses `replace`, so the review takes this screen's place in the history and going
  // back does not land on the locked view again.
  const router = useRouter();
  const { textMuted } = useGrammarItemTheme();
  // The bar never falls below 0.04, so with 0 mastered words a sliver is still visible, while the
  // text beneath gives the true number. No upper limit is needed as long as the parent shows this
  // view just for counts below the threshold.
  return (
    <Animated.View entering={FadeIn.duration(220)} className="grow gap-6">
      <View className="grow items-center justify-center gap-6">
        <Nok size={150} mood="sleepy" />
        <Heading
          title={t('active_words.locked_title')}
          body={t('active_words.locked_body', { n: ACTIVE_UNLOCK_MASTERED })}
        />
        <View className="gap-2 self-stretch">
          <ProgressBar fraction={Math.max(0.04, masteredCount / ACTIVE_UNLOCK_MASTERED)} height={10} />
          <AppText className="text-center text-sm" style={{ color: textMuted }}>
            {t('active_words.locked_progress', { done: masteredCount, total: ACTIVE_UNLOCK_MASTERED })}
          </AppText>
        </View>
      </View>
      <GoldButton
        label={t('active_words.locked_cta')}
        onPress={() => router.replace(buildReviewHref({ source: 'active_words_locked' }))}
      />
    </Animated.View>
  );
}

/**
 * The order here is the order and numbering on the screen. `as const` keeps the literal names,
 * which index `TASK_ICONS` and complete the `active_words.step_` translation keys, so a new entry
 * needs both an icon and a text.
 */
const STEPS = ['recall', 'sentence', 'speak'] as const;

/** What the practice is, and how far the learner is with it. */
export function IntroView({ overview, isDone }: { overview: ActiveWordsOverview; isDone: boolean }) {
  const { t } = useTranslation();
  // `isDone` comes from the parent and is not worked out from these counts. When a session turned
  // out to have no words, the intro says there is nothing today even if the due figure below is
  // above 0.
  const { dueCount, freshCount, masteredCount, activeCount } = overview;
  return (
    <Animated.View entering={FadeIn.duration(220)} className="grow items-center justify-center gap-5">
      <Nok size={140} mood={isDone ? 'cool' : 'hello'} />
      <Heading
        title={t(isDone ? 'active_words.nothing_today_title' : 'active_words.intro_title')}
        body={t(isDone ? 'active_words.nothing_today_body' : 'active_words.intro_body')}
      />
      <View className="flex-row self-stretch">
        <Stat value={masteredCount} label={t('active_words.stat_mastered')} />
        <Divider />
        <Stat value={activeCount} label={t('active_words.stat_active')} isGold />
        <Divider />
        <Stat value={todayWordCount(dueCount, freshCount)} label={t('active_words.stat_due')} />
      </View>
      <View className="gap-3 self-stretch">
        {STEPS.map((task, index) => (
          <Step key={task} task={task} index={index} />
        ))}
      </View>
    </Animated.View>
  );
}

/**
 * Shared by the locked view and the intro, so both titles are announced as headers and keep the
 * same width limit on the body text.
 */
function Heading({ title, body }: { title: string; body: string }) {
  const { textSecondary } = useGrammarItemTheme();
  return (
    <View className="items-center gap-2">
      <AppText accessibilityRole="header" className="text-center text-2xl font-extrabold">
        {title}
      </AppText>
      <AppText className="max-w-sm text-center text-[15px] leading-7" style={{ color: textSecondary }}>
        {body}
      </AppText>
    </View>
  );
}

function Stat({ value, label, isGold = false }: { value: number; label: string; isGold?: boolean }) {
  // Figures go through the app's integer formatter rather than being printed as raw numbers, so
  // they follow its number style.
  const format = useAppInteger();
  const { gold, textMuted, textPrimary } = useGrammarItemTheme();
  return (
    <View className="flex-1 items-center gap-0.5 px-1">
      <AppText className="text-2xl font-bold" style={{ color: isGold ? gold : textPrimary }}>
        {format(value)}
      </AppText>
      <AppText className="text-center text-xs" style={{ color: textMuted }}>
        {label}
      </AppText>
    </View>
  );
}

/**
 * Calling the theme hook inside the style is allowed because `Divider` is itself a component and
 * makes the call on every render. Used as a plain function inside a condition or loop, it would
 * break the rules of hooks.
 */
const Divider = () => <View className="my-1 w-px" style={{ backgroundColor: useGrammarItemTheme().border }} />;

function Step({ task, index }: { task: (typeof STEPS)[number]; index: number }) {
  const { t } = useTranslation();
  const { borderMuted, gold, goldTint, surface, textMuted } = useGrammarItemTheme();
  // The capital letter is needed: JSX reads a lowercase tag as a built-in element, not as a
  // variable holding a component.
  const Icon = TASK_ICONS[task];
  // Each step waits 80 ms longer than the one above it: 0, 80 and 160 ms for the three. The index
  // counts from 0, so the eyebrow adds 1 and the learner sees steps 1 to 3.
  return (
    <Animated.View
      entering={FadeInUp.delay(index * 80).duration(220)}
      className="flex-row items-center gap-3 rounded-2xl border p-3"
      style={{ backgroundColor: surface, borderColor: borderMuted }}
    >
      <View className="size-10 items-center justify-center rounded-full" style={{ backgroundColor: goldTint }}>
        <Icon size={19} color={gold} />
      </View>
      <View className="flex-1">
        <AppText className="text-xs" style={{ color: textMuted }}>
          {t('active_words.step_eyebrow', { n: index + 1 })}
        </AppText>
        <AppText className="text-[15px] font-semibold">{t(`active_words.step_${task}`)}</AppText>
      </View>
    </Animated.View>
  );
}
