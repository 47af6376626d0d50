/*
 * Shows a challenge as a trail of days, with a summary above, a button for the next open step and
 * sheets for a single day and for the choice of plan. The day list comes from a query, while the
 * detail passed in fills the gaps until the list is there. The screen component holds the selected
 * day; separate hooks handle scrolling, the mascot's line, the opening of steps and the change of
 * plan. The button and the day sheet share one way of opening a step. Changing the plan ends in
 * replacing this route by that of another challenge.
 */
import { useRouter } from 'expo-router';
import { startTransition, useEffect, useRef, useState, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import {
  RefreshControl,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChallengeDay, ChallengeDayItem, ChallengeDetail, ChallengeTrack } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { pickLocalized } from '@/core/text/localizedText';
import { useOneAtATime } from '@/core/useOneAtATime';
import { pickNokLine } from '@/mascot/data/pickNokLine';
import type { NokMood } from '@/mascot/model/nokMood';
import { showAlert } from '@/platform/alert';
import { Scrim } from '@/platform/scrim';
import { Notice } from '@/shell/kit/Notice';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useAppStore } from '@/shell/preferences/appStore';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { hasConnection, mapPathErrorToKey } from '../../data/pathErrors';
import { useChallengeDays, useEnrollPath } from '../../data/pathQueries';
import { useOpenDayItem } from '../../data/useOpenDayItem';
import { dayNumber } from '../../model/dayNumber';
import { isClipItem, nextOpenItem } from '../../model/dayRules';
import { firstNameOf } from '../../model/firstNameOf';
import { pathBack, pathDayHref, pathRoadmapHref } from '../../model/pathHrefs';
import { useIsUnderWay } from '../home/DayRegion';
import { PathFailure } from '../kit/PathFailure';
import { PathScreenHeader } from '../kit/PathScreenHeader';
import { PathToastHost, type PathToastHandle } from '../kit/PathToastHost';
import { PathTrackSheet } from '../PathTrackSheet';
import { DaySummaryCard } from './DaySummaryCard';
import { PathDaySheet } from './PathDaySheet';
import { openingOffset, PathDayTrail } from './PathDayTrail';

interface PathDayListViewProps {
  challengeId: string;
  detail: ChallengeDetail;
}

