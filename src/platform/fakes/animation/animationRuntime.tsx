import { useEffectEvent, useLayoutEffect } from 'react';
import { View } from 'react-native';
import type { AnimationView as RealView } from '../../animation/animationRuntime';
import type {
  AnimationFile,
  AnimationFileFactory,
  AnimationHost,
  AnimationSurface,
  InstanceLookup,
  ViewModelInstance,
} from '../../animation/animationTypes';

/** One animation on screen and all that it was told, in order. */
interface FakeAnimation {
  /** "play", "pause", "bind", "mood = happy", "fire spin". */
  calls: string[];
  surface: AnimationSurface;
  instance: ViewModelInstance;
}

/** Without a host there is no runtime, as on a phone that lacks it: Nok is an empty box and needs no waiting in tests. */
export const runtime: { host: AnimationHost | null; failingSources: RegExp | null } = {
  host: null,
  failingSources: null,
};
export const installRuntime = () => void (runtime.host = { hasFileFactory: () => true });

export const openedSources: string[] = [];
export const animations: FakeAnimation[] = [];

export const animationHost = () => runtime.host;

async function open(source: string): Promise<AnimationFile> {
  openedSources.push(source);
  if (runtime.failingSources?.test(source)) throw new Error('cannot open');
  return { figure: source };
}
export const animationFiles: AnimationFileFactory = { fromFileUrl: open, fromUrl: open, fromResource: open };

export const AnimationView: typeof RealView = ({ onSurface, style }) => {
  // As in the real one, the surface outlives the callback: a screen may well write a new one at each render.
  const tell = useEffectEvent(onSurface);
  useLayoutEffect(() => {
    const animation = fakeAnimation();
    animations.push(animation);
    tell(animation.surface);
    return () => tell(null);
  }, []);
  return <View style={style} />;
};

export function useViewModelInstance(surface: AnimationSurface | null): InstanceLookup {
  const animation = animations.find((candidate) => candidate.surface === surface);
  return animation ? { status: 'bound', instance: animation.instance } : { status: 'pending' };
}

function fakeAnimation(): FakeAnimation {
  const calls: string[] = [];
  const call = (name: string) => () => void calls.push(name);
  const property = (name: string) => ({ set: (value: unknown) => void calls.push(`${name} = ${value}`) });
  return {
    calls,
    surface: {
      play: call('play'),
      pause: call('pause'),
      playIfNeeded: call('play if needed'),
      bindViewModelInstance: call('bind'),
    },
    instance: {
      enumProperty: property,
      booleanProperty: property,
      numberProperty: property,
      triggerProperty: (name) => ({ trigger: call(`fire ${name}`) }),
    },
  };
}
