/*
 * Draws the days of a challenge as nodes along a curve, with captions, week pills and the mascot's
 * speech bubble. Places for the whole trail are computed first; then a window around the scroll
 * position picks the days, weeks and pieces of curve to mount. The outer view keeps the full
 * height, so the scrolling distance does not depend on what is mounted. The trail reports the
 * current day's position to its owner, gets the scroll position as a prop, and passes a pressed
 * day to onSelect.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import type { TFunction } from 'i18next';
import { memo, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { ChallengeDay } from '@/api/shapes/paths';
import type { NokMood } from '@/mascot/model/nokMood';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { dayNumber } from '../../model/dayNumber';
import { dayGrammar, isClipItem } from '../../model/dayRules';
import {
  buildCurve,
  captionBox,
  layoutDayTrail,
  nokSide,
  type DayPoint,
  type Side,
} from '../../model/roadmap/dayTrail';
import { nodeState, PATH_NODE_SIZES } from '../../model/roadmap/trailNode';
import { GrammarNokAvatar } from '../kit/GrammarNokAvatar';
import { NokaBubble } from '../kit/NokaBubble';
import { PathTrailNode } from './PathTrailNode';

interface PathDayTrailProps {
  width: number;
  /** By their index. */
  days: readonly ChallengeDay[];
  dayCount: number;
  /**
   * Null leaves Nok and his bubble out, and the layout is told so too.
   */
  nokLine: string | null;
  nokMood: NokMood;
  /** How far the learner has scrolled, roughly; null before they have, while the current day is in sight. */
  scrolledTo: number | null;
  /**
   * Should stay the same function between renders: a new one makes the memoised days render again.
   */
  onSelect: (day: ChallengeDay) => void;
  /** Told where the current day's node stands, from the trail's top. */
  onCurrentY: (y: number) => void;
}

/** The days of a challenge on a winding trail. Only the stretch that the learner can see is drawn. */
export function PathDayTrail(props: PathDayTrailProps) {
  const { width, days, dayCount, nokLine, nokMood, scrolledTo, onSelect, onCurrentY } = props;
  const { height: windowHeight } = useWindowDimensions();
  const layout = layoutDayTrail({ width, days, dayCount, withNok: nokLine !== null });
  const currentY = layout.points[layout.currentIndex]?.y;
  // Reports after the first render and again when the position moves, for instance with another
  // width. A callback that is new on each render would also be called each time.
  useEffect(() => {
    if (currentY !== undefined) onCurrentY(currentY);
  }, [currentY, onCurrentY]);
  if (days.length === 0) return null;
  // Until the learner scrolls, the window starts at the opening offset: a node at 2000 in a window
  // 800 high gives 1680, and one at 200 is held at 0.
  return (
    <View style={[styles.trail, { width, height: layout.height }]}>
      <TrailInSight
        {...{ width, days, layout, nokLine, nokMood, onSelect }}
        top={scrolledTo ?? openingOffset(currentY ?? 0, windowHeight)}
        height={windowHeight}
      />
    </View>
  );
}

/** What is drawn above and below the screen, so that nothing is missing when it comes into sight. */
const MARGIN = 600;

interface TrailInSightProps extends Pick<PathDayTrailProps, 'width' | 'days' | 'nokLine' | 'nokMood' | 'onSelect'> {
  layout: ReturnType<typeof layoutDayTrail>;
  top: number;
  height: number;
}

function TrailInSight({ width, days, layout, nokLine, nokMood, onSelect, top, height }: TrailInSightProps) {
  const { points, weeks, currentIndex, nokIndex, doneIndex } = layout;
  // With top 1000 and height 800, places between 400 and 2400 count as near.
  const isNear = (y: number) => y > top - MARGIN && y < top + height + MARGIN;
  // Keeps each day's index in the whole list, by which the current day, Nok's day and the
  // stretches are found. A day without a point is left out.
  const near = days.flatMap((day, index) => {
    const point = points[index];
    return point && isNear(point.y) ? [{ day, index, point }] : [];
  });
  // Indexes 5 to 17 fall into stretches 0, 1 and 2, and the set names each of them once. A stretch
  // is drawn in full as soon as one of its days is near.
  const stretches = new Set(near.map(({ index }) => Math.floor(index / DAYS_A_STRETCH)));
  // The day beside Nok has its caption on the side away from him. Elsewhere a positive swing puts
  // the caption on the left, and zero or a negative one on the right.
  const sideOfNok = nokSide(points, nokIndex);
  const nokPoint = points[nokIndex];
  return (
    <>
      {[...stretches].map((stretch) => (
        <Stretch key={stretch} points={points} first={stretch * DAYS_A_STRETCH} doneIndex={doneIndex} />
      ))}
      {weeks.map(({ week, y }) => isNear(y) && <WeekPill key={week} week={week} y={y} />)}
      {near.map(({ day, index, point }) => (
        <TrailDay
          key={day.dayIndex}
          day={day}
          x={point.x}
          y={point.y}
          width={width}
          isCurrent={index === currentIndex}
          captionSide={
            nokLine !== null && index === nokIndex ? opposite(sideOfNok) : point.swing > 0 ? 'left' : 'right'
          }
          onSelect={onSelect}
        />
      ))}
      {nokLine !== null && nokPoint && (
        <NokBeside line={nokLine} mood={nokMood} side={sideOfNok} y={nokPoint.y} paused={!isNear(nokPoint.y)} />
      )}
    </>
  );
}

