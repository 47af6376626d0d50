/*
 * Ties today's card to what its presses do: open a step, enrol first if the learner has not, show
 * the roadmap or change the daily track. Presses on the card's button and on its single steps end
 * in the same opening function, which checks the network before it enrols and enrols before it
 * opens. The check for a mission held on the device is exported, and compares ids with the mission
 * store.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { ChallengeDay, ChallengeDayItem, ChallengeSummary } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { showAlert } from '@/platform/alert';
import { useAppStore } from '@/shell/preferences/appStore';
import { hasConnection, showPathError } from '../../data/pathErrors';
import { usePathMissionStore } from '../../data/pathMissionStore';
import { useChallengeDetail, useEnrollPath } from '../../data/pathQueries';
import { useOpenDayItem } from '../../data/useOpenDayItem';
import { usePathsHome } from '../../data/usePathsHome';
import { isClipItem, nextOpenItem, playableItems } from '../../model/dayRules';
import { pathRoadmapHref } from '../../model/pathHrefs';
import { PathTrackSheet } from '../PathTrackSheet';
import { TodayDayCard } from './TodayDayCard';

interface DayRegionProps {
  challenge: ChallengeSummary;
  day: ChallengeDay;
  doneToday: boolean;
  /** Steps finished today on this device. */
  stepsToday: number;
}

/** Today's step of the learner's challenge, and the plan it follows. */
export function DayRegion({ challenge, day, doneToday, stepsToday }: DayRegionProps) {
  const router = useRouter();
  const language = useAppStore((state) => state.language);
  const { trackMinutes } = challenge;
  const { data: detail } = useChallengeDetail(challenge.id);
  const isUnderWay = useIsUnderWay();
  // Until the detail has loaded the learner counts as enrolled, so an early press opens the step
  // and does not send an enrolment that may not be needed.
  const { busy, openItem } = useDayItems(challenge, day, { isEnrolled: detail ? detail.enrollment !== null : true });
  const [choosesTrack, setChoosesTrack] = useState(false);
  const { busyMinutes, switchTrack } = useTrackSwitch(challenge, () => setChoosesTrack(false));

  const tracks = detail?.tracks ?? [];
  // Switching needs a path key and a second track to choose; without both, the card gets no
  // handler and the sheet is not mounted.
  const canChangeTrack = Boolean(challenge.pathKey) && tracks.length > 1;
  const clipUnderWay = playableItems(day).find((item) => isClipItem(item) && isUnderWay(item.nodeId));
  const openRoadmap = () => router.push(pathRoadmapHref(challenge.id));
  // An unfinished clip already begun comes before the next open step: with the first clip open and
  // the second under way, the second is opened. When nothing is open, the press leads to the
  // roadmap.
  const openNext = () => {
    const next = clipUnderWay && !clipUnderWay.completed ? clipUnderWay : nextOpenItem(day);
    if (next) void openItem(next);
    else openRoadmap();
  };
  return (
    <>
      <TodayDayCard
        day={day}
        trackMinutes={trackMinutes}
        doneToday={doneToday}
        stepsToday={stepsToday}
        resuming={clipUnderWay !== undefined}
        busy={busy}
        onPrimary={openNext}
        onOpenItem={(item) => void openItem(item)}
        onOpenDays={openRoadmap}
        onChangeTrack={canChangeTrack ? () => setChoosesTrack(true) : undefined}
      />
      {canChangeTrack && (
        <PathTrackSheet
          visible={choosesTrack}
          title={pickLocalized(challenge.title, language)}
          tracks={tracks}
          currentMinutes={trackMinutes}
          busyMinutes={busyMinutes}
          onSelect={(track) => void switchTrack(track.trackMinutes)}
          onClose={() => setChoosesTrack(false)}
        />
      )}
    </>
  );
}

/** Tells of a mission whether the device holds a try at it. */
export function useIsUnderWay(): (nodeId: string | null | undefined) => boolean {
  // The selector yields only an id or null, so components redraw when the held mission changes and
  // not at every step within it.
  const heldNodeId = usePathMissionStore((state) => (state.step === 'idle' ? null : state.nodeId));
  // The test for an empty id matters: with an idle store the held id is null, and a missing node
  // id given as null would otherwise equal it.
  return (nodeId) => Boolean(nodeId) && nodeId === heldNodeId;
}

/**
 * Opening a step can take an enrolment on the way; the busy flag covers that request only, not the
 * connection check before it.
 */
function useDayItems(challenge: ChallengeSummary, day: ChallengeDay, { isEnrolled }: { isEnrolled: boolean }) {
  const { t } = useTranslation();
  const openDayItem = useOpenDayItem();
  const isUnderWay = useIsUnderWay();
  const { mutateAsync: enrollPath } = useEnrollPath();
  const [busy, setBusy] = useState(false);
  const openItem = async (item: ChallengeDayItem) => {
    const needsNetwork = item.type === 'clip_node' && !isUnderWay(item.nodeId);
    if (needsNetwork && !(await hasConnection())) {
      showAlert(t('path.needsInternet'));
      return;
    }
    const { pathKey, trackMinutes } = challenge;
    // Enrolment needs both the key and a track length other than zero. If either is missing, the
    // step is opened without it.
    if (!isEnrolled && pathKey && trackMinutes) {
      setBusy(true);
      try {
        await enrollPath({ pathKey, trackMinutes });
      } catch (error) {
        showPathError(t, error);
        // A failed enrolment ends here, so the step stays closed; the finally block still clears
        // the busy flag.
        return;
      } finally {
        setBusy(false);
      }
    }
    openDayItem({ challengeId: challenge.id, dayIndex: day.dayIndex, item });
  };
  return { busy, openItem };
}

/**
 * Changes the track by enrolling in the same path again with other minutes. The state holds the
 * minutes being switched to, so the sheet can tell which choice is busy; null means none.
 */
function useTrackSwitch({ pathKey }: ChallengeSummary, onEnd: () => void) {
  const { t } = useTranslation();
  const { refetch } = usePathsHome();
  const { mutateAsync: enrollPath } = useEnrollPath();
  const [busyMinutes, setBusyMinutes] = useState<number | null>(null);
  const switchTrack = async (trackMinutes: number) => {
    if (!pathKey) return;
    setBusyMinutes(trackMinutes);
    try {
      await enrollPath({ pathKey, trackMinutes });
      // Waiting for the home here keeps the sheet open and busy until the refetch has ended.
      await refetch();
    } catch (error) {
      showPathError(t, error);
    } finally {
      // Runs after success and failure alike, so the sheet closes in both cases and a failure is
      // told by the error shown before.
      setBusyMinutes(null);
      onEnd();
    }
  };
  return { busyMinutes, switchTrack };
}
