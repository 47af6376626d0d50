/*
 * Checks the coach marks in three layers: the pure caption placement, the store with its selector
 * hooks, and the rendered marks. The store lives at module level, so its state passes from one
 * test to the next, and the reset before each test clears the step. Store actions run inside act,
 * so that subscribed hooks and components have rendered again before the assertions look at them.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import * as reanimated from 'react-native-reanimated';
import appI18n from '../i18n/appI18n';
import { resolvePlayerChrome } from '../theme/playerChrome';
import { CoachMark } from './CoachMark';
import {
  useIsAddToLeitnerCoached,
  useIsAddToLeitnerRingActive,
  useIsReviewGradeCoached,
  useOnboardingCoachStore,
} from './coachStore';
import { placeCaption } from './placeCaption';
import { SheetCoachMark } from './SheetCoachMark';

const themeColors = resolvePlayerChrome('dark');
const { setTarget, setRingActive, endLearnTour, setSessionActive } = useOnboardingCoachStore.getState();

beforeEach(async () => {
  await appI18n.changeLanguage('en');
  // Puts back the step and learnTourActive only; sessionActive keeps whatever value an earlier
  // test gave it.
  act(endLearnTour);
});

// In a layer 800 high, y 96 just has room above: 800 - 96 + 12 = 716 from the bottom. At y 95 the
// caption goes below, at 95 + 40 + 12 = 147. For the tall target, 20 + 790 + 12 = 822 is capped at
// 800 - 72 - 12 = 716. Without a size, 'center' gives 800 * 0.46 = 368.
it.each([
  ['above a target that leaves room', { y: 96, height: 40 }, { bottom: 716 }],
  ['below a target at the top', { y: 95, height: 40 }, { top: 147 }],
  ['inside the layer when the target reaches far down', { y: 20, height: 790 }, { top: 716 }],
  ['at its fixed place when the target has no size', { y: 200, height: 0 }, { top: 368 }],
])('places a caption %s', (_, target, place) => {
  expect(placeCaption(800, { x: 0, width: 50, ...target }, 'center')).toEqual(place);
});

it('tells the steps apart, with and without their ring', () => {
  const flags = renderHook(() => [
    useIsAddToLeitnerCoached(),
    useIsAddToLeitnerRingActive(),
    useIsReviewGradeCoached(),
  ]);
  // The ring has to be switched off explicitly, because setTarget turns it on by default, as the
  // reviewGrade step below shows.
  act(() => setTarget('addToLeitner', { ringActive: false }));
  expect(flags.result.current).toEqual([true, false, false]);
  act(() => setRingActive(true));
  expect(flags.result.current).toEqual([true, true, false]);
  act(() => setTarget('reviewGrade'));
  expect(flags.result.current).toEqual([false, false, true]);

  act(() => setSessionActive(true));
  // The target 'none' drops the options passed with it, while sessionActive survives because it is
  // not part of a step.
  act(() => setTarget('none', { caption: 'ignored', ringActive: true }));
  expect(useOnboardingCoachStore.getState()).toMatchObject({ caption: null, ringActive: false, sessionActive: true });
});

it('shows the caption over the sheet that owns the control, with the way out of the step', () => {
  const onSkip = jest.fn();
  render(<SheetCoachMark target="saveCard" themeColors={themeColors} />);
  act(() => setTarget('addToLeitner', { caption: 'Add it', onSkip }));
  expect(screen.toJSON()).toBeNull();
  // The right target alone is not enough: without a caption the mark still renders nothing.
  act(() => setTarget('saveCard', { onSkip }));
  expect(screen.toJSON()).toBeNull();
  act(() => setTarget('saveCard', { caption: 'Now save it.', onSkip }));
  expect(StyleSheet.flatten(screen.getByText('Now save it.').props.style)).toMatchObject({ writingDirection: 'ltr' });
  fireEvent.press(screen.getByRole('button', { name: 'Skip' }));
  expect(onSkip).toHaveBeenCalledTimes(1);
});

it('nudges for every new token, for one that came while hidden as soon as it shows again', () => {
  const animate = jest.spyOn(reanimated, 'withSequence');
  const mark = (nudgeToken: number, visible = true) => (
    <CoachMark visible={visible} label="روی کلمه بزن" themeColors={themeColors} nudgeToken={nudgeToken} />
  );
  // One nudge calls withSequence twice, hence the division. The splice also empties the recorded
  // calls, so each count covers only what happened since the previous one.
  const nudges = () => animate.mock.calls.splice(0).length / 2; // shake and pulse
  // The token of the first render counts as already reacted to, so mounting does not nudge.
  const { rerender } = render(mark(3));
  expect(nudges()).toBe(0);
  rerender(mark(4));
  expect(nudges()).toBe(1);
  // While hidden, the hook returns before it remembers token 5, so 4 stays the last one handled
  // and showing the mark again triggers the nudge.
  rerender(mark(5, false));
  expect(nudges()).toBe(0);
  rerender(mark(5));
  expect(nudges()).toBe(1);
});
