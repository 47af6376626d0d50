/*
 * Plays both demonstrations on fake timers and checks what a learner reads at given moments. Each
 * test opens a demo, lets time pass in small steps and looks for texts taken from the English
 * translations, so a change of wording there needs no change here. Touches go through the phone's
 * capture handler, as real ones do, since that is what ends the self-playing. The analytics spy
 * shows which steps were reported, and that a demo playing by itself reports none.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { analytics } from '@/core/analytics/analytics';
import { setReducedMotion } from '@/platform/fakes/reducedMotion';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { BubbleDemo } from './BubbleDemo';
import { LiveCaptionsDemo } from './LiveCaptionsDemo';

const { demoWords, captionsDemo, ...texts } = en.bubble;
/**
 * Nothing is sent: the spy swallows the events, and reports() reads the step out of each call's
 * data.
 */
const capture = jest.spyOn(analytics, 'capture').mockImplementation();
const reports = () => capture.mock.calls.map(([, data]) => data?.step);
/** In short steps: what is drawn in one starts the timers of the next. */
async function wait(ms: number) {
  // One long jump would not do, since a timer set after a render would start too late. wait(25)
  // advances by 10, 10 and 5 ms.
  for (let left = ms; left > 0; left -= 10) await act(() => jest.advanceTimersByTimeAsync(Math.min(left, 10)));
}
const touch = () => fireEvent(screen.getByLabelText(/demo:/), 'startShouldSetResponderCapture');
const button = (name: string) => screen.getByRole('button', { name });
/** The first touch comes before the press that it becomes. */
function tap(name: string) {
  touch();
  fireEvent.press(button(name));
}
const isShown = (text: string) => screen.queryByText(text) !== null;

/**
 * Test renderers lay nothing out, so every view with onLayout gets the same made-up place. Without
 * one the script's moveFinger returns at once, and the rounds would run shorter than the times
 * expected below.
 */
function open(Demo: ComponentType<{ width: number }>) {
  render(<Demo width={320} />);
  // The finger goes to what has a place.
  for (const view of screen.root.findAll(({ props }) => typeof props.onLayout === 'function'))
    fireEvent(view, 'layout', { nativeEvent: { layout: { x: 0, y: 0, width: 40, height: 20 } } });
}

beforeAll(() => appI18n.changeLanguage('en'));
beforeEach(() => {
  jest.useFakeTimers();
  useAppStore.setState({ language: 'en' });
  capture.mockClear();
});
// The fake setting for reduced motion outlives a test, so it is put back here.
afterEach(() => {
  jest.useRealTimers();
  setReducedMotion(false);
});

it('shows the bubble at work, round after round', async () => {
  open(BubbleDemo);
  // Nothing is reset between the rounds. The waits add up to 8,680 ms, and the second pass holds
  // only if the next round follows straight on and keeps the same pace.
  for (let round = 0; round < 2; round += 1) {
    await wait(3_050);
    expect(isShown(texts.demoTapNok)).toBe(true);
    await wait(20);
    expect(isShown(texts.demoTapWord)).toBe(true);
    await wait(1_760);
    expect(isShown(demoWords.meaning)).toBe(true);
    await wait(2_160);
    expect(isShown(texts.demoSaved)).toBe(true);
    await wait(1_690);
  }
  expect(isShown(texts.demoTapNok)).toBe(true);
  expect(capture).not.toHaveBeenCalled();
});

it('is played by the learner from the first touch on', async () => {
  open(BubbleDemo);
  await wait(3_100);
  touch();
  // Ten seconds are longer than a whole round: if the touch had left a timer of the script
  // running, the hint would have changed by now.
  await wait(10_000);
  expect(isShown(texts.demoTapWord)).toBe(true);
  fireEvent.press(screen.getByText('tell'));
  expect(isShown(demoWords.tell)).toBe(true);
  tap(texts.demoAdd);
  await wait(1_000);
  fireEvent.press(screen.getByText("I've"));
  expect(isShown(demoWords.ive)).toBe(true);
  await wait(1_200);
  tap(texts.demoTapNok);
  expect(isShown(texts.demoTapWord)).toBe(true);
  // Only the learner's own acts are here; what the demo did in the first 3,100 ms is not.
  expect(reports()).toEqual(['word', 'save', 'word', 'nok']);
});

it('goes back to the video after a touch on what it saved by itself', async () => {
  open(BubbleDemo);
  await wait(7_100);
  expect(isShown(texts.demoSaved)).toBe(true);
  touch();
  // Time counts from the touch, which called off the script's own timers: at 1,490 ms the saved
  // word is still up, and at 1,500 ms the video's hint is back.
  await wait(1_490);
  expect(isShown(texts.demoSaved)).toBe(true);
  await wait(10);
  expect(isShown(texts.demoTapNok)).toBe(true);
});

it('shows live captions at work, word by word', async () => {
  open(LiveCaptionsDemo);
  await wait(3_500);
  expect(isShown(captionsDemo.holdNok)).toBe(true);
  await wait(20);
  expect(isShown(captionsDemo.tapWord)).toBe(true);
  await wait(2_900);
  expect(isShown(captionsDemo.words.planned)).toBe(true);
  await wait(2_160);
  expect(isShown(texts.demoSaved)).toBe(true);
  await wait(1_700);
  expect(isShown(captionsDemo.holdNok)).toBe(true);
  expect(capture).not.toHaveBeenCalled();
});

it('brings captions for a touch that is held, and goes on with them after a word', async () => {
  open(LiveCaptionsDemo);
  tap(captionsDemo.holdNok);
  // A short tap does not bring the captions; it changes the hint for a while. It is not among the
  // reports at the end either.
  expect(isShown(captionsDemo.holdNotTap)).toBe(true);
  await wait(1_800);
  expect(isShown(captionsDemo.holdNok)).toBe(true);
  fireEvent(button(captionsDemo.holdNok), 'longPress');
  const word = (text: string) => screen.getByText(text);
  await wait(360);
  // Pressing a word that has not been spoken does nothing, which is why the reports below hold two
  // words and not three.
  fireEvent.press(word('things')); // not heard yet
  fireEvent.press(word('so'));
  expect(isShown(captionsDemo.words.so)).toBe(true);
  await wait(10_000);
  // This view is hidden from accessibility, so the query has to ask for hidden elements.
  fireEvent.press(screen.getByTestId('beside the sheet', { includeHiddenElements: true }));
  // Comes to 2,930 ms, just before the next word appears; the 20 ms that follow carry it over that
  // edge.
  await wait(4 * 360 + 1_490);
  expect(isShown('planned')).toBe(true);
  await wait(20);
  expect(isShown('decided')).toBe(true);
  await wait(360);
  fireEvent.press(word('and'));
  tap(texts.demoAdd);
  await wait(2_200);
  expect(isShown('planned')).toBe(true);
  expect(reports()).toEqual(['hold', 'word', 'word', 'save']);
});

it('stands still for learners who want less motion, and can be played all the same', async () => {
  // Must come before open: useDemo keeps the setting it finds on its first render.
  setReducedMotion(true);
  open(LiveCaptionsDemo);
  await wait(5_000);
  expect(isShown(captionsDemo.holdNok)).toBe(true);
  fireEvent(button(captionsDemo.holdNok), 'longPress');
  await wait(1);
  fireEvent.press(screen.getByText('out'));
  expect(isShown(captionsDemo.words.out)).toBe(true);
});
