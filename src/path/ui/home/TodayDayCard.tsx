/*
 * Shows one step of a challenge that goes by days, in two states. While the step is open, the card
 * has a header, a progress bar and the clips and lessons to press; once today's step is done, a
 * message takes their place and the button offers the next one. Presses go to the caller's
 * callbacks, and busy locks the item rows and the plan chip and puts the main button into loading.
 * Beside its props, the list looks at the steps still waiting to be synced, to explain why it may
 * be empty.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Check from 'lucide-react-native/icons/check';
import Clock from 'lucide-react-native/icons/clock';
import Film from 'lucide-react-native/icons/film';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ChallengeDay, ChallengeDayItem } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { enUiText, faUiText } from '@/core/text/textStyles';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { useWaitingSteps } from '../../data/waitingSteps';
import { dayNumber } from '../../model/dayNumber';
import { dayProgress, grammarTitle, isClipItem, playableItems } from '../../model/dayRules';
import { missionDurationLabel } from '../../model/missionLabels';
import { PathPressable } from '../kit/PathPressable';
import { PendingSync } from '../kit/PendingSync';

interface TodayDayCardProps {
  day: ChallengeDay;
  /** Minutes a day of the learner's plan. */
  trackMinutes?: number | null;
  /** Today's step is finished, and `day` is the next one already. */
  doneToday?: boolean;
  /** Steps finished today on this device. */
  stepsToday?: number;
  /** A clip of this step is under way. */
  resuming?: boolean;
  busy?: boolean;
  onPrimary: () => void;
  onOpenItem: (item: ChallengeDayItem) => void;
  onOpenDays: () => void;
  /** Without it the plan cannot be changed here. */
  onChangeTrack?: () => void;
}

/** What today's step holds, and the button that starts it. */
export function TodayDayCard(props: TodayDayCardProps) {
  // The defaults set here do not reach the headers, which get the props as they came. That is why
  // both headers default stepsToday again and pass on a busy that may be undefined.
  const { day, doneToday = false, resuming = false, busy = false } = props;
  const { t } = useTranslation();
  const { glassBorder, glassFill, gold } = usePathTheme();
  // A clip under way counts as a beginning although nothing is completed: 0 items done with
  // resuming true gives the label for going on.
  const isBegun = day.completedItemCount > 0 || resuming;
  // doneToday is asked first, because day is then the next step, and its counts say nothing about
  // the one just finished.
  const label = doneToday
    ? t('path.day.nextDayNow')
    : t(isBegun ? 'path.day.continue' : 'path.day.start', { day: dayNumber(day.dayIndex) });
  // A step with an itemCount of 0 gets no bar, yet Items is still there with its text for an empty
  // list. With doneToday both are left out, as they would show the next step's items under the
  // message about today's.
  return (
    <View style={[styles.card, { borderColor: glassBorder, backgroundColor: glassFill }]}>
      {doneToday ? <DoneHeader {...props} /> : <OpenHeader {...props} />}
      {!doneToday && day.itemCount > 0 && <Progress day={day} />}
      {!doneToday && <Items day={day} busy={busy} onOpenItem={props.onOpenItem} />}
      <RaisedButton label={label} withPlayIcon={!doneToday} loading={busy} onPress={props.onPrimary} />
      <PathPressable
        accessibilityRole="button"
        hitSlop={6}
        onPress={props.onOpenDays}
        style={styles.link}
        pressedStyle={styles.pressed}
      >
        <AppText className="text-center text-[14px] font-bold" style={{ color: gold }}>
          {t('path.day.openRoadmap')}
        </AppText>
      </PathPressable>
    </View>
  );
}

/**
 * The plan has three cases: without minutes (null, undefined or 0) nothing is shown, minutes
 * without onChangeTrack are plain text, and minutes with it are a chip to press.
 */
