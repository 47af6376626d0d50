/*
 * Builds the path tab from one summary of the learner, the home data, and leaves most of the
 * drawing to a component for each region. pathTodayState reads from it whether the challenge goes
 * by days; if not, the roadmap is fetched as well and missionTrail sums it up. The outcome picks a
 * day, a finished card or a node region for the middle, or an invitation when there is no
 * challenge. Beside the rendering, two hooks act on focus: one may open the onboarding, the other
 * reports the visit.
 */
import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef, useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PathsHome } from '@/api/shapes/paths';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useInFront } from '@/shell/routing/useInFront';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { pathAnalytics } from '../../data/pathAnalytics';
import { claimOnboardingAutoOpen, useNeedsPathOnboarding, usePathPrefsStore } from '../../data/pathPrefsStore';
import { useRoadmap } from '../../data/pathQueries';
import { useStepsClosedToday } from '../../data/stepsTodayStore';
import { usePathsHome } from '../../data/usePathsHome';
import { PATH_CATALOG_HREF, pathRoadmapHref, PATH_ONBOARDING_HREF } from '../../model/pathHrefs';
import { missionTrail, pathTodayState } from '../../model/pathToday';
import { PathNote } from '../kit/PathNote';
import { PathPressable } from '../kit/PathPressable';
import { PendingSync } from '../kit/PendingSync';
import { CatalogLink } from './CatalogLink';
import { DayRegion } from './DayRegion';
import { NodeRegion } from './NodeRegion';
import { PathHero } from './PathHero';
import { PathInvitation } from './PathInvitation';
import { CurrentChallengeRow, TrendPanel, WeekPanel } from './ProgressPanels';

/**
 * One minute: a roadmap fetched less than that ago is taken from the cache without asking again.
 */
const ROADMAP_FRESH_MS = 60_000;

/** The path tab: the learner's streak, what today holds, and how far they have come. */
export function PathHomeScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  // Asked here, so that Nok, who greets whoever comes back, has the summary of the same moment.
  const isInFront = useInFront();
  // The hooks stand above the loading return, since React needs the same hooks in the same order
  // at each render. That is why today, challenge and trail are worked out while home may still be
  // undefined.
  const { data: home, isLoading } = usePathsHome();
  const today = pathTodayState(home);
  const challenge = home?.activeChallenge ?? null;
  const stepsToday = useStepsClosedToday(challenge?.id ?? null);
  const { data: roadmap } = useRoadmap(challenge?.id ?? '', {
    enabled: !today.isDayModel,
    staleTime: ROADMAP_FRESH_MS,
  });
  const trail = missionTrail(roadmap);
  useFirstSteps();
  useTabViews(home);

  if (isLoading) return <Loading />;
  // Days are counted in the summary, missions in the trail. A day challenge with 3 of 30 nodes
  // done gives done 3 and total 30; total is also passed as count, by which i18next picks the
  // plural form.
  const progress = today.isDayModel
    ? { done: challenge?.completedNodeCount ?? 0, total: challenge?.nodeCount ?? 0 }
    : { done: trail.completed, total: trail.total };
  // The order of the cases matters: a day to show wins over finished, and NodeRegion gets what
  // neither claims. The key on DayRegion makes React build it anew when the challenge changes, so
  // no state of the last one stays behind. If loading ended without data, home is undefined and
  // the invitation learns it through isHomeLoaded.
  return (
    <Page>
      <PathHero home={home} today={today} stepsToday={stepsToday} active={isInFront} />
      <IntroCard />
      {home && challenge ? (
        <>
          {today.day ? (
            <DayRegion
              key={challenge.id}
              challenge={challenge}
              day={today.day}
              doneToday={today.doneToday}
              stepsToday={stepsToday}
            />
          ) : today.finished ? (
            <FinishedCard />
          ) : (
            <NodeRegion home={home} challenge={challenge} trail={trail} />
          )}
          <WeekPanel streak={home.streak} />
          {trail.scores.length > 1 && <TrendPanel scores={trail.scores} gain={trail.gain} />}
          <CurrentChallengeRow
            challenge={challenge}
            progress={t(today.isDayModel ? 'path.day.daysProgress' : 'path.missionsProgress', {
              count: progress.total,
              done: progress.done,
              total: progress.total,
            })}
            onPress={() => router.push(pathRoadmapHref(challenge.id))}
          />
          <CatalogLink />
        </>
      ) : (
        <PathInvitation isHomeLoaded={home !== undefined} />
      )}
    </Page>
  );
}

function Page({ children }: { children: ReactNode }) {
  // The insets are added to fixed room: a bottom inset of 34 gives a padding of 154.
  const { top, bottom } = useSafeAreaInsets();
  const { background } = usePathTheme();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={{ backgroundColor: background }}
      // Room for the floating tab bar.
      contentContainerStyle={[styles.page, { paddingTop: top + 16, paddingBottom: bottom + 120 }]}
    >
      {children}
    </ScrollView>
  );
}

