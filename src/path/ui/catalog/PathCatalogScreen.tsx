/*
 * Lists the paths of a chosen level and takes the learner from a card into a challenge. A press
 * goes through open, which either enrols at once or puts the path into sheetPath so that the sheet
 * can ask for a plan; both ways end in enroll from useEnrolment. That hook holds the pending
 * request, which the cards and the sheet read to show progress, and it navigates or shows a toast
 * when the request settles. The sheet closes just before a challenge opens, and stays open after a
 * failure that opens none.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { useRouter } from 'expo-router';
import Route from 'lucide-react-native/icons/route';
import { useRef, useState, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChallengeTrack, PathCatalogEntry } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { Notice } from '@/shell/kit/Notice';
import { useAppStore } from '@/shell/preferences/appStore';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { pathAnalytics } from '../../data/pathAnalytics';
import { extractPathErrorCode, mapPathErrorToKey } from '../../data/pathErrors';
import { useNeedsPathOnboarding } from '../../data/pathPrefsStore';
import { useEnrollPath, usePathCatalog } from '../../data/pathQueries';
import { isTrackFinished } from '../../model/finished';
import { pathBack, pathOnboardingHref, pathRoadmapHref } from '../../model/pathHrefs';
import { PATH_LEVELS, type PathLevel } from '../../model/pathLevel';
import { PathScreenHeader } from '../kit/PathScreenHeader';
import { PathToastHost, type PathToastHandle } from '../kit/PathToastHost';
import { PathTrackSheet } from '../PathTrackSheet';
import { PathCatalogCard } from './PathCatalogCard';
import { PathSegmented } from './PathSegmented';

/** All paths, to begin one or go on with it. */
export function PathCatalogScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const language = useAppStore((state) => state.language);
  const { background, gold } = usePathTheme();
  // The empty string stands for all levels and is also the value of the first filter option.
  const [level, setLevel] = useState<PathLevel | ''>('');
  const catalog = usePathCatalog(level);
  const toasts = useRef<PathToastHandle>(null);
  // The path whose plans the sheet shows. Null closes the sheet, so there is no separate flag to
  // keep in step.
  const [sheetPath, setSheetPath] = useState<PathCatalogEntry | null>(null);
  const { pending, enroll } = useEnrolment({
    toasts,
    refetch: () => void catalog.refetch(),
    onEnrolled: () => setSheetPath(null),
  });

  // Exactly one begun plan leaves nothing to ask, so the path is entered with it directly. With
  // none, or with two or more, the sheet opens: plans of 10 and 20 minutes both begun give others
  // a length of 1, and the learner has to choose.
  const open = (path: PathCatalogEntry) => {
    const [begun, ...others] = path.tracks.filter(isBegun);
    if (begun && others.length === 0) void enroll(path, begun);
    else setSheetPath(path);
  };
  // The sheet marks a current plan only when a single one is begun; with several, none could be
  // called the current one.
  const begunTracks = sheetPath?.tracks.filter(isBegun) ?? [];
  // A pending request disables all cards, but the card shows its spinner only while the sheet is
  // closed. With the sheet open for that path, busyMinutes puts the progress on the chosen plan
  // instead.
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      {/* The sheet stays within the screen, so that messages stand above it. */}
      <BottomSheetModalProvider>
        <PathScreenHeader title={t('path.catalogTitle')} size="large" onBack={() => pathBack(router)} />
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + 32 }]}
          refreshControl={
            <RefreshControl
              refreshing={catalog.isRefetching}
              onRefresh={() => void catalog.refetch()}
              tintColor={gold}
              colors={[gold]}
            />
          }
        >
          <PathSegmented
            options={[
              { value: '', label: t('path.catalog.levelAll') },
              ...PATH_LEVELS.map((code) => ({ value: code, label: code })),
            ]}
            value={level}
            onChange={setLevel}
          />
          {catalog.isLoading ? (
            <Notice kind="loading" />
          ) : catalog.isError ? (
            <Notice
              kind="failed"
              title={t(`path.errors.${mapPathErrorToKey(catalog.error)}`)}
              isRetrying={catalog.isFetching}
              onRetry={() => void catalog.refetch()}
            />
          ) : !catalog.data?.length ? (
            <Notice kind="empty" icon={Route} title={t('path.catalog.empty')} />
          ) : (
            catalog.data.map((path) => (
              <PathCatalogCard
                key={path.pathKey}
                card={path}
                busy={pending?.pathKey === path.pathKey && !sheetPath}
                disabled={pending !== null}
                onOpen={open}
                onChangeTrack={setSheetPath}
              />
            ))
          )}
        </ScrollView>
        <PathTrackSheet
          visible={sheetPath !== null}
          title={pickLocalized(sheetPath?.title, language)}
          tracks={sheetPath?.tracks ?? []}
          currentMinutes={begunTracks.length === 1 ? begunTracks[0]?.trackMinutes : null}
          busyMinutes={pending && pending.pathKey === sheetPath?.pathKey ? pending.minutes : null}
          onSelect={(track) => sheetPath && void enroll(sheetPath, track)}
          onClose={() => setSheetPath(null)}
        />
      </BottomSheetModalProvider>
      <PathToastHost ref={toasts} />
    </View>
  );
}

