/*
 * Draws three dots joined by two bars to show how far a mission has come. `current` decides
 * whether a dot is done, in progress or ahead, and together with `fraction` how far the bar after
 * it is filled. Assistive technology gets the row as a single progress bar that counts whole
 * phases, so `fraction` is seen but not announced.
 */
import Check from 'lucide-react-native/icons/check';
import Headphones from 'lucide-react-native/icons/headphones';
import Mic from 'lucide-react-native/icons/mic';
import Repeat from 'lucide-react-native/icons/repeat';
import { Fragment } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';

/**
 * The position in this list is the phase number that `current` is compared with, so the order
 * matters. Labels double as React keys and must differ.
 */
const PHASES = [
  { label: 'path.stepListenRaw', Icon: Headphones },
  { label: 'path.stepPractice', Icon: Mic },
  { label: 'path.stepListenAgain', Icon: Repeat },
] as const;

interface PathMissionStepperProps {
  /** The phase in progress, from 0; 3 when all are done. */
  current: number;
  /** How much of it is done, from 0 to 1. */
  fraction?: number;
}

/** The three phases of a mission. */
export function PathMissionStepper({ current, fraction = 0 }: PathMissionStepperProps) {
  const { nodeDone, trailTrack } = usePathTheme();
  // Keeps the announced value within its maximum: a `current` of 4 would still be given as 3.
  const now = Math.min(PHASES.length, current);
  // The share of the bar after a phase: 1 when the phase is past, the clamped fraction when it is
  // in progress, otherwise 0. With `current` 1 and `fraction` 0.4 the first bar is 100% wide and
  // the second 40%. No bar follows the last phase, so a fraction changes nothing visible there.
  const filled = (place: number) => (place < current ? 1 : place === current ? Math.min(1, Math.max(0, fraction)) : 0);
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityValue={{ min: 0, max: PHASES.length, now }}
      aria-valuemin={0}
      aria-valuemax={PHASES.length}
      aria-valuenow={now}
      style={styles.row}
    >
      {PHASES.map((phase, place) => (
        <Fragment key={phase.label}>
          <Phase {...phase} state={place < current ? 'done' : place === current ? 'current' : 'ahead'} />
          {place < PHASES.length - 1 && (
            <View style={[styles.link, { backgroundColor: trailTrack }]}>
              <View style={[styles.fill, { backgroundColor: nodeDone, width: `${filled(place) * 100}%` }]} />
            </View>
          )}
        </Fragment>
      ))}
    </View>
  );
}

function Phase({ label, Icon, state }: (typeof PHASES)[number] & { state: 'done' | 'current' | 'ahead' }) {
  const { t } = useTranslation();
  const theme = usePathTheme();
  // One look is picked by `state`, so a further state needs its own entry here.
  const look = {
    done: {
      dot: { backgroundColor: theme.nodeDone, boxShadow: `0px 3px 0px ${theme.nodeDoneEdge}` },
      icon: theme.onNodeDone,
      label: theme.nodeDone,
    },
    current: {
      dot: { backgroundColor: theme.nodeCurrent, boxShadow: `0px 0px 0px 4px ${theme.nodeCurrentGlow}` },
      icon: theme.onNodeCurrent,
      label: theme.textPrimary,
    },
    ahead: { dot: { backgroundColor: theme.nodeLocked }, icon: theme.onNodeLocked, label: theme.onNodeLocked },
  }[state];
  return (
    <View style={styles.phase}>
      <View style={[styles.dot, look.dot]}>
        {state === 'done' ? (
          <Check size={16} strokeWidth={3} color={look.icon} />
        ) : (
          <Icon size={16} strokeWidth={2.4} color={look.icon} />
        )}
      </View>
      <AppText
        numberOfLines={1}
        className={`text-center text-[12px] ${state === 'current' ? 'font-extrabold' : 'font-bold'}`}
        style={{ color: look.label }}
      >
        {t(label)}
      </AppText>
    </View>
  );
}

/**
 * The link's top margin of 16 puts its 3 points near the middle of the 34 point dot; its hidden
 * overflow rounds the fill's ends.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  phase: { width: 78, alignItems: 'center', gap: 6 },
  dot: { width: 34, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
  link: { flex: 1, height: 3, marginTop: 16, borderRadius: 2, overflow: 'hidden' },
  fill: { height: 3 },
});
