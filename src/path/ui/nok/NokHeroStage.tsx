/*
 * Draws Nok with his speech bubble and turns points of the screen into directions for his eyes. A
 * parent calls lookTowardPage through the ref; the figure is measured in the window, and the
 * offset from its middle goes to nok.lookAt. The measured place is kept between calls, so a drag
 * measures once at its start and then only calculates.
 */
import { useImperativeHandle, useRef, type Ref, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import type { NokHandle } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { NokSpeechBubble } from '@/mascot/ui/NokSpeechBubble';
import type { NokRelationship } from './useNokRelationship';

export interface NokHeroStageHandle {
  /** Nok looks toward a point of the screen. A "start" finds out anew where he stands. */
  lookTowardPage(pageX: number, pageY: number, phase: 'start' | 'move'): void;
}

interface NokHeroStageProps {
  nokRef: RefObject<NokHandle | null>;
  nok: NokRelationship;
  active: boolean;
  ref?: Ref<NokHeroStageHandle>;
}

/** Nok on the path tab, with what he says above him. */
export function NokHeroStage({ nokRef, nok, active, ref }: NokHeroStageProps) {
  const { t } = useTranslation();
  const figure = useRef<View>(null);
  // Middle and half size of the figure in window coordinates. It is a ref because nothing drawn
  // depends on it.
  const place = useRef<{ x: number; y: number; halfWidth: number; halfHeight: number }>(null);
  // Without a dependency list the handle is made anew at each render, so it calls the current nok.
  useImperativeHandle(ref, () => ({
    lookTowardPage(pageX, pageY, phase) {
      const look = () => {
        const { x, y, halfWidth, halfHeight } = place.current ?? {};
        if (x === undefined || y === undefined || !halfWidth || !halfHeight) return;
        // With the middle at 200 and a half width of 100, a touch at 250 gives 0.5 and one at 500
        // gives 3; lookAt does the limiting to 1.
        nok.lookAt((pageX - x) / halfWidth, (pageY - y) / halfHeight);
      };
      // A move that comes before the first measurement is done falls through and measures as well.
      if (phase === 'move' && place.current) {
        look();
        return;
      }
      // The answer comes in a callback, so the eyes turn only once the place is known.
      figure.current?.measureInWindow((x, y, width, height) => {
        // At least 1, so that a figure without size cannot cause a division by zero.
        const [halfWidth, halfHeight] = [Math.max(1, width / 2), Math.max(1, height / 2)];
        place.current = { x: x + width / 2, y: y + height / 2, halfWidth, halfHeight };
        look();
      });
    },
  }));
  return (
    <View style={styles.stage}>
      <View style={styles.speech}>
        <NokSpeechBubble speech={nok.speech} onTalkingChange={nok.setTalking} onDone={nok.onSpeechDone} />
      </View>
      <Pressable
        ref={figure}
        accessibilityRole="button"
        accessibilityLabel={t('path.nok.a11y')}
        accessibilityHint={t('path.nok.tapHint')}
        onPress={nok.onTapNok}
        style={styles.figure}
      >
        <Nok
          ref={nokRef}
          view="full"
          size={196}
          mood={nok.mood}
          charge={nok.charge}
          talking={nok.talking}
          lookX={nok.look.x}
          lookY={nok.look.y}
          paused={!active}
        />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { alignItems: 'center' },
  // Tall enough for what he says on two lines, so that he and the page below stand still when it comes and goes.
  speech: { alignSelf: 'stretch', minHeight: 74, justifyContent: 'flex-end', paddingBottom: 6 },
  figure: { marginTop: -6, marginBottom: -10 },
});
