/*
 * Shows one pressable card that leads to the practice of active words and tells how near it is.
 * The numbers come from a query on the user's database, which is read again when the screen gets
 * the focus and when the parent's count of mastered cards changes. From them the card takes one of
 * three looks: a lock with a progress bar, a badge with the number of words ready, or a plain
 * chevron. statusOf chooses the line of text by the same threshold and the same ready count, so
 * the two have to change together.
 */
import { useQuery } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import Lock from 'lucide-react-native/icons/lock';
import { useCallback, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { activeWordsOverviewQuery, type ActiveWordsOverview } from '@/active-words/data/overview';
import { ACTIVE_UNLOCK_MASTERED, sessionWordCount } from '@/active-words/model/practiceRules';
import { useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { ForwardChevronIcon } from '@/shell/header/DirectionalChevron';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { useColors } from '@/shell/theme/useColors';
import { firstCards } from '../data/leitnerReads';
import { LearnSectionIcon } from './LearnSectionIcon';

interface ActiveWordsEntryCardProps {
  /** Cards that the learner knows by now: when their number changes, so may what can be practised. */
  masteredCount: number;
  onPress: () => void;
}

/** The way to practising words out loud, and how far the learner is from it. Nothing until that is known. */
export function ActiveWordsEntryCard({ masteredCount: knownCount, onPress }: ActiveWordsEntryCardProps) {
  const { t } = useTranslation();
  const { textSecondary } = useColors();
  const integer = useAppInteger();
  // Until the first fetch of cards is done no room is kept, so a new device shows nothing here
  // instead of a gap.
  const areCardsHere = useArrival(firstCards) === 'done';
  const { data: overview, isPending, refetch } = useQuery(activeWordsOverviewQuery(useUserDatabase()));
  // The effect runs again whenever its callback changes, so useCallback keeps that the same
  // between renders.
  useFocusEffect(
    useCallback(() => {
      void refetch();
    }, [refetch]),
  );
  // The prop is only a signal: what is drawn comes from the overview that is read again here.
  useEffect(() => {
    void refetch();
  }, [knownCount, refetch]);
  // For the moment that it takes to read it, its room is kept: what follows would be pushed away.
  if (!overview) return isPending && areCardsHere ? <View className="h-[86px]" /> : null;

  const { masteredCount } = overview;
  const isLocked = masteredCount < ACTIVE_UNLOCK_MASTERED;
  const ready = sessionWordCount(overview.dueCount, overview.freshCount);
  // With 0 mastered the bar still fills 4 percent. It is drawn only while locked, where the
  // fraction stays below 1.
  const progress = Math.max(0.04, masteredCount / ACTIVE_UNLOCK_MASTERED);
  const { key, n } = statusOf(overview, ready);
  // i18next picks the plural form by count; n carries the same number under a second name.
  const status = t(`active_words.${key}`, { count: n, n });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('active_words.title')}
      accessibilityHint={status}
      onPress={onPress}
      className="active:opacity-80"
    >
      <Card compact>
        <View className="flex-row items-center gap-3">
          <LearnSectionIcon kind="speak" size={58} />
          <View className="flex-1 gap-1">
            <AppText numberOfLines={1} className="text-base font-bold">
              {t('active_words.title')}
            </AppText>
            <AppText numberOfLines={2} className="text-sm text-noka-text-secondary">
              {status}
            </AppText>
            {isLocked && (
              <View className="mt-1">
                <ProgressBar fraction={progress} height={6} />
              </View>
            )}
          </View>
          {isLocked && (
            <View className="items-center gap-1">
              <Lock size={18} color={textSecondary} />
              <AppText className="text-xs text-noka-text-secondary" style={{ writingDirection: 'ltr' }}>
                {`${integer(masteredCount)}/${integer(ACTIVE_UNLOCK_MASTERED)}`}
              </AppText>
            </View>
          )}
          {!isLocked && ready > 0 && (
            <View className="min-w-8 items-center rounded-full bg-noka-primary px-2 py-1">
              <AppText className="text-sm font-bold text-[#0a1628]">{integer(ready)}</AppText>
            </View>
          )}
          {!isLocked && ready === 0 && <ForwardChevronIcon size={18} color={textSecondary} />}
        </View>
      </Card>
    </Pressable>
  );
}

/**
 * The first match wins, so words that are ready go unmentioned while the practice is locked. Past
 * the threshold, 0 ready and 5 active give entry_active with 5, and 0 of both give entry_subtitle.
 */
function statusOf({ masteredCount, activeCount }: ActiveWordsOverview, ready: number) {
  if (masteredCount < ACTIVE_UNLOCK_MASTERED) return { key: 'entry_locked', n: ACTIVE_UNLOCK_MASTERED } as const;
  if (ready > 0) return { key: 'entry_ready', n: ready } as const;
  return activeCount > 0
    ? ({ key: 'entry_active', n: activeCount } as const)
    : ({ key: 'entry_subtitle', n: 0 } as const);
}
