import { useCallback, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { animationAsset, type AnimationName } from './animationAssets';
import type {
  AnimationError,
  AnimationFile,
  AnimationFileFactory,
  AnimationHost,
  AnimationSurface,
  InstanceLookup,
  ViewModelInstance,
} from './animationTypes';
import type { Figure, FigureValue, FigureValues } from './figures/figure';
import type { FigureStage } from './figures/figureView';
import { FigureView } from './figures/FigureView';
import { flame } from './figures/flame';
import { nok } from './figures/nok/nok';

/*
 * The vector-animation runtime. The app's animation files are drawn by the app itself: each file stands for a figure
 * with the file's artboard, properties and triggers. A library that plays real files can take this module's place.
 */

const FIGURES: Readonly<Partial<Record<string, Figure>>> = {
  nok,
  streakfire: flame,
} satisfies Record<AnimationName, Figure>;

export const animationHost = (): AnimationHost | null => ({ hasFileFactory: () => true });

/** A packaged file is known by its address or by the name of its resource; nothing inside it is read. */
export const animationFiles: AnimationFileFactory = {
  fromFileUrl: (url) => open(url, hasAddress),
  fromUrl: (url) => open(url, hasAddress),
  fromResource: (resource) => open(resource, (name) => resource === `assets_rive_${name}`),
};

function hasAddress(name: AnimationName, address: string): boolean {
  const { localUri, uri } = animationAsset(name);
  return address === localUri || address === uri;
}

async function open(source: string, stands: (name: AnimationName, source: string) => boolean): Promise<AnimationFile> {
  const name = (['nok', 'streakfire'] as const).find((candidate) => stands(candidate, source));
  if (!name) throw new Error(`there is no animation at ${source}`);
  return { figure: name };
}

interface AnimationViewProps {
  file: AnimationFile;
  artboardName: string;
  stateMachineName: string;
  autoPlay: boolean;
  /** Properties as they are from the start. Without them it would first be drawn as its file begins, and then anew. */
  startValues?: FigureValues;
  /** Called with the surface's handle once it is ready, and with nothing when it failed to become so or has gone. */
  onSurface(surface: AnimationSurface | null): void;
  onError?(error: AnimationError): void;
  style?: StyleProp<ViewStyle>;
}

/** One animation on screen, fitted whole into its box. */
export function AnimationView(props: AnimationViewProps) {
  const { file, artboardName, stateMachineName, autoPlay, onSurface, onError, style } = props;
  const figure = FIGURES[file.figure];
  const isKnown = figure?.artboard === artboardName && figure.stateMachine === stateMachineName;

  const report = useEffectEvent(() => {
    onSurface(null);
    onError?.({ type: 'ArtboardNotFound', message: `${artboardName} / ${stateMachineName}` });
  });
  useEffect(() => {
    if (!isKnown) report();
  }, [isKnown]);

  // The surface lives as long as the figure, whatever becomes of the callback.
  const latest = useRef({ autoPlay, onSurface });
  useLayoutEffect(() => {
    latest.current = { autoPlay, onSurface };
  });
  const direct = useCallback(
    (stage: FigureStage | null) => {
      if (stage && latest.current.autoPlay) stage.setPlaying(true);
      latest.current.onSurface(stage && figure ? surfaceOf(stage, figure) : null);
    },
    [figure],
  );
  const [startValues] = useState(props.startValues);
  const { width } = StyleSheet.flatten(style) ?? {};
  return (
    <View style={style}>
      {isKnown && figure ? (
        <FigureView
          figure={figure}
          startValues={startValues}
          width={typeof width === 'number' ? width : figure.width}
          onStage={direct}
        />
      ) : null}
    </View>
  );
}

const instances = new WeakMap<AnimationSurface, InstanceLookup>();
const PENDING: InstanceLookup = { status: 'pending' };
const NONE: InstanceLookup = { status: 'none' };

/** The view-model instance that a surface was bound to by itself. */
export const useViewModelInstance = (surface: AnimationSurface | null): InstanceLookup =>
  surface ? (instances.get(surface) ?? NONE) : PENDING;

function surfaceOf(stage: FigureStage, figure: Figure): AnimationSurface {
  const surface: AnimationSurface = {
    play: () => stage.setPlaying(true),
    pause: () => stage.setPlaying(false),
    // A figure that plays never comes to rest by itself, has one instance, and never loses it.
    playIfNeeded: () => undefined,
    bindViewModelInstance: () => undefined,
  };
  instances.set(surface, { status: 'bound', instance: instanceOf(stage, figure) });
  return surface;
}

function instanceOf(stage: FigureStage, figure: Figure): ViewModelInstance {
  const property = <Value extends FigureValue>(name: string, kind: 'string' | 'number' | 'boolean') =>
    typeof figure.start[name] === kind ? { set: (value: Value) => stage.set(name, value) } : undefined;
  return {
    enumProperty(name) {
      const values = figure.enums[name];
      return values && { set: (value) => void (values.includes(value) && stage.set(name, value)) };
    },
    booleanProperty: (name) => property<boolean>(name, 'boolean'),
    numberProperty: (name) => property<number>(name, 'number'),
    triggerProperty: (name) => (name in figure.acts ? { trigger: () => stage.fire(name) } : undefined),
  };
}
