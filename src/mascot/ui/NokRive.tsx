/*
 * Shows Nok with a mood, a talking flag and a choice of view, and nothing else to direct. Once the
 * file is there, AnimationView reports its surface, the surface yields a view model instance, and
 * the effects write the inputs to that instance. Playing and pausing go through the surface
 * instead, so they do not wait for the binding. Until the file has loaded, the box keeps the place
 * empty.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { logAnimation } from '@/core/animation/animationLog';
import { writeRepeatedly } from '@/core/animation/writeRepeatedly';
import { atTimes } from '@/core/atTimes';
import { errorText } from '@/core/errorText';
import { AnimationView, useViewModelInstance } from '@/platform/animation/animationRuntime';
import type { AnimationSurface } from '@/platform/animation/animationTypes';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useNokFile } from '../data/nokFile';
import { nokArtboardPlace, type NokView } from '../model/nokCrops';
import type { NokMood } from '../model/nokMood';
import { NokBox } from './NokBox';

export type NokEmotion = 'idle' | 'wink' | 'think' | 'happy' | 'sad' | 'cheer' | 'love' | 'sleepy';

export interface NokRiveProps {
  emotion?: NokEmotion;
  size?: number;
  variant?: NokView;
  paused?: boolean;
  talking?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The record type demands a mood for each emotion, so a new emotion without one fails the type
 * check. Two names differ: `think` becomes `thinking` and `cheer` becomes `victory`.
 */
const MOODS: Record<NokEmotion, NokMood> = {
  idle: 'idle',
  wink: 'wink',
  think: 'thinking',
  happy: 'happy',
  sad: 'sad',
  cheer: 'victory',
  love: 'love',
  sleepy: 'sleepy',
};
const PAUSED_PLAY_MS = 2500;

/** A plain picture of Nok that knows only how he feels and whether he talks. Screens place `NokaMascot`. */
export function NokRive(props: NokRiveProps) {
  const { emotion = 'idle', size = 160, variant = 'full', paused = false, talking = false, style } = props;
  const file = useNokFile();
  const autoPlay = !useReducedMotion() && !paused;
  const [surface, setSurface] = useState<AnimationSurface | null>(null);
  const lookup = useViewModelInstance(surface);
  // Null until the binding succeeds; the writing effect then runs, as the instance is among its
  // dependencies.
  const instance = lookup.status === 'bound' ? lookup.instance : null;
  const mood = MOODS[emotion];
  const headOnly = variant === 'head';

  // As an effect event it reads the current props at each repeat, not those of the render that
  // started the series. It writes the three values together, whichever of them changed.
  const write = useEffectEvent(() => {
    const moodProperty = instance?.enumProperty('mood');
    if (moodProperty) moodProperty.set(mood);
    else logAnimation('instance: no `mood` enum property');
    instance?.booleanProperty('headOnly')?.set(headOnly);
    instance?.booleanProperty('talking')?.set(talking);
  });
  useEffect(() => {
    // The returned function is the effect's cleanup, so a change ends the old series before a new
    // one starts.
    if (instance) return writeRepeatedly(write);
  }, [instance, mood, headOnly, talking]);

  useEffect(() => {
    surface?.play();
    // Paused or with less motion, a new mood still plays for 2500 ms so that it can be seen, then
    // stops. Another mood within that time runs the cleanup and starts the count afresh.
    if (surface && !autoPlay) return atTimes([PAUSED_PLAY_MS], () => surface.pause());
  }, [surface, autoPlay, mood]);

  useEffect(() => {
    if (lookup.status === 'failed') logAnimation(`instance: FAILED — ${errorText(lookup.error)}`);
    else if (lookup.status === 'none') logAnimation('instance: none bound to the view');
    else if (lookup.status === 'bound') logAnimation('instance: bound');
  }, [lookup]);

  return (
    <NokBox view={variant} size={size} style={style}>
      {file && (
        <AnimationView
          file={file}
          artboardName="Nok"
          stateMachineName="Nok"
          autoPlay={autoPlay}
          startValues={{ mood, headOnly, talking }}
          onSurface={(ready) => {
            // A surface that goes with its view was ready once.
            if (ready || !surface) logAnimation(ready ? 'view: ready' : 'view: not ready');
            // Kept in state, not in a ref, because the hooks above have to run again with the new
            // surface.
            setSurface(ready);
          }}
          onError={({ type, message }) => logAnimation(`view error [${type}]: ${message}`)}
          style={[styles.artboard, nokArtboardPlace(variant, size)]}
        />
      )}
    </NokBox>
  );
}

const styles = StyleSheet.create({ artboard: { position: 'absolute' } });
