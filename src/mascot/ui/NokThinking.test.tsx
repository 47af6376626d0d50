/*
 * Checks how Nok passes the time while thinking: which act is drawn, what he says, and when he
 * jokes, whether tapped or by chance. Jokes are counted as `fire gag` in the fake animation's log,
 * and `Math.random` is pinned so that chance follows the test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { NOK_LINES } from '../model/nokLines';
import { animations, installRuntime } from '@/platform/fakes/animation/animationRuntime';
import { vibrations } from '@/platform/fakes/haptics';
import { setReducedMotion } from '@/platform/fakes/reducedMotion';
import '@/shell/i18n/appI18n';
import { NokThinking } from './NokThinking';
import { drawThinkAct } from './useThinkingAct';

installRuntime();
jest.useFakeTimers();
const chance = jest.spyOn(Math, 'random');
beforeEach(() => {
  animations.length = 0;
  vibrations.length = 0;
  setReducedMotion(false);
  // At 0.99 no joke comes by itself in the tests below, so those counted there come from taps; 0.4
  // brings one.
  chance.mockReturnValue(0.99);
});

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const gags = () => animations.flatMap(({ calls }) => calls).filter((call) => call === 'fire gag').length;
const tap = () => fireEvent.press(screen.getByRole('image'));
const isSaid = (lines: { text: string }[]) => lines.some(({ text }) => screen.queryByText(text) !== null);

it('never does the same thing twice in a row', () => {
  let last = drawThinkAct();
  for (let i = 0; i < 30; i++) {
    // Runs through 0, 0.2, 0.4, 0.6 and 0.8, six times over.
    const next = drawThinkAct(() => (i % 5) / 5);
    expect(next).not.toBe(last);
    last = next;
  }
});

it('laughs at himself when he is tapped, one joke at a time', async () => {
  render(<NokThinking act="lens" />);
  await pass(1000);
  expect(isSaid(NOK_LINES.thinkLens)).toBe(true);
  tap();
  // Falls within the first joke, so it adds neither a gag nor a vibration.
  tap();
  expect(gags()).toBe(1);
  expect(vibrations).toEqual(['light']);
  expect(isSaid(NOK_LINES.thinkLensGag)).toBe(true);
  await pass(2300);
  expect(isSaid(NOK_LINES.thinkLens)).toBe(true);
  tap();
  expect(gags()).toBe(2);
});

it('holds the book upside down only once', async () => {
  const { rerender } = render(<NokThinking act="book" />);
  await pass(1000);
  tap();
  await pass(2300);
  tap();
  expect(gags()).toBe(1);
  // Going to another act and back makes the book's joke available again.
  rerender(<NokThinking act="dig" />);
  rerender(<NokThinking act="book" />);
  tap();
  expect(gags()).toBe(2);
});

it('jokes by chance, but not while paused or with less motion', async () => {
  const { rerender } = render(<NokThinking act="dig" paused />);
  await pass(20_000);
  expect(gags()).toBe(0);
  chance.mockReturnValue(0.4);
  rerender(<NokThinking act="dig" />);
  // At 0.4 the joke comes between 1770 and 1790 ms after the pause ends.
  await pass(1770);
  expect(gags()).toBe(0);
  await pass(20);
  expect(gags()).toBe(1);
  act(() => setReducedMotion(true));
  await pass(20_000);
  // With less motion a tap brings no joke either, so the count stays at one.
  tap();
  expect(gags()).toBe(1);
});
