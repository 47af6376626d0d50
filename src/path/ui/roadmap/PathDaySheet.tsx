/*
 * Shows one day of the map as a sheet that rises from the bottom over a dimmed backdrop. The day's
 * status decides whether its rows can be pressed, which note appears and what the main button
 * does. Steps pass from the day through playableItems to the rows, and a press hands day and step
 * back through the callbacks. The only state kept here is two animation values, so closing and
 * navigating are the caller's work.
 */
import BookOpen from 'lucide-react-native/icons/book-open';
import Check from 'lucide-react-native/icons/check';
import Lock from 'lucide-react-native/icons/lock';
import Play from 'lucide-react-native/icons/play';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { ChallengeDay, ChallengeDayItem } from '@/api/shapes/paths';
import { pickLocalized } from '@/core/text/localizedText';
import { scriptContentTextStyle, scriptUiTextStyle } from '@/core/text/textStyles';
import { ReadAlone } from '@/platform/readAlone';
import { useReducedMotion } from '@/platform/reducedMotion';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useAppStore } from '@/shell/preferences/appStore';
import { useBackButton } from '@/shell/routing/useBackButton';
import { usePathTheme, type PathTheme } from '@/shell/theme/pathTheme';
import { dayNumber } from '../../model/dayNumber';
import { grammarTitle, isClipItem, nextOpenItem, playableItems } from '../../model/dayRules';
import { nodeState } from '../../model/roadmap/trailNode';
import { GrammarNokAvatar } from '../kit/GrammarNokAvatar';
import { PathPressable } from '../kit/PathPressable';
import { ON_ROSE } from './PathDayTrail';

interface PathDaySheetProps {
  day: ChallengeDay;
  /**
   * Added to the fixed bottom padding of 14: an inset of 34 gives 48.
   */
  bottomInset: number;
  onClose: () => void;
  /**
   * Called from a row or from the main button. The sheet does not call onClose afterwards, so a
   * caller that wants it gone must remove it.
   */
  onOpenStep: (day: ChallengeDay, step: ChallengeDayItem) => void;
  /** To the day's own screen. */
  onOpenDay: (day: ChallengeDay) => void;
}

/** What a day of the map holds. It lies over the map, and the phone's back button closes it. */
export function PathDaySheet({ day, bottomInset, onClose, onOpenStep, onOpenDay }: PathDaySheetProps) {
  const { t } = useTranslation();
  const { glassBorder, surface, textMuted } = usePathTheme();
  const { scrimStyle, sheetStyle } = useEntrance();
  useBackButton(onClose);

  const steps = playableItems(day);
  // A completed day is open too, so its steps can be replayed. The map asks the same nodeState,
  // which keeps both views agreed that a day of unknown status is locked.
  const isOpen = nodeState(day) !== 'locked_progress';
  // Null for a day that is not the current one, so no row is highlighted there. Rows are matched
  // with it by reference: nextOpenItem has to return an object that is also in steps.
  const next = day.status === 'current' ? nextOpenItem(day) : null;
  const label = { day: dayNumber(day.dayIndex) };
  // Picks the first action that fits. With a next step it starts or continues the day: 0 items
  // done gives the start label, 1 the continue label. A completed day leads to its own screen.
  // What remains, a locked day or a current one with no open step left, gets a button that closes
  // the sheet.
  const button = () => {
    if (next) {
      const text = t(day.completedItemCount > 0 ? 'path.day.continueDay' : 'path.day.start', label);
      return <RaisedButton label={text} onPress={() => onOpenStep(day, next)} />;
    }
    if (day.status === 'completed') {
      return <RaisedButton label={t('path.day.openDay', label)} withPlayIcon={false} onPress={() => onOpenDay(day)} />;
    }
    return <RaisedButton label={t('path.noka.gotIt')} withPlayIcon={false} onPress={onClose} />;
  };
  return (
    <ReadAlone style={styles.overlay}>
      <Animated.View style={[styles.scrim, scrimStyle]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('path.close')}
          onPress={onClose}
          style={styles.backdrop}
        />
      </Animated.View>
      <Animated.View
        style={[
          styles.sheet,
          { paddingBottom: bottomInset + 14, borderColor: glassBorder, backgroundColor: surface },
          sheetStyle,
        ]}
      >
        <View style={[styles.handle, { backgroundColor: textMuted }]} />
        <SheetHeader day={day} steps={steps} />
        <ScrollView showsVerticalScrollIndicator={false} style={styles.list} contentContainerStyle={styles.steps}>
          {steps.map((step) => (
            <StepRow
              key={step.id}
              step={step}
              isNext={step === next}
              disabled={!isOpen}
              onPress={() => onOpenStep(day, step)}
            />
          ))}
        </ScrollView>
        <SheetNote status={day.status} />
        {button()}
      </Animated.View>
    </ReadAlone>
  );
}

