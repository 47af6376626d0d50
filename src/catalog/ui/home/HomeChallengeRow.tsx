/*
 * Shows the day's step of the active learning path as one pressable row, with a flame while it is
 * open and a check mark once it is done. The data comes from usePathsHome, and pathTodayState
 * picks the day out of it. Without an active challenge, a day or a step the row draws nothing,
 * which also covers the time before the data is there.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Flame from 'lucide-react-native/icons/flame';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { pickLocalized } from '@/core/text/localizedText';
import { forcePersianBidi, isPersianScript } from '@/core/text/script';
import { usePathsHome } from '@/path/data/usePathsHome';
import { dayNumber } from '@/path/model/dayNumber';
import { pathTodayState } from '@/path/model/pathToday';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { ForwardChevronIcon } from '@/shell/header/DirectionalChevron';
import { AppText } from '@/shell/kit/AppText';
import { useColors } from '@/shell/theme/useColors';
import { usePathTheme } from '@/shell/theme/pathTheme';

/** Today's step of the learning path; nothing for who walks none. */
export function HomeChallengeRow({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { textSecondary, success } = useColors();
  const { flame } = usePathTheme();
  const { data: home } = usePathsHome();
  const { day, doneToday, stepIndex } = pathTodayState(home);
  // This must stay below the hooks, which have to run on each render. stepIndex is compared with
  // null because 0 is a real index, and a plain truth test would hide that step.
  if (!home?.activeChallenge || !day || stepIndex === null) return null;

  const { itemCount, completedItemCount } = day;
  // With 5 items the day is done at 5 completed, or earlier if doneToday says so. The check on
  // itemCount matters for a day without items, where 0 >= 0 would count as done.
  const isDone = doneToday || (itemCount > 0 && completedItemCount >= itemCount);
  const title = pickLocalized(home.activeChallenge.title, locale);
  // Stands alone when the title is empty; otherwise the title follows it after a dot.
  const step = t('homeNok.challengeTitle', { day: dayNumber(stepIndex) });
  // A title in Persian script goes through forcePersianBidi before it is joined to the step, since
  // the two may run in different directions on one line. The second line is left out for an open
  // day without items, which would otherwise read as 0 of 0.
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      className="flex-row items-center gap-3 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh px-4 py-3 active:opacity-80 dark:bg-noka-surface-containerLow"
    >
      {isDone ? <CircleCheck size={26} color={success} /> : <Flame size={26} color={flame} />}
      <View className="flex-1 gap-0.5">
        <AppText numberOfLines={1} className="text-sm font-semibold">
          {title ? `${step} · ${isPersianScript(title) ? forcePersianBidi(title) : title}` : step}
        </AppText>
        {(isDone || itemCount > 0) && (
          <AppText numberOfLines={1} className="text-xs text-noka-text-secondary">
            {isDone
              ? t('homeNok.challengeDone')
              : t('homeNok.challengeProgress', { done: completedItemCount, total: itemCount })}
          </AppText>
        )}
      </View>
      <ForwardChevronIcon size={18} color={textSecondary} />
    </Pressable>
  );
}
