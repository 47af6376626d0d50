/*
 * Draws the summary card at the head of a path's map: a progress ring, a title with an optional
 * line of minutes, and an optional chip for changing the plan. Everything about the path comes in
 * through props, and the card holds no state of its own. The same done and total feed both the
 * ring and the fallback title, while theme, language and number formatting are read from hooks in
 * the parts that need them.
 */
import { LinearGradient } from 'expo-linear-gradient';
import Clock from 'lucide-react-native/icons/clock';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { useAppStore } from '@/shell/preferences/appStore';
import { pathPosterKey, usePathTheme } from '@/shell/theme/pathTheme';
import { dayNumber } from '../../model/dayNumber';
import { PathPressable } from '../kit/PathPressable';

interface DaySummaryCardProps {
  category?: string | null;
  done: number;
  total: number;
  /** The day to go on with, if there is one. */
  currentDayIndex: number | null;
  /**
   * Takes precedence over the current day in the title, and frees the title from its limit of one
   * shrinking line.
   */
  isFinished: boolean;
  /**
   * Null and 0 alike leave out the line of minutes, as the card tests for a truthy value.
   */
  trackMinutes: number | null;
  /** Without it the plan cannot be changed here. */
  onChangeTrack?: () => void;
}

/** How far the learner has come on a path. Dark in both themes. */
export function DaySummaryCard(props: DaySummaryCardProps) {
  const { category, done, total, currentDayIndex, isFinished, trackMinutes, onChangeTrack } = props;
  const { t } = useTranslation();
  const { posters } = usePathTheme();
  // The cases are ordered: finished first, then no current day, then the current day. With done 3,
  // total 10 and a null index the progress text is used. The null check is explicit because index
  // 0 is a real day and must reach the last case.
  const title = () => {
    if (isFinished) return t('path.day.finishedTitle');
    if (currentDayIndex === null) return t('path.day.daysProgress', { count: total, done, total });
    return t('path.day.headerCurrent', { day: dayNumber(currentDayIndex), total });
  };
  // The gradient runs from the top right corner to the bottom left, from the third colour of the
  // category's poster to NIGHT. NIGHT also stands in if the poster has no third colour.
  return (
    <LinearGradient
      colors={[posters[pathPosterKey(category)][2] ?? NIGHT, NIGHT]}
      start={{ x: 1, y: 0 }}
      end={{ x: 0, y: 1 }}
      style={styles.card}
    >
      <ProgressRing done={done} total={total} />
      <View style={styles.texts}>
        <AppText
          accessibilityRole="header"
          numberOfLines={isFinished ? undefined : 1}
          adjustsFontSizeToFit={!isFinished}
          minimumFontScale={0.65}
          className="text-[18px] font-extrabold text-white"
        >
          {title()}
        </AppText>
        {trackMinutes ? (
          <AppText className="text-[13px] text-[#C2CDDD]">{t('path.day.metaMinutes', { value: trackMinutes })}</AppText>
        ) : null}
      </View>
      {onChangeTrack && <ChangeTrackChip onPress={onChangeTrack} />}
    </LinearGradient>
  );
}

/**
 * Declared below the card that uses it, which works because the card reads it while rendering,
 * after the module has been evaluated.
 */
const NIGHT = '#0A1628';
/**
 * The stroke is centred on the radius, so the outer edge lies at 28.5 + 7 / 2 = 32, exactly half
 * the size. A wider stroke or a larger radius would be cut off by the Svg.
 */
const RING = { size: 64, centre: 32, radius: 28.5, width: 7 };
const CIRCUMFERENCE = 2 * Math.PI * RING.radius;

/**
 * The arc is a circle with a dash as long as the finished share and a gap of a full circumference:
 * 3 of 10 gives a dash of about 53.7 out of 179.1. The turn by -90 degrees moves its start from
 * three o'clock to the top.
 */
function ProgressRing({ done, total }: { done: number; total: number }) {
  const language = useAppStore((state) => state.language);
  const integer = useAppInteger();
  const { gold } = usePathTheme();
  // With no days the share is 0 instead of the NaN of 0 / 0, which would spoil both the label and
  // the dash.
  const fraction = total > 0 ? done / total : 0;
  const percent = integer(Math.round(fraction * 100));
  const circle = { cx: RING.centre, cy: RING.centre, r: RING.radius, strokeWidth: RING.width, fill: 'none' };
  // The view is one accessible element, so a screen reader gets the percentage while the eye gets
  // done/total. For 1 of 3 that is 33 percent against 1/3. At a share of 0 the gold circle is left
  // out, since round caps can show a dot even on a dash without length.
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${percent}${language === 'fa' ? '٪' : '%'}`}
      style={styles.ring}
    >
      <Svg width={RING.size} height={RING.size} style={styles.circles}>
        <Circle {...circle} stroke="rgba(255,255,255,0.14)" />
        {fraction > 0 && (
          <Circle
            {...circle}
            stroke={gold}
            strokeLinecap="round"
            strokeDasharray={`${CIRCUMFERENCE * fraction} ${CIRCUMFERENCE}`}
            transform={`rotate(-90 ${RING.centre} ${RING.centre})`}
          />
        )}
      </Svg>
      <AppText
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        className="text-center text-[14px] font-extrabold text-white"
      >
        {`${integer(done)}/${integer(total)}`}
      </AppText>
    </View>
  );
}

/**
 * Rendered by the card only when it was given a handler. The spoken label is a different text from
 * the short visible one, so a change of wording may concern both keys.
 */
function ChangeTrackChip({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { gold } = usePathTheme();
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={t('path.catalog.changeTitle')}
      hitSlop={8}
      onPress={onPress}
      style={styles.chip}
    >
      <Clock size={14} color={gold} />
      <AppText className="text-[12px] font-extrabold" style={{ color: gold }}>
        {t('path.catalog.changeTrack')}
      </AppText>
    </PathPressable>
  );
}

/**
 * The circles are positioned absolutely so that the count is centred over them and not placed
 * below. The ring's side padding of 9 leaves 64 - 18 = 46 for the count, which shrinks to fit. In
 * texts, flex with minWidth 0 lets a long title give way to the chip.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.1)',
    borderRadius: 22,
  },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  ring: { width: RING.size, height: RING.size, justifyContent: 'center', paddingHorizontal: 9 },
  circles: { position: 'absolute', top: 0, left: 0 },
  chip: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: 'rgba(216,180,108,0.35)',
    borderRadius: 17,
    backgroundColor: 'rgba(216,180,108,0.12)',
  },
});
