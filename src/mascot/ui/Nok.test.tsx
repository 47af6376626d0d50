/*
 * Runs Nok and the plain NokaMascot on a fake animation runtime that logs what they do to it as
 * short texts such as `mood = sad`, so a test compares lists of texts. `place` renders a Nok and
 * gives access to its handle, its props and its log, while `pass` moves the fake clock. The logs
 * are shared and emptied before each test, but the opened file outlasts a test, so the test that
 * waits for it has to stay first.
 */
import { act, render } from '@testing-library/react-native';
import { createRef } from 'react';
import { animations, installRuntime } from '@/platform/fakes/animation/animationRuntime';
import { vibrations } from '@/platform/fakes/haptics';
import { setReducedMotion } from '@/platform/fakes/reducedMotion';
import type { NokHandle } from '../model/nokMood';
import { Nok } from './Nok';
import { NokaMascot } from './NokaMascot';
import type { NokRiveViewProps } from './NokRiveView';

installRuntime();
jest.useFakeTimers();
beforeEach(() => {
  animations.length = 0;
  vibrations.length = 0;
  setReducedMotion(false);
});

/**
 * The async form lets promises settle too, and `act` applies the state changes they cause;
 * `pass(0)` is enough for the file to open.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** A Nok whose animation runs; `told` gives what it was told since the last call. */
async function place(props: Partial<NokRiveViewProps> = {}) {
  const ref = createRef<NokHandle>();
  const view = (next: Partial<NokRiveViewProps>) => <Nok ref={ref} size={100} {...props} {...next} />;
  const screen = render(view({}));
  await pass(0);
  return {
    handle: () => ref.current as NokHandle,
    // Reading empties the log, so a bare `told()` drops the noise of the start.
    told: () => animations[0]?.calls.splice(0) ?? [],
    change: (next: Partial<NokRiveViewProps>) => screen.rerender(view(next)),
  };
}

it('plays acts asked for before the file has opened once the animation has settled, in order', async () => {
  // Only the first Nok of a run waits for the file.
  const ref = createRef<NokHandle>();
  render(<Nok ref={ref} size={100} />);
  ref.current?.fire('spin');
  ref.current?.pet();
  const played = () => animations.flatMap(({ calls }) => calls).filter((call) => /^fire|petVariant/.test(call));
  await pass(0);
  expect(animations).toHaveLength(1);
  // Counted from the opened file, the acts wait a full 1000 ms: at 999 none has gone out.
  await pass(999);
  expect(played()).toEqual([]);
  await pass(1);
  expect(played()).toEqual(['fire spin', 'petVariant = 0', 'fire pet']);
});

it('is a plain picture too, which feels and talks', async () => {
  const picture = (talking: boolean) => <NokaMascot emotion="happy" talking={talking} />;
  const screen = render(picture(false));
  await pass(0);
  screen.rerender(picture(true));
  await pass(0);
  expect(animations).toHaveLength(1);
  const written = animations[0]?.calls.filter((call) => /mood|talking/.test(call));
  // The mood is written a second time although only `talking` changed.
  expect(written).toEqual(['mood = happy', 'talking = false', 'mood = happy', 'talking = true']);
});

it('writes every property within its limits, and again for a late start', async () => {
  // The limits turn charge 150 into 100, lookX 2 into 1 and pupilSize 0.2 into 0.5, while level
  // 3.6 comes out as 4.
  const nok = await place({ charge: 150, lookX: 2, pupilSize: 0.2, level: 3.6, view: 'head', mood: 'laugh' });
  const everything = [
    'mood = laugh',
    'talking = false',
    'headOnly = true',
    'showPlatform = true',
    'peek = off',
    'think = off',
    'charge = 100',
    'lookX = 1',
    'lookY = 0',
    'pupilSize = 0.5',
    'level = 4',
  ];
  expect(nok.told()).toEqual(expect.arrayContaining(everything));
  await pass(2000);
  // The first round was drained above; three more full rounds follow within two seconds, and then
  // silence.
  expect(nok.told().filter((call) => call.includes('='))).toEqual([...everything, ...everything, ...everything]);
  await pass(10_000);
  expect(nok.told()).toEqual([]);
});

it('writes only what changes afterwards', async () => {
  const nok = await place();
  await pass(2000);
  nok.told();
  nok.change({ mood: 'sad' });
  // A new mood also wakes the animation; the change of `talking` below does not.
  expect(nok.told()).toEqual(['mood = sad', 'play if needed']);
  nok.change({ mood: 'sad', talking: true });
  expect(nok.told()).toEqual(['talking = true']);
});

it('takes hold of the animation again after a pause', async () => {
  const nok = await place({ paused: true });
  await pass(2000);
  nok.told();
  nok.change({ paused: false });
  expect(nok.told()).toEqual(expect.arrayContaining(['play', 'bind', 'mood = idle']));
  await pass(300);
  expect(nok.told()).toContain('bind');
  await pass(700);
  expect(nok.told()).toContain('bind');
  await pass(5000);
  expect(nok.told()).not.toContain('bind');
});

it('only shows the outcome when the learner asked for less motion', async () => {
  setReducedMotion(true);
  const nok = await place({ charge: 5 });
  await pass(5000);
  nok.told();
  act(() => nok.handle().fire('spin'));
  act(() => nok.handle().fire('recharge'));
  // Neither trigger is fired: recharge shows as its result, charge going from 5 to 100, and the
  // animation pauses 1500 ms later.
  expect(nok.told()).toEqual(['play', 'charge = 100', 'play']);
  await pass(1499);
  expect(nok.told()).toEqual([]);
  await pass(1);
  expect(nok.told()).toEqual(['pause']);
});

it('can be felt, act by act', async () => {
  const nok = await place();
  act(() => {
    for (const trigger of ['poke', 'spin', 'dizzy', 'pout', 'oops', 'gag'] as const) nok.handle().fire(trigger);
    nok.handle().pet(2);
  });
  // Seven acts give five vibrations, since poke and gag have no haptic; the pet comes last, as
  // `light`.
  expect(vibrations).toEqual(['success', 'medium', 'selection', 'warning', 'light']);
});
