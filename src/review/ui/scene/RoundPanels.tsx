/*
 * Draws the two panels that frame a review round: one before the first round with its size,
 * estimated time and film titles, and one after a round with the grades given. Both only present
 * what they receive and report presses through callbacks; which panel stands on screen, and when,
 * is the parent's decision. They share the foot spacing, and the summary picks its grade colours
 * by theme.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { enContentText, ltrCenterText } from '@/core/text/textStyles';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { PillButton } from '@/shell/kit/MainButton';
import { useIsDark } from '@/shell/theme/useIsDark';
import { countKnown, type ReviewRoundItem } from '../../model/sceneRound';

/**
 * An estimate for the start panel only; it limits nothing and times nothing.
 */
const ROUND_START_SECONDS_PER_CARD = 25;

/** In the dark theme and in the light one. */
const ROUND_GRADE_COLORS = {
  again: ['#ff7a85', '#be123c'],
  hard: ['#FFA502', '#b45309'],
  good: ['#2ED573', '#047857'],
  easy: ['#8ccdff', '#0369a1'],
} as const;

/**
 * A hook despite its short form, so it must be called on every render of a panel. It gives the
 * bottom inset, but at least 16: an inset of 34 stays 34, and 0 becomes 16.
 */
const useFootRoom = () => Math.max(useSafeAreaInsets().bottom, 16);

interface ReviewRoundStartProps {
  /**
   * Feeds the large number, the plural form of the label and the estimate of minutes.
   */
  count: number;
  /**
   * Chooses between two labels; it does not affect the titles or the readiness line.
   */
  withScenes: boolean;
  /** Of the films that the scenes come from. */
  titles: readonly string[];
  /** Null when the first card has no scene. */
  firstSceneReady: boolean | null;
  /**
   * Available even while the first scene is still being prepared, so a slow clip cannot hold up
   * the round.
   */
  onStart: () => void;
}

/** Before the first round: how much there is to do, and where it comes from. */
export function ReviewRoundStart({ count, withScenes, titles, firstSceneReady, onStart }: ReviewRoundStartProps) {
  // Titles serve as React keys in the list below, so the caller must pass each one only once.
  const { t } = useTranslation();
  const integer = useAppInteger();
  // Rounds to whole minutes but never shows zero: 10 cards make 250 seconds and give 4, while a
  // single card makes 25 seconds, rounds to 0 and is raised to 1.
  const minutes = Math.max(1, Math.round((count * ROUND_START_SECONDS_PER_CARD) / 60));
  return (
    <View className="flex-1 px-5" style={{ paddingBottom: useFootRoom() }}>
      <View className="flex-1 items-center justify-center gap-2">
        <AppText className="text-[96px] font-bold leading-[120px] text-noka-primary">{integer(count)}</AppText>
        <AppText className="text-center text-lg font-semibold">
          {t(withScenes ? 'review.round.wordsLabel' : 'review.round.wordsLabelPlain', { count })}
        </AppText>
        <AppText className="text-sm text-noka-text-secondary">{t('review.round.minutes', { value: minutes })}</AppText>
        {titles.length > 0 && (
          <View className="mt-4 flex-row flex-wrap justify-center gap-2">
            {titles.map((title) => (
              <View
                key={title}
                className="max-w-full rounded-full border border-noka-surface-outlineVariant/70 px-3 py-1"
              >
                <AppText numberOfLines={1} className="text-xs text-noka-text-secondary" style={ltrCenterText}>
                  {title}
                </AppText>
              </View>
            ))}
          </View>
        )}
      </View>
      <View className="gap-3">
        {firstSceneReady !== null && (
          <AppText accessibilityLiveRegion="polite" className="text-center text-sm text-noka-text-secondary">
            {t(firstSceneReady ? 'review.round.ready' : 'review.round.preparing')}
          </AppText>
        )}
        <PillButton label={t('review.round.start')} onPress={onStart} />
      </View>
    </View>
  );
}

interface ReviewRoundSummaryProps {
  roundIndex: number;
  /**
   * One entry for each row of the list; their number is also the total beside the known count.
   */
  items: readonly ReviewRoundItem[];
  /**
   * At 0 both the waiting text and the button for the next round disappear, and finishing is the
   * only way on.
   */
  remaining: number;
  /**
   * Only a number for the button's label. The panel does not work it out from remaining, so the
   * caller has to keep the two in step.
   */
  nextCount: number;
  onNext: () => void;
  onFinish: () => void;
}

/** After a round: how it went, and how many are waiting. */
export function ReviewRoundSummary({ roundIndex, items, remaining, nextCount, ...actions }: ReviewRoundSummaryProps) {
  // The row keys join id and index, which keeps them distinct even if the same word id occurs
  // twice in a round.
  const { t } = useTranslation();
  // Formats the large known count; the other numbers are handed to the translation as values.
  const integer = useAppInteger();
  // An index into the pairs of ROUND_GRADE_COLORS, where the dark colour comes first. For 'good',
  // 0 picks #2ED573 and 1 picks #047857.
  const theme = useIsDark() ? 0 : 1;
  return (
    <View className="flex-1 px-5" style={{ paddingBottom: useFootRoom() }}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerClassName="grow justify-center gap-3 pb-4">
        <View className="items-center">
          <AppText accessibilityRole="header" className="text-base font-semibold text-noka-text-secondary">
            {t('review.round.doneTitle', { value: roundIndex })}
          </AppText>
          <View className="flex-row items-baseline gap-2">
            <AppText className="text-[88px] font-bold leading-[104px] text-noka-primary">
              {integer(countKnown(items))}
            </AppText>
            <AppText className="text-xl font-semibold text-noka-text-secondary">
              {t('review.round.knownOf', { total: items.length })}
            </AppText>
          </View>
          <AppText className="text-lg font-semibold">{t('review.round.knownTail')}</AppText>
        </View>
        <View className="rounded-3xl border border-noka-surface-outlineVariant/50 px-4">
          {items.map(({ id, word, grade }, index) => (
            <View
              key={`${id}-${index}`}
              className={`min-h-11 flex-row items-center justify-between gap-3 py-1.5 ${index > 0 ? 'border-t border-noka-surface-outlineVariant/40' : ''}`}
            >
              <AppText className="text-sm font-bold" style={{ color: ROUND_GRADE_COLORS[grade][theme] }}>
                {t(`review.grades_said_short.${grade}`)}
              </AppText>
              <AppText numberOfLines={1} className="shrink text-base font-medium" style={enContentText}>
                {word}
              </AppText>
            </View>
          ))}
        </View>
        {remaining > 0 && (
          <AppText className="text-center text-sm text-noka-text-secondary">
            {t('review.round.waiting', { count: remaining, value: remaining })}
          </AppText>
        )}
      </ScrollView>
      <View className="gap-3">
        {remaining > 0 && <PillButton label={t('review.round.next', { value: nextCount })} onPress={actions.onNext} />}
        <PillButton kind="secondary" label={t('review.round.finish')} onPress={actions.onFinish} />
      </View>
    </View>
  );
}