/** The map of a challenge that is made of days, with the button that leads on. */
export function PathDayListView({ challengeId, detail }: PathDayListViewProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const language = useAppStore((state) => state.language);
  const { background } = usePathTheme();
  const { data: list, isLoading, isError, error, isFetching, isRefetching, refetch } = useChallengeDays(challengeId);
  // The day whose sheet is open; null means no sheet. It holds the day object as it was when
  // tapped, so a later refetch does not alter an open sheet.
  const [selected, setSelected] = useState<ChallengeDay | null>(null);
  // The sheet is closed by the hook, and not before the step may really open. Without a connection
  // it therefore stays up behind the alert.
  const openStep = useStepOpening(challengeId, () => setSelected(null));
  const toasts = useRef<PathToastHandle>(null);
  const tracks = useTrackChange({ challengeId, detail, toasts });

  const { challenge } = detail;
  const title = pickLocalized(challenge.title, language) || t('path.roadmapTitle');
  // Copied before sorting because sort works in place and would otherwise reorder the array held
  // by the query.
  const days = [...(list?.days ?? [])].sort((a, b) => a.dayIndex - b.dayIndex);
  const current = days.find(({ status }) => status === 'current') ?? null;
  // Null when there is no current day is passed on as it is. The button needs both a current day
  // and an open step in it.
  const next = nextOpenItem(current);
  // The list's own value comes first; the challenge's value serves while the list is missing or
  // has none.
  const trackMinutes = list?.trackMinutes ?? challenge.trackMinutes;
  const isPartlyDone = (current?.completedItemCount ?? 0) > 0;
  // Guards both the chip and the sheet. It takes a path key, a known length of the present plan
  // and at least two plans, as a single one offers no choice.
  const canChangeTrack = Boolean(challenge.pathKey) && trackMinutes !== null && detail.tracks.length > 1;

  // An error replaces the map just when there is no list at all. If a later refetch fails, the
  // days already loaded stay on screen.
  const body = () => {
    if (isLoading) return <Notice kind="loading" />;
    if (isError && !list) return <PathFailure error={error} isReloading={isFetching} onReload={() => void refetch()} />;
    return (
      <DayMap
        days={days}
        dayCount={list?.dayCount ?? detail.dayCount}
        isFinished={list?.completed === true}
        isPartlyDone={isPartlyDone}
        category={challenge.category}
        trackMinutes={trackMinutes}
        bottomSpace={bottom + (next ? 112 : 32)}
        isRefreshing={isRefetching}
        onRefresh={() => void refetch()}
        onSelect={setSelected}
        onChangeTrack={canChangeTrack ? tracks.choose : undefined}
      />
    );
  };
  // The footer is a sibling of the map and lies over it, which is why the map gets 112 of extra
  // space while a next step exists. The fade above it appends 00 to the background colour for full
  // transparency, so that colour has to be a six-digit hex value.
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <PathScreenHeader title={title} onBack={() => pathBack(router)} />
      {body()}
      {current && next && (
        <View style={[styles.footer, { paddingBottom: bottom + 14, backgroundColor: background }]}>
          <View style={styles.fade}>
            <Scrim colors={[`${background}00`, background]} />
          </View>
          <RaisedButton
            label={t(isPartlyDone ? 'path.day.continueDay' : 'path.day.start', { day: dayNumber(current.dayIndex) })}
            onPress={() => openStep(current, next)}
          />
        </View>
      )}
      {canChangeTrack && (
        <PathTrackSheet
          visible={tracks.isChoosing}
          title={title}
          tracks={detail.tracks}
          currentMinutes={trackMinutes}
          busyMinutes={tracks.busyMinutes}
          onSelect={(track) => void tracks.change(track)}
          onClose={tracks.close}
        />
      )}
      <PathToastHost ref={toasts} />
      {selected && (
        <PathDaySheet
          day={selected}
          bottomInset={bottom}
          onClose={() => setSelected(null)}
          onOpenStep={openStep}
          onOpenDay={(day) => {
            // Closed before leaving, because this screen stays mounted under the pushed one and
            // would still show the sheet on return.
            setSelected(null);
            router.push(pathDayHref(challengeId, day.dayIndex));
          }}
        />
      )}
    </View>
  );
}

/**
 * What the map needs from the screen, which owns the query and the selection. The number of days
 * comes separately, as it may differ from the length of the list.
 */
interface DayMapProps {
  days: readonly ChallengeDay[];
  dayCount: number;
  isFinished: boolean;
  isPartlyDone: boolean;
  category: string;
  trackMinutes: number | null;
  /** Below the map, for what lies over it. */
  bottomSpace: number;
  isRefreshing: boolean;
  onRefresh: () => void;
  onSelect: (day: ChallengeDay) => void;
  /**
   * Left undefined when the plan cannot be changed, which makes the summary card drop its chip.
   */
  onChangeTrack?: () => void;
}

/**
 * Puts the summary and the trail into one scroll view. The trail reports where the current day
 * lies, the layout handler scrolls there, and the rounded scroll position goes back to the trail
 * as a prop.
 */
function DayMap(props: DayMapProps) {
  const { days, dayCount, isFinished, isPartlyDone, onSelect } = props;
  const { width } = useWindowDimensions();
  const { gold } = usePathTheme();
  const current = days.find(({ status }) => status === 'current');
  // Held back until there are days, so that the line is not chosen for an empty map.
  const nok = useRoadmapLine({ isFinished, isPartlyDone, isReady: days.length > 0 });
  const { scrollView, isPlaced, scrolledTo, onScroll, onCurrentY, onMapLayout } = useMapScrolling();
  return (
    <ScrollView
      ref={scrollView}
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onScroll={onScroll}
      style={!isPlaced && styles.unplaced}
      contentContainerStyle={[styles.content, { paddingBottom: props.bottomSpace }]}
      refreshControl={
        <RefreshControl refreshing={props.isRefreshing} onRefresh={props.onRefresh} tintColor={gold} colors={[gold]} />
      }
    >
      <View style={styles.summary}>
        <DaySummaryCard
          category={props.category}
          done={days.filter(({ status }) => status === 'completed').length}
          total={dayCount}
          currentDayIndex={current?.dayIndex ?? null}
          isFinished={isFinished}
          trackMinutes={props.trackMinutes}
          onChangeTrack={props.onChangeTrack}
        />
      </View>
      <View onLayout={onMapLayout}>
        <PathDayTrail
          width={width}
          days={days}
          dayCount={dayCount}
          nokLine={nok?.line ?? null}
          nokMood={nok?.mood ?? 'idle'}
          scrolledTo={scrolledTo}
          onSelect={onSelect}
          onCurrentY={onCurrentY}
        />
      </View>
    </ScrollView>
  );
}

