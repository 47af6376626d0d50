/*
 * Shows one card in two moods, chosen by whether dueCount is above zero. That single test picks
 * the mascot's face, both texts and the button, so they cannot disagree: a review is offered when
 * cards wait, and browsing when none do.
 */
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { ReviewStyleButtons } from '@/leitner/ui/ReviewStyleButtons';
import { NokaMascot } from '@/mascot/ui/NokaMascot';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { MainButton } from '@/shell/kit/MainButton';
import { useInFront } from '@/shell/routing/useInFront';

interface HomeNokLeitnerCardProps {
  dueCount: number;
  onReview: () => void;
  onBrowse: () => void;
}

/**
 * An estimate that serves only the minutes named in the subtitle.
 */
const SECONDS_A_CARD = 7;

/** Nok says how many flashcards wait; with none waiting, he invites to a film. */
export function HomeNokLeitnerCard({ dueCount, onReview, onBrowse }: HomeNokLeitnerCardProps) {
  const { t } = useTranslation();
  // Pauses the mascot while this screen is not in front.
  const isActive = useInFront();
  const isDue = dueCount > 0;
  // Rounded to whole minutes and never below 1: 30 cards give 210 seconds, or 3.5, shown as 4; 4
  // cards give 28 seconds, which would round to 0 and is shown as 1. With no cards the result is
  // also 1, but that text is not drawn.
  const minutes = Math.max(1, Math.round((dueCount * SECONDS_A_CARD) / 60));
  return (
    <Card>
      <View className="flex-row items-center gap-3">
        <View aria-hidden importantForAccessibility="no-hide-descendants">
          <NokaMascot emotion={isDue ? 'happy' : 'idle'} size={76} variant="head" paused={!isActive} />
        </View>
        <View className="flex-1 gap-0.5">
          <AppText className="text-xs font-semibold text-noka-text-gold">{t('homeNok.label')}</AppText>
          <AppText className="text-base font-bold">
            {isDue ? t('homeNok.dueTitle', { count: dueCount, value: dueCount }) : t('homeNok.idleTitle')}
          </AppText>
          <AppText className="text-[13px] leading-5 text-noka-text-secondary">
            {isDue ? t('homeNok.dueSub', { value: minutes }) : t('homeNok.idleSub')}
          </AppText>
        </View>
      </View>
      {isDue ? (
        <ReviewStyleButtons onStart={onReview} />
      ) : (
        <MainButton kind="secondary" label={t('homeNok.idleCta')} onPress={onBrowse} />
      )}
    </Card>
  );
}
