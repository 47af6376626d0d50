/*
 * Nok's offer of help under a question: his head and battery, a line in a bubble, and up to two
 * hint buttons. What may be offered follows from the hints left, his charge and what this question
 * has already had; a tap goes to the parent, and its effect comes back through the props. A newly
 * given hint also makes him talk for a moment.
 */
import Ear from 'lucide-react-native/icons/ear';
import Scissors from 'lucide-react-native/icons/scissors';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { faContentText } from '@/core/text/textStyles';
import type { NokHandle } from '@/mascot/model/nokMood';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { hintBeat, type HintKind } from '../../model/missionFlow';
import { pickMissionLine } from '../../model/missionLines';
import { canAffordHint } from '../../model/missionRules';
import { ChargedNok } from './NokBattery';
import { PathControlChip } from './PathControlChip';

interface PathHintBarProps {
  /** Hints that the backend still gives. */
  left: number;
  charge: number;
  phase: 'pre' | 'post';
  /** The place of the answer can be heard again. */
  canReplay: boolean;
  /** An option is ruled out already. */
  eliminated: boolean;
  /** The replay was given already. */
  replayed: boolean;
  busy: boolean;
  /**
   * Null unless the latest hint belongs to the question on screen.
   */
  justGave: HintKind | null;
  /** One situation of one question always shows the same line. */
  seed: string;
  onEliminate: () => void;
  onReplay: () => void;
}

/**
 * In milliseconds.
 */
const TALK_MS = 1600;

/** Nok offers to help with a question, as long as he has the strength. */
export function PathHintBar(props: PathHintBarProps) {
  const { left, charge, phase, canReplay, eliminated, replayed, busy, justGave, seed } = props;
  const { t } = useTranslation();
  const theme = usePathTheme();
  const { nok, isTalking } = useTalk(justGave);
  // Both limits must allow a hint: the count from the backend and the charge. With 2 hints left
  // but too little charge, nothing new is offered.
  const isAvailable = left > 0 && canAffordHint(charge);
  // A replay that was given stays on offer even when no further hint can be had; otherwise the
  // learner would lose it along with the last hint.
  const hasReplay = canReplay && (isAvailable || replayed);
  // A hint just given wins over a low charge, so the hint that drains him still earns a wink
  // before he looks sleepy.
  const mood = justGave ? 'wink' : canAffordHint(charge) ? 'thinking' : 'sleepy';
  const colors = justGave
    ? { backgroundColor: theme.goldTint, borderColor: theme.goldTintBorder }
    : { backgroundColor: theme.glassFill, borderColor: theme.glassBorder };
  return (
    <View style={styles.bar}>
      <ChargedNok ref={nok} size={48} mood={mood} talking={isTalking} charge={charge} />
      <View style={styles.side}>
        <View style={[styles.bubble, colors]}>
          <AppText className="text-[13px] font-medium leading-5" style={[faContentText, { color: theme.textPrimary }]}>
            {pickMissionLine(hintBeat({ left, charge, phase, justGave }), seed).text}
          </AppText>
        </View>
        {(isAvailable || hasReplay) && (
          <View style={styles.offers}>
            {isAvailable && (
              <PathControlChip
                label={t('path.hint.eliminate')}
                icon={Scissors}
                active={eliminated}
                disabled={busy || eliminated}
                onPress={props.onEliminate}
                style={styles.offer}
              />
            )}
            {hasReplay && (
              <PathControlChip
                label={t(replayed ? 'path.hint.replayAgain' : 'path.hint.replay')}
                icon={Ear}
                active={replayed}
                disabled={busy}
                onPress={props.onReplay}
                style={styles.offer}
              />
            )}
          </View>
        )}
      </View>
    </View>
  );
}

/** Nok speaks for a moment with each hint, also when the next question has come meanwhile. */
function useTalk(justGave: HintKind | null) {
  const nok = useRef<NokHandle>(null);
  // Kept in a ref, as it has to outlive the render and the effect run that started it.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [isTalking, setTalking] = useState(false);
  // Remembers the hint seen in the last render. It starts with the current one, so only a change
  // sets off the talking.
  const [lastGiven, setLastGiven] = useState(justGave);
  // Setting state during render makes React render again at once, before anything is shown, so the
  // mood and the talking change together. The comparison is false on the second pass, which ends
  // the loop.
  if (justGave !== lastGiven) {
    setLastGiven(justGave);
    if (justGave) setTalking(true);
  }
  useEffect(() => {
    // When the next question sets `justGave` to null, the running timer is left alone. Clearing it
    // there would leave Nok talking without end.
    if (!justGave) return;
    nok.current?.fire('hint');
    // A second hint within the time starts the full span anew, where the old timer would cut it
    // short.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setTalking(false), TALK_MS);
  }, [justGave]);
  // Separate from the effect above, so that the timer is cleared on unmount and not at each change
  // of hint.
  useEffect(() => () => clearTimeout(timer.current), []);
  return { nok, isTalking };
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  side: { flex: 1, minWidth: 0, gap: 8 },
  bubble: { paddingHorizontal: 14, paddingVertical: 10, borderWidth: 1, borderRadius: 16, borderStartStartRadius: 4 },
  // Where a language needs more words, each offer takes a line.
  offers: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  offer: { flexGrow: 1 },
});