/** The map is drawn anew each time the learner has gone so far, and not with every frame. */
const SCROLL_STEP = 120;

/** Opens the map at the current day, and follows roughly how far the learner scrolls. */
function useMapScrolling() {
  const scrollView = useRef<ScrollView>(null);
  const { height } = useWindowDimensions();
  // A ref and not state, since the value is needed once, in the layout handler, and need not cause
  // a render.
  const currentY = useRef<number | null>(null);
  const [isPlaced, setPlaced] = useState(false);
  const [scrolledTo, setScrolledTo] = useState<number | null>(null);
  return {
    scrollView,
    /** Until then the map would show its beginning for a moment. */
    isPlaced,
    scrolledTo,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      // Rounds to the nearest multiple of the step: an offset of 170 gives 120 and one of 190
      // gives 240. State is touched just when that multiple changes, though the event may fire
      // with every frame.
      const next = Math.round(nativeEvent.contentOffset.y / SCROLL_STEP) * SCROLL_STEP;
      // In pieces between the frames: what comes next is drawn before it comes into sight.
      if (next !== scrolledTo) startTransition(() => setScrolledTo(next));
    },
    // Measured from the top of the trail, not of the scroll content. It must arrive before the
    // layout event, because the jump is made once and a later value moves nothing.
    onCurrentY(y: number) {
      currentY.current = y;
    },
    // Acts on the first layout alone, so a later change in the map's size does not pull the
    // learner back to the current day.
    onMapLayout({ nativeEvent: { layout } }: LayoutChangeEvent) {
      if (isPlaced) return;
      // Set before the check for a current day. A map without one, such as a finished path, would
      // otherwise stay at opacity 0.
      setPlaced(true);
      if (currentY.current === null) return;
      // The map begins below the summary card, so its own offset is added: a map at 120 with the
      // current day at 900 gives 1020. The jump is not animated, as the map should open there and
      // not travel there.
      scrollView.current?.scrollTo({ y: openingOffset(layout.y + currentY.current, height), animated: false });
    },
  };
}

interface RoadmapLineOptions {
  isFinished: boolean;
  isPartlyDone: boolean;
  isReady: boolean;
}

/**
 * How long a passing mood lasts before the mascot falls back to idle.
 */
const GREETING_MS = 5000;

/** What Nok says to the map as the learner found it; chosen once a visit. */
function useRoadmapLine({ isFinished, isPartlyDone, isReady }: RoadmapLineOptions) {
  const name = useAuthStore((state) => firstNameOf(state.user?.name));
  const [spoken, setSpoken] = useState<{ line: string; mood: NokMood } | null>(null);
  // True from the moment the days are there until a line has been chosen. After that the effect
  // does nothing, so finishing a step does not change the words during this visit.
  const isWaiting = spoken === null && isReady;
  useEffect(() => {
    if (!isWaiting) return undefined;
    // Without a delay the choice still waits until the current work is done. If an input changes
    // before that, the cleanup drops the timer and the new values are used.
    const timer = setTimeout(() => {
      // Finished is tested first and so wins even if the current day is partly done. The mood
      // below follows the same order.
      const situation = isFinished ? 'challengeFinished' : isPartlyDone ? 'partlyDone' : 'notStartedToday';
      const line = pickNokLine(situation, { name });
      // When no line is found nothing is stored, and another attempt is made if one of the
      // effect's inputs changes.
      if (line) setSpoken({ line: line.text, mood: isFinished ? 'victory' : isPartlyDone ? 'happy' : 'hello' });
    });
    return () => clearTimeout(timer);
  }, [isWaiting, isFinished, isPartlyDone, name]);
  // Victory and hello give way to idle after a while; happy is kept. Once the mood is idle this
  // turns false, so the timer is not started again.
  const passes = spoken?.mood === 'victory' || spoken?.mood === 'hello';
  useEffect(() => {
    if (!passes) return undefined;
    // Changes the mood and keeps the line, so the words remain after the gesture has ended.
    const timer = setTimeout(() => setSpoken((held) => held && { ...held, mood: 'idle' }), GREETING_MS);
    return () => clearTimeout(timer);
  }, [passes]);
  return spoken;
}