const RISE = { duration: 260, easing: Easing.out(Easing.cubic) };

/**
 * Runs two progress values from 0 to 1, one for the dimming and one for the sheet. With reduced
 * motion both begin at 1, so the timings end where they started and nothing moves. A shared value
 * keeps its initial value, so the setting counts on the first render alone.
 */
function useEntrance() {
  const isReduced = useReducedMotion();
  const scrim = useSharedValue(isReduced ? 1 : 0);
  const sheet = useSharedValue(isReduced ? 1 : 0);
  // Shared values keep their identity between renders, so this runs once, on mounting. A sheet
  // kept mounted for another day would not rise again.
  useEffect(() => {
    scrim.set(withTiming(1, { duration: 180 }));
    sheet.set(withTiming(1, RISE));
  }, [scrim, sheet]);
  const scrimStyle = useAnimatedStyle(() => ({ opacity: scrim.get() }));
  // The offset shrinks with progress: 120 below its place at 0, 60 at 0.5 and none at 1.
  const sheetStyle = useAnimatedStyle(() => ({
    opacity: sheet.get(),
    transform: [{ translateY: (1 - sheet.get()) * 120 }],
  }));
  return { scrimStyle, sheetStyle };
}

function SheetHeader({ day, steps }: { day: ChallengeDay; steps: readonly ChallengeDayItem[] }) {
  const { t } = useTranslation();
  const theme = usePathTheme();
  const minutes = steps.reduce((sum, { estMinutes = 0 }) => sum + estMinutes, 0);
  const progress = t('path.day.progress', { done: day.completedItemCount, total: day.itemCount });
  // Steps without an estimate add 0, and a sum of 0 is dropped from the text. With estimates, 30
  // minutes and 0 of 3 done read "30 min · 0 of 3" in English.
  const subtitle = minutes > 0 ? `${t('path.day.minutes', { value: minutes })} · ${progress}` : progress;
  const { face, edge, icon } = headNode(theme, day);
  return (
    <View style={styles.header}>
      <View style={[styles.head, { borderColor: edge, backgroundColor: face }]}>{icon}</View>
      <View style={styles.texts}>
        <AppText accessibilityRole="header" className="text-[20px] font-extrabold" style={{ color: theme.textPrimary }}>
          {t(day.status === 'current' ? 'path.day.todayTitle' : 'path.day.dayTitle', { day: dayNumber(day.dayIndex) })}
        </AppText>
        <AppText className="text-[13px] font-semibold" style={{ color: theme.textSecondary }}>
          {subtitle}
        </AppText>
      </View>
    </View>
  );
}

/**
 * Gives the header's round badge the colours and icon of the day's status. The lock is the
 * fallback for whatever is neither completed nor current, an unknown status included.
 */
function headNode(theme: PathTheme, { status }: ChallengeDay) {
  if (status === 'completed') {
    const icon = <Check size={22} color={theme.onNodeDone} strokeWidth={3} />;
    return { face: theme.nodeDone, edge: theme.nodeDoneEdge, icon };
  }
  if (status === 'current') {
    const icon = <Play size={22} color={theme.onNodeCurrent} fill={theme.onNodeCurrent} strokeWidth={2.2} />;
    return { face: theme.nodeCurrent, edge: theme.nodeCurrentEdge, icon };
  }
  const icon = <Lock size={22} color={theme.onNodeLocked} strokeWidth={2.2} />;
  return { face: theme.nodeLocked, edge: theme.nodeLockedEdge, icon };
}

/**
 * The current day shows no note. A completed day gets the replay note, and any other status, known
 * or not, the locked one.
 */
function SheetNote({ status }: Pick<ChallengeDay, 'status'>) {
  const { t } = useTranslation();
  const { textSecondary } = usePathTheme();
  if (status === 'current') return null;
  const text = t(status === 'completed' ? 'path.day.replayNote' : 'path.day.lockedProgress');
  return (
    <View style={styles.note}>
      <GrammarNokAvatar size={44} mood={status === 'completed' ? 'happy' : 'explaining'} />
      <View style={styles.texts}>
        <AppText
          className="text-[13px] font-semibold leading-[22px]"
          style={[scriptContentTextStyle(text), { color: textSecondary }]}
        >
          {text}
        </AppText>
      </View>
    </View>
  );
}

