/*
 * Lays out a mission step as a scrolling column with an optional footer that stays in place below
 * it. The stepper on top is worked out from the mission's step and the place in the current list
 * of questions, so the steps themselves pass in their content and buttons and nothing about
 * progress.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LateScroll } from '@/platform/lateScroll';
import { Scrim } from '@/platform/scrim';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { missionPhase } from '../../model/missionFlow';
import { PathMissionStepper } from './PathMissionStepper';
import type { MissionRun } from './useMission';

interface MissionPageProps {
  run: MissionRun;
  /** The buttons that lead on. */
  footer?: ReactNode;
  children: ReactNode;
}

/** What all steps of a mission have in common: the three phases above, and the way on below. */
export function MissionPage({ run, footer, children }: MissionPageProps) {
  const { bottom } = useSafeAreaInsets();
  // The fade above the footer appends `00` to this color to make it transparent, so it has to be a
  // six-digit hex color: `#101820` becomes `#10182000`.
  const { background } = usePathTheme();
  const { step, nodeType } = run.mission;
  // Every step but the second answering counts the questions asked before practice.
  const total = run.questionsOf(step === 'post_answering' ? 'post' : 'pre').length;
  return (
    <>
      <LateScroll>
        <ScrollView
          showsVerticalScrollIndicator={false}
          style={styles.scroll}
          contentContainerStyle={[styles.column, { paddingBottom: bottom + 32 }]}
        >
          {nodeType !== 'assessment' && <PathMissionStepper {...missionPhase(step, { answered: run.index, total })} />}
          {children}
        </ScrollView>
      </LateScroll>
      {footer && (
        <View style={[styles.footer, { paddingBottom: bottom + 14, backgroundColor: background }]}>
          <View style={styles.fade}>
            <Scrim colors={[`${background}00`, background]} />
          </View>
          {footer}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  scroll: { flex: 1 },
  column: { gap: 14, paddingHorizontal: 16, paddingTop: 12 },
  footer: { gap: 8, paddingHorizontal: 16 },
  fade: { position: 'absolute', left: 0, right: 0, top: -28, height: 28, pointerEvents: 'none' },
});
