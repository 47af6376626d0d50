/*
 * Shows one day of a challenge, picked by the route's parameters. The day query decides between a
 * spinner, a failure and the day itself; the challenge detail is a second query that only adds to
 * the picture, so the day can be drawn before it arrives. Rows and footer button open a step
 * through the same function, which checks the connection first where one is needed. A day locked
 * by progress can be looked at but offers no next step.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChallengeDay, ChallengeDayItem } from '@/api/shapes/paths';
import { singleParam } from '@/core/routeParams';
import { showAlert } from '@/platform/alert';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { extractPathErrorCode, hasConnection } from '../../data/pathErrors';
import { useChallengeDay, useChallengeDetail } from '../../data/pathQueries';
import { useOpenDayItem } from '../../data/useOpenDayItem';
import { dayNumber, parseDayIndex } from '../../model/dayNumber';
import { isClipItem, nextOpenItem, playableItems } from '../../model/dayRules';
import { pathBack } from '../../model/pathHrefs';
import { useIsUnderWay } from '../home/DayRegion';
import { PathFailure } from '../kit/PathFailure';
import { PathScreenHeader } from '../kit/PathScreenHeader';
import { PendingSync } from '../kit/PendingSync';
import { DayHero } from './DayHero';
import { DayStepRow } from './DayStepRow';

/** One day of a challenge: its steps, how far the learner has come, and the button that leads on. */
export function PathDayScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { background, gold } = usePathTheme();
  const integer = useAppInteger();
  const params = useLocalSearchParams<{ challengeId?: string; dayIndex?: string }>();
  const challengeId = singleParam(params.challengeId) ?? '';
  // Null means that the route names no day. The hooks below still run then, since React needs the
  // same hooks in the same order on every render.
  const dayIndex = parseDayIndex(singleParam(params.dayIndex));
  const { data, error, isError, isLoading, isRefetching, refetch } = useChallengeDay(challengeId, dayIndex);
  const { data: detail } = useChallengeDetail(challengeId);
  const day = data?.day;
  const isUnderWay = useIsUnderWay();
  const openItem = useItemOpening(challengeId, day);

  // Called as a plain function and not mounted as a component: a component defined here would be a
  // new type on each render and lose its state, such as the scroll position.
  const body = () => {
    // True only for a first load with nothing to show. A later refetch keeps the day on screen and
    // turns the refresh control instead.
    if (isLoading)
      return (
        <View style={styles.centre}>
          <ActivityIndicator size="large" color={gold} />
        </View>
      );
    // The error flag is tested before the data, so a failed refetch shows the failure even when an
    // older day is still held.
    if (dayIndex === null || isError || !day) {
      // Reading again cannot help when the index is invalid or the server says that the day does
      // not exist, so the reload action is left out for these two cases.
      const isGone = dayIndex === null || extractPathErrorCode(error) === 'CHALLENGE_DAY_NOT_FOUND';
      return (
        <PathFailure error={error} isReloading={isRefetching} onReload={isGone ? undefined : () => void refetch()} />
      );
    }
    // Only a lock by progress makes the day read-only here; a day locked for another reason gets
    // neither the note nor the disabled rows from this flag.
    const isLocked = day.status === 'locked' && day.lockedBy === 'progress';
    // Null leaves out the footer and marks no row as current, which is how a locked day loses its
    // start button.
    const current = isLocked ? null : nextOpenItem(day);
    const steps = playableItems(day);
    // The footer lies over the scroll view, so the content ends with 110 points of extra space
    // when there is a footer and 32 when there is none. Rows compare items by identity, so the
    // current item must be an object from this same day: with the first of three steps done and
    // the second current, they read done, current, later. Track minutes come from the day's answer
    // first, then from the challenge.
    return (
      <>
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, { paddingBottom: bottom + (current ? 110 : 32) }]}
          refreshControl={
            <RefreshControl
              refreshing={isRefetching}
              onRefresh={() => void refetch()}
              tintColor={gold}
              colors={[gold]}
            />
          }
        >
          <DayHero
            day={day}
            challenge={detail?.challenge}
            trackMinutes={data.trackMinutes ?? detail?.challenge.trackMinutes}
          />
          <StateBanner isLocked={isLocked} isCompleted={day.status === 'completed'} steps={steps} />
          <View>
            {steps.map((item, index) => (
              <DayStepRow
                key={item.id}
                item={item}
                number={integer(index + 1)}
                state={item.completed ? 'done' : item === current ? 'current' : 'later'}
                isLast={index === steps.length - 1}
                isLocked={isLocked}
                isUnderWay={isClipItem(item) && isUnderWay(item.nodeId)}
                category={detail?.challenge.category}
                onPress={() => void openItem(item)}
              />
            ))}
          </View>
        </ScrollView>
        {current && (
          <View style={[styles.footer, { paddingBottom: bottom + 14, backgroundColor: background }]}>
            <RaisedButton
              label={t(
                !isClipItem(current)
                  ? 'path.day.startGrammar'
                  : isUnderWay(current.nodeId)
                    ? 'path.continueMission'
                    : 'path.day.startClip',
              )}
              withPlayIcon={isClipItem(current)}
              onPress={() => void openItem(current)}
            />
          </View>
        )}
      </>
    );
  };
  // The header stands outside the body, so the way back is there while loading and after a failure
  // too. Without a valid index the title gets an empty day.
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <PathScreenHeader
        title={t('path.day.dayTitle', { day: dayIndex === null ? '' : dayNumber(dayIndex) })}
        onBack={() => pathBack(router)}
      />
      {body()}
    </View>
  );
}

