/*
 * Plays the widget prompt from the end of a review to the learner's answer, with the real hook and
 * sheet on top of a fake home screen and fake timers. A case sets what the launcher does, finishes
 * the review, then checks whether the sheet is shown and how often the next step has run. The
 * prompt's store and the fakes outlive a case, so they are reset before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useImperativeHandle } from 'react';
import { analytics } from '@/core/analytics/analytics';
import { pressBackButton } from '@/platform/fakes/backButton';
import { homeScreen } from '@/platform/fakes/homeWidget';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useWidgetPrompt, useWidgetPromptStore } from '../data/widgetPrompt';
import { NokWidgetSheet } from './NokWidgetSheet';

jest.mock('expo-router', () => ({}));

const DAY = 86_400_000;
const capture = jest.spyOn(analytics, 'capture').mockImplementation();
const next = jest.fn();
/**
 * Hands the hook's functions out of the component, so that a test can call them as a screen would.
 */
const review = createRef<Pick<ReturnType<typeof useWidgetPrompt>, 'check' | 'leave'>>();

function FinishedReview() {
  const { check, leave, sheet } = useWidgetPrompt('review');
  useImperativeHandle(review, () => ({ check, leave }));
  return sheet && <NokWidgetSheet {...sheet} bottomInset={0} />;
}

beforeAll(async () => void (await appI18n.changeLanguage('en')));
// Timers are faked first, because the snooze and the wait for the launcher are measured by
// advancing them.
beforeEach(() => {
  jest.useFakeTimers();
  useWidgetPromptStore.setState({ status: 'new', snoozedUntil: null });
  homeScreen.widgets = [];
  homeScreen.takesPins = false;
  capture.mockClear();
  next.mockClear();
});
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const isOffered = () => screen.queryByText(en.widget.prompt) !== null;

/**
 * `check` has to settle before `leave` is called, hence the pass of 0 ms, which lets pending
 * promises finish. `next` is the step that the prompt may hold back.
 */
async function finishAndLeave() {
  review.current?.check();
  await pass(0);
  act(() => review.current?.leave(next));
}

it('holds the next step until the learner has answered, and comes back after a week', async () => {
  render(<FinishedReview />);
  await finishAndLeave();
  expect([isOffered(), next.mock.calls.length]).toEqual([true, 0]);
  // The back button counts as "later" while the offer is open: it closes the sheet, lets the next
  // step run and starts the week.
  act(() => void pressBackButton());
  expect([isOffered(), next.mock.calls.length]).toEqual([false, 1]);

  // One millisecond short of the week nothing is offered and `next` runs straight away; the
  // millisecond after completes it.
  await pass(7 * DAY - 1);
  await finishAndLeave();
  expect([isOffered(), next.mock.calls.length]).toEqual([false, 2]);
  await pass(1);
  await finishAndLeave();
  expect(isOffered()).toBe(true);
  press(en.widget.later);
  expect(next).toHaveBeenCalledTimes(3);
});

it('follows the launcher until the widget is there, and is never made again', async () => {
  homeScreen.takesPins = true;
  render(<FinishedReview />);
  await finishAndLeave();
  press(en.widget.add);
  await pass(3_000);
  // Going back does nothing while the launcher is being waited for: the button is still there, and
  // `next` has run only once by the end.
  act(() => void pressBackButton());
  expect(screen.getByRole('button', { name: en.widget.adding })).toBeDisabled();
  homeScreen.widgets = [{ widgetId: 1, width: 250, height: 110 }];
  await pass(1_000);
  expect(screen.getByText(en.widget.added)).toBeOnTheScreen();
  press(en.widget.ok);
  expect(next).toHaveBeenCalledTimes(1);
  expect(capture.mock.calls).toEqual([
    ['widget_prompt_shown', { source: 'review' }],
    ['widget_pin_requested', { source: 'review', supported: true }],
  ]);

  // The widget is gone again and a month has passed, yet one success has ended the offers for
  // good.
  homeScreen.widgets = [];
  await pass(30 * DAY);
  await finishAndLeave();
  expect([isOffered(), next.mock.calls.length]).toEqual([false, 2]);
});

// Without support for requests the guide appears at once. A launcher that accepts the request but
// brings no widget gets ten seconds first.
it.each([
  ['takes no requests', false, 0],
  ['was refused', true, 10_000],
])('tells how to add it by hand where the launcher %s', async (_, takesPins, wait) => {
  homeScreen.takesPins = takesPins;
  render(<FinishedReview />);
  await finishAndLeave();
  press(en.widget.add);
  await pass(wait);
  expect(screen.getByText(en.widget.guide)).toBeOnTheScreen();
});

// The widget is found during the check, so leaving goes straight on.
it('is not made to a learner who has the widget', async () => {
  homeScreen.widgets = [{ widgetId: 1, width: 250, height: 110 }];
  render(<FinishedReview />);
  await finishAndLeave();
  expect([isOffered(), next.mock.calls.length]).toEqual([false, 1]);
});
