/*
 * Compares two scores in a card: a row for before practice, a row for after it, and a badge when
 * the second is higher. Each row prefers counts of right answers and falls back on the percentage,
 * so a result can be shown as soon as either is there. While neither is known for the second
 * round, the pending label can stand beneath the rows.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAppPercent } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import type { correctOf } from '../../model/missionRules';
import { PathGlass } from '../kit/PathGlass';

/**
 * Derived from the function's return type, so the two can't drift apart; the import is for types
 * only.
 */
type Counts = ReturnType<typeof correctOf>;

interface ScoreCardProps {
  /** From 0 to 100, like `post`. */
  pre: number | null;
  /** Null while it is not known; without it nothing follows the first guesses. */
  post?: number | null;
  preCounts: Counts | null;
  postCounts: Counts | null;
  /** Shown as long as the second score is not known. */
  pendingLabel: string | null;
  footnote?: string;
}

/** How much of the clip the learner understood before and after practice. */
export function ScoreCard({ pre, post, preCounts, postCounts, pendingLabel, footnote }: ScoreCardProps) {
  const { t } = useTranslation();
  const percent = useAppPercent();
  const theme = usePathTheme();
  // Needs both scores, and 0 hides the badge. From 40 to 70 it shows a gain of 30; an equal or
  // lower second score shows none. Counts play no part in it.
  const growth = typeof post === 'number' && pre !== null ? post - pre : 0;
  // Counts with a total of 0 say nothing yet, so they don't hide the pending label. This is apart
  // from whether the second row is drawn: an undefined `post` without counts leaves it out, while
  // null draws it with an ellipsis.
  const hasPost = typeof post === 'number' || (postCounts?.total ?? 0) > 0;
  return (
    <PathGlass style={styles.card}>
      <View style={styles.header}>
        <AppText
          accessibilityRole="header"
          className="flex-1 text-[15px] font-extrabold"
          style={{ color: theme.textPrimary }}
        >
          {t('path.noka.scoreCardTitle')}
        </AppText>
        {growth > 0 && (
          <View style={[styles.growth, { backgroundColor: theme.successGlass }]}>
            <AppText className="text-[13px] font-extrabold" style={{ color: theme.nodeDone }}>
              {`+${percent(growth)}`}
            </AppText>
          </View>
        )}
      </View>
      <ScoreRow label={t('path.noka.beforeLabel')} score={pre} counts={preCounts} color={theme.onNodeLocked} />
      {(post !== undefined || postCounts) && (
        <ScoreRow
          label={t('path.noka.afterLabel')}
          score={post ?? null}
          counts={postCounts}
          color={theme.nodeDone}
          glows
        />
      )}
      {!hasPost && pendingLabel ? <Footnote text={pendingLabel} color={theme.gold} /> : null}
      {footnote ? <Footnote text={footnote} color={theme.textSecondary} /> : null}
    </PathGlass>
  );
}

interface ScoreRowProps {
  label: string;
  score: number | null;
  counts: Counts | null;
  color: string;
  glows?: boolean;
}

function ScoreRow({ label, score, counts, color, glows = false }: ScoreRowProps) {
  const { t } = useTranslation();
  const percentText = useAppPercent();
  const { textSecondary, trailTrack } = usePathTheme();
  // A total of 0 is treated like no counts, which also keeps the division below from being 0 by 0.
  const isCounted = counts !== null && counts.total > 0;
  // Counts win over the score: 2 of 3 fills the bar to 67% even if `score` says otherwise. Null
  // means nothing is known, and no fill is drawn.
  const percent = isCounted ? Math.round((100 * counts.correct) / counts.total) : score;
  const value = isCounted
    ? t('path.noka.ofCount', { correct: counts.correct, total: counts.total })
    : score === null
      ? '…'
      : percentText(score);
  // The fill is at least 2% wide, so a score of 0 still leaves a sliver and differs from an
  // unknown one. The glow appends `99` to the colour as its alpha, which works only with a
  // six-digit hex colour.
  return (
    <View style={styles.row}>
      <AppText className="w-[86px] text-[12px] font-bold" style={{ color: textSecondary }}>
        {label}
      </AppText>
      <View style={[styles.track, { backgroundColor: trailTrack }]}>
        {percent !== null && (
          <View
            style={[
              styles.fill,
              { backgroundColor: color, width: `${Math.max(2, Math.min(100, percent))}%` },
              glows && { boxShadow: `0px 0px 8px ${color}99` },
            ]}
          />
        )}
      </View>
      <AppText className="min-w-14 text-center text-[14px] font-extrabold" style={{ color }}>
        {value}
      </AppText>
    </View>
  );
}

const Footnote = ({ text, color }: { text: string; color: string }) => (
  <AppText className="text-[12px]" style={{ color }}>
    {text}
  </AppText>
);

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 24 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  growth: { height: 28, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  track: { flex: 1, height: 14, borderRadius: 7, overflow: 'hidden' },
  fill: { height: 14, borderRadius: 7 },
});