/** A clip needs the network to begin, not to go on. */
function useStepOpening(challengeId: string, onOpen: () => void) {
  // Returns the function that both the footer button and the day sheet call, so the check for a
  // connection applies to either way in.
  const { t } = useTranslation();
  const openDayItem = useOpenDayItem();
  const isUnderWay = useIsUnderWay();
  const oneAtATime = useOneAtATime();
  return (day: ChallengeDay, item: ChallengeDayItem) =>
    void oneAtATime(async () => {
      // The tests run from cheap to costly: the connection is asked for only if the item is a clip
      // that is not yet under way. Any other item opens without asking.
      if (isClipItem(item) && !isUnderWay(item.nodeId) && !(await hasConnection())) {
        showAlert(t('path.needsInternet'));
        return;
      }
      // Comes after the check and before the opening, so the sheet goes away just when the step is
      // really going to open.
      onOpen();
      openDayItem({ challengeId, dayIndex: day.dayIndex, item });
    });
}

interface TrackChangeOptions extends PathDayListViewProps {
  toasts: RefObject<PathToastHandle | null>;
}

/** Another plan of the same path is another challenge, with a map of its own. */
function useTrackChange({ challengeId, detail, toasts }: TrackChangeOptions) {
  // Holds the state of the plan sheet and carries out the choice. The toasts come in as a ref
  // because the host that shows them is rendered by the screen.
  const { t } = useTranslation();
  const router = useRouter();
  const isStillHere = useIsStillHere();
  const { mutateAsync: enrollPath } = useEnrollPath();
  const [isChoosing, setChoosing] = useState(false);
  const [busyMinutes, setBusyMinutes] = useState<number | null>(null);
  const close = () => setChoosing(false);
  // Yields the id of the challenge to show. An available plan is enrolled in, with the id already
  // known handed along; otherwise that known id is returned as it is, and it may be missing.
  const enter = async ({ available, trackMinutes, challengeId: known }: ChallengeTrack) => {
    const { pathKey } = detail.challenge;
    return available && pathKey ? enrollPath({ pathKey, trackMinutes, challengeId: known }) : known;
  };
  const change = async (track: ChallengeTrack) => {
    // Marks the chosen plan as busy while the enrolment runs. A plan that is not available makes
    // no request and so gets no mark.
    if (track.available) setBusyMinutes(track.trackMinutes);
    try {
      const newId = await enter(track);
      // Moves on when there is an id, it is not the one on screen, and the learner has not left
      // during the wait. Replacing the route keeps the old plan's map out of the way back.
      if (newId && newId !== challengeId && isStillHere()) router.replace(pathRoadmapHref(newId));
    } catch (error) {
      toasts.current?.show({ tone: 'error', title: t(`path.errors.${mapPathErrorToKey(error)}`) });
    } finally {
      // Runs after success and failure alike: no plan stays marked as busy, and the sheet closes
      // so that it does not cover an error toast.
      setBusyMinutes(null);
      close();
    }
  };
  return { isChoosing, busyMinutes, change, choose: () => setChoosing(true), close };
}

/**
 * The fade is as high as it is shifted up, 28, so it ends exactly where the footer begins. It
 * takes no touches, which leaves the days beneath it open to taps.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  unplaced: { opacity: 0 },
  content: { paddingTop: 8 },
  summary: { paddingHorizontal: 16 },
  footer: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingHorizontal: 16, paddingTop: 12 },
  fade: { position: 'absolute', top: -28, left: 0, right: 0, height: 28, pointerEvents: 'none' },
});
