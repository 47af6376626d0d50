/*
 * Renders the mascot and flame components on a fake phone without an animation runtime and checks
 * what remains: the reserved space, the haptics, the delayed waiting sign and plain flames. Each
 * case reads the tree from screen.toJSON and passes its nodes through boxOf, so the numbers
 * compared are the styles that count after merging.
 */
import { act, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { StyleSheet } from 'react-native';
import { getAnimationLog } from '@/core/animation/animationLog';
import { animations } from '@/platform/fakes/animation/animationRuntime';
import { vibrations } from '@/platform/fakes/haptics';
import '@/shell/i18n/appI18n';
import { FlameIcon } from '@/shell/kit/flame/FlameIcon';
import { StreakFlame } from '@/shell/kit/flame/StreakFlame';
import type { NokHandle } from '../model/nokMood';
import { Nok } from './Nok';
import { NokaMascot } from './NokaMascot';
import { canNokThink, NokThinking } from './NokThinking';

// The fake phone has no animation runtime unless a test gives it one.

type Rendered = { props: { style?: unknown }; children?: Rendered[] | null } | null;
const boxOf = (element: Rendered) => StyleSheet.flatten(element?.props.style as never) as Record<string, unknown>;

it.each([
  ['the mascot as it comes', <NokaMascot key="a" />, { width: 160, height: 160 }],
  ['his body', <NokaMascot key="b" size={100} variant="body" />, { width: 100, height: 110 }],
  ['a placed Nok', <Nok key="c" size={80} view="head" />, { width: 80, height: 80 }],
])('keeps the place of %s', (_what, element, box) => {
  render(element);
  const tree = screen.toJSON() as Rendered;
  // The box must keep its size, or the layout around it would shift. The body is taller than wide:
  // size 100 gives 100 by 110.
  expect(boxOf(tree)).toMatchObject({ ...box, pointerEvents: 'none' });
  expect(tree?.children ?? []).toHaveLength(0);
  expect(animations).toHaveLength(0);
  expect(getAnimationLog()).toEqual([expect.stringContaining('missing')]);
});

it('still lets acts be felt', () => {
  const nok = createRef<NokHandle>();
  render(<Nok ref={nok} size={80} />);
  nok.current?.fire('levelUp');
  expect(vibrations).toEqual(['success']);
});

// Fake timers come before the render, so that the delay runs on the fake clock: still hidden at
// 699 ms, shown one tick later.
it('lets waiting be seen after 700 ms', () => {
  jest.useFakeTimers();
  expect(canNokThink()).toBe(false);
  render(<NokThinking />);
  const opacity = () => boxOf(screen.toJSON() as Rendered).opacity;
  act(() => jest.advanceTimersByTime(699));
  expect(opacity()).toBe(0);
  act(() => jest.advanceTimersByTime(1));
  expect(opacity()).toBe(1);
  jest.useRealTimers();
});

it('draws a large flame itself, standing near the bottom of its box', () => {
  render(<StreakFlame size={40} state="off" />);
  const box = screen.toJSON() as Rendered;
  expect(boxOf(box)).toMatchObject({ width: 40, height: 40, justifyContent: 'flex-end' });
  const flame = boxOf(box?.children?.[0] ?? null);
  // For size 40: height 40 × 0.7 = 28, width 28 × 0.8 = 22.4, bottom margin 40 × 0.08 = 3.2.
  // closeTo absorbs floating-point error.
  expect([flame.width, flame.height, flame.marginBottom]).toEqual(
    [22.4, 28, 3.2].map((value) => expect.closeTo(value)),
  );
});

it('shows a small flame as a picture that overflows its place evenly', () => {
  render(<FlameIcon size={18} state="frozen" />);
  const slot = screen.toJSON() as Rendered;
  expect(boxOf(slot)).toMatchObject({ width: 18, height: 18 });
  // 30 − 2 × 6 = 18: the picture takes up just the slot in the layout and sticks out by 6 on each
  // side.
  expect(boxOf(slot?.children?.[0] ?? null)).toMatchObject({ width: 30, height: 30, margin: -6 });
});
