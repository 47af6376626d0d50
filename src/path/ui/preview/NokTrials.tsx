/*
 * Provides controls for trying Nok's peek and his waiting animations. A chip for a peek calls up
 * to the host, which holds the peek state from the hook here and feeds it to the overlay
 * component. The waits need no host: their state lives beside the chips, and the animation appears
 * below them. Both animations are paused while the screen is not in front.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { NokThinkAct } from '@/mascot/model/nokMood';
import { NokPeek } from '@/mascot/ui/NokPeek';
import { NokThinking } from '@/mascot/ui/NokThinking';
import { Chip } from '@/shell/kit/Chip';
import { useInFront } from '@/shell/routing/useInFront';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { NOK_CHECKS, NOK_PEEK_CHECKS, NOK_THINK_CHECKS } from '../../model/preview/previewChecks';
import { CheckCard, Heading } from './CheckCard';

interface PeekPlace {
  side: 'left' | 'right';
  hasButton: boolean;
}

/**
 * The label is split off before a place is handed on, so the peek state holds just the side and
 * the button flag. Labels are React keys and must differ.
 */
const PEEKS: (PeekPlace & { label: string })[] = [
  { label: 'Peek from the right', side: 'right', hasButton: true },
  { label: 'Peek from the left', side: 'left', hasButton: true },
  { label: 'Right, no button', side: 'right', hasButton: false },
  { label: 'Left, no button', side: 'left', hasButton: false },
];

/**
 * Must be called in a parent of both the chips and the overlay, as two separate calls would have
 * separate states.
 */
export function usePeek() {
  const [place, setPlace] = useState<PeekPlace>({ side: 'right', hasButton: true });
  const [isShown, setShown] = useState(false);
  // Both updates are batched into one render, so the peek does not appear at its former side
  // first.
  const show = (next: PeekPlace) => {
    setPlace(next);
    setShown(true);
  };
  // Hiding leaves the place as it was, so side, message and button do not change while Nok goes
  // away.
  return { place, isShown, show, hide: () => setShown(false) };
}

/** Nok at the screen's edge, over everything else. */
export function PreviewPeek({ place, isShown, hide }: ReturnType<typeof usePeek>) {
  const { bottom } = useSafeAreaInsets();
  const isActive = useInFront();
  return (
    <NokPeek
      visible={isShown}
      side={place.side}
      message={place.hasButton ? 'سلام! یه مأموریت تازه برات دارم، بریم؟' : 'فقط اومدم یه سر بزنم 👀'}
      button={place.hasButton ? { label: 'بزن بریم', onPress: () => undefined } : undefined}
      onClose={hide}
      paused={!isActive}
      style={[styles.peek, { bottom: bottom + 72 }]}
    />
  );
}

/**
 * The extra value auto is no act of Nok's: it is turned into undefined below, which leaves the
 * choice to him.
 */
type Wait = NokThinkAct | 'auto';
const WAITS: Wait[] = ['auto', 'lens', 'dig', 'book'];

/** Nok's peek and his waits, to be tried by themselves. */
export function NokTrials({ onPeek }: { onPeek: (place: PeekPlace) => void }) {
  const { textPrimary } = usePathTheme();
  const isActive = useInFront();
  // The run number is the animation's key. A first tap gives run 1 and a tap on the same chip
  // gives 2, which mounts it afresh and restarts the wait. Null removes it, and the count then
  // begins again at 1.
  const [wait, setWait] = useState<{ act: Wait; run: number } | null>(null);
  return (
    <>
      <Heading text="Nok" />
      <CheckCard title="Placements, pause, reduced motion" items={NOK_CHECKS} />
      <View style={styles.grid}>
        {PEEKS.map(({ label, ...place }) => (
          <Chip key={label} label={label} onPress={() => onPeek(place)} />
        ))}
      </View>
      <CheckCard title="Nok peek" items={NOK_PEEK_CHECKS} />
      <View style={styles.grid}>
        {WAITS.map((act) => (
          <Chip
            key={act}
            label={act === 'auto' ? 'A wait (he picks)' : `Wait: ${act}`}
            onPress={() => setWait({ act, run: (wait?.run ?? 0) + 1 })}
          />
        ))}
        {wait && <Chip label="Answer arrived" onPress={() => setWait(null)} />}
      </View>
      {wait && (
        <NokThinking
          key={wait.run}
          act={wait.act === 'auto' ? undefined : wait.act}
          size={190}
          textColor={textPrimary}
          paused={!isActive}
        />
      )}
      <CheckCard title="Nok waiting for an answer" items={NOK_THINK_CHECKS} />
    </>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  peek: { position: 'absolute', left: 0, right: 0 },
});
