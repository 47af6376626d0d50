/*
 * Runs the streak flame on a fake animation runtime and fake timers, and reads back what the
 * component asked of it. The log of calls is emptied by each reading, so an assertion sees only
 * what has happened since the last one.
 */
import { act, render } from '@testing-library/react-native';
import { animations, installRuntime } from '@/platform/fakes/animation/animationRuntime';
import { setAppState } from '@/platform/fakes/appState';
import { FlameIcon } from './FlameIcon';
import { StreakFlame, type StreakFlameProps } from './StreakFlame';

installRuntime();
jest.useFakeTimers();
beforeEach(() => void (animations.length = 0));

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
/**
 * `splice(0)` takes the calls out as it returns them, so a bare `told()` discards what came
 * before.
 */
const told = () => animations.flatMap(({ calls }) => calls.splice(0));
const celebrations = () => told().filter((call) => call === 'fire celebrate').length;

it('celebrates each new key once, also one that came while the file was loading', async () => {
  const flame = (props: StreakFlameProps) => <StreakFlame state="bright" {...props} />;
  const { rerender } = render(flame({ celebrateKey: 4 }));
  rerender(flame({ celebrateKey: 5 }));
  // The flame mounted with 4, which counts as seen, so only 5 fires once the file is there.
  await pass(0);
  expect(celebrations()).toBe(1);
  // Keys are compared with the last one celebrated, not by size: 4 after 5 fires again.
  // `undefined` fires nothing and is not remembered, so the 4 after it is still the old key.
  for (const [celebrateKey, count] of [
    [5, 0],
    [4, 1],
    [undefined, 0],
    [4, 0],
    [6, 1],
  ] as const) {
    rerender(flame({ celebrateKey }));
    expect([celebrateKey, celebrations()]).toEqual([celebrateKey, count]);
  }
});

it('comes to rest a moment after nobody can see it, and burns again on return', async () => {
  render(<StreakFlame state="lit" />);
  await pass(3000);
  told();
  act(() => setAppState('background'));
  // One millisecond short of the 1200 in which a resting flame reaches its pose.
  await pass(1199);
  expect(told()).not.toContain('pause');
  await pass(1);
  expect(told()).toEqual(['pause']);
  act(() => setAppState('active'));
  expect(told()).toEqual(['play']);
});

it.each([
  ['burns', false, 1],
  ['is a picture where it stands still', true, 0],
])('in the size of an icon it %s', async (_what, still, figures) => {
  render(<FlameIcon still={still} />);
  await pass(0);
  expect(animations).toHaveLength(figures);
});
