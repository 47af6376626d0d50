/*
 * Draws three blocks of the learner's progress: the week with the distance to the record, the
 * trend of the mission scores, and the current challenge with its bar. The figures come in as
 * props, and each component turns them into words, widths or a line. The blocks do not depend on
 * each other, so a caller can leave one out. The challenge row is a button and hands its press to
 * onPress.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ChallengeSummary, PathStreak } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { ForwardChevronIcon } from '@/shell/header/DirectionalChevron';
import { AppText } from '@/shell/kit/AppText';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { genreLabel } from '../../model/missionLabels';
import type { missionTrail } from '../../model/pathToday';
import { PathGlass } from '../kit/PathGlass';
import { PathPoster } from '../kit/PathPoster';
import { PathPressable } from '../kit/PathPressable';
import { PathWeekStrip } from '../PathWeekStrip';
import { Sparkline } from './Sparkline';

/** This week's days in a row, and how many are left to the learner's record. */
export function WeekPanel({ streak }: { streak: PathStreak }) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary } = usePathTheme();
  // A record of 12 and a present run of 9 leave 3. At 0 the learner stands at the record and the
  // line is left out, as it is for a negative result.
  const toRecord = streak.longestCount - streak.currentCount;
  return (
    <PathGlass style={styles.panel}>
      <View style={styles.headings}>
        <AppText accessibilityRole="header" className="text-[16px] font-extrabold" style={{ color: textPrimary }}>
          {t('path.noka.weekTitle')}
        </AppText>
        {toRecord > 0 && (
          <AppText className="text-[12px] font-semibold" style={{ color: textSecondary }}>
            {t('path.noka.toRecord', { count: toRecord, value: toRecord })}
          </AppText>
        )}
      </View>
      <PathWeekStrip
        streak={streak.currentCount}
        advancedToday={streak.advancedToday}
        lastActiveDate={streak.lastActiveDate}
      />
    </PathGlass>
  );
}

/** How much the learner understood without subtitles, from mission to mission. */
export function TrendPanel({ scores, gain }: Pick<ReturnType<typeof missionTrail>, 'scores' | 'gain'>) {
  const { t } = useTranslation();
  const { nodeDone, textPrimary, textSecondary, trailTrack } = usePathTheme();
  // Without a gain the panel names the first score instead. A gain of 30 gives 30; scores of 60
  // and 50 with a gain of 0 give 60, and an empty list gives 0. The text below is chosen by the
  // same condition, and the two must stay together, or a score would be announced as a gain.
  const value = gain > 0 ? gain : (scores[0] ?? 0);
  return (
    <PathGlass style={[styles.panel, styles.trend]}>
      <View style={styles.texts}>
        <AppText accessibilityRole="header" className="text-[16px] font-extrabold" style={{ color: textPrimary }}>
          {t('path.trendTitle')}
        </AppText>
        <AppText className="text-[13px]" style={{ color: textSecondary }}>
          {t(gain > 0 ? 'path.noka.trendDelta' : 'path.noka.trendFirst', { value })}
        </AppText>
      </View>
      <Sparkline values={scores} color={nodeDone} track={trailTrack} />
    </PathGlass>
  );
}

interface CurrentChallengeRowProps {
  challenge: ChallengeSummary;
  /** What is done of it, in words. */
  progress: string;
  onPress: () => void;
}

/** The learner's challenge, which leads to its roadmap. */
export function CurrentChallengeRow({ challenge, progress, onPress }: CurrentChallengeRowProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  const { glassBorder, glassFill, nodeDone, textPrimary, textSecondary, trailTrack } = usePathTheme();
  const title = pickLocalized(challenge.title, language);
  // Joined into one text that is cut to a single line, so the level at its end goes first when
  // room is short.
  const kind = [t('path.noka.currentChallenge'), genreLabel(t, challenge.category), challenge.level].join(' · ');
  // Kept between 0 and 100 because it becomes a width: 130 is drawn as 100 and -5 as 0. The track
  // is 80 wide, so 45 percent fills 36 of it. The words beside the bar come from the caller's own
  // count, not from this number.
  const percent = Math.min(100, Math.max(0, challenge.progressPercent));
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      style={[styles.challenge, { borderColor: glassBorder, backgroundColor: glassFill }]}
    >
      <PathPoster
        category={challenge.category}
        imageUrl={challenge.coverImageUrl}
        artSize={34}
        style={styles.challengePoster}
      />
      <View style={styles.texts}>
        <AppText numberOfLines={1} className="text-[12px]" style={{ color: textSecondary }}>
          {kind}
        </AppText>
        <AppText numberOfLines={1} className="text-[15px] font-extrabold" style={{ color: textPrimary }}>
          {title}
        </AppText>
        <View style={styles.progress}>
          <View style={[styles.track, { backgroundColor: trailTrack }]}>
            <View style={[styles.fill, { width: `${percent}%`, backgroundColor: nodeDone }]} />
          </View>
          <AppText className="text-[12px]" style={{ color: textSecondary }}>
            {progress}
          </AppText>
        </View>
      </View>
      <ForwardChevronIcon size={20} color={textSecondary} />
    </PathPressable>
  );
}

/**
 * The texts take the room that poster and chevron leave, and minWidth: 0 lets them shrink below
 * the length of a long title. The track hides its overflow, so the fill keeps within the round
 * ends.
 */
const styles = StyleSheet.create({
  panel: { gap: 14, padding: 16, borderRadius: 24 },
  headings: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  trend: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  challenge: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderWidth: 1, borderRadius: 24 },
  challengePoster: { width: 56, height: 56, borderRadius: 16 },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: { width: 80, height: 6, borderRadius: 3, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 3 },
});