/** Where the map is scrolled to when it opens: today's day stands a little above the middle. */
export const openingOffset = (y: number, windowHeight: number): number => Math.max(0, y - 0.4 * windowHeight);

const opposite = (side: Side): Side => (side === 'left' ? 'right' : 'left');

const STROKE = 8;

// The parts of the trail are memoised: while the learner scrolls, those that stay in sight cost nothing.

/** A phone draws each picture into memory: the whole curve of a long path would fill it. */
const DAYS_A_STRETCH = 8;

interface StretchProps {
  points: readonly DayPoint[];
  /** The day that it begins with. */
  first: number;
  doneIndex: number;
}

/** A piece of the curve, to the first day of the next one. The nodes cover its ends, where the dots begin anew. */
const Stretch = memo(function Stretch({ points, first, doneIndex }: StretchProps) {
  const { trailDone, trailTrack } = usePathTheme();
  // One point more than the stretch has days, so that the line reaches the next stretch: from 8 it
  // takes indexes 8 to 16, and the next begins at 16. The last stretch ends with the trail.
  const own = points.slice(first, first + DAYS_A_STRETCH + 1);
  const [top, bottom] = [own[0]?.y ?? 0, own.at(-1)?.y ?? 0];
  // The box is wider than the points by the stroke on both sides, which leaves room for the
  // thickness of the line: x from 60 to 300 gives left 52 and width 256.
  const left = Math.min(...own.map(({ x }) => x)) - STROKE;
  const width = Math.max(...own.map(({ x }) => x)) + STROKE - left;
  // The round ends shape the dotted track: a dash of 1 gains 4 at either end, so it shows as a dot
  // 9 long, repeated every 16.
  const line = { strokeWidth: STROKE, strokeLinecap: 'round', fill: 'none' } as const;
  // The viewBox starts at left and top, so the points can stay in the trail's own coordinates. The
  // done line is painted over the track and counts within this stretch: doneIndex 11 with first 8
  // runs to index 3 of own. When doneIndex equals first, the done part ends where this stretch
  // begins.
  return (
    <View style={[styles.stretch, { left, top }]}>
      <Svg width={width} height={bottom - top} viewBox={`${left} ${top} ${width} ${bottom - top}`}>
        <Path {...line} d={buildCurve(own, own.length - 1)} stroke={trailTrack} strokeDasharray="1, 15" />
        {doneIndex > first && <Path {...line} d={buildCurve(own, doneIndex - first)} stroke={trailDone} />}
      </Svg>
    </View>
  );
});

const WeekPill = memo(function WeekPill({ week, y }: { week: number; y: number }) {
  const { t } = useTranslation();
  const { background, glassBorder, textSecondary } = usePathTheme();
  return (
    <View style={[styles.week, { top: y }]}>
      {/* Not of glass: the trail runs behind it. */}
      <View style={[styles.weekPill, { borderColor: glassBorder, backgroundColor: background }]}>
        <AppText className="text-[12px] font-bold" style={{ color: textSecondary }}>
          {t('path.day.week', { value: week })}
        </AppText>
      </View>
    </View>
  );
});

interface TrailDayProps {
  day: ChallengeDay;
  x: number;
  y: number;
  width: number;
  isCurrent: boolean;
  captionSide: Side;
  onSelect: (day: ChallengeDay) => void;
}

/**
 * Gets x and y as plain numbers, so memo compares them by value even when the layout's points are
 * new objects.
 */
