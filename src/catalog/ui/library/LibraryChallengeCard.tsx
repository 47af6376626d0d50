/*
 * Shows the learner's active challenge with its progress and today's step, or an invitation when
 * there is none. The choice rests on home.activeChallenge alone. For an active challenge,
 * pathTodayState tells whether today is done, and useStatusLine turns that, the percentage and
 * today's day into one sentence that is both displayed and read out. Both variants report a press
 * through the same onOpen.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Flag from 'lucide-react-native/icons/flag';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import type { ChallengeSummary, PathsHome } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { dayNumber } from '@/path/model/dayNumber';
import { pathTodayState } from '@/path/model/pathToday';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { ForwardChevronIcon } from '@/shell/header/DirectionalChevron';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { Picture } from '@/shell/kit/Picture';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { useColors } from '@/shell/theme/useColors';

interface LibraryChallengeCardProps {
  home: PathsHome;
  onOpen: () => void;
}

/** The challenge that the learner is in, or the way to one. */
export const LibraryChallengeCard = ({ home, onOpen }: LibraryChallengeCardProps) =>
  home.activeChallenge ? (
    <ActiveChallenge home={home} challenge={home.activeChallenge} onOpen={onOpen} />
  ) : (
    <NoChallenge onOpen={onOpen} />
  );

/**
 * Here only the button is pressable, unlike the active variant, where the whole card is.
 */
function NoChallenge({ onOpen }: { onOpen: () => void }) {
  const { t } = useTranslation();
  const { onPrimary } = useColors();
  return (
    <Card>
      <View className="flex-row items-center gap-3">
        <FlagTile />
        <View className="flex-1 gap-0.5">
          <AppText className="text-base font-bold">{t('library.challengeEmptyTitle')}</AppText>
          <AppText className="text-[13px] leading-5 text-noka-text-secondary">
            {t('library.challengeEmptyBody')}
          </AppText>
        </View>
      </View>
      <Pressable
        accessibilityRole="button"
        onPress={onOpen}
        className="mt-1 h-12 flex-row items-center justify-center gap-1.5 rounded-2xl bg-noka-primary active:opacity-85"
      >
        <AppText className="text-base font-semibold text-noka-text-onPrimary">{t('library.challengeEmptyCta')}</AppText>
        <ForwardChevronIcon size={18} color={onPrimary} />
      </Pressable>
    </Card>
  );
}

/**
 * The challenge comes as a prop of its own because the caller has already ruled out null, which
 * home.activeChallenge would still allow here. The pill at the end is plain decoration inside the
 * pressable card; its text offers to open the challenge when today is done or has no day, and
 * otherwise invites the learner to go on.
 */
function ActiveChallenge({ home, challenge, onOpen }: LibraryChallengeCardProps & { challenge: ChallengeSummary }) {
  const { t } = useTranslation();
  const { locale } = useContentLocale();
  const { success, goldText } = useColors();
  const title = pickLocalized(challenge.title, locale);
  // Rounded first and then held within 0 to 100, so that the text and the bar share one whole
  // number: 45.6 gives 46 and a fraction of 0.46, 104 gives 100, and -3 gives 0.
  const percent = Math.min(100, Math.max(0, Math.round(challenge.progressPercent)));
  const { doneToday: isDone } = pathTodayState(home);
  const status = useStatusLine(home, { isDone, percent });
  // The label given to the card joins heading, title and status, so a screen reader gets them as
  // one phrase. A cover address that is missing or only spaces gives way to the flag tile, which
  // has the same size and keeps the text in place.
  return (
    <Card onPress={onOpen} accessibilityLabel={`${t('library.challengeLabel')}: ${title}. ${status}`}>
      <View className="flex-row items-center gap-3">
        {challenge.coverImageUrl?.trim() ? (
          <Picture source={challenge.coverImageUrl} className="size-14 rounded-xl" />
        ) : (
          <FlagTile />
        )}
        <View className="flex-1 gap-0.5">
          <AppText className="text-xs font-semibold text-noka-text-secondary">{t('library.challengeLabel')}</AppText>
          <AppText numberOfLines={1} className="text-base font-bold">
            {title}
          </AppText>
          <View className="flex-row items-center gap-1">
            {isDone && <CircleCheck size={14} color={success} />}
            <AppText className="shrink text-xs text-noka-text-secondary">{status}</AppText>
          </View>
        </View>
        <View className="flex-row items-center gap-0.5 rounded-full border border-noka-primary/60 py-1.5 pe-2 ps-3">
          <AppText className="text-xs font-semibold text-noka-text-gold">
            {t(isDone || !home.todayDay ? 'library.challengeOpen' : 'library.challengeCta')}
          </AppText>
          <ForwardChevronIcon size={14} color={goldText} />
        </View>
      </View>
      <ProgressBar fraction={percent / 100} height={5} leastWidth={6} />
    </Card>
  );
}

function useStatusLine({ todayDay }: PathsHome, { isDone, percent }: { isDone: boolean; percent: number }): string {
  const { t } = useTranslation();
  // This test has to come first, since the lines below read fields of todayDay. It also wins over
  // isDone: without a day the text is the overall percentage, even when today counts as done.
  if (!todayDay) return t('library.challengeProgress', { percent });
  if (isDone) return t('library.challengeDoneToday');
  // The index is turned into the number shown to the learner by dayNumber; do not print dayIndex
  // directly.
  const day = dayNumber(todayDay.dayIndex);
  // An estimate of 0 means there is no time worth naming, so the sentence without minutes is used.
  // With 12 the text gets both the day and 12 minutes.
  return todayDay.estMinutes > 0
    ? t('library.challengeStep', { day, minutes: todayDay.estMinutes })
    : t('library.challengeStepNoTime', { day });
}

/**
 * Shared by the invitation and by an active challenge without a cover.
 */
function FlagTile(): ReactNode {
  const { primary } = useColors();
  return (
    <View className="size-14 items-center justify-center rounded-xl bg-noka-primary/12">
      <Flag size={24} color={primary} />
    </View>
  );
}
