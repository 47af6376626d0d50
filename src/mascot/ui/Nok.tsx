/*
 * Chooses between the animated Nok and an empty box of the same size, and puts a haptic in front
 * of each act asked for through the handle. Acts pass from the caller's ref to the inner view's
 * ref; the level comes from the props or else from the store.
 */
import { useImperativeHandle, useRef } from 'react';
import { canPlayAnimations } from '@/core/animation/canPlayAnimations';
import { playHaptic, type HapticKind } from '@/shell/kit/haptics';
import { useNokLevel } from '../data/useNokLevel';
import type { NokHandle, NokTrigger } from '../model/nokMood';
import { NokBox } from './NokBox';
import { NokRiveView, type NokRiveViewProps } from './NokRiveView';

const HAPTICS: Record<NokTrigger, HapticKind> = {
  pet: 'tap',
  spin: 'success',
  recharge: 'success',
  bootUp: 'press',
  dizzy: 'press',
  pout: 'select',
  oops: 'warning',
  poke: 'none',
  levelUp: 'success',
  showOff: 'none',
  hint: 'none',
  gag: 'none',
};

/** The mascot, as screens place him: at the learner's level, with a handle whose acts can be felt. */
export function Nok({ ref, ...props }: NokRiveViewProps) {
  const storedLevel = useNokLevel((state) => state.level);
  const view = useRef<NokHandle>(null);
  // Made once, yet it reads `view.current` at the time of a call. Where animations cannot play
  // that is null, so an act is still felt but not shown.
  useImperativeHandle(
    ref,
    () => ({
      fire(trigger) {
        playHaptic(HAPTICS[trigger]);
        view.current?.fire(trigger);
      },
      pet(variant) {
        playHaptic(HAPTICS.pet);
        view.current?.pet(variant);
      },
    }),
    [],
  );
  if (!canPlayAnimations()) return <NokBox view={props.view} size={props.size} style={props.style} />;
  return <NokRiveView {...props} ref={view} level={props.level ?? storedLevel} />;
}
