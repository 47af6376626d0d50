/*
 * Drives the animation runtime without a display: the mocks run worklets in place, and frames pass
 * only when a test asks for them. `Nok` mounts the view and puts its handle and view model into
 * `surface` and `instance`, through which the tests act. They then compare the paths or transforms
 * that the rendered tree holds. The clock, the page position and the list of errors are shared by
 * all tests.
 */
import { isDeepStrictEqual } from 'node:util';
import { act, render, screen } from '@testing-library/react-native';
import { useEffect, type ComponentProps } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { AnimationView, useViewModelInstance } from './animationRuntime';
import type { AnimationError, AnimationSurface, ViewModelInstance } from './animationTypes';

// The tests name the figure directly and open no file, so two distinct numbers are enough here.
jest.mock('@assets/rive/nok.riv', () => 1);
jest.mock('@assets/rive/streakfire.riv', () => 2);

// What the display thread would do: frames on demand, and animated properties laid over the given ones.
const mockCallback = { setActive: () => undefined };
/**
 * Jest lifts its mocks above the other code and lets their factories use outside variables only if
 * the names begin with `mock`.
 */
let mockFrame: (frame: { timestamp: number; timeSincePreviousFrame: number }) => void;
/**
 * Goes on from test to test and is never set back, so time only moves forward.
 */
let clock = 0;
let mockPageY = 0;
jest.mock('react-native-worklets', () => ({
  ...require('react-native-worklets/lib/module/mock'),
  // Runs the task at once, so its effect can be seen as soon as the call returns.
  scheduleOnUI: (task: (...args: unknown[]) => void, ...args: unknown[]) => task(...args),
}));
jest.mock('react-native-reanimated', () => {
  const { createElement, useState } = require('react');
  const makeMutable = (start: unknown) => {
    let value = start;
    return { get: () => value, set: (next: unknown) => void (value = next) };
  };
  return {
    ...require('react-native-reanimated/mock'),
    // The library's own mock forgets values between renders.
    makeMutable,
    measure: () => ({ pageX: 0, pageY: mockPageY, width: 100, height: 160 }),
    // The state hook keeps one mutable for each component through all its renders. Writing to it
    // causes no render.
    useSharedValue: (start: unknown) => useState(() => makeMutable(start))[0],
    useFrameCallback: (callback: typeof mockFrame) => {
      // Each render leaves its newest callback here; `drawnAfter` calls it by hand.
      mockFrame = callback;
      return mockCallback;
    },
    default: {
      View: require('react-native').View,
      createAnimatedComponent:
        (component: unknown) =>
        ({ animatedProps, ...props }: { animatedProps: object }) =>
          createElement(component, { ...props, ...animatedProps }),
    },
  };
});

let surface: AnimationSurface | null = null;
let instance: ViewModelInstance | null = null;
const errors: AnimationError[] = [];

function Nok(props: Partial<ComponentProps<typeof AnimationView>>) {
  const lookup = useViewModelInstance(surface);
  // Runs after every render, without a list of dependencies. The surface arrives only after the
  // first render, so `instance` is bound at a later one.
  useEffect(() => {
    instance = lookup.status === 'bound' ? lookup.instance : null;
  });
  return (
    <AnimationView
      file={{ figure: 'nok' }}
      artboardName="Nok"
      stateMachineName="Nok"
      autoPlay
      onSurface={(ready) => void (surface = ready)}
      onError={(error) => errors.push(error)}
      {...props}
    />
  );
}

/** Where the parts of him stand. */
const places = () =>
  screen.UNSAFE_root.findAllByType(View)
    .map(({ props }) => StyleSheet.flatten<ViewStyle>(props.style as ViewStyle)?.transform)
    .filter(Boolean);

/** The paths on screen after so many frames. */
function drawnAfter(frames: number): string[] {
  // Four frames are 68 ms, thirty are 510 ms. With 0 no time passes and the figure is only
  // rendered again.
  for (let i = 0; i < frames; i++) mockFrame({ timestamp: (clock += 17), timeSincePreviousFrame: 17 });
  // Values changed by a frame reach the tree only through a new render. This one drops the props a
  // test gave, so it suits only the default figure.
  screen.rerender(<Nok />);
  return screen.UNSAFE_root.findAllByType('RNSVGPath' as never).map(({ props }) => props.d as string);
}