function Loading() {
  const { background, gold } = usePathTheme();
  return (
    <View style={[styles.loading, { backgroundColor: background }]}>
      <ActivityIndicator size="large" color={gold} />
    </View>
  );
}

/** Tells a new learner what the path is, until they have read it. */
function IntroCard() {
  const { t } = useTranslation();
  const router = useRouter();
  const { glassFill, goldTintBorder, textSecondary } = usePathTheme();
  // Dismissing sets the flag here; the upper button opens the onboarding and leaves the flag as it
  // is.
  const { hasHydrated, hasSeenPathIntro, setHasSeenPathIntro } = usePathPrefsStore();
  // Before the stored preferences are read, hasSeenPathIntro may not be the learner's answer yet,
  // and the card could flash up for someone who has dismissed it.
  if (!hasHydrated || hasSeenPathIntro) return null;
  return (
    <View style={[styles.card, { borderColor: goldTintBorder, backgroundColor: glassFill }]}>
      <PathNote title={t('path.introTitle')} text={t('path.introBody')} style={styles.plainNote} />
      <RaisedButton
        label={t('path.introHowItWorks')}
        withPlayIcon={false}
        onPress={() => router.push(PATH_ONBOARDING_HREF)}
      />
      <PathPressable
        accessibilityRole="button"
        hitSlop={8}
        onPress={() => setHasSeenPathIntro(true)}
        style={styles.dismiss}
      >
        <AppText className="text-center text-[13px] font-semibold" style={{ color: textSecondary }}>
          {t('path.introDismiss')}
        </AppText>
      </PathPressable>
    </View>
  );
}

function FinishedCard() {
  const { t } = useTranslation();
  const router = useRouter();
  const { glassFill, rose, textPrimary, textSecondary } = usePathTheme();
  // The appended 59 is the alpha of an eight-digit hex colour, 89 of 255 or about 35 percent, so
  // rose has to be a six-digit hex value.
  return (
    <View style={[styles.card, { borderColor: `${rose}59`, backgroundColor: glassFill }]}>
      <View style={styles.finished}>
        <AppText accessibilityRole="header" className="text-[18px] font-extrabold" style={{ color: textPrimary }}>
          {t('path.day.finishedTitle')}
        </AppText>
        <AppText className="text-[14px] leading-6" style={{ color: textSecondary }}>
          {t('path.day.finishedBody')}
        </AppText>
        <PendingSync />
      </View>
      <RaisedButton
        label={t('path.day.pickNext')}
        withPlayIcon={false}
        onPress={() => router.push(PATH_CATALOG_HREF)}
      />
    </View>
  );
}

/** Leads a learner without a level through the path's first steps, once in a run of the app. */
function useFirstSteps(): void {
  const router = useRouter();
  const needsOnboarding = useNeedsPathOnboarding();
  // A new callback makes useFocusEffect run again, so useCallback keeps it from running at each
  // render of a focused tab. A change of needsOnboarding during a visit does run it.
  useFocusEffect(
    useCallback(() => {
      // The claim is asked for last, so that it is not spent on a learner who needs no onboarding.
      if (needsOnboarding && claimOnboardingAutoOpen()) router.push(PATH_ONBOARDING_HREF);
    }, [needsOnboarding, router]),
  );
}

/** Counts each visit of the tab once, as soon as its data is there. */
function useTabViews(home: PathsHome | undefined): void {
  // Focus is state, because the effect below has to run when it changes; the mark is a ref,
  // because setting it must not cause a render.
  const [isFocused, setFocused] = useState(false);
  const isReported = useRef(false);
  useFocusEffect(
    useCallback(() => {
      setFocused(true);
      return () => {
        setFocused(false);
        // Leaving the tab ends the visit, so the next one can be counted.
        isReported.current = false;
      };
    }, []),
  );
  useEffect(() => {
    // If focus comes before the data, the effect waits and reports when home arrives. A refetch in
    // the same visit may bring a new home and run the effect again, but the mark stops a second
    // report.
    if (!isFocused || !home || isReported.current) return;
    isReported.current = true;
    pathAnalytics.pathTabViewed({ hasDoneToday: home.missionDoneToday === true, streak: home.streak.currentCount });
  }, [isFocused, home]);
}

const styles = StyleSheet.create({
  page: { gap: 20, paddingHorizontal: 16 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  card: { gap: 12, padding: 16, borderWidth: 1, borderRadius: 24 },
  plainNote: { paddingHorizontal: 0, paddingVertical: 0, borderWidth: 0, backgroundColor: 'transparent' },
  dismiss: { minHeight: 32, justifyContent: 'center' },
  finished: { gap: 4 },
});
