/*
 * Turns Nok's inputs into a list of named properties and hands that list to `useNokAnimation`,
 * which returns the surface callback, the autoplay flag and the handle. The same list gives the
 * view its start values, so the first frame and the later writes agree. The box is drawn at its
 * size and carries the label even before the file is there.
 */
import { useImperativeHandle, type Ref } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { logAnimation } from '@/core/animation/animationLog';
import { AnimationView } from '@/platform/animation/animationRuntime';
import { nokMoodForFile, useNokFile } from '../data/nokFile';
import { nokArtboardPlace } from '../model/nokCrops';
import type { NokHandle } from '../model/nokMood';
import { nokProperties, type NokInputs } from '../model/nokProperties';
import { NokBox } from './NokBox';
import { useNokAnimation } from './useNokAnimation';

/**
 * Inputs left out fall back to the defaults in the component: a calm, full view with full charge,
 * at level 1.
 */
export interface NokRiveViewProps extends Partial<NokInputs> {
  size: number;
  paused?: boolean;
  /** Called each time the animation has become ready to be directed. */
  onReady?(): void;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<NokHandle>;
}

/** Nok's animation, directed by its inputs and its handle. Screens place `Nok`. */
export function NokRiveView({
  mood = 'idle',
  talking = false,
  view = 'full',
  peek = 'off',
  think = 'off',
  charge = 100,
  lookX = 0,
  lookY = 0,
  pupilSize = 1,
  level = 1,
  ...props
}: NokRiveViewProps) {
  const { size, paused = false, onReady, accessibilityLabel, style, ref } = props;
  // Needed before the properties are built, since the mood that is written depends on the file as
  // well as on the prop.
  const file = useNokFile();
  const properties = nokProperties({
    mood: nokMoodForFile(mood, file),
    talking,
    view,
    peek,
    think,
    charge,
    lookX,
    lookY,
    pupilSize,
    level,
  });
  const { autoPlay, onSurface, handle } = useNokAnimation(properties, paused, onReady);
  // Without a dependency list the ref is set again after each render, so it holds the handle of
  // the latest one.
  useImperativeHandle(ref, () => handle);

  return (
    <NokBox view={view} size={size} style={style} accessibilityLabel={accessibilityLabel}>
      {file && (
        <AnimationView
          file={file}
          artboardName="Nok"
          stateMachineName="Nok"
          autoPlay={autoPlay}
          startValues={Object.fromEntries(properties.map(({ name, value }) => [name, value]))}
          onSurface={onSurface}
          onError={({ type, message }) => logAnimation(`nok: view error [${type}]: ${message}`)}
          style={[styles.artboard, nokArtboardPlace(view, size)]}
        />
      )}
    </NokBox>
  );
}

const styles = StyleSheet.create({ artboard: { position: 'absolute' } });