/** The learner has a challenge of this plan. */
const isBegun = (track: ChallengeTrack) => track.enrolled && Boolean(track.challengeId);

interface EnrolmentOptions {
  toasts: RefObject<PathToastHandle | null>;
  /**
   * Called when the server's answer shows that the listed tracks are out of date.
   */
  refetch: () => void;
  /** Before the challenge opens. */
  onEnrolled: () => void;
}

/** Enters a path with one of its plans and opens its challenge, one at a time. */
function useEnrolment({ toasts, refetch, onEnrolled }: EnrolmentOptions) {
  const { t } = useTranslation();
  const router = useRouter();
  // Asked after the request, since the learner may have gone elsewhere while it ran.
  const isStillHere = useIsStillHere();
  const needsOnboarding = useNeedsPathOnboarding();
  const { mutateAsync: enrollPath } = useEnrollPath();
  // The path and plan being entered, or null. The minutes tell the sheet which of the path's plans
  // is meant.
  const [pending, setPending] = useState<{ pathKey: string; minutes: number } | null>(null);

  // The sheet is closed before the check, so it does not stay open for a learner who has moved on;
  // only the navigation is dropped then. Those who still need onboarding go there first, with the
  // challenge id carried along.
  const openChallenge = (challengeId: string) => {
    onEnrolled();
    if (!isStillHere()) return;
    router.push(needsOnboarding ? pathOnboardingHref(challengeId, { enrolled: true }) : pathRoadmapHref(challengeId));
  };
  // Sorts failures by the server's code. The first two mean that the catalogue on screen is stale,
  // so it is fetched again; any other failure leaves the list alone and shows the mapped error
  // text.
  const tellFailure = (error: unknown, track: ChallengeTrack) => {
    const code = extractPathErrorCode(error);
    if (code === 'PATH_TRACK_INACTIVE') {
      refetch();
      // A plan closed to newcomers still opens for a learner who has already begun it, by the id
      // known from the catalogue.
      if (isBegun(track) && track.challengeId) openChallenge(track.challengeId);
      else toasts.current?.show({ tone: 'warning', title: t('path.catalog.trackInactive') });
    } else if (code === 'PATH_TRACK_NOT_FOUND') {
      refetch();
      toasts.current?.show({ tone: 'warning', title: t('path.catalog.trackGone') });
    } else {
      toasts.current?.show({ tone: 'error', title: t(`path.errors.${mapPathErrorToKey(error)}`) });
    }
  };
  // Settles everything itself: a failed request is caught and turned into a message, so callers
  // can drop the promise with void.
  const enroll = async ({ pathKey, level }: PathCatalogEntry, track: ChallengeTrack) => {
    const { trackMinutes, challengeId: known } = track;
    // To look back at a finished path is not to take it up again.
    if (!track.available || isTrackFinished(track)) {
      // A begun track opens here by its known id, with no request and no pending state. One that
      // is unavailable and was never begun does nothing.
      if (isBegun(track) && track.challengeId) openChallenge(track.challengeId);
      return;
    }
    setPending({ pathKey, minutes: trackMinutes });
    try {
      // The known id goes along, so a plan already begun is sent with its challenge and a new one
      // without.
      const challengeId = await enrollPath({ pathKey, trackMinutes, challengeId: known });
      // Without an id there is nothing to open; the finally block still clears the pending state.
      if (!challengeId) return;
      // Counts a start only when the track was not enrolled before the request, so coming back to
      // a path is not recorded as a new one.
      if (!track.enrolled) pathAnalytics.challengeStarted({ challengeId, level, source: 'catalog' });
      openChallenge(challengeId);
    } catch (error) {
      tellFailure(error, track);
    } finally {
      // Runs after success, failure and the early return alike; otherwise the cards would stay
      // disabled.
      setPending(null);
    }
  };
  return { pending, enroll };
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { flexGrow: 1, gap: 16, paddingHorizontal: 16, paddingTop: 8 },
});
