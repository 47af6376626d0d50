/*
 * Links a drawn surface to the view model instance that controls it. The surface arrives through
 * onSurface, useInstance looks up its instance, and from then on effects write the properties and
 * start or pause playback. Everything is written when the instance, the surface or the playing
 * state changes; in between, only changed values are. Triggers fired before there is an instance
 * wait in a queue and are replayed later.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { logAnimation } from '@/core/animation/animationLog';
import { writeRepeatedly } from '@/core/animation/writeRepeatedly';
import { atTimes } from '@/core/atTimes';
import { errorText } from '@/core/errorText';
import { useViewModelInstance } from '@/platform/animation/animationRuntime';
import type { AnimationSurface, ViewModelInstance } from '@/platform/animation/animationTypes';
import { useReducedMotion } from '@/platform/reducedMotion';
import type { NokHandle, NokTrigger } from '../model/nokMood';
import type { NokProperty } from '../model/nokProperties';

const REPEATED_REBINDS_MS = [300, 1000];
const QUEUED_TRIGGERS_MS = 1000;
/** How long he plays after a change when the learner asked for less motion. */
const REDUCED_PLAY_MS = 1500;

/**
 * With less motion asked for, a change to one of these gives a short stretch of playing, so that
 * the new state becomes visible.
 */
const PLAYS_ON_AFTER = ['mood', 'peek', 'think', 'charge', 'level'];
const PLAYS_EVEN_PAUSED_AFTER = ['lookX', 'lookY'];

interface NokAnimation {
  autoPlay: boolean;
  onSurface(surface: AnimationSurface | null): void;
  handle: NokHandle;
}

/** Keeps Nok's animation in step with the properties it should have, playing or paused, and plays his triggers. */
export function useNokAnimation(properties: NokProperty[], paused: boolean, onReady?: () => void): NokAnimation {
  const isReduced = useReducedMotion();
  const autoPlay = !paused && !isReduced;
  const [surface, onSurface] = useState<AnimationSurface | null>(null);
  const instance = useInstance(surface, onReady);

  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Playing freely, this only wakes the surface; paused, it does nothing. With reduced motion it
  // plays for REDUCED_PLAY_MS, and each call starts that time anew: calls at 0 and 1000 ms pause
  // at 2500.
  const playOn = () => {
    if (autoPlay) surface?.playIfNeeded();
    if (autoPlay || paused) return;
    surface?.play();
    clearTimeout(pause.current);
    pause.current = setTimeout(() => surface?.pause(), REDUCED_PLAY_MS);
  };
  const keepPlaying = useEffectEvent(playOn);
  // Reads the properties of the latest render, so a repeated write cannot bring back old values.
  const writeAll = useEffectEvent(() => {
    for (const property of properties) write(instance, property);
  });

  useEffect(() => {
    if (autoPlay) surface?.play();
    else if (paused) surface?.pause();
    else keepPlaying();
    // Without this, a pause planned under reduced motion could stop a surface that has since begun
    // to play freely.
    return () => clearTimeout(pause.current);
  }, [autoPlay, paused, surface]);

  useEffect(() => {
    if (!instance) return;
    const stop = writeRepeatedly(writeAll);
    keepPlaying();
    return stop;
  }, [instance, surface, autoPlay, paused]);

  const written = useRef(properties);
  useEffect(() => {
    // Compares by position, so the list must keep its order between renders. Changes made while
    // there is no instance are not written here; the full write above makes up for them once it
    // comes.
    const changed = properties.filter(({ value }, i) => value !== written.current[i]?.value);
    written.current = properties;
    for (const property of changed) write(instance, property);
    if (changed.some(({ name }) => PLAYS_EVEN_PAUSED_AFTER.includes(name))) surface?.playIfNeeded();
    if (changed.some(({ name }) => PLAYS_ON_AFTER.includes(name))) keepPlaying();
  }, [properties, instance, surface]);

  const rebind = useEffectEvent(() => {
    if (!surface || !instance) return;
    try {
      surface.bindViewModelInstance(instance);
    } catch (error) {
      // A failed rebind is only logged, so the properties are still written afterwards.
      logAnimation(`nok: rebind failed — ${errorText(error)}`);
    }
    writeAll();
    keepPlaying();
  });
  const wasPaused = useRef(paused);
  useEffect(() => {
    // True only in the run where paused turns from true to false; the rebind then happens at once
    // and again after 300 and 1000 ms.
    const hasResumed = wasPaused.current && !paused;
    wasPaused.current = paused;
    if (!hasResumed || !instance) return;
    rebind();
    return atTimes(REPEATED_REBINDS_MS, rebind);
  }, [paused, surface, instance]);

  const queue = useRef<{ trigger: NokTrigger; variant?: number }[]>([]);
  const fire = (trigger: NokTrigger, variant?: number) => {
    if (!instance) {
      queue.current.push({ trigger, variant });
    } else if (isReduced) {
      // Triggers are not played with reduced motion; a recharge sets its end value directly, so
      // the charge is still right.
      if (trigger === 'recharge') instance.numberProperty('charge')?.set(100);
      playOn();
    } else {
      // The variant has to be set before the trigger that uses it.
      if (variant !== undefined) instance.numberProperty('petVariant')?.set(variant);
      instance.triggerProperty(trigger)?.trigger();
      surface?.playIfNeeded();
    }
  };
  const replay = useEffectEvent(() => {
    // Takes everything out of the queue first, so a trigger that must be queued again waits for
    // the next round and does not prolong this loop.
    for (const { trigger, variant } of queue.current.splice(0)) fire(trigger, variant);
  });
  useEffect(() => {
    if (instance && queue.current.length > 0) return atTimes([QUEUED_TRIGGERS_MS], replay);
  }, [instance, surface, autoPlay, paused]);

  return {
    autoPlay,
    onSurface,
    handle: { fire: (trigger) => fire(trigger), pet: (variant = 0) => fire('pet', variant) },
  };
}

function useInstance(surface: AnimationSurface | null, onReady?: () => void): ViewModelInstance | null {
  const lookup = useViewModelInstance(surface);
  const instance = lookup.status === 'bound' ? lookup.instance : null;
  const announce = useEffectEvent(() => onReady?.());
  // Calls onReady once for each instance that gets bound, not on every render.
  useEffect(() => {
    if (instance) announce();
  }, [instance]);
  useEffect(() => {
    if (lookup.status === 'failed') logAnimation(`nok: instance FAILED — ${errorText(lookup.error)}`);
  }, [lookup]);
  return instance;
}

function write(instance: ViewModelInstance | null, property: NokProperty): void {
  if (property.kind === 'enum') instance?.enumProperty(property.name)?.set(property.value);
  else if (property.kind === 'boolean') instance?.booleanProperty(property.name)?.set(property.value);
  else instance?.numberProperty(property.name)?.set(property.value);
}