/** A clip needs the network to begin, not to go on. */
function useItemOpening(challengeId: string, day: ChallengeDay | undefined) {
  const { t } = useTranslation();
  const openDayItem = useOpenDayItem();
  const isUnderWay = useIsUnderWay();
  return async (item: ChallengeDayItem) => {
    // Until the day has loaded there is nothing to open, and a call does nothing.
    if (!day) return;
    // The connection is asked for last, and only for a clip that the device does not already hold;
    // a lesson or a resumed clip goes straight on, even offline.
    if (isClipItem(item) && !isUnderWay(item.nodeId) && !(await hasConnection())) {
      showAlert(t('path.needsInternet'));
      return;
    }
    // The index comes from the loaded day and not from the route, so it is a number here without
    // another null check.
    openDayItem({ challengeId, dayIndex: day.dayIndex, item });
  };
}

interface StateBannerProps {
  isLocked: boolean;
  isCompleted: boolean;
  /**
   * Handed on to the sync notice of a completed day.
   */
  steps: ChallengeDayItem[];
}

/**
 * A lock wins over completion when both are set. A day that is neither gets no banner at all, so
 * no empty tinted box is left in the column.
 */
function StateBanner({ isLocked, isCompleted, steps }: StateBannerProps) {
  const { t } = useTranslation();
  const { goldTint, textPrimary, textSecondary } = usePathTheme();
  if (!isLocked && !isCompleted) return null;
  return (
    <View style={[styles.banner, { backgroundColor: goldTint }]}>
      {isLocked ? (
        <AppText className="text-[14px] leading-6" style={{ color: textSecondary }}>
          {t('path.day.readOnly')}
        </AppText>
      ) : (
        <>
          <AppText className="text-[14px] font-semibold" style={{ color: textPrimary }}>
            {t('path.day.completedBanner')}
          </AppText>
          <AppText className="text-[12px]" style={{ color: textSecondary }}>
            {t('path.day.replayNote')}
          </AppText>
          <PendingSync items={steps} />
        </>
      )}
    </View>
  );
}

/**
 * The footer is taken out of the layout and pinned to the bottom edge; the padding set on the
 * scroll content has to make up for its height.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { paddingHorizontal: 16, paddingTop: 8, gap: 12 },
  banner: { borderRadius: 18, padding: 14, gap: 8 },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 16, paddingTop: 12 },
});
