/*
 * Ends a mission with the learner's streak and offers the ways on from there. The figures come
 * from the streak in the completion, while the exits decide which buttons appear and whether the
 * note speaks of a step still open. Every button hands its exit to leaveResult instead of calling
 * it, so leaving has a single path. The flame is drawn first and celebrates a moment later.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { MissionCompletion } from '@/api/shapes/missions';
import type { PathStreak } from '@/api/shapes/paths';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { StreakFlame } from '@/shell/kit/flame/StreakFlame';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { pickMissionLine, streakBeat } from '../../model/missionLines';
import { flameOfStreak } from '../../model/streak';
import { PathGhostButton } from '../kit/PathGhostButton';
import { PathGlass } from '../kit/PathGlass';
import { PathNote } from '../kit/PathNote';
import { PathWeekStrip } from '../PathWeekStrip';
import { MissionPage } from './MissionPage';
import type { MissionRun } from './useMission';
import type { MissionExits } from './useMissionExits';

interface MissionCelebrationProps {
  run: MissionRun;
  completion: MissionCompletion;
  exits: MissionExits;
  /**
   * Receives the exit as a function, so the owner decides when it runs.
   */
  leaveResult: (exit: () => void) => void;
}

/** The learner's days in a row, and where to go from here. */
export function MissionCelebration({ run, completion, exits, leaveResult }: MissionCelebrationProps) {
  const { t } = useTranslation();
  const number = useAppInteger();
  const { textPrimary, textSecondary } = usePathTheme();
  // The line under the title has three cases, tested in this order. A count of 0 or 1 is a first
  // day, even if 1 is also the longest; a count that reaches the longest is the best so far;
  // otherwise the record is named. So 4 with a longest of 9 names the 9, and 9 with 9 is the best.
  const { streak } = completion;
  // An open step goes before the streak: the note then points to what is left instead of praising
  // the count.
  const beat = exits.moreLeft ? 'stepLeft' : streakBeat(streak.currentCount);
  return (
    <MissionPage run={run} footer={<Ways run={run} completion={completion} exits={exits} leaveResult={leaveResult} />}>
      <View style={styles.center}>
        <CelebratingFire streak={streak} />
        <View style={styles.titles}>
          <AppText
            accessibilityRole="header"
            className="text-center text-[30px] font-extrabold"
            style={{ color: textPrimary }}
          >
            {t('path.noka.streakTitle', { value: streak.currentCount })}
          </AppText>
          <AppText className="text-center text-[15px]" style={{ color: textSecondary }}>
            {streak.currentCount <= 1
              ? t('path.noka.streakFirstDay')
              : streak.currentCount >= streak.longestCount
                ? t('path.noka.streakBest')
                : t('path.noka.streakRecord', { count: streak.longestCount, value: streak.longestCount })}
          </AppText>
        </View>
        <PathGlass style={styles.week}>
          <PathWeekStrip
            streak={streak.currentCount}
            advancedToday={streak.advancedToday}
            lastActiveDate={streak.lastActiveDate}
          />
        </PathGlass>
        <PathNote
          nok={exits.moreLeft ? 'wink' : 'love'}
          text={pickMissionLine(beat, run.seed, { count: number(streak.currentCount) }).text}
          style={styles.note}
        />
      </View>
    </MissionPage>
  );
}

/**
 * Chooses the footer by the first case that fits: grammar left, another clip, a finished day, then
 * everything else. The order matters, because with both grammar and a clip left only the grammar
 * is offered.
 */
function Ways({ run, completion, exits, leaveResult }: MissionCelebrationProps) {
  const { t } = useTranslation();
  const { challengeId, dayIndex } = run.place;
  // Null means that the mission was not opened from a day. The explicit comparison keeps day index
  // 0 inside one.
  const isInDay = dayIndex !== null;
  // Returns a press handler, so nothing is left while the footer renders.
  const leave = (exit: () => void) => () => leaveResult(exit);
  const later = <PathGhostButton label={t('path.noka.later')} onPress={leave(exits.finish)} />;
  if (exits.grammarLeft) {
    return (
      <>
        <RaisedButton label={t('path.dayResult.openGrammar')} onPress={leave(exits.goToGrammar)} />
        {later}
      </>
    );
  }
  if (exits.nextClip) {
    return (
      <>
        <RaisedButton label={t('path.noka.keepGoing')} onPress={leave(exits.goToNextClip)} />
        {later}
      </>
    );
  }
  // With the day done there is nothing to put off, so one button is enough.
  if (isInDay && completion.dayCompleted) {
    return <RaisedButton label={t('path.noka.seePath')} withPlayIcon={false} onPress={leave(exits.finish)} />;
  }
  // The second button needs a challenge to show. From a day it leads to the roadmap; outside one
  // it uses the same exit as "done".
  return (
    <>
      <RaisedButton label={t('path.done')} withPlayIcon={false} onPress={leave(exits.finish)} />
      {challengeId !== '' && (
        <PathGhostButton label={t('path.noka.seePath')} onPress={leave(isInDay ? exits.goToRoadmap : exits.finish)} />
      )}
    </>
  );
}

const CELEBRATE_AFTER_MS = 450;

function CelebratingFire({ streak }: { streak: PathStreak }) {
  // Undefined until the delay has passed, so the flame first appears at rest.
  const [celebrateKey, setCelebrateKey] = useState<number>();
  useEffect(() => {
    // Runs once after mounting. The clean-up cancels the timer if the learner leaves within the
    // 450 ms.
    const timer = setTimeout(() => setCelebrateKey(1), CELEBRATE_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return <StreakFlame size={150} state={flameOfStreak(streak)} celebrateKey={celebrateKey} />;
}

const styles = StyleSheet.create({
  center: { alignItems: 'center', gap: 18 },
  titles: { gap: 4 },
  week: { alignSelf: 'stretch', padding: 14, borderRadius: 20 },
  note: { alignSelf: 'stretch' },
});
