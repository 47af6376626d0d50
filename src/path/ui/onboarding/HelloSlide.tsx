/*
 * Draws the greeting slide: a speech bubble, a pressable Nok on a dark stage, and three value
 * chips in theme colours. The texts come from translations, and the slide takes no props and hands
 * nothing back to its host. What changes over time lives in the inner mascot component, which goes
 * from a hello to a wink and answers presses.
 */
import ChartLine from 'lucide-react-native/icons/chart-line';
import Clock from 'lucide-react-native/icons/clock';
import Film from 'lucide-react-native/icons/film';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import type { NokHandle, NokMood } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { Scrim } from '@/platform/scrim';
import { useInFront } from '@/shell/routing/useInFront';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { NokaBubble } from '../kit/NokaBubble';
import { PathValueChip } from '../kit/PathValueChip';

/** Nok introduces himself. */
export function HelloSlide() {
  const { t } = useTranslation();
  const { gold, nodeDone, rose } = usePathTheme();
  return (
    <View style={styles.slide}>
      <NokaBubble
        title={t('path.noka.helloTitle')}
        text={t('path.noka.helloBody')}
        tail="bottom"
        centered
        style={styles.bubble}
      />
      <HelloNok />
      <View style={styles.chips}>
        <PathValueChip icon={Clock} color={gold} label={t('path.noka.valueDaily')} />
        <PathValueChip icon={Film} color={rose} label={t('path.noka.valueReal')} />
        <PathValueChip icon={ChartLine} color={nodeDone} label={t('path.noka.valueGrowth')} />
      </View>
    </View>
  );
}

function HelloNok() {
  const { t } = useTranslation();
  const nok = useRef<NokHandle>(null);
  // Kept in a ref, since nothing on screen shows the count and a press need not cause a render.
  const presses = useRef(0);
  const isActive = useInFront();
  const [mood, setMood] = useState<NokMood>('hello');
  // The wink comes once, 2.6 seconds after mounting, and stays. Leaving the slide sooner clears
  // the timer, so no mood is set after unmounting.
  useEffect(() => {
    const timer = setTimeout(() => setMood('wink'), 2600);
    return () => clearTimeout(timer);
  }, []);
  const pet = () => {
    presses.current += 1;
    // The count goes up first, so the presses pass 1, 2, 0, 1 and so on. Without a mounted Nok the
    // call is skipped.
    nok.current?.pet(presses.current % 3);
  };
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={t('path.nok.a11y')} onPress={pet} style={styles.stage}>
      <Scrim colors={['#1A2A44', '#0B1322']} />
      <Nok ref={nok} view="full" size={190} mood={mood} charge={100} paused={!isActive} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  slide: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 26 },
  bubble: { maxWidth: 330 },
  stage: { width: 230, alignItems: 'center', paddingVertical: 14, borderRadius: 32, overflow: 'hidden' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
});