interface StepRowProps {
  step: ChallengeDayItem;
  isNext: boolean;
  /** The day is not open yet. */
  disabled: boolean;
  onPress: () => void;
}

/**
 * One step as a pressable row. The disabled flag goes in twice: aria-disabled is what a screen
 * reader announces, and disabled is what stops the press.
 */
function StepRow({ step, isNext, disabled, onPress }: StepRowProps) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  const { gold, goldTint, goldTintBorder, secondarySurface, textMuted, textPrimary, textSecondary } = usePathTheme();
  const isClip = isClipItem(step);
  const kind = t(isClip ? 'path.day.clip' : 'path.day.grammar');
  // A clip takes its title from its node, in the chosen language; a grammar step takes it from its
  // grammar data.
  const title = isClip ? pickLocalized(step.node?.title, language) : grammarTitle(step.grammar);
  return (
    <PathPressable
      accessibilityRole="button"
      accessibilityLabel={`${kind}: ${title}`}
      aria-disabled={disabled}
      aria-checked={step.completed}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.step,
        isNext
          ? { borderWidth: 1.5, borderColor: goldTintBorder, backgroundColor: goldTint }
          : { backgroundColor: secondarySurface },
      ]}
    >
      <StepDot step={step} isNext={isNext} disabled={disabled} />
      <View style={styles.texts}>
        <AppText className="text-[12px] font-semibold" style={{ color: isNext ? gold : textSecondary }}>
          {isNext ? `${kind} · ${t('path.day.nextStep')}` : kind}
        </AppText>
        <AppText
          numberOfLines={1}
          className="text-[15px] font-bold"
          style={[scriptUiTextStyle(title), { color: disabled ? textMuted : textPrimary }]}
        >
          {title}
        </AppText>
      </View>
    </PathPressable>
  );
}

function StepDot(props: Omit<StepRowProps, 'onPress'>) {
  const { color, icon } = dotOf(usePathTheme(), props);
  return <View style={[styles.dot, { backgroundColor: color }]}>{icon}</View>;
}

/**
 * The order of the checks sets the priority. A finished step keeps its tick even when the day is
 * locked, and the lock in turn hides the step's kind. A grammar step is rose whether or not it is
 * next; among open steps, just a clip's dot changes for that.
 */
function dotOf(theme: PathTheme, { step, isNext, disabled }: Omit<StepRowProps, 'onPress'>) {
  if (step.completed) {
    return { color: theme.nodeDone, icon: <Check size={16} color={theme.onNodeDone} strokeWidth={3} /> };
  }
  if (disabled) return { color: theme.nodeLocked, icon: <Lock size={14} color={theme.onNodeLocked} /> };
  if (!isClipItem(step)) return { color: theme.rose, icon: <BookOpen size={16} color={ON_ROSE} strokeWidth={2.6} /> };
  const content = isNext ? theme.onNodeCurrent : theme.textPrimary;
  return {
    color: isNext ? theme.nodeCurrent : theme.surfaceElevated,
    icon: <Play size={14} color={content} fill={content} />,
  };
}

/**
 * The sheet may take 88% of the overlay's height. When the steps need more, the list shrinks and
 * scrolls, while header, note and button stay in sight; with few steps, flexGrow 0 keeps it as
 * short as its content. The minWidth of 0 on texts lets a long title be cut instead of widening
 * its row.
 */
const styles = StyleSheet.create({
  overlay: { position: 'absolute', inset: 0, justifyContent: 'flex-end' },
  scrim: { position: 'absolute', inset: 0, backgroundColor: 'rgba(4,9,18,0.6)' },
  backdrop: { flex: 1 },
  sheet: {
    maxHeight: '88%',
    gap: 16,
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
  },
  handle: { alignSelf: 'center', width: 44, height: 5, borderRadius: 3, opacity: 0.5 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  head: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 4,
    borderRadius: 26,
  },
  texts: { flex: 1, minWidth: 0 },
  list: { flexGrow: 0, flexShrink: 1 },
  steps: { gap: 8 },
  step: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 16,
  },
  dot: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
  note: { flexDirection: 'row', alignItems: 'center', gap: 10 },
});