const TrailDay = memo(function TrailDay(props: TrailDayProps) {
  const { day, x, y, width, isCurrent, captionSide, onSelect } = props;
  const { t } = useTranslation();
  const theme = usePathTheme();
  const state = nodeState(day);
  const half = (isCurrent ? PATH_NODE_SIZES.current : PATH_NODE_SIZES.base) / 2;
  const title = t(isCurrent ? 'path.day.currentTitle' : 'path.day.dayTitle', { day: dayNumber(day.dayIndex) });
  const status = dayStatus(t, day);
  const statusColor = state === 'completed' ? theme.nodeDone : isCurrent ? theme.gold : theme.textMuted;
  // A caption left of its node is aligned right, and the other way round, so the text stays close
  // to the node.
  const alignment = { direction: 'ltr', textAlign: opposite(captionSide) } as const;
  // The tooltip is 120 wide, so x - 60 centres it over the node. The badge comes after the node in
  // order to lie on top of it.
  return (
    <>
      {isCurrent && (
        <View style={[styles.tooltip, { left: x - 60, top: y - half - 40 }]}>
          <View style={[styles.tooltipPill, { backgroundColor: theme.tooltipBg }]}>
            <AppText className="text-[13px] font-extrabold" style={{ color: theme.onTooltip }}>
              {t(day.completedItemCount > 0 ? 'path.day.todayContinue' : 'path.day.todayStart')}
            </AppText>
          </View>
        </View>
      )}
      <View style={[styles.node, { left: x - half, top: y - half }]}>
        <PathTrailNode
          state={state}
          isCurrent={isCurrent}
          accessibilityLabel={[title, status, ...(state === 'locked_progress' ? [t('path.locked')] : [])].join('، ')}
          onPress={() => onSelect(day)}
        />
      </View>
      {dayGrammar(day) && <GrammarBadge isOpen={state !== 'locked_progress'} left={x + half - 20} top={y - half - 6} />}
      <View style={[styles.caption, { top: y - 22 }, captionBox({ x, side: captionSide, isCurrent, width })]}>
        <AppText
          numberOfLines={1}
          adjustsFontSizeToFit={isCurrent}
          minimumFontScale={0.65}
          className="text-[15px] font-extrabold"
          style={[alignment, { color: state === 'locked_progress' ? theme.onNodeLocked : theme.textPrimary }]}
        >
          {title}
        </AppText>
        {status ? (
          <AppText
            numberOfLines={1}
            // What the day holds is longer than the room on a narrow phone.
            adjustsFontSizeToFit={state !== 'completed'}
            minimumFontScale={0.75}
            className="text-[12px] font-bold"
            style={[alignment, { color: statusColor }]}
          >
            {status}
          </AppText>
        ) : null}
      </View>
    </>
  );
});

/** How far a day has come, or what it holds. */
function dayStatus(t: TFunction, day: ChallengeDay): string {
  if (day.status === 'completed') return t('path.day.statusCompleted');
  if (day.status === 'current' && day.completedItemCount > 0) {
    return t('path.day.progress', { done: day.completedItemCount, total: day.itemCount });
  }
  // Reached by days that are not completed, except a current one already begun, which shows its
  // progress instead.
  const clips = day.items.filter(isClipItem).length;
  // A part that does not apply adds no entry, so no separator is left hanging. With neither clips
  // nor grammar the result is empty, and the caption loses its second line.
  return [
    ...(clips > 0 ? [t('path.day.summaryClips', { value: clips })] : []),
    ...(dayGrammar(day) ? [t('path.day.grammar')] : []),
  ].join(' · ');
}

/**
 * The badge is 26 wide and its caller places it at x + half - 20, so it sticks out 6 beyond the
 * node's right edge, and 6 above its top.
 */
function GrammarBadge({ isOpen, left, top }: { isOpen: boolean; left: number; top: number }) {
  const { background, nodeLocked, onNodeLocked, rose } = usePathTheme();
  return (
    <View style={[styles.badge, { left, top, borderColor: background, backgroundColor: isOpen ? rose : nodeLocked }]}>
      <BookOpen size={12} color={isOpen ? ON_ROSE : onNodeLocked} strokeWidth={2.6} />
    </View>
  );
}

/**
 * Shared with the day sheet, which draws the same book icon on rose.
 */
export const ON_ROSE = '#2A0F1E';

interface NokBesideProps {
  line: string;
  mood: NokMood;
  side: Side;
  y: number;
  /**
   * True while he is outside the window: the avatar stays mounted and is told to pause.
   */
  paused: boolean;
}

/** He stays when he is out of sight: to draw him anew would halt the scrolling. */
const NokBeside = ({ line, mood, side, y, paused }: NokBesideProps) => (
  <>
    <View style={[styles.nok, { [side]: 4, top: y - 46 }]}>
      <GrammarNokAvatar size={76} mood={mood} paused={paused} />
    </View>
    <NokaBubble text={line} tail="top" style={[styles.bubble, { [side]: 8, top: y + 40 }]} />
  </>
);

/**
 * Curve, pills, captions, tooltip and badge let touches through, so none of them can keep a press
 * from a node beneath. With box-none, Nok's wrapper does the same, but what is inside it can still
 * be touched.
 */
const styles = StyleSheet.create({
  // Places are counted from the left, also in Persian.
  trail: { direction: 'ltr' },
  stretch: { position: 'absolute', pointerEvents: 'none' },
  week: { position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'none' },
  weekPill: { paddingHorizontal: 14, paddingVertical: 4, borderWidth: 1, borderRadius: 999 },
  node: { position: 'absolute' },
  tooltip: { position: 'absolute', width: 120, alignItems: 'center', pointerEvents: 'none' },
  tooltipPill: { minWidth: 64, alignItems: 'center', paddingHorizontal: 12, paddingVertical: 5, borderRadius: 10 },
  badge: {
    position: 'absolute',
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderRadius: 13,
    pointerEvents: 'none',
  },
  caption: { position: 'absolute', pointerEvents: 'none' },
  nok: { position: 'absolute', pointerEvents: 'box-none' },
  bubble: { position: 'absolute', width: 160 },
});
