/*
 * Shows the next mission of a challenge, or a card of praise once the home says that today's is
 * done. Both cards go on through the same opening function, which lets a mission already held on
 * the device pass and checks connection and lock for any other. The mission store tells how far a
 * held mission has come, and the home tells which one is due, with the trail to fall back on.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ChallengeSummary, PathsHome, RoadmapNode } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { useReminderSwitch } from '@/notifications/data/useReminderSwitch';
import { showAlert } from '@/platform/alert';
import { OutlineButton } from '@/shell/kit/GoldButton';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useAppStore } from '@/shell/preferences/appStore';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { hasConnection } from '../../data/pathErrors';
import { usePathMissionStore } from '../../data/pathMissionStore';
import { missionDurationLabel } from '../../model/missionLabels';
import { missionPhaseProgress } from '../../model/missionRules';
import { pathMissionHref, pathRoadmapHref } from '../../model/pathHrefs';
import type { missionTrail } from '../../model/pathToday';
import { PathNote } from '../kit/PathNote';
import { PendingSync } from '../kit/PendingSync';
import { useIsUnderWay } from './DayRegion';
import { MissionTodayCard } from './MissionTodayCard';

interface NodeRegionProps {
  home: PathsHome;
  challenge: ChallengeSummary;
  trail: ReturnType<typeof missionTrail>;
}

/** Today's mission of a challenge that is a trail of missions, or that it is done. */
export function NodeRegion({ home, challenge, trail }: NodeRegionProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  // Belongs to whichever mission the device holds, so it is passed on together with whether that
  // is the mission shown here.
  const step = usePathMissionStore((state) => state.step);
  const isUnderWay = useIsUnderWay();
  // While today's mission waits for its upload, only the map knows the next one.
  const node = home.todayNode ?? trail.next;
  // Stands before the early return because hooks have to run on every render. The praise card uses
  // it too, to start one more mission.
  const openNode = useOpenNode(node, challenge.id);
  if (home.missionDoneToday) return <DoneCard onGoOn={openNode} />;
  const isResumed = isUnderWay(node?.id);
  // The position counts the mission about to be played: 3 completed of 10 gives 4 of 10. The limit
  // keeps a full trail at 10 of 10 instead of 11, and an empty trail gets no label. Without a
  // node, the card shows a dash and its button is off.
  return (
    <MissionTodayCard
      title={node ? pickLocalized(node.title, language) : '—'}
      subtitle={`${pickLocalized(challenge.title, language)} · ${challenge.level}`}
      durationLabel={missionDurationLabel(t, node?.durationMs)}
      thumbnailUrl={node?.thumbnailUrl}
      category={challenge.category}
      positionLabel={
        trail.total > 0
          ? t('path.statusProgress', { done: Math.min(trail.total, trail.completed + 1), total: trail.total })
          : null
      }
      phases={missionPhaseProgress(step, isResumed)}
      atRisk={home.streak.atRisk}
      disabled={!node}
      ctaLabel={t(isResumed ? 'path.continueMission' : 'path.startMission')}
      onPress={openNode}
    />
  );
}

function useOpenNode(node: RoadmapNode | null, challengeId: string): () => void {
  const { t } = useTranslation();
  const router = useRouter();
  const isStillHere = useIsStillHere();
  const isUnderWay = useIsUnderWay();
  const open = async () => {
    // The mission card is disabled without a node, so this way to the roadmap is taken from the
    // praise card.
    if (!node) {
      router.push(pathRoadmapHref(challengeId));
      return;
    }
    // A mission under way skips both checks and can be resumed offline. For others the connection
    // comes first, so a locked mission pressed offline tells of the network and not of the lock.
    if (!isUnderWay(node.id)) {
      if (!(await hasConnection())) {
        showAlert(t('path.needsInternet'));
        return;
      }
      // Only a lock by progress is stopped here; a node in another lock state still goes on to the
      // mission route.
      if (node.lockState === 'locked_progress') {
        showAlert(t('path.errors.node_locked'));
        return;
      }
    }
    // The learner may have left while the connection was being checked; a push now would pull them
    // away from where they went.
    if (isStillHere()) router.push(pathMissionHref({ nodeId: node.id, challengeId }));
  };
  // Hides the promise, so callers get a plain handler that returns nothing.
  return () => void open();
}

/** Praise for today, the reminder for tomorrow, and one more mission for those who want it. */
function DoneCard({ onGoOn }: { onGoOn: () => void }) {
  const { t } = useTranslation();
  const { glassFill, rose } = usePathTheme();
  // One switch decides two things: when it is on, the note has a title about tomorrow; when it is
  // off, a button offers to turn it on.
  const reminder = useReminderSwitch();
  // The two digits added to the border colour are its alpha, 0x59 of 255 or about 35 percent,
  // which needs the theme's rose to be a six-digit hex colour.
  return (
    <View style={[styles.done, { borderColor: `${rose}59`, backgroundColor: glassFill }]}>
      <PathNote
        title={reminder.isOn ? t('path.remindTomorrow') : undefined}
        text={t('path.noka.homeDone')}
        style={styles.plain}
      />
      <PendingSync />
      {!reminder.isOn && (
        <OutlineButton label={t('path.enableRemindersCta')} onPress={() => void reminder.change(true)} />
      )}
      <RaisedButton label={t('path.oneMoreNode')} onPress={onGoOn} />
    </View>
  );
}

/**
 * The plain style takes padding, border and background off the note, which already lies inside the
 * framed card.
 */
const styles = StyleSheet.create({
  done: { gap: 12, padding: 16, borderWidth: 1, borderRadius: 24 },
  plain: { paddingHorizontal: 0, paddingVertical: 0, borderWidth: 0, backgroundColor: 'transparent' },
});
