/*
 * Draws one step of a day as a row: a numbered dot on a vertical rail at the side and a card next
 * to it. The row draws the rail itself and picks the card by the kind of item, a clip or a grammar
 * lesson. Both cards fill the same `StepCard`, which holds the press, the lock and the border.
 * Nothing is kept here: progress, lock and position all come from the parent. The rail is made of
 * pieces that each row draws for itself, so their measures have to fit from one row to the next.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Check from 'lucide-react-native/icons/check';
import Play from 'lucide-react-native/icons/play';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ChallengeDayItem } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { scriptUiTextStyle } from '@/core/text/textStyles';
import { AppText } from '@/shell/kit/AppText';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { grammarTitle, isClipItem } from '../../model/dayRules';
import { missionDurationLabel } from '../../model/missionLabels';
import { PathPoster } from '../kit/PathPoster';
import { PathPressable } from '../kit/PathPressable';

interface DayStepRowProps {
  /**
   * The cards take their marks from `item.completed`, while the rail goes by `state`. The parent
   * has to keep the two in step, or a row would show a check on one side and a number on the
   * other.
   */
  item: ChallengeDayItem;
  /**
   * Ready to be shown, already in the digits of the language. A done step has a check in its
   * place.
   */
  number: string;
  state: 'done' | 'current' | 'later';
  /**
   * The last step has no line leading on and no space below it.
   */
  isLast: boolean;
  /**
   * Dims the card and stops presses. The rail does not change with it.
   */
  isLocked: boolean;
  /** The device holds a try at this clip. */
  isUnderWay: boolean;
  category?: string | null;
  onPress: () => void;
}

/** A step of the day on the rail that joins them. */
export function DayStepRow(props: DayStepRowProps) {
  const { item, number, state, isLast } = props;
  const theme = usePathTheme();
  const { nodeDone, nodeCurrent, trailTrack } = theme;
  const isDone = state === 'done';
  // The glow comes before the dot so that the dot is painted over it. In the dot's style later
  // entries win, so the fill for `done` or `current` lies over the plain outline. The line below
  // the dot belongs to this step: it takes the done colour once this step is done, whatever the
  // next one is.
  return (
    <View style={[styles.row, !isLast && styles.spaced]}>
      <View style={styles.rail}>
        {state === 'current' && <View style={[styles.glow, { backgroundColor: theme.nodeCurrentGlow }]} />}
        <View
          style={[
            styles.dot,
            { borderColor: isDone ? nodeDone : trailTrack },
            isDone && { backgroundColor: nodeDone },
            state === 'current' && { backgroundColor: nodeCurrent },
          ]}
        >
          {isDone ? (
            <Check size={16} strokeWidth={3} color={theme.onNodeDone} />
          ) : (
            <AppText
              className="text-[14px] font-extrabold"
              style={{ color: state === 'current' ? theme.onNodeCurrent : theme.textMuted }}
            >
              {number}
            </AppText>
          )}
        </View>
        {!isLast && <View style={[styles.connector, { backgroundColor: isDone ? nodeDone : trailTrack }]} />}
      </View>
      <View style={styles.card}>{isClipItem(item) ? <ClipCard {...props} /> : <GrammarCard {...props} />}</View>
    </View>
  );
}

/**
 * `item.node` may be missing, so each use of it allows for that.
 */
function ClipCard(props: DayStepRowProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  const { nodeDone, onNodeDone, textPrimary, textSecondary, textMuted } = usePathTheme();
  const { item, category, isUnderWay } = props;
  const title = pickLocalized(item.node?.title, language);
  const duration = missionDurationLabel(t, item.node?.durationMs);
  // The props are spread first, so the label and padding given here win. The label joins the kind
  // and the title, as in "Clip: title", because the card is one button to a screen reader. A try
  // that is under way adds a second part to the small line above the title; without it the list
  // has one entry and `join` adds no dot.
  return (
    <StepCard {...props} label={`${t('path.day.clip')}: ${title}`} paddingVertical={10}>
      <PathPoster category={category} imageUrl={item.node?.thumbnailUrl} artSize={40} style={styles.thumbnail}>
        <View style={styles.disc}>
          {item.completed ? (
            <Check size={18} strokeWidth={3} color="#FFFFFF" />
          ) : (
            <Play size={16} color="#FFFFFF" fill="#FFFFFF" />
          )}
        </View>
      </PathPoster>
      <View style={styles.texts}>
        <AppText className="text-[12px] font-bold" style={{ color: textSecondary }}>
          {[t('path.day.clip'), ...(isUnderWay ? [t('path.continueMission')] : [])].join(' · ')}
        </AppText>
        <AppText
          numberOfLines={2}
          className="text-[15px] font-extrabold"
          style={[scriptUiTextStyle(title), { color: textPrimary }]}
        >
          {title}
        </AppText>
        {duration && (
          <AppText className="text-[12px]" style={{ color: textMuted }}>
            {duration}
          </AppText>
        )}
      </View>
      {item.completed && (
        <View style={[styles.doneMark, { backgroundColor: nodeDone }]}>
          <Check size={14} strokeWidth={3} color={onNodeDone} />
        </View>
      )}
    </StepCard>
  );
}