function OpenHeader({ day, trackMinutes, stepsToday = 0, busy, onChangeTrack }: TodayDayCardProps) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary } = usePathTheme();
  // The step is still open here, so a stepsToday above 0 means that others were finished today,
  // and this one is headed as work ahead.
  const titleKey = stepsToday > 0 ? 'path.day.aheadTitle' : 'path.day.todayTitle';
  return (
    <View style={styles.header}>
      <AppText accessibilityRole="header" className="shrink text-[17px] font-extrabold" style={{ color: textPrimary }}>
        {t(titleKey, { day: dayNumber(day.dayIndex) })}
      </AppText>
      {trackMinutes ? (
        onChangeTrack ? (
          <TrackChip minutes={trackMinutes} disabled={busy} onPress={onChangeTrack} />
        ) : (
          <AppText className="text-[13px] font-semibold" style={{ color: textSecondary }}>
            {t('path.day.minutes', { value: trackMinutes })}
          </AppText>
        )
      ) : null}
    </View>
  );
}

function DoneHeader({ day, trackMinutes, stepsToday = 0, busy, onChangeTrack }: TodayDayCardProps) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary } = usePathTheme();
  // The index of the next step serves as the number of the one just finished. With a dayIndex of 4
  // the finished day is called 4, while next is what dayNumber gives for the same index.
  const [next, done] = [dayNumber(day.dayIndex), day.dayIndex];
  // From two steps on, the title gives how many were finished today and the body the last finished
  // day. The count knows this device alone, so it can be 0 although the step is done, and then the
  // texts for a single step are used.
  const [title, body] =
    stepsToday > 1
      ? [t('path.day.doneTitleMany', { count: stepsToday }), t('path.day.doneBodyMany', { day: done })]
      : [t('path.day.doneTitle', { day: done }), t('path.day.doneBody', { next })];
  return (
    <View style={styles.done}>
      <AppText accessibilityRole="header" className="text-[18px] font-extrabold" style={{ color: textPrimary }}>
        {title}
      </AppText>
      <AppText className="text-[14px] leading-6" style={{ color: textSecondary }}>
        {body}
      </AppText>
      <PendingSync />
      {trackMinutes ? (
        // It comes later than the rest, and must not push the button from under the finger.
        <View style={styles.doneChip}>
          {onChangeTrack && <TrackChip minutes={trackMinutes} disabled={busy} onPress={onChangeTrack} />}
        </View>
      ) : null}
    </View>
  );
}

function TrackChip({ minutes, disabled, onPress }: { minutes: number; disabled?: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { gold, goldTint, goldTintBorder } = usePathTheme();
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={t('path.catalog.changeTitle')}
      hitSlop={8}
      disabled={disabled}
      onPress={onPress}
      style={[styles.chip, { borderColor: goldTintBorder, backgroundColor: goldTint }]}
    >
      <Clock size={14} color={gold} />
      <AppText className="text-[12px] font-extrabold" style={{ color: gold }}>
        {`${t('path.day.minutes', { value: minutes })} · ${t('path.catalog.changeShort')}`}
      </AppText>
    </PathPressable>
  );
}

/**
 * dayProgress gives a share that becomes a whole percentage: 0.333 is drawn as 33%. The caller
 * leaves this out for a step without items.
 */
function Progress({ day }: { day: ChallengeDay }) {
  const { t } = useTranslation();
  const { nodeDone, textSecondary, trailTrack } = usePathTheme();
  return (
    <View style={styles.progress}>
      <View style={[styles.track, { backgroundColor: trailTrack }]}>
        <View style={[styles.fill, { width: `${Math.round(dayProgress(day) * 100)}%`, backgroundColor: nodeDone }]} />
      </View>
      <AppText className="text-[12px] font-bold" style={{ color: textSecondary }}>
        {t('path.day.progress', { done: day.completedItemCount, total: day.itemCount })}
      </AppText>
    </View>
  );
}

function Items({ day, busy, onOpenItem }: Pick<TodayDayCardProps, 'day' | 'busy' | 'onOpenItem'>) {
  const { t } = useTranslation();
  const { textMuted } = usePathTheme();
  const items = playableItems(day);
  // Waiting steps may be the reason for an empty list, so the text then speaks of syncing instead
  // of saying that the step holds nothing.
  const isUnknown = useWaitingSteps(({ steps }) => steps.length > 0);
  if (items.length === 0) {
    return (
      <AppText className="text-[14px]" style={{ color: textMuted }}>
        {t(isUnknown ? 'path.pendingSync' : 'path.day.noItems')}
      </AppText>
    );
  }
  return (
    <View style={styles.items}>
      {items.map((item) => (
        <ItemRow key={item.id} item={item} disabled={busy} onPress={() => onOpenItem(item)} />
      ))}
    </View>
  );
}