/**
 * Does nothing while no instance is bound, so a test must render a second time before its first
 * change.
 */
const tell = (change: (to: ViewModelInstance) => void) => act(() => instance && change(instance));

it('changes his face over some frames while he plays, and at once while he stands', () => {
  render(<Nok />);
  const idle = drawnAfter(2);
  tell((nok) => nok.enumProperty('mood')?.set('victory'));
  const passing = drawnAfter(4);
  const happy = drawnAfter(30);
  expect(passing).not.toEqual(idle);
  expect(happy).not.toEqual(passing);

  tell(() => surface?.pause());
  tell((nok) => nok.enumProperty('mood')?.set('idle'));
  // No frame runs here, so the idle face can only come from the change itself.
  expect(drawnAfter(0)).toEqual(idle);
});

it('stands with open eyes, whenever he is stopped', () => {
  const standing = (frames: number) => {
    act(() => surface?.play());
    drawnAfter(frames);
    act(() => surface?.pause());
    screen.rerender(<Nok />);
    return places();
  };
  render(<Nok />);
  const atOnce = standing(1);
  // Two empty lists would be equal too; this makes sure that there are places to compare.
  expect(atOnce.length).toBeGreaterThan(20);
  // Somewhere in these five seconds he blinks.
  for (let i = 0; i < 30; i++) expect(standing(10)).toEqual(atOnce);
});

it('rests while he is scrolled far away', () => {
  // Sixty frames are 1020 ms, so the two calls in each comparison look at him about a second
  // apart.
  const placesAfter = (frames: number) => {
    drawnAfter(frames);
    return places();
  };
  render(<Nok />);
  expect(placesAfter(60)).not.toEqual(placesAfter(60));
  mockPageY = 5000;
  expect(placesAfter(60)).toEqual(placesAfter(60));
  mockPageY = 0;
  expect(placesAfter(60)).not.toEqual(placesAfter(60));
});

it('draws only his head when told so, and ignores what the file does not have', () => {
  render(<Nok />);
  const whole = drawnAfter(1).length;
  tell((nok) => {
    nok.booleanProperty('headOnly')?.set(true);
    nok.enumProperty('mood')?.set('furious');
  });
  const head = drawnAfter(1).length;
  expect(head).toBeLessThan(whole - 10);
  // `mood` does exist, but as an enum, so asking for a number finds nothing either.
  expect([instance?.enumProperty('hat'), instance?.numberProperty('mood'), instance?.triggerProperty('fly')]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

it('is what it begins with when it is first drawn', () => {
  render(<Nok startValues={{ headOnly: true, mood: 'victory' }} />);
  // No frames: this is the picture from the start values alone, and the render also binds the
  // instance that `tell` needs.
  const atFirst = drawnAfter(0);
  tell((nok) => {
    nok.booleanProperty('headOnly')?.set(true);
    nok.enumProperty('mood')?.set('victory');
  });
  expect(drawnAfter(1)).toEqual(atFirst);
});

it('colours a flame by its state', () => {
  const fire = () => <Nok file={{ figure: 'streakfire' }} artboardName="StreakFire" stateMachineName="Fire" />;
  const colors = () => screen.UNSAFE_root.findAllByType('RNSVGPath' as never).map(({ props }) => props.fill as unknown);
  render(fire());
  // Binds the flame's instance. `drawnAfter` would not do, as it renders the default figure in its
  // place.
  screen.rerender(fire());
  const cold = colors();
  tell((flame) => flame.enumProperty('state')?.set('lit'));
  const lit = colors();
  expect(cold).toHaveLength(7);
  // Compares path by path: not one of the seven may keep its cold colour.
  expect(lit.filter((color, i) => isDeepStrictEqual(color, cold[i]))).toEqual([]);
});

it('reports an artboard that the file lacks', () => {
  render(<Nok artboardName="Mok" />);
  // The list is never emptied, so a single entry also means that no earlier test reported an
  // error.
  expect(errors).toHaveLength(1);
  expect(surface).toBeNull();
});