function GrammarCard(props: DayStepRowProps) {
  const { t } = useTranslation();
  const { goldTint, nodeDone, onNodeDone, rose, textPrimary, textSecondary, textMuted } = usePathTheme();
  const { grammar, completed } = props.item;
  // May differ from `grammar.title`, which is then shown as a second line below it. When they are
  // equal the second line is left out, so the same words do not stand there twice.
  const title = grammarTitle(grammar);
  // The last line has two forms: done, or to be done after the clips. It goes by `completed`
  // alone, so it stays the same when the lesson becomes the current step.
  return (
    <StepCard {...props} label={`${t('path.day.grammar')}: ${title}`} paddingVertical={14}>
      <View style={[styles.book, { backgroundColor: completed ? nodeDone : goldTint }]}>
        {completed ? <Check size={20} strokeWidth={3} color={onNodeDone} /> : <BookOpen size={20} color={rose} />}
      </View>
      <View style={styles.texts}>
        <AppText className="text-[12px] font-bold" style={{ color: textSecondary }}>
          {t('path.day.grammar')}
        </AppText>
        <AppText className="text-[16px] font-extrabold" style={[scriptUiTextStyle(title), { color: textPrimary }]}>
          {title}
        </AppText>
        {grammar?.title && grammar.title !== title && (
          <AppText className="text-[13px]" style={[scriptUiTextStyle(grammar.title), { color: textSecondary }]}>
            {grammar.title}
          </AppText>
        )}
        <AppText className="text-[12px]" style={{ color: textMuted }}>
          {t(completed ? 'path.day.lessonDone' : 'path.day.grammarAfterClips')}
        </AppText>
      </View>
    </StepCard>
  );
}

/**
 * Takes all props of the row, so the cards can pass theirs on whole. `StepCard` uses just a part
 * of them.
 */
interface StepCardProps extends DayStepRowProps {
  label: string;
  /**
   * Differs by card because the pictures do: a clip's 64 and twice 10 make 84, a lesson's 48 and
   * twice 14 make 76, so the cards come out at a similar height.
   */
  paddingVertical: number;
  children: ReactNode;
}

function StepCard({ item, state, isLocked, onPress, label, paddingVertical, children }: StepCardProps) {
  const { glassFill, glassBorder, goldTintBorder } = usePathTheme();
  // `disabled` stops the press, and the aria values tell a screen reader that the step is locked
  // or done. The border marks the current step, and the lock comes last in the style so that its
  // opacity applies whatever the state.
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-disabled={isLocked}
      aria-checked={item.completed}
      disabled={isLocked}
      onPress={onPress}
      style={[
        styles.surface,
        {
          paddingVertical,
          backgroundColor: glassFill,
          borderColor: state === 'current' ? goldTintBorder : glassBorder,
        },
        isLocked && styles.locked,
      ]}
    >
      {children}
    </PathPressable>
  );
}

/**
 * The rail's measures depend on each other. The dot begins at 18 and is 34 high, so it ends at 52,
 * and the line starts 6 below that at 58. The line runs 24 past the rail: 12 over the row's bottom
 * padding and 12 into the next row, which leaves 6 before that row's dot at 18. The glow is 10
 * wider than the dot, so it sits 5 further out, at top 13 and left -5. The line's left of 16
 * centres its 2 within 34.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  spaced: { paddingBottom: 12 },
  rail: { width: 34, paddingTop: 18 },
  dot: { width: 34, height: 34, borderRadius: 17, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute', top: 13, left: -5, width: 44, height: 44, borderRadius: 22 },
  connector: { position: 'absolute', top: 58, bottom: -24, left: 16, width: 2, borderRadius: 1 },
  card: { flex: 1 },
  surface: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 10,
    borderRadius: 20,
    borderWidth: 1,
  },
  locked: { opacity: 0.6 },
  thumbnail: { width: 96, height: 64, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  disc: {
    width: 34,
    height: 34,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  texts: { flex: 1, gap: 2 },
  doneMark: { width: 24, height: 24, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  book: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
});