/** One clip or lesson of the step. What is done can be opened again. */
function ItemRow({ item, disabled, onPress }: { item: ChallengeDayItem; disabled?: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { textMuted, textPrimary, textSecondary } = usePathTheme();
  const { title, detail } = useItemTexts(item);
  const isRtl = useAppRtl();
  // The kind stands before the title, since a screen reader gets nothing from the badge's icon or
  // the struck-through text. For a finished item the label below adds that it is done.
  const line = `${t(isClipItem(item) ? 'path.day.clip' : 'path.day.grammar')}: ${title}`;
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={item.completed ? `${line}، ${t('path.day.itemDone')}` : line}
      aria-disabled={disabled}
      aria-checked={item.completed}
      disabled={disabled}
      onPress={onPress}
      style={styles.item}
      pressedStyle={styles.pressed}
    >
      <ItemBadge item={item} />
      <View style={styles.itemTexts}>
        <AppText
          numberOfLines={1}
          className={`text-[14px] font-semibold ${item.completed ? 'line-through' : ''}`}
          // A Persian lesson name must not turn an English line round.
          style={[isRtl ? faUiText : enUiText, { color: item.completed ? textMuted : textPrimary }]}
        >
          {line}
        </AppText>
        {detail ? (
          <AppText numberOfLines={1} className="text-[12px]" style={{ color: textSecondary }}>
            {detail}
          </AppText>
        ) : null}
      </View>
    </PathPressable>
  );
}

/**
 * The second line is a clip's length or a lesson's English title, and null leaves it out. node and
 * grammar may be missing, so the helpers called here have to accept undefined.
 */
function useItemTexts(item: ChallengeDayItem): { title: string; detail: string | null } {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  if (isClipItem(item)) {
    return {
      title: pickLocalized(item.node?.title, language),
      detail: missionDurationLabel(t, item.node?.durationMs),
    };
  }
  const title = grammarTitle(item.grammar);
  const english = item.grammar?.title;
  // When the title shown is the English one already, a second line would only repeat it, so detail
  // is null. A missing or empty English title gives null as well.
  return { title, detail: english && english !== title ? english : null };
}

function ItemBadge({ item }: { item: ChallengeDayItem }) {
  const { gold, nodeDone, onNodeDone, rose } = usePathTheme();
  // Done wins over the kind: a finished clip and a finished lesson look alike, a filled circle
  // with a check. Open items have a ring, whose icon and colour tell the kind.
  if (item.completed) {
    return (
      <View style={[styles.badge, { borderColor: nodeDone, backgroundColor: nodeDone }]}>
        <Check size={14} strokeWidth={3} color={onNodeDone} />
      </View>
    );
  }
  // Icon needs its capital letter, because JSX takes a lower-case name for a built-in element.
  const [Icon, color] = isClipItem(item) ? [Film, gold] : [BookOpen, rose];
  return (
    <View style={[styles.badge, { borderColor: color }]}>
      <Icon size={13} color={color} />
    </View>
  );
}

/**
 * Shared by the chip and by the rows that hold its place. The header and the chip's wrapper in
 * DoneHeader keep at least this height without a chip, so the layout does not move when one
 * appears.
 */
const CHIP_HEIGHT = 32;

/**
 * The badge's radius of 13 is half its side of 26, which makes it a circle. In an item, minWidth:
 * 0 lets a long line be cut instead of widening the row.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderWidth: 1, borderRadius: 24 },
  header: {
    minHeight: CHIP_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
  },
  done: { gap: 4 },
  doneChip: { minHeight: CHIP_HEIGHT, flexDirection: 'row', marginTop: 4 },
  chip: {
    height: CHIP_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: 16,
  },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  track: { flex: 1, height: 8, borderRadius: 4, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 4 },
  items: { gap: 4 },
  item: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 10 },
  itemTexts: { flex: 1, minWidth: 0 },
  badge: { width: 26, height: 26, borderRadius: 13, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  link: { minHeight: 36, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
});
