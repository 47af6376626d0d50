/*
 * Plays the flame from an animation file and steers it through its view model. The placeholder
 * fills the box until the shared file has loaded; then the view hands over a surface, and the
 * instance bound to it takes the state and the celebrations. Each effect waits for the surface or
 * the instance it needs, so props that change during loading still count.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openAnimationFile } from '@/core/animation/openAnimationFile';
import { sharedAnimation } from '@/core/animation/sharedAnimation';
import { writeRepeatedly } from '@/core/animation/writeRepeatedly';
import { atTimes } from '@/core/atTimes';
import { AnimationView, useViewModelInstance } from '@/platform/animation/animationRuntime';
import type { AnimationSurface, AnimationFile } from '@/platform/animation/animationTypes';
import { useReducedMotion } from '@/platform/reducedMotion';
import { useInFront } from '../../routing/useInFront';
import type { StreakFlameProps } from './StreakFlame';

/** A flame that stands still first plays into the pose of its state. */
const POSE_MS = 1200;

/** The animated flame. */
export function AnimatedFlame(props: StreakFlameProps) {
  const { size = 120, state = 'lit', paused = false, celebrateKey, placeholder, style } = props;
  const file = useFireFile();
  const isActive = useInFront();
  // The hook comes first because behind `&&` it would be skipped on some renders, which React
  // forbids.
  const isPlaying = !useReducedMotion() && isActive && !paused;
  const [surface, setSurface] = useState<AnimationSurface | null>(null);
  const lookup = useViewModelInstance(surface);
  const instance = lookup.status === 'bound' ? lookup.instance : null;

  useEffect(() => {
    if (instance) return writeRepeatedly(() => instance.enumProperty('state')?.set(state));
  }, [instance, state]);

  useEffect(() => {
    // Plays even when the flame should stand still, since a paused one would never move into a new
    // pose; the pause follows 1200 ms later. That is why `state` is a dependency although the
    // effect does not read it.
    surface?.play();
    if (surface && !isPlaying) return atTimes([POSE_MS], () => surface.pause());
  }, [surface, isPlaying, state]);

  // Starts at the key given on mount, so a flame does not celebrate just because it appears.
  const seenKey = useRef(celebrateKey);
  // Reads the latest `instance` and `surface` without making them dependencies, so a new surface
  // alone does not celebrate again.
  const celebrate = useEffectEvent(() => {
    instance?.triggerProperty('celebrate')?.trigger();
    surface?.play();
  });
  useEffect(() => {
    // Without an instance the key is not marked as seen, so one that arrives during loading fires
    // when the instance is bound.
    if (!instance || celebrateKey === undefined || celebrateKey === seenKey.current) return;
    seenKey.current = celebrateKey;
    celebrate();
  }, [instance, celebrateKey]);

  return (
    <View style={[styles.box, { width: size, height: size }, style]} aria-hidden>
      {file ? (
        <AnimationView
          file={file}
          artboardName="StreakFire"
          stateMachineName="Fire"
          autoPlay={isPlaying}
          startValues={{ state }}
          onSurface={setSurface}
          style={{ width: size, height: size }}
        />
      ) : (
        placeholder
      )}
    </View>
  );
}

/** The flame's animation file, or nothing until it has loaded. */
const useFireFile = sharedAnimation(loadFireFile);

/**
 * Must stay a function declaration: `useFireFile` above takes it while the module is being
 * evaluated, which works only because declarations are hoisted.
 */
async function loadFireFile(): Promise<AnimationFile> {
  return (await openAnimationFile('streakfire')).file;
}

const styles = StyleSheet.create({ box: { pointerEvents: 'none' } });
