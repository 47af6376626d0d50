/*
 * Draws the mascot's head, clipped to a circle, over a dark backdrop, and makes the whole circle
 * pressable. A press goes to the petting hook, which works on the same inner handle as the drawn
 * head; while the hook reports a tickle, a laugh replaces the mood that was asked for. A caller's
 * ref gets a thin handle that forwards to that inner one.
 */
import { useImperativeHandle, useRef, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';
import type { NokHandle, NokMood } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { useNokPetting } from '@/mascot/ui/useNokPetting';
import { Scrim } from '@/platform/scrim';
import { useInFront } from '@/shell/routing/useInFront';

interface GrammarNokAvatarProps {
  mood: NokMood;
  talking?: boolean;
  /** The circle's diameter. */
  size?: number;
  charge?: number;
  /** He is out of sight, and need not move. */
  paused?: boolean;
  ref?: Ref<NokHandle>;
}

/** Nok's head in a circle. It reacts to taps, without a word. */
export function GrammarNokAvatar(props: GrammarNokAvatarProps) {
  const { mood, talking = false, size = 44, charge = 100, paused = false, ref } = props;
  const { t } = useTranslation();
  const nok = useRef<NokHandle>(null);
  // When this is false the head is paused, whatever `paused` says.
  const isActive = useInFront();
  const { onPet, tickled } = useNokPetting(nok);
  // The forwarders read `nok.current` at call time, so the empty dependency list cannot leave them
  // with an old head. With no head mounted, a call does nothing.
  useImperativeHandle(
    ref,
    () => ({
      fire: (trigger) => nok.current?.fire(trigger),
      pet: (variant) => nok.current?.pet(variant),
    }),
    [],
  );
  return (
    <Pressable
      accessibilityRole="image"
      accessibilityLabel={t('path.nok.a11y')}
      onPress={onPet}
      style={[styles.frame, { width: size, height: size, borderRadius: size / 2 }]}
    >
      <Scrim colors={['#1A2A44', '#070B14']} />
      <Nok
        ref={nok}
        view="head"
        size={size}
        mood={tickled ? 'laugh' : mood}
        talking={talking}
        charge={charge}
        paused={paused || !isActive}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden', alignItems: 'center', justifyContent: 'center' } });
